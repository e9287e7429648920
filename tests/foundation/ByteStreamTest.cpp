/*
 * Sends a nested structure through ByteMeasure, ByteWriter and ByteReader and expects it back
 * unchanged. All three walk the same Body, so size, writing and reading follow one order of
 * fields.
 */
#include "foundation/ByteStream.h"

#include <gtest/gtest.h>

namespace {

struct Marker {
  std::uint8_t number = 0;
  std::string name;
  // The type of m is left open, so that one list of fields serves a constant object when writing
  // and a changeable one when reading.
  static void Body(auto& m, auto& io) { io(m.number, m.name); }
  bool operator==(const Marker&) const = default;
};
struct Cycle {
  std::uint32_t count = 0;
  double time = 0;
  bool valid = false;
  std::array<std::uint16_t, 2> sizes{};
  std::vector<Marker> markers;
  static void Body(auto& m, auto& io) { io(m.count, m.time, m.valid, m.sizes, Counted<std::uint16_t>(m.markers)); }
  bool operator==(const Cycle&) const = default;
};

}  // namespace

TEST(ByteStream, ReadsWhatItWroteAndNothingMore) {
  const Cycle sent{258, -0.5, true, {1, 2}, {{7, "abc"}, {8, std::string("\0\xA7", 2)}}};
  ByteMeasure measure;
  measure(sent);
  std::vector<std::byte> bytes(measure.Size());
  ByteWriter writer(bytes);
  writer(sent);
  ASSERT_TRUE(writer.IsGood());
  EXPECT_EQ(writer.Position(), bytes.data() + bytes.size());
  // The low byte comes first: 258 is 1 * 256 + 2, stored as 2, 1.
  EXPECT_EQ(std::to_integer<int>(bytes[0]), 2);
  EXPECT_EQ(std::to_integer<int>(bytes[1]), 1);

  Cycle received;
  ByteReader reader(bytes);
  reader(received);
  EXPECT_TRUE(reader.IsGood());
  EXPECT_EQ(received, sent);

  // Every length short of the full one must fail, wherever the cut falls.
  for (std::size_t size = 0; size < bytes.size(); ++size) {
    Cycle cut;
    ByteReader tooShort{std::span(bytes).first(size)};
    tooShort(cut);
    EXPECT_FALSE(tooShort.IsGood()) << size;
    ByteWriter tooSmall{std::span(bytes).first(size)};
    tooSmall(sent);
    EXPECT_FALSE(tooSmall.IsGood()) << size;
  }
}

TEST(ByteStream, ACountThatCannotBeTrueTakesNoMemory) {
  // Four bytes give a count of 4294967295, and only two are left for the texts.
  const std::vector<std::byte> bytes(6, std::byte{0xFF});
  std::vector<std::string> texts;
  ByteReader reader(bytes);
  reader(Counted<std::uint32_t>(texts));
  EXPECT_FALSE(reader.IsGood());
  EXPECT_EQ(texts.capacity(), 0u);
}
