#pragma once

#include <wx/string.h>
#include <wx/translation.h>

#include <string>
#include <string_view>

// The texts of the system are bytes; here they become what a window shows. Some peers write UTF-8, older ones the code
// page of western Europe. What is no character gives way to the sign for that: the toolkit would drop the whole text.
wxString FromBytes(std::string_view text);

// For what is worded apart from the toolkit. Any thread may call it.
inline std::string TranslateToBytes(const char* text) { return wxGetTranslation(FromBytes(text)).utf8_string(); }
