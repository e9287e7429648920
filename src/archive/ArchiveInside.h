/*
 * Descends into the element at the cursor for the length of a scope: the level outside is kept in
 * the guard and put back, cursor and passed elements included, when the scope ends.
 */
#pragma once

#include <utility>

#include "archive/ArchiveXML.h"

class ZArchiveXML::Inside {
 public:
  explicit Inside(ZArchiveXML& archive) : m_archive(archive), m_outside(std::move(archive.m_level)) {
    m_archive.m_level = {m_outside.child.Inside()};
  }
  ~Inside() { m_archive.m_level = std::move(m_outside); }
  Inside(const Inside&) = delete;
  Inside& operator=(const Inside&) = delete;

 private:
  ZArchiveXML& m_archive;
  Level m_outside;
};

// The number of an unnamed element; 0 for all others.
inline int NumberOf(const xml::Cursor& element) { return static_cast<int>(xml::ToInteger(element.Attribute("ref"))); }
