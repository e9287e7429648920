/*
 * Checks how a chain of error codes becomes a text for the user. Report clears the shared error
 * handler, sets the codes from the cause outwards and returns the finished report, in which the
 * outermost code comes first. The messages come from map files that the tests write, load, save
 * and remove again, so the order of the steps matters: each report depends on the map loaded last.
 */
#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

namespace {

std::string Read(const std::string& path) {
  std::string contents;
  EXPECT_FALSE(platform::ReadFile(path, contents)) << path;
  return contents;
}

std::string Report(std::initializer_list<std::pair<int, const char*>> tree) {
  ZErrorHandler& errors = GetErrorHandler();
  // Clears what earlier reports left, as the handler is shared by the whole program.
  errors.SetRootError(0, "");
  for (const auto& [code, text] : tree) errors.SetError(code, text);
  return errors.GetErrorReport(-1);
}

}  // namespace

TEST(ErrorReport, FillsParametersIn) {
  const struct {
    // A parameter without a value takes its surroundings along: the word "of" goes with a missing
    // Serial, the colon with empty Leds. The first value given counts, so a is 1 although a later
    // 3 follows. A name without its closing brace stays as it stands.
    const char *message, *errorText, *expected;
  } cases[] = {{"File ${filepath} is missing", "Open failed($filepath=\"a$b.xml\")", "File a$b.xml is missing"},
               {"File ${filepath} is missing", "Open failed", "File is missing"},
               {"sensor ${Sensor} of ${Serial} too high. (X)", "($Sensor=\"0\")", "sensor 0 too high. (X)"},
               {"Probe ${Serial} has broken leds: ${Leds}. (X)", "($Leds=\"\")", "Probe has broken leds. (X)"},
               {"${a}${b}", "The file ${a} $=\"0\" $a=\"1\"$b=\"2\"$a=\"3\"", "12"},
               {"${ab", "$a=\"1\"$ab=\"2\"", "${ab"},
               {"cost $$5", "", "cost $5"},
               {"a$b", "", "a$"},
               {"ab$", "", "ab"}};
  for (const auto& [message, errorText, expected] : cases) {
    EXPECT_EQ(ZErrorHandler::ExpandParameters(message, errorText), expected);
  }
}

