#pragma once

#include <wx/string.h>
#include <wx/translation.h>

#include <string>
#include <string_view>

// The texts of the system are bytes; here they become what a window shows. Some peers write UTF-8, older ones the code
// page of western Europe. Bytes that are no character become U+FFFD, or the toolkit would drop the whole text.
wxString FromBytes(std::string_view text);

// Translates texts for the parts of a program that do not know the toolkit. Any thread may call it.
inline std::string TranslateToBytes(const char* text) { return wxGetTranslation(FromBytes(text)).utf8_string(); }
