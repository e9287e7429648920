#pragma once

#include <string>
#include <string_view>
#include <vector>

// Texts in order: the files of a folder, the parts of a path.
class ZStringList {
 public:
  void Append(std::string_view text) { m_entries.emplace_back(text); }
  void RemoveLast();
  void Clear() { m_entries.clear(); }

  int GetCount() const { return static_cast<int>(m_entries.size()); }
  const char* GetAt(int index) const;  // the index is clamped; null when the list is empty
  bool Contains(std::string_view text) const;
  auto begin() const { return m_entries.begin(); }
  auto end() const { return m_entries.end(); }

  // Each replaces the list by the parts of a text.
  void Split(std::string_view text, char separator);                  // keeps empty parts, but for a last one
  void Tokenize(std::string_view text, std::string_view delimiters);  // drops empty parts
  void SplitPath(std::string_view path) { Tokenize(path, "\\/"); }
  void SplitPathAndExtensions(std::string_view path);  // the last component at its dots, too

  // The entries first to last as a path; false when there are no such entries.
  bool Join(int first, int last, std::string& path) const;

  void Print() const;  // to standard output, for debugging

 private:
  std::vector<std::string> m_entries;
};
