#pragma once

#include <wx/string.h>
#include <wx/translation.h>

#include <string>
#include <string_view>

// The texts of the system are bytes; here they become what a window shows. Some peers write UTF-8, older ones the code
// page of western Europe.
inline wxString FromBytes(std::string_view text) {
  const wxString unicode = wxString::FromUTF8(text.data(), text.size());
  return unicode.empty() ? wxString(text.data(), wxCSConv(wxFONTENCODING_CP1252), text.size()) : unicode;
}

// For what is worded apart from the toolkit. Any thread may call it.
inline std::string TranslateToBytes(const char* text) { return wxGetTranslation(FromBytes(text)).utf8_string(); }
