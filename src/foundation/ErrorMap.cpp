#include "foundation/ErrorMap.h"

#include <fstream>

#include "foundation/CommonErrors.h"
#include "platform/InstallationRoot.h"

extern const Catalogue errorMapCatalogue{commonError};

ZErrorMap& GetErrorMap() {
  static ZErrorMap map;
  return map;
}

bool ZErrorMap::AddEntry(int code, std::string_view text, bool root) {
  std::string& stored = m_texts[code];
  if (!stored.empty()) return false;
  stored = text;
  if (root) m_rootCodes.insert(code);
  return true;
}

bool ZErrorMap::IsDocumented(int code) const {
  const auto entry = m_texts.find(code);
  return entry != m_texts.end() && !entry->second.empty();
}

std::string ZErrorMap::GetText(int code) const {
  return IsDocumented(code) ? m_texts.find(code)->second : m_defaultText;
}

std::string ZErrorMap::GetTextWithParameters(int code, std::string_view parameters) const {
  return GetText(code).append("(").append(parameters).append(")");
}

int ZErrorMap::GetFirstRootEntry() {
  m_cursor = m_rootCodes.begin();
  return RootAtCursor();
}

int ZErrorMap::GetNextRootEntry() {
  if (m_cursor != m_rootCodes.end()) ++m_cursor;
  return RootAtCursor();
}

int ZErrorMap::RootAtCursor() const { return m_cursor == m_rootCodes.end() ? commonError.endOfRoots : *m_cursor; }

void ZErrorMap::WriteHtml(const std::string& path) const {
  std::ofstream page(platform::LocalPath(path), std::ios::binary);
  page << "<!DOCTYPE HTML PUBLIC \"-//W3C//DTD HTML 4.0 Transitional//EN\">\n"
          "<html>\n<head>\n<meta name=\"Ostra\" content=\"noindex\">\n<title>Ostra Error Codes</title>\n</head>\n"
          "<body>\n<h1>Error codes</h1>\n<table>\n";
  for (const auto& [code, text] : m_texts) {
    page << " <tr>\n   <td> " << std::to_string(code) << " </td>\n   <td> " << text << " </td>\n </tr>\n";
  }
  page << "</table>\n";
}
