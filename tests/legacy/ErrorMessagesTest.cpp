/*
 * Loads error messages from files beside the program and checks that the translated file wins over
 * ErrorMap.csv, which serves as long as the translated one does not exist.
 */
#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"
#include "legacy/Module.h"
#include "legacy/tree/Translate.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

TEST(ErrorMessages, AreThoseOfTheLanguageWhereItHasSome) {
  const std::string folder = platform::GetProgramDirectory() + '/';
  platform::ReplaceFile(folder + "ErrorMap.csv", "1902;0;The file is missing.\n");
  const auto report = [] {
    legacy::LoadErrorMessages();
    GetErrorHandler().SetRootError(1902, "");
    return GetErrorHandler().GetErrorReport(-1);
  };
  // Translate is a replaceable function shared by the whole program, so the usual one is kept and
  // put back at the end.
  const auto usual = std::exchange(legacy::Translate, [](const char*) { return std::string("Fehler.csv"); });
  EXPECT_EQ(report(), "The file is missing.\nError Codes: 1902") << "there is no such file yet";
  platform::ReplaceFile(folder + "Fehler.csv", "1902;0;Die Datei fehlt.\n");
  EXPECT_EQ(report(), "Die Datei fehlt.\nError Codes: 1902");
  for (const char* file : {"ErrorMap.csv", "Fehler.csv"}) platform::RemoveFile(folder + file);
  legacy::Translate = usual;
}
