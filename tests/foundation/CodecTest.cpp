/*
 * Checks the compressing and the encrypting codec, alone and in a chain: that data survives the
 * round trip, that the encoded form stays fixed, and that damaged input ends in the right error
 * code. The error handler is shared, so the codes are read right after the call that failed.
 */
#include "foundation/codecs/Codec.h"

#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"
#include "foundation/codecs/Keys.h"

namespace {

std::string Encoded(ZCodec&& codec, const std::string& data) {
  // The old content must vanish, as Encode replaces its output and does not append to it.
  std::string out = "old";
  EXPECT_EQ(codec.Encode(out, data), 0);
  return out;
}

const std::string data = std::string("\0data\xFF", 6) + std::string(5000, 'a');

}  // namespace

TEST(Codecs, GiveBackWhatTheyGot) {
  ZCodecMulti empty, chain;
  chain.AddCodec(std::make_unique<ZCodecZLib>(-1));
  chain.AddCodec(std::make_unique<ZCodecBlowFish>());
  ZCodecZLib zlib, fast(1);
  ZCodecBlowFish blowfish("key");
  for (ZCodec* codec : std::initializer_list<ZCodec*>{&empty, &chain, &zlib, &fast, &blowfish}) {
    // Blowfish starts at size 1, because it refuses empty input. Sizes up to 20 go one by one,
    // across the ends of the 8 byte blocks, then in steps of 997.
    for (std::size_t size = codec == &blowfish; size < data.size(); size += size < 20 ? 1 : 997) {
      std::string encoded, decoded;
      ASSERT_EQ(codec->Encode(encoded, data.substr(0, size)), 0);
      ASSERT_EQ(codec->Decode(decoded, encoded), 0);
      EXPECT_EQ(decoded, data.substr(0, size));
    }
  }
  // The chain encodes in the order of adding, compression first. This also shows that level -1
  // gives the same as 9, and that a missing key means the archive key.
  EXPECT_EQ(Encoded(std::move(chain), data), Encoded(ZCodecBlowFish(GetKeys()->archive), Encoded(ZCodecZLib(9), data)));
}

TEST(Codecs, HaveFixedForms) {
  EXPECT_EQ(Encoded(ZCodecZLib(), ""), std::string("\0\0\0\0\x78\xDA\x03\0\0\0\0\x01", 12));
  // The length of the data comes first, low byte in front: 5006 is 19 * 256 + 142, or 13 8E.
  EXPECT_EQ(Encoded(ZCodecZLib(), data).substr(0, 4), std::string("\x8E\x13\0\0", 4));
  // The first byte tells how many bytes were filled up: 7 for one character, 0 for eight.
  const std::string one = Encoded(ZCodecBlowFish("key"), "1"), eight = Encoded(ZCodecBlowFish("key"), "12345678");
  EXPECT_EQ(one.size(), 9u);
  EXPECT_EQ(one[0], 7);
  EXPECT_EQ(eight.size(), 9u);
  EXPECT_EQ(eight[0], 0);
}

TEST(Codecs, RefuseWhatIsDamaged) {
  const std::string good = Encoded(ZCodecZLib(), data);
  const auto changed = [&](std::size_t place, const std::string& bytes) {
    return std::string(good).replace(place, bytes.size(), bytes);
  };
  // A wrong length before sound data gives 1100205, broken or shortened data 1100206. A length of
  // all FF is accepted when the data is complete, and as the last row it leaves the text compared
  // below.
  const struct {
    int expected;
    std::string input;
  } cases[] = {{1100206, "abc"},
               {1100205, changed(0, "\x01")},
               {1100206, changed(4, "\x01")},
               {1100206, changed(good.size() - 1, "\x7F")},
               {1100206, changed(0, "\xFF\xFF\xFF\xFF").substr(0, 20)},
               {0, changed(0, "\xFF\xFF\xFF\xFF")}};
  std::string out;
  for (const auto& [expected, input] : cases) {
    EXPECT_EQ(ZCodecZLib().Decode(out, input), expected) << input.size();
    EXPECT_LT(out.capacity(), 1'000'000u) << "a length without data takes no memory";
  }
  EXPECT_EQ(out, data);

  EXPECT_EQ(ZCodecZLib(10).Encode(out, data), 1100202);
  EXPECT_EQ(ZCodecBlowFish().Encode(out, ""), 1100300);
  // Encrypted input is one byte and then whole blocks. Ten bytes leave 9 after the first, which is
  // no multiple of 8.
  for (const char* input : {"", "1", "1234567890"}) EXPECT_EQ(ZCodecBlowFish().Decode(out, input), 1100301);

  ZCodecMulti chain;
  chain.AddCodec(std::make_unique<ZCodecZLib>());
  chain.AddCodec(std::make_unique<ZCodecBlowFish>());
  // Decoding goes through the chain backwards, so Blowfish fails first. Its code stays in the list
  // behind that of the chain.
  EXPECT_EQ(chain.Decode(out, "1234567890"), 1100101);
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(-1), "1100101:1100301");
}

TEST(Keys, AMissingOneIsAnError) {
  Keys keys;
  EXPECT_EQ(ReadKeys("/nowhere/Keys.cfg", keys), 5);
  EXPECT_NE(GetErrorHandler().GetRootErrorText().find("$filepath=\"/nowhere/Keys.cfg\""), std::string::npos);
  EXPECT_EQ(GetKeys()->archive.size(), 85u);
  EXPECT_EQ(GetKeys()->logger, "Qm7!tZ-k2$pW9");
}
