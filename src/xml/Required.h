#pragma once

#include "xml/Document.h"

namespace xml {

// Find, for a child that has to be there. When it is not, an empty one is put where it was looked for, marked for the
// sender of the document.
inline bool FindRequired(Cursor& cursor, std::string_view name) {
  if (cursor.Find(name)) return true;
  cursor ? cursor.AddMissing(name) : cursor.InsertMissing(name);
  return false;
}

// Whether the current child holds no more than blanks: where a number may be left out, this one is.
inline bool IsEmpty(const Cursor& cursor) { return cursor.Text().find_first_not_of(" \t\r\n") == std::string::npos; }

}  // namespace xml
