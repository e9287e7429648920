#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

struct BlowfishBlock {
  std::uint32_t left = 0, right = 0;

  BlowfishBlock& operator^=(const BlowfishBlock& other) {
    left ^= other.left;
    right ^= other.right;
    return *this;
  }
};

// The published Blowfish cipher. Once made it is only read, so any number of threads may share one.
class BlowfishCipher {
 public:
  enum Mode { Ecb = 0, Cbc = 1, Cfb = 2 };  // any other number is taken for Ecb
  using InitialVector = std::array<std::uint8_t, 8>;

  // Only the first 56 bytes of a key count.
  explicit BlowfishCipher(std::string_view key, const InitialVector& vector = {});

  // False, and nothing changes, unless the length is a multiple of 8 above 0. Every call starts its chain anew. The
  // output may be the input.
  bool EncryptBuffer(const std::uint8_t* input, std::uint8_t* output, std::size_t length, int mode = Ecb) const;
  bool DecryptBuffer(const std::uint8_t* input, std::uint8_t* output, std::size_t length, int mode = Ecb) const;
  bool EncryptBuffer(std::uint8_t* buffer, std::size_t length, int mode = Ecb) const {
    return EncryptBuffer(buffer, buffer, length, mode);
  }
  bool DecryptBuffer(std::uint8_t* buffer, std::size_t length, int mode = Ecb) const {
    return DecryptBuffer(buffer, buffer, length, mode);
  }

  // Turns a text into upper-case hexadecimal digits, and back; a zero byte ends the text that comes back.
  bool EncryptString(std::string& text, int mode = Ecb) const;
  bool DecryptString(std::string& text, int mode = Ecb) const;

 private:
  struct Tables {
    std::array<std::uint32_t, 18> p;
    std::array<std::array<std::uint32_t, 256>, 4> s;
  };
  static const Tables initialTables;

  void Initialise(std::string_view key);
  std::uint32_t Mix(std::uint32_t x) const;
  BlowfishBlock Encrypt(BlowfishBlock block) const;
  BlowfishBlock Decrypt(BlowfishBlock block) const;

  BlowfishBlock m_vector;
  Tables m_tables = initialTables;
};
