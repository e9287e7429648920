#include "gui/Text.h"

#include <algorithm>

wxString FromBytes(std::string_view text) {
  wxString unicode = wxString::FromUTF8(text.data(), text.size());
  if (unicode.empty()) {
    std::string known(text);
    for (const char unused : {'\x81', '\x8D', '\x8F', '\x90', '\x9D'}) std::ranges::replace(known, unused, '\0');
    unicode = wxString(known.data(), wxCSConv(wxFONTENCODING_CP1252), known.size());
  }
  const auto isNoCharacter = [](wxUniChar c) { return c == 0 || (c >= 0xD800 && c < 0xE000) || c > 0x10FFFF; };
  std::replace_if(unicode.begin(), unicode.end(), isNoCharacter, wxUniChar(0xFFFD));
  return unicode;
}
