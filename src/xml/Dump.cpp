#include "xml/Dump.h"

#include <charconv>
#include <cstdint>

std::string AddressText(const void* object) {
  char digits[2 * sizeof object];
  const auto end = std::to_chars(digits, digits + sizeof digits, reinterpret_cast<std::uintptr_t>(object), 16).ptr;
  return {digits, end};
}

xml::Cursor BeginDump(xml::Cursor element, const char* className, const void* object) {
  element.SetAttribute("class", className);
  element.SetAttribute("this", AddressText(object));
  return element.Inside();
}
