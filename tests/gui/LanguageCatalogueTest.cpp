/*
 * Checks that the catalogue lists the installed languages, that choosing one changes what
 * wxGetTranslation returns, and that arbitrary bytes become text that can be shown.
 */
#include "gui/LanguageCatalogue.h"

#include <gtest/gtest.h>
#include <wx/translation.h>

#include "gui/Text.h"
#include "support/TemporaryFolder.h"

TEST(LanguageCatalogue, TranslatesToTheInstalledLanguageThatWasChosen) {
  // The path is relative, so the test depends on the folder it is started in. Menu ids count up
  // from 100 in the order of the list.
  ZLanguageCatalogue catalogue("../language", "tarn", 100);
  std::string languages;
  for (const auto& language : catalogue.GetLanguages())
    languages += std::to_string(language.menuId) + " " + language.folder + " " + language.name.utf8_string() + "\n";
  EXPECT_EQ(languages, "100 de Deutsch\n101 en English\n102 fr Français\n");

  EXPECT_EQ(wxGetTranslation("cameras"), "cameras");
  catalogue.SelectByName("fr");
  EXPECT_EQ(wxGetTranslation("cameras"), wxString::FromUTF8("caméras"));
  EXPECT_EQ(wxGetTranslation("no such text"), "no such text");
  catalogue.RestoreSelection();
  EXPECT_EQ(wxGetTranslation("cameras"), "cameras") << "English is installed as the choice";
}

TEST(LanguageCatalogue, AFolderMayLackItsDescription) {
  const support::TemporaryFolder folder;
  // The stored choice "d" is not the name of a folder, and language.txt itself must not be listed
  // as a language. Without a description, name and description fall back to the folder's name.
  folder.Write("language.txt", "d");
  std::filesystem::create_directories(folder / "de");
  ZLanguageCatalogue catalogue(folder / "", "tarn", 0);
  catalogue.RestoreSelection();
  ASSERT_EQ(catalogue.GetLanguages().size(), 1U);
  EXPECT_EQ(catalogue.GetLanguages()[0].name, "de");
  EXPECT_EQ(catalogue.GetLanguages()[0].description, "de");
}

// The toolkit drops a whole text for one character that is none.
TEST(Text, AnyBytesCanBeShown) {
  using namespace std::literals;
  // Valid UTF-8 passes unchanged; otherwise a lone \xB0 is read as the degree sign. A null, an
  // encoded surrogate (ED A0 80) and a code above U+10FFFF (F4 90 80 80) each become one
  // replacement character. The sv suffix keeps the text from ending at the null.
  const std::pair<std::string_view, const char*> cases[] = {{"20 °C", "20 °C"},
                                                            {"20 \xB0\x43", "20 °C"},
                                                            {"20\0°C"sv, "20�°C"},
                                                            {"20\xED\xA0\x80°C", "20�°C"},
                                                            {"20\xF4\x90\x80\x80°C", "20�°C"},
                                                            {"20\x81\xB0\x43", "20�°C"}};
  for (const auto& [bytes, shown] : cases) EXPECT_EQ(FromBytes(bytes), wxString::FromUTF8(shown));
}
