/*
 * Checks the byte form of single values and of whole cycles: the sizes, the place of each part,
 * the way back, and the refusal of input that is cut short or has impossible counts. The Encoded
 * helpers fill a buffer of exactly the announced size, and the tests then look into those bytes,
 * decode them or damage them.
 */
#include "values/ValueCoding.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstring>

#include "math/Allocations.h"
#include "values/ValueCycle.h"

namespace {

constexpr double inf = std::numeric_limits<double>::infinity();

std::vector<std::byte> Encoded(std::uint16_t format, const ZValue& value) {
  std::vector<std::byte> bytes(GetEncodedValueSize(format, value.GetType()));
  ByteWriter out(bytes);
  EncodeValue(format, value, out);
  EXPECT_TRUE(out.IsGood());
  // The announced size and the bytes written must agree: too small a size makes the writer fail,
  // too large a one leaves it short of the end.
  EXPECT_EQ(out.Position(), bytes.data() + bytes.size());
  return bytes;
}

std::vector<std::byte> Encoded(const ZValueCycle& cycle) {
  std::vector<std::byte> bytes(cycle.GetEncodedSize());
  ByteWriter out(bytes);
  out(cycle);
  EXPECT_TRUE(out.IsGood());
  EXPECT_EQ(out.Position(), bytes.data() + bytes.size());
  return bytes;
}

// Copies the bytes because numbers lie at odd offsets such as 1 and 25, where a cast pointer would
// not be aligned.
template <class T>
T At(const std::vector<std::byte>& bytes, std::size_t offset) {
  T number;
  std::memcpy(&number, bytes.data() + offset, sizeof number);
  return number;
}

TEST(ValueCoding, SizesFollowTheFormat) {
  // Format 13 is 1 + 4 + 8: values, status and timestamp, after one byte for the kind. A point
  // takes 1 + 3 * 8 + 4 + 4 = 33 bytes, and kinds without values take 9. Format 2 asks for none of
  // these parts, so only the kind remains.
  const std::size_t all[] = {9, 17, 33, 105, 17, 29, 9};
  for (int type = 0; type < 7; ++type) {
    EXPECT_EQ(GetEncodedValueSize(13, ZValueType{type}), all[type]);
    EXPECT_EQ(GetEncodedValueSize(2, ZValueType{type}), 1U);
  }
}

TEST(ValueCoding, LaysOutTheParts) {
  ZValue3D point;
  // The fourth coordinate is a divisor: 2, 4, 6 over 2 are written as 1, 2, 3.
  point.SetVector({2, 4, 6, 2});
  point.SetStatus(-9);
  point.SetTimestamp(77);
  auto bytes = Encoded(13, point);
  EXPECT_EQ(At<std::uint8_t>(bytes, 0), 2);
  for (std::size_t i = 0; i < 3; ++i) EXPECT_EQ(At<double>(bytes, 1 + 8 * i), static_cast<double>(i + 1));
  EXPECT_EQ(At<std::int32_t>(bytes, 25), -9);
  EXPECT_EQ(At<std::int32_t>(bytes, 29), 77);

  ZValue6D pose;
  // The last vector is the position, and it is written before the three others.
  pose.SetFrame({{1, 2, 3, 0}, {4, 5, 6, 0}, {7, 8, 9, 0}, {-3, -2, -1}});
  bytes = Encoded(1, pose);
  const double expected[] = {-3, -2, -1, 1, 2, 3, 4, 5, 6, 7, 8, 9};
  // Compared as bytes, because the numbers begin at offset 1 and cannot be viewed as doubles in
  // place.
  EXPECT_TRUE(std::ranges::equal(std::as_bytes(std::span(bytes)).subspan(1, sizeof expected),
                                 std::as_bytes(std::span(expected))));
}

TEST(ValueCoding, ValuesComeBack) {
  ZValue1D scalar;  // NaN
  ZValue3D point;
  point.SetVector({inf, -0.0, 5e-324});
  ZValue6D pose;
  pose.SetFrame({{0, 1, 0, 0}, {-1, 0, 0, 0}, {0, 0, 1, 0}, {-inf, 2, 3}});
  ZValueTime time;
  time.SetTime(-1234567890123456789);
  ZValueCentroid centroid;
  centroid.SetValue(3);
  centroid.SetQuality(4);
  centroid.SetMinIntensity(5);
  centroid.SetMaxIntensity(65535);
  for (ZValue* value : std::initializer_list<ZValue*>{&scalar, &point, &pose, &time, &centroid}) {
    value->SetStatus(1);
    value->SetTimestamp(2);
    const auto bytes = Encoded(13, *value);
    ByteReader in(bytes);
    const auto read = DecodeValue(13, in);
    ASSERT_TRUE(read);
    EXPECT_EQ(in.Rest(), 0U);
    EXPECT_EQ(read->GetType(), value->GetType());
    // Comparing the values would not do: NaN differs from itself, and -0.0 equals 0.0. Their bytes
    // tell.
    EXPECT_EQ(Encoded(13, *read), bytes);

    // One byte short must give no value and also spoil the reader, unlike an unknown kind, which
    // leaves it good.
    ByteReader shortened({bytes.data(), bytes.size() - 1});
    EXPECT_FALSE(DecodeValue(13, shortened));
    EXPECT_FALSE(shortened.IsGood());
  }
}

TEST(ValueCoding, SkipsTheStatusOfAnUnknownKind) {
  // Kind 7 is unknown, and format 5 asks for values and status. One byte of kind and four of
  // status are read, so one of the six is left, and a caller can go on reading.
  const std::array<std::byte, 6> bytes{std::byte{7}};
  ByteReader in(bytes);
  EXPECT_FALSE(DecodeValue(5, in));
  EXPECT_TRUE(in.IsGood());
  EXPECT_EQ(in.Rest(), 1U);
}

ZValueCycle MixedCycle() {
  ZValueCycle cycle;
  cycle.id = 3;
  cycle.timestamp = 99;
  cycle.time = -5;
  for (int i = 0; i < 3; ++i) cycle.Add1D().SetValue(i);
  cycle.Add3D().SetVector({1, 2, 3});
  cycle.Add6D().SetFrame(math::Translation(4, 5, 6));
  cycle.AddCentroid().SetMaxIntensity(7);
  return cycle;
}

TEST(ValueCycle, ComesBackWithItsOwnTimestamp) {
  const ZValueCycle cycle = MixedCycle();
  const auto bytes = Encoded(cycle);
  // In a cycle each value takes 4 bytes fewer than in format 13, such as 13 instead of 17 for a
  // scalar, because its timestamp is left out. Reading gives it that of the cycle, here 99.
  EXPECT_EQ(bytes.size(), 34U + 3 * 13 + 29 + 101 + 25);
  // The number of scalars, which a later test overwrites with impossible ones.
  EXPECT_EQ(At<std::int32_t>(bytes, 18), 3);

  // It holds at least as many values of each kind as will be read, so reading needs no allocation.
  ZValueCycle read(5, 1, 1, 1);  // reused: nothing of what it held may come back
  read.scalars[2].SetQuality(8);
  read.points[0].SetVector({9, 9, 9, 9});
  const int before = Allocations();
  ByteReader in(bytes);
  in(read);
  EXPECT_EQ(Allocations(), before);
  EXPECT_TRUE(in.IsGood());
  EXPECT_EQ(Encoded(read), bytes);
  // The old fourth coordinate 9 must be replaced too, or the point would be divided by it.
  EXPECT_EQ(read.points[0].GetVector(), math::Vector(1, 2, 3));
  EXPECT_EQ(read.scalars[2].GetQuality(), inf);
  EXPECT_EQ(read.centroids[0].GetTimestamp(), 99);
}

TEST(ValueCycle, RefusesCountsBeyondItsEnd) {
  const auto whole = Encoded(MixedCycle());
  // Cuts the bytes at each possible length; a refused cycle must not keep scalars that were
  // announced but did not arrive.
  for (std::size_t size = 0; size < whole.size(); ++size) {
    ZValueCycle read;
    ByteReader in({whole.data(), size});
    in(read);
    EXPECT_FALSE(in.IsGood()) << size;
    EXPECT_EQ(read.scalars.size(), 0U);
  }
  // A negative count and one far beyond the bytes that follow must both be refused, not used as a
  // size.
  for (std::int32_t count : {-1, 0x7FFFFFFF}) {
    auto bytes = Encoded(ZValueCycle());
    std::memcpy(bytes.data() + 18, &count, sizeof count);
    ZValueCycle read;
    ByteReader in(bytes);
    in(read);
    EXPECT_FALSE(in.IsGood());
  }
}

TEST(ValueCycle, RefillsWhatItHolds) {
  ZValueCycle cycle = MixedCycle();
  cycle.InvalidateAll();
  EXPECT_EQ(cycle.poses[0].GetStatus(), ZValue::invalid);
  // The values stay in storage and come back as they were: the next two scalars still hold the 0
  // and 1 from MixedCycle. Whoever adds a value must therefore set it.
  cycle.Clear();
  EXPECT_EQ(cycle.GetEncodedSize(), 34U);
  EXPECT_EQ(cycle.Add1D().GetValue(), 0);
  EXPECT_EQ(cycle.Add1D().GetValue(), 1);
}

}  // namespace
