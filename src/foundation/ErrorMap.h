#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <utility>

// The error catalogue: the text of every code that the program can raise. Filled by StartModules, only read afterwards,
// so that all threads may read it without a lock.
class ZErrorMap {
 public:
  // False when the code already has a text: the first one stays.
  bool AddEntry(int code, std::string_view text, bool root);

  bool IsDocumented(int code) const;
  std::string GetText(int code) const;
  std::string GetTextWithParameters(int code, std::string_view parameters) const;

  // Walks the root codes upwards; commonError.endOfRoots marks the end. One walk at a time.
  int GetFirstRootEntry();
  int GetNextRootEntry();

  // The text that GetText answers for a code that has none. The older programs want it empty.
  void SetDefaultText(std::string text) { m_defaultText = std::move(text); }

  const std::map<int, std::string>& GetTexts() const { return m_texts; }
  void WriteHtml(const std::string& path) const;

 private:
  int RootAtCursor() const;

  std::map<int, std::string> m_texts;
  std::string m_defaultText = "Undocumented error code";
  std::set<int> m_rootCodes;
  std::set<int>::const_iterator m_cursor = m_rootCodes.end();
};

ZErrorMap& GetErrorMap();
