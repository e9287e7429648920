#include "archive/StringTable.h"

#include "archive/ArchiveXML.h"

namespace {
constexpr char element[] = "StringTable";
}

bool ZStringTable::Load(const std::string& path) {
  ZArchiveXML archive(path);
  return !archive.Open(true) && !archive.ReadMap(element, m_texts);
}

bool ZStringTable::Save(const std::string& path) const {
  ZArchiveXML archive(path);
  return !archive.Open(false) && !archive.WriteContainer(element, m_texts) && !archive.Close();
}

bool ZStringTable::Contains(std::int32_t code) const {
  const auto found = m_texts.find(code);
  return found != m_texts.end() && !found->second.empty();
}

std::string ZStringTable::GetText(std::int32_t code) const {
  return Contains(code) ? m_texts.at(code) : "Unknown Error";
}

bool ZStringTable::Add(std::int32_t code, std::string text) {
  if (Contains(code)) return false;
  m_texts[code] = std::move(text);
  return true;
}
