#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

// What peers write into their messages, and read out of those that they get.
namespace peers {

template <class... Numbers>
std::string Packed(Numbers... numbers) {
  std::string bytes;
  (bytes.append(reinterpret_cast<const char*>(&numbers), sizeof numbers), ...);
  return bytes;
}

template <class Number = std::uint16_t>
Number NumberAt(std::string_view bytes, std::size_t position) {  // 0 when the bytes end before it does
  Number number{};
  if (position + sizeof number <= bytes.size()) std::memcpy(&number, bytes.data() + position, sizeof number);
  return number;
}

inline std::string Tagged(const std::string& name, const std::string& content, const std::string& attributes = {}) {
  return "<" + name + attributes + ">" + content + "</" + name + ">";
}

struct ReceivedFrame {
  static constexpr std::size_t headerSize = 8;

  explicit ReceivedFrame(std::string_view bytes) {
    if (bytes.size() < headerSize) return;
    classId = NumberAt(bytes, 2);
    number = NumberAt(bytes, 4);
    inReplyTo = NumberAt(bytes, 6);
    body = bytes.substr(headerSize);
  }

  template <class T = std::uint16_t>
  T Number(std::size_t position) const {
    return NumberAt<T>(body, position);
  }
  std::string Text(std::size_t position) const {
    return position + 2 <= body.size() ? body.substr(position + 2, Number(position)) : "";
  }

  unsigned classId = 0;  // 0: it was no frame
  unsigned number = 0, inReplyTo = 0;
  std::string body;
};

}  // namespace peers
