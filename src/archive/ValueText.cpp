#include "archive/ValueText.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "xml/Numbers.h"

namespace {

constexpr std::size_t columnWidth = 20;

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsLetter(char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); }

template <class T>
constexpr bool isByte = std::same_as<T, std::int8_t> || std::same_as<T, std::uint8_t>;

std::string Digits(double value, int precision) {
  char text[40];
  return {text, std::to_chars(text, text + sizeof text, value, std::chars_format::general, precision).ptr};
}

// A text ends at its first zero byte: neither XML nor an enciphered file can hold one, so what follows it could not be
// read again.
std::string Text(const std::string& value) { return value.substr(0, value.find('\0')); }
std::string Text(bool value) { return value ? "true" : "false"; }
std::string Text(float value) { return Digits(value, 6); }
std::string Text(double value) { return Digits(value, 15); }
std::string Text(std::int32_t value) { return std::to_string(value); }
std::string Text(std::uint32_t value) { return std::to_string(value); }
std::string Text(ZLong value) { return std::to_string(value.value); }
std::string Text(ZULong value) { return std::to_string(value.value); }

void Read(const std::string& text, std::string& value) { value = text; }
void Read(const std::string& text, bool& value) {
  value = text.starts_with('t') || text.starts_with('T') || xml::ToInteger(text) == 1;
}
void Read(const std::string& text, std::floating_point auto& value) {
  value = static_cast<std::remove_reference_t<decltype(value)>>(xml::ToNumber(text));
}
void Set(std::integral auto& value, std::int64_t number) {
  value = static_cast<std::remove_reference_t<decltype(value)>>(number);
}
void Set(ZLong& value, std::int64_t number) { Set(value.value, number); }
void Set(ZULong& value, std::int64_t number) { Set(value.value, number); }
void Read(const std::string& text, auto& value) { Set(value, xml::ToInteger(text)); }

// In a matrix, a byte that is a letter is written as that letter, any other as a number.
template <class T>
std::string Field(const T& value) {
  if constexpr (isByte<T>) {
    if (const char character = static_cast<char>(value); IsLetter(character)) return {character};
  }
  if constexpr (std::same_as<T, double>) return Digits(value, 16);
  return Text(value);
}

bool BeginsWithNumber(std::string_view field) {
  if (field.starts_with('-') || field.starts_with('+')) field.remove_prefix(1);
  return !field.empty() && IsDigit(field.front());
}

void ReadField(const std::string& field, std::string& value) {
  value = field.substr(std::min(field.find_first_not_of(' '), field.size()));
}
void ReadField(const std::string& field, bool& value) {
  if (!field.empty()) Read(field, value);
}
void ReadField(const std::string& field, std::floating_point auto& value) {
  if (!field.empty()) Read(field, value);
}
void ReadField(const std::string& field, auto& value) {
  if (field.empty()) return;
  if (field.find('.') != field.npos) {
    const double number = xml::ToNumber(field);
    Set(value, std::abs(number) < 1e18 ? static_cast<std::int64_t>(number) : 0);
  } else if (BeginsWithNumber(field)) {
    Read(field, value);
  } else {
    Set(value, static_cast<unsigned char>(field.front()));
  }
}

}  // namespace

std::string ToText(const ArchiveValues::Source& value) {
  return std::visit([](auto one) { return Text(one.front()); }, value);
}

void FromText(const std::string& text, const ArchiveValues::Target& value) {
  std::visit([&](auto one) { Read(text, one.front()); }, value);
}

std::string ToRow(const ArchiveValues::Source& row) {
  std::string text;
  const auto append = [&](auto values) {
    for (const auto& value : values) {
      const std::string field = Field(value);
      if (!text.empty()) text += "; ";
      text.append(columnWidth - std::min(field.size(), columnWidth), ' ').append(field);
    }
  };
  std::visit(append, row);
  return text;
}

void FromRow(std::string text, const ArchiveValues::Target& row) {
  if (!std::holds_alternative<std::span<std::string>>(row)) std::erase(text, ' ');
  std::size_t position = 0;
  const auto read = [&](auto values) {
    for (auto& value : values) {
      const std::size_t end = text.find(';', position);
      ReadField(text.substr(position, end - position), value);
      position = end == text.npos ? 0 : end + 1;
    }
  };
  std::visit(read, row);
}
