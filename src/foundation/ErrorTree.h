#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// The history of a failure: the root error, then one entry for each operation that gave up because of it.
class ZErrorTree {
 public:
  static constexpr int capacity = 100;

  void SetRootError(int code, std::string text);  // a new tree; code 0 with an empty text empties it
  void SetError(int code, std::string text);      // on top; when the tree is full its last entry says so

  bool IsEmpty() const { return m_entries.empty(); }
  int GetCount() const { return static_cast<int>(m_entries.size()); }

  // Indexes are clamped to the entries there are; an empty tree answers 0 and no text.
  int GetRootError() const { return GetErrorCode(0); }
  const std::string& GetRootErrorText() const { return GetErrorText(0); }
  int GetErrorCode(int index) const;
  const std::string& GetErrorText(int index) const;
  bool ContainsError(int code) const;
  bool FindError(int code, int& index) const;
  bool ContainsClassError(std::int16_t classId) const;
  std::string* FindLongestText();  // null when there is none

  // The form in which a tree travels between programs: code, 0xA7, text, joined by 0xA7, root first. Peers divide it at
  // every such byte, so a letter that has it among its own is replaced.
  std::string GetErrorString() const;
  static ZErrorTree FromErrorString(std::string_view text);
  static void Body(auto& tree, auto& io) {  // of a message that carries one
    std::string text = tree.GetErrorString();
    io(text);
    if constexpr (!std::is_const_v<std::remove_reference_t<decltype(tree)>>) tree = FromErrorString(text);
  }

  // "120011:4014:1900", newest first; a width above 0 breaks the line after a colon.
  std::string GetErrorCodeList(int width) const;

 private:
  struct Entry {
    int code = 0;
    std::string text;
  };
  const Entry& At(int index) const;

  std::vector<Entry> m_entries;
};
