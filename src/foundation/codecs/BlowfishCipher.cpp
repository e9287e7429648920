#include "foundation/codecs/BlowfishCipher.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::size_t blockSize = 8;
constexpr std::size_t longestKey = 56;
constexpr char digits[] = "0123456789ABCDEF";

std::uint32_t ReadWord(const std::uint8_t* bytes) {
  return std::uint32_t{bytes[0]} << 24 | std::uint32_t{bytes[1]} << 16 | std::uint32_t{bytes[2]} << 8 | bytes[3];
}

BlowfishBlock ReadBlock(const std::uint8_t* bytes) { return {ReadWord(bytes), ReadWord(bytes + 4)}; }

void WriteBlock(const BlowfishBlock& block, std::uint8_t* bytes) {
  for (int i = 0; i < 4; ++i) {
    bytes[i] = static_cast<std::uint8_t>(block.left >> (24 - 8 * i));
    bytes[4 + i] = static_cast<std::uint8_t>(block.right >> (24 - 8 * i));
  }
}

bool IsWholeBlocks(std::size_t length) { return length > 0 && length % blockSize == 0; }

// Reads hexadecimal digits up to the first character that is not one. Lower-case letters do not count as digits.
std::uint8_t ReadByte(std::string_view pair) {
  unsigned value = 0;
  for (const char c : pair) {
    const auto digit = std::string_view(digits).find(c);
    if (digit == std::string_view::npos) break;
    value = value * 16 + static_cast<unsigned>(digit);
  }
  return static_cast<std::uint8_t>(value);
}

std::uint8_t* Bytes(std::string& text) { return reinterpret_cast<std::uint8_t*>(text.data()); }

}  // namespace

BlowfishCipher::BlowfishCipher(std::string_view key, const InitialVector& vector) {
  // Unlike data, the words of the vector have their least significant byte first.
  for (int i = 3; i >= 0; --i) {
    m_vector.left = m_vector.left << 8 | vector[i];
    m_vector.right = m_vector.right << 8 | vector[4 + i];
  }
  Initialise(key.substr(0, longestKey));
}

void BlowfishCipher::Initialise(std::string_view key) {
  std::size_t next = 0;
  for (std::uint32_t& word : m_tables.p) {
    std::uint32_t keyWord = 0;
    for (int i = 0; i < 4 && !key.empty(); ++i)
      keyWord = keyWord << 8 | static_cast<std::uint8_t>(key[next++ % key.size()]);
    word ^= keyWord;
  }

  BlowfishBlock block;
  const auto replace = [&](auto& words) {
    for (std::size_t i = 0; i < words.size(); i += 2) {
      block = Encrypt(block);
      words[i] = block.left;
      words[i + 1] = block.right;
    }
  };
  replace(m_tables.p);
  for (auto& box : m_tables.s) replace(box);
}

inline std::uint32_t BlowfishCipher::Mix(std::uint32_t x) const {
  const auto& s = m_tables.s;
  return ((s[0][x >> 24] + s[1][x >> 16 & 0xFF]) ^ s[2][x >> 8 & 0xFF]) + s[3][x & 0xFF];
}

BlowfishBlock BlowfishCipher::Encrypt(BlowfishBlock block) const {
  const auto& p = m_tables.p;
  for (int round = 0; round < 16; ++round) {
    block.left ^= p[round];
    block.right ^= Mix(block.left);
    std::swap(block.left, block.right);
  }
  return {block.right ^ p[17], block.left ^ p[16]};
}

BlowfishBlock BlowfishCipher::Decrypt(BlowfishBlock block) const {
  const auto& p = m_tables.p;
  for (int round = 17; round > 1; --round) {
    block.left ^= p[round];
    block.right ^= Mix(block.left);
    std::swap(block.left, block.right);
  }
  return {block.right ^ p[0], block.left ^ p[1]};
}

bool BlowfishCipher::EncryptBuffer(const std::uint8_t* input, std::uint8_t* output, std::size_t length,
                                   int mode) const {
  if (!IsWholeBlocks(length)) return false;
  BlowfishBlock previous = m_vector;
  for (std::size_t i = 0; i < length; i += blockSize) {
    BlowfishBlock block = ReadBlock(input + i);
    switch (mode) {
      case Cbc: block = Encrypt(block ^= previous); break;
      case Cfb: block ^= Encrypt(previous); break;
      default: block = Encrypt(block);
    }
    WriteBlock(block, output + i);
    previous = block;
  }
  return true;
}

bool BlowfishCipher::DecryptBuffer(const std::uint8_t* input, std::uint8_t* output, std::size_t length,
                                   int mode) const {
  if (!IsWholeBlocks(length)) return false;
  BlowfishBlock previous = m_vector;
  for (std::size_t i = 0; i < length; i += blockSize) {
    const BlowfishBlock enciphered = ReadBlock(input + i);
    BlowfishBlock block = mode == Cfb ? Encrypt(previous) : Decrypt(enciphered);
    if (mode == Cbc) block ^= previous;
    if (mode == Cfb) block ^= enciphered;
    WriteBlock(block, output + i);
    previous = enciphered;
  }
  return true;
}

bool BlowfishCipher::EncryptString(std::string& text, int mode) const {
  if (text.empty()) return false;
  std::string bytes = text;
  bytes.resize((text.size() / blockSize + 1) * blockSize);  // a whole block more when the text already fills its last
  EncryptBuffer(Bytes(bytes), bytes.size(), mode);
  text.clear();
  text.reserve(2 * bytes.size());
  for (const char c : bytes) {
    const auto byte = static_cast<std::uint8_t>(c);
    text.append({digits[byte >> 4], digits[byte & 0xF]});
  }
  return true;
}

bool BlowfishCipher::DecryptString(std::string& text, int mode) const {
  std::string bytes(text.size() / 2, '\0');
  if (!IsWholeBlocks(bytes.size())) return false;
  for (std::size_t i = 0; i < bytes.size(); ++i) {
    Bytes(bytes)[i] = ReadByte(std::string_view(text).substr(2 * i, 2));
  }
  DecryptBuffer(Bytes(bytes), bytes.size(), mode);
  bytes.resize(std::min(bytes.find('\0'), bytes.size()));
  text = std::move(bytes);
  return true;
}
