#include "net/BasicMessages.h"

#include <algorithm>

void ZMessageNBytes::SetBytes(std::uint16_t position, std::span<const std::uint8_t> bytes) {
  Hold(position + bytes.size());
  std::copy(bytes.begin(), bytes.end(), m_bytes.begin() + position);
}

void ZMessageNBytes::SetByte(std::uint16_t position, std::uint8_t byte) {
  SetBytes(position, {&byte, 1});
  if (position >= m_length) m_length = static_cast<std::uint16_t>(position + 1);
}

void ZMessageNBytes::SetLength(std::uint16_t length) {
  Hold(length);
  m_length = length;
}
