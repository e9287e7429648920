#pragma once

#include <cstdint>
#include <map>
#include <string>

// Texts by code, kept in a settings file as the map "StringTable". A code whose text is empty counts as absent.
class ZStringTable {
 public:
  bool Load(const std::string& path);  // the pairs that were read before a failure stay
  bool Save(const std::string& path) const;

  bool Contains(std::int32_t code) const;
  std::string GetText(std::int32_t code) const;   // "Unknown Error" for a code that is absent
  bool Add(std::int32_t code, std::string text);  // false when the code is there: its text stays

 private:
  std::map<std::int32_t, std::string> m_texts;
};
