/*
 * Finds the languages by listing a folder, and replaces the toolkit's global translations when one
 * is selected. A selection by stored code or by folder name ends in SelectById, which also moves
 * the check mark in the menu. Texts fetched before a selection keep their old wording.
 */
#include "gui/LanguageCatalogue.h"

#include <wx/menu.h>
#include <wx/translation.h>

#include "foundation/Fields.h"
#include "foundation/files/FileHandler.h"
#include "foundation/files/Programs.h"
#include "gui/Text.h"
#include "platform/Files.h"

namespace {

constexpr char languageFile[] = "/language.txt";

}  // namespace

ZLanguageCatalogue::ZLanguageCatalogue(const std::string& folder, std::string catalogueName, int firstMenuId)
    : m_folder(ResolveProgramPath(folder)), m_catalogueName(std::move(catalogueName)) {
  wxFileTranslationsLoader::AddCatalogLookupPathPrefix(FromBytes(m_folder));
  for (const platform::DirectoryEntry& entry : platform::ListDirectory(m_folder)) {
    if (!entry.isDirectory) continue;
    std::string text;
    platform::ReadFile(m_folder + '/' + entry.name + languageFile, text);
    std::string_view rest = text;
    const std::string_view name = TakeLine(rest).substr(0, 79), description = TakeLine(rest).substr(0, 279);
    // An empty name or description gives way to the folder's name. Ids run on from `firstMenuId`
    // without gaps, because plain files are skipped before this: with 100, the third language gets
    // 102.
    m_languages.push_back({entry.name, FromBytes(name.empty() ? entry.name : name),
                           FromBytes(description.empty() ? entry.name : description),
                           firstMenuId + static_cast<int>(m_languages.size())});
  }
}

ZLanguageCatalogue::~ZLanguageCatalogue() { wxTranslations::Set(nullptr); }

void ZLanguageCatalogue::RestoreSelection() {
  std::string code;
  platform::ReadFile(m_folder + languageFile, code);
  // Cuts off what follows the code and fills up a short one: "de" with a line end becomes "de", an
  // empty text becomes "__".
  code.resize(2, '_');
  SelectByName(code);
}

void ZLanguageCatalogue::SelectByName(const std::string& folder) {
  for (const Language& language : m_languages) {
    if (language.folder == folder) SelectById(language.menuId);
  }
}

// The locale stays as it is: it would change how numbers are written.
void ZLanguageCatalogue::SelectById(int menuId) {
  const auto hasId = [&](const Language& language) { return language.menuId == menuId; };
  const auto language = std::ranges::find_if(m_languages, hasId);
  // An unknown id leaves the present translations in place.
  if (language == m_languages.end()) return;
  auto* translations = new wxTranslations;  // the toolkit owns it
  wxTranslations::Set(translations);
  // Has to come before the catalogues are added, since they are looked up for the language set
  // here.
  translations->SetLanguage(FromBytes(language->folder));
  translations->AddStdCatalog();
  translations->AddCatalog(FromBytes(m_catalogueName));
  m_selectedId = menuId;
  UpdateChecks();
}

void ZLanguageCatalogue::AppendToMenu(wxMenu& menu) {
  for (const Language& language : m_languages)
    menu.AppendCheckItem(language.menuId, language.name, language.description);
  m_menu = &menu;
  UpdateChecks();
}

void ZLanguageCatalogue::UpdateChecks() {
  // -1 stands for no selection, because 0 can be a menu id. Selecting and appending to a menu may
  // come in either order: the later one sets the marks.
  if (!m_menu || m_selectedId == -1) return;
  for (const Language& language : m_languages) m_menu->Check(language.menuId, language.menuId == m_selectedId);
}
