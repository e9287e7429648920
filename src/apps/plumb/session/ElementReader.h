#pragma once

#include "xml/Document.h"

namespace plumb {

// The drivers of the server whose devices Plumb shows.
inline constexpr char ostraDriver[] = "Z-Network driver", mirelDriver[] = "Z-Series Mirel driver";
inline constexpr char probeDriver[] = "Probe feedback driver", mirelControllerDriver[] = "RL feedback driver";

// Reads the children of an element in the order in which they have to stand, and remembers the first that is missing.
class ElementReader {
 public:
  explicit ElementReader(const xml::Cursor& element) : m_cursor(element.Inside()) {}

  void Need(const char* name, auto& value) { Note(name, m_cursor.Read(name, value)); }
  void Enter(const char* name) { Note(name, m_cursor.Find(name) && m_cursor.Enter()); }
  void Leave() { m_cursor.Leave(); }

  xml::Cursor& GetCursor() { return m_cursor; }  // for what need not be there
  const char* GetMissing() const { return m_missing; }

 private:
  void Note(const char* name, bool isThere) {
    if (!isThere && !m_missing) m_missing = name;
  }

  xml::Cursor m_cursor;
  const char* m_missing = nullptr;
};

}  // namespace plumb
