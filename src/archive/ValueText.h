#pragma once

#include <string>

#include "archive/Archive.h"

// Values as they stand in settings files, whatever the locale. ToText and FromText take exactly one value.

std::string ToText(const ArchiveValues::Source& value);
// A text that is no number gives 0; a number that is too large is cut to the size of the value.
void FromText(const std::string& text, const ArchiveValues::Target& value);

// One row of a matrix: its values in columns of equal width, with semicolons between them. Rows that are too short are
// read again from their beginning; an empty field leaves its value as it is.
std::string ToRow(const ArchiveValues::Source& row);
void FromRow(std::string text, const ArchiveValues::Target& row);

// The tag of an unnamed value.
template <class Values>
std::string_view TypeTagOf(const Values& values) {
  constexpr std::string_view tags[] = {"CHAR", "UCHAR", "SHORT", "USHORT", "INT",    "UINT",
                                       "LONG", "ULONG", "BOOL",  "FLOAT",  "DOUBLE", "TEXT"};
  return tags[values.index()];
}

template <class Values>
std::size_t SizeOf(const Values& values) {
  return std::visit([](auto list) { return list.size(); }, values);
}

template <class Values>
Values PartOf(const Values& values, std::size_t first, std::size_t count) {
  return std::visit([&](auto list) { return Values(list.subspan(first, count)); }, values);
}
