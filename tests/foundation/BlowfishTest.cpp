/*
 * Compares the cipher with OpenSSL and checks its text form. The first test encrypts the same
 * bytes on both sides in each mode and then decrypts them again. The second goes through strings,
 * where the result is written as hexadecimal digits.
 */
#include "foundation/codecs/BlowfishCipher.h"

#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <openssl/provider.h>

#include <memory>
#include <numeric>
#include <vector>

namespace {

using Bytes = std::vector<std::uint8_t>;

// What OpenSSL makes of the same bytes; empty when it cannot.
Bytes Judge(const char* mode, const Bytes& key, const BlowfishCipher::InitialVector& vector, const Bytes& plain) {
  // OpenSSL 3 keeps Blowfish in its legacy provider. Loading one explicitly stops the default
  // provider from loading by itself, so both are loaded, once for all calls.
  static OSSL_PROVIDER* const legacy = OSSL_PROVIDER_load(nullptr, "legacy");
  static OSSL_PROVIDER* const standard = OSSL_PROVIDER_load(nullptr, "default");
  const std::unique_ptr<EVP_CIPHER, void (*)(EVP_CIPHER*)> cipher(EVP_CIPHER_fetch(nullptr, mode, nullptr),
                                                                  EVP_CIPHER_free);
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  if (!legacy || !standard || !cipher) return {};
  Bytes result(plain.size() + 8);
  int length = 0;
  // The cipher is set first without a key, because the key length has to be known before the key
  // is read.
  EVP_EncryptInit_ex2(context.get(), cipher.get(), nullptr, nullptr, nullptr);
  EVP_CIPHER_CTX_set_key_length(context.get(), static_cast<int>(key.size()));
  EVP_EncryptInit_ex2(context.get(), nullptr, key.data(), vector.data(), nullptr);
  // Without padding the output is as long as the input, provided that this is a whole number of 8
  // byte blocks in the block modes.
  EVP_CIPHER_CTX_set_padding(context.get(), 0);
  EVP_EncryptUpdate(context.get(), result.data(), &length, plain.data(), static_cast<int>(plain.size()));
  result.resize(length);
  return result;
}

}  // namespace

TEST(Blowfish, AgreesWithOpenSsl) {
  // OpenSSL gets each half of the vector reversed, since the cipher reads the two halves in the
  // opposite byte order.
  const BlowfishCipher::InitialVector vector{1, 2, 3, 4, 5, 6, 7, 8}, swapped{4, 3, 2, 1, 8, 7, 6, 5};
  const struct {
    int mode;
    // A mode number without a meaning of its own, here 9, works like 0.
    const char* name;
  } modes[] = {{0, "BF-ECB"}, {1, "BF-CBC"}, {2, "BF-CFB"}, {9, "BF-ECB"}};
  Bytes plain(64);
  // The bytes wrap around: 250 to 255, then 0 and upwards.
  std::iota(plain.begin(), plain.end(), 250);

  for (const std::size_t keySize : {1, 7, 56}) {
    Bytes key(keySize);
    std::iota(key.begin(), key.end(), 100 + keySize);
    const BlowfishCipher cipher(std::string(key.begin(), key.end()), vector);
    for (const auto& [mode, name] : modes) {
      const Bytes expected = Judge(name, key, swapped, plain);
      ASSERT_EQ(expected.size(), plain.size()) << name;
      Bytes bytes = plain;
      ASSERT_TRUE(cipher.EncryptBuffer(bytes.data(), bytes.size(), mode));
      EXPECT_EQ(bytes, expected) << name << " " << keySize;
      ASSERT_TRUE(cipher.DecryptBuffer(bytes.data(), bytes.size(), mode));
      EXPECT_EQ(bytes, plain) << name << " " << keySize;
    }
  }
}

TEST(Blowfish, TextsTravelAsHexadecimalDigits) {
  const std::string key(60, 'k');
  // Only the first 56 bytes of a key count, so cut can read what the longer key wrote.
  const BlowfishCipher cipher(key), cut(key.substr(0, 56));
  // The closing zero byte is encrypted too. Eight characters make 9 bytes, which fill two blocks
  // or 32 digits, while three characters fit into one block.
  for (const auto& [text, size] : std::initializer_list<std::pair<std::string, std::size_t>>{
           {"abc", 16}, {"12345678", 32}, {std::string("ab\0cd", 5), 16}}) {
    std::string changed = text;
    ASSERT_TRUE(cipher.EncryptString(changed));
    EXPECT_EQ(changed.size(), size);
    EXPECT_EQ(changed.find_first_not_of("0123456789ABCDEF"), std::string::npos);
    ASSERT_TRUE(cut.DecryptString(changed));
    EXPECT_EQ(changed, text.c_str()) << "a zero byte ends it";
  }
  for (const std::size_t size : {0, 1, 15, 16, 17, 18, 24, 32, 33}) {
    std::string text(size, 'A');
    // At least one block of 16 digits is needed, and one digit left over is tolerated: 16, 17, 32
    // and 33 pass, 15, 18 and 24 do not.
    EXPECT_EQ(cipher.DecryptString(text), size / 16 > 0 && size % 16 < 2) << size;
  }
}
