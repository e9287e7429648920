#pragma once

#include <wx/string.h>

#include <string_view>

// The texts of the system are bytes; here they become what a window shows. Some peers write UTF-8, older ones the code
// page of western Europe.
inline wxString FromBytes(std::string_view text) {
  const wxString unicode = wxString::FromUTF8(text.data(), text.size());
  return unicode.empty() ? wxString(text.data(), wxCSConv(wxFONTENCODING_CP1252), text.size()) : unicode;
}