TEST(ErrorReport, ChoosesTheMessageThatFitsBest) {
  const std::string folder = platform::GetProgramDirectory();
  // A line holds the root code, an outer code and the message, where 0 fits any code and the byte
  // A7 breaks the line. The empty message for 1900 does not replace the first one. Reading ends at
  // the line that begins with abc, so 1902 gets no message.
  platform::ReplaceFile(folder + "/ErrorMap.csv",
                        "1900;0;The file ${filepath}\xA7 is missing.\r\n"
                        "1900;1121;The settings in ${filepath} cannot be read: ${why}.\n\n"
                        "1900;0;\r\n"
                        "0;4014;No link: ${why}.\r\n"
                        "abc;0;never read\r\n1902;0;neither\r\n");
  EXPECT_TRUE(GetErrorHandler().LoadMessageMap("./missing.cfg"));  // then it is the file beside the program
  EXPECT_EQ(Report({{1900, "($filepath=\"a.xml\")"}}), "The file a.xml\n is missing.\nError Codes: 1900");
  // The line that names both codes wins over the one for 1900 alone. The outer error supplies
  // filepath and the inner one why, and the dollar signs inside a value stay as they are.
  EXPECT_EQ(Report({{1900, "($filepath=\"a.xml\"$why=\"it is locked\")"}, {1121, "($filepath=\"$$.xml\")"}}),
            "The settings in $$.xml cannot be read: it is locked.\nError Codes: 1121:1900");
  EXPECT_EQ(Report({{1901, "$why=\"no answer\""}, {4014, ""}}), "No link: no answer.\nError Codes: 4014:1901");
  EXPECT_EQ(Report({{1902, ""}}), "Error Codes: 1902");
  // Without a message in the map, the text of the root error is used, with its own parameters
  // filled in.
  EXPECT_EQ(Report({{1902, "Element ${name} is missing.($name=\"a\")"}, {7, "more"}}),
            "Element a is missing.\nError Codes: 7:1902");

  // A translation elsewhere, named by a file of its own.
  platform::CreateDirectories(folder + "/maps");
  platform::ReplaceFile(folder + "/maps/German.csv",
                        "\xEF\xBB\xBF"
                        "1902;0;Die Datei fehlt.\r\n1900;7;a\xA7"
                        "b\r\n");
  // Only the first line counts, and the file it names is looked up beside this one.
  platform::ReplaceFile(folder + "/maps/Map.cfg", "German.csv\r\nignored");
  EXPECT_TRUE(GetErrorHandler().LoadMessageMap("./maps/Map.cfg"));
  EXPECT_EQ(Report({{1902, ""}}), "Die Datei fehlt.\nError Codes: 1902");

  EXPECT_TRUE(GetErrorHandler().SaveMessageMap());
  // Saving goes to the working directory, sorted by code and without the byte order mark that was
  // read.
  EXPECT_EQ(Read("ErrorMap.csv"),
            "1900;7;a\xA7"
            "b\r\n1902;0;Die Datei fehlt.\r\n");

  // The same line in UTF-8 and in a code page.
  for (const std::string line : {"1902;0;Re\xC3\xA7u\xC2\xA7OK\r\n", "1902;0;Re\xE7u\xA7OK\r\n"}) {
    platform::ReplaceFile(folder + "/maps/German.csv", line);
    EXPECT_TRUE(GetErrorHandler().LoadMessageMap("./maps/Map.cfg"));
    // The message starts at 7, after "1902;0;". Taking the place of the u less 6 as the length
    // makes the piece end with that u, in either encoding.
    EXPECT_EQ(Report({{1902, ""}}), line.substr(7, line.find('u') - 6) + "\nOK\nError Codes: 1902");
    EXPECT_TRUE(GetErrorHandler().SaveMessageMap());
    EXPECT_EQ(Read("ErrorMap.csv"), line);
  }
  GetErrorHandler().BuildMessageMap();
  EXPECT_TRUE(GetErrorHandler().SaveMessageMap());
  // A place of 0 means that the saved file begins with these lines.
  EXPECT_EQ(Read("ErrorMap.csv").find("0;0;No Error (OSTRA_SUCCESS)\r\n1;0;Not (yet)"), 0u);

  for (const std::string& file : {std::string("ErrorMap.csv"), folder + "/ErrorMap.csv", folder + "/maps/German.csv"}) {
    platform::RemoveFile(file);
  }
  // The list named by Map.cfg and the one beside the program are both gone, so loading fails and
  // the old messages no longer apply.
  EXPECT_FALSE(GetErrorHandler().LoadMessageMap("./maps/Map.cfg"));
  EXPECT_EQ(Report({{1902, ""}}), "Error Codes: 1902");
}

TEST(ErrorReport, TellsAProbeFromACamera) {
  const std::string configuration = platform::GetProgramDirectory() + "/Installed.cfg";
  platform::ReplaceFile(configuration, INSTALLED_MESSAGES);
  EXPECT_TRUE(GetErrorHandler().LoadMessageMap(configuration));
  platform::RemoveFile(configuration);
  // The root code is the same in both reports. The outer codes decide whether the message speaks
  // of a probe or of a camera.
  constexpr int tooHot = 115901, takingProbeTemperature = 150306, probeFailed = 150304, watchingCameras = 115020;
  EXPECT_EQ(Report({{tooHot, ""}, {takingProbeTemperature, ""}, {probeFailed, ""}}),
            "The probe is too hot to measure with.\nError Codes: 150304:150306:115901");
  EXPECT_EQ(Report({{tooHot, ""}, {watchingCameras, "($cameraSerial=\"OSC-12345\")"}}),
            "Camera OSC-12345 is too hot to measure with.\nError Codes: 115020:115901");
}
