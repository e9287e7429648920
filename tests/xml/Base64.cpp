/*
 * Checks the exact line layout that EncodeBase64 writes and which texts DecodeBase64 takes or
 * refuses.
 */
#include "xml/Base64.h"

#include <gtest/gtest.h>

namespace xml {
namespace {

TEST(Base64, HasTheLinesOfOurFiles) {
  const std::string line = "\r\n" + std::string(64, 'A');
  EXPECT_EQ(EncodeBase64(""), "\r\n");
  EXPECT_EQ(EncodeBase64("\xFF\xFE\xFD"), "\r\n//79");
  EXPECT_EQ(EncodeBase64("ZCamera3"), "\r\nWkNhbWVyYTM=\r\n");
  // A full line of 64 characters is followed by a line break, and so is padding. Where both
  // coincide, as with 47 bytes, there is still just one.
  EXPECT_EQ(EncodeBase64(std::string(48, '\0')), line + "\r\n");
  EXPECT_EQ(EncodeBase64(std::string(47, '\0')), "\r\n" + std::string(63, 'A') + "=\r\n");
  EXPECT_EQ(EncodeBase64(std::string(49, '\0')), line + "\r\nAA==\r\n");
}

TEST(Base64, ReadsBackEveryByteAndRefusesDamage) {
  std::string bytes;
  for (int i = 0; i < 1000; ++i) {
    ASSERT_EQ(DecodeBase64(EncodeBase64(bytes)), bytes);
    // As 7 and 256 share no factor, 256 steps run through all byte values.
    bytes += static_cast<char>(i * 7);
  }
  EXPECT_EQ(DecodeBase64(" WkNh\n\tbWVy YTM= "), "ZCamera3");
  for (const char* damaged : {"WkN", "WkNhb", "Wk=h", "W===", "====", "WkN*", "WkNh=", "Wk\xA7h", "AA==AAAA"}) {
    EXPECT_FALSE(DecodeBase64(damaged)) << damaged;
  }
}

}  // namespace
}  // namespace xml
