#include "foundation/StringList.h"

#include <algorithm>
#include <cstdio>

void ZStringList::RemoveLast() {
  if (!m_entries.empty()) m_entries.pop_back();
}

const char* ZStringList::GetAt(int index) const {
  return m_entries.empty() ? nullptr : m_entries[std::clamp(index, 0, GetCount() - 1)].c_str();
}

bool ZStringList::Contains(std::string_view text) const { return std::ranges::find(m_entries, text) != end(); }

void ZStringList::Split(std::string_view text, char separator) {
  Clear();
  while (!text.empty()) {
    const std::size_t part = std::min(text.find(separator), text.size());
    Append(text.substr(0, part));
    text.remove_prefix(std::min(part + 1, text.size()));
  }
}

void ZStringList::Tokenize(std::string_view text, std::string_view delimiters) {
  Clear();
  for (std::size_t start = 0; (start = text.find_first_not_of(delimiters, start)) != std::string_view::npos;) {
    const std::size_t end = std::min(text.find_first_of(delimiters, start), text.size());
    Append(text.substr(start, end - start));
    start = end;
  }
}

void ZStringList::SplitPathAndExtensions(std::string_view path) {
  SplitPath(path);
  if (m_entries.empty()) return;
  ZStringList parts;
  parts.Tokenize(m_entries.back(), ".");
  RemoveLast();
  m_entries.insert(end(), parts.begin(), parts.end());
}

bool ZStringList::Join(int first, int last, std::string& path) const {
  if (first < 0 || last < first || last >= GetCount()) return false;
  path = m_entries[first];
  for (int i = first + 1; i <= last; ++i) path.append("/").append(m_entries[i]);
  return true;
}

void ZStringList::Print() const {
  if (m_entries.empty()) std::puts("No entries.");
  for (int i = 0; i < GetCount(); ++i) std::printf("#%d = \"%s\"\n", i, m_entries[i].c_str());
}
