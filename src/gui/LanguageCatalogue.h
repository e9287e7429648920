#pragma once

#include <wx/string.h>

#include <string>
#include <vector>

class wxMenu;

// The installed languages, a folder each. Once one is selected, the toolkit translates every text that the program
// passes through it; texts without a translation stay as they are written.
class ZLanguageCatalogue {
 public:
  struct Language {
    std::string folder;  // its code, such as "de"
    wxString name, description;
    int menuId;
  };

  // The folder's path is relative to the folder of the program, such as "../language".
  ZLanguageCatalogue(const std::string& folder, std::string catalogueName, int firstMenuId);
  ~ZLanguageCatalogue();
  ZLanguageCatalogue(const ZLanguageCatalogue&) = delete;
  ZLanguageCatalogue& operator=(const ZLanguageCatalogue&) = delete;

  void RestoreSelection();  // the code that the folder's own "language.txt" begins with
  void SelectByName(const std::string& folder);
  void SelectById(int menuId);
  const std::vector<Language>& GetLanguages() const { return m_languages; }

  // An item for each language, the selected one checked. The menu is not owned, and outlives this object.
  void AppendToMenu(wxMenu& menu);
  void UpdateChecks();

 private:
  const std::string m_folder, m_catalogueName;
  std::vector<Language> m_languages;
  int m_selectedId = -1;
  wxMenu* m_menu = nullptr;
};
