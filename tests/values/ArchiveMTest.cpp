/*
 * Writes named values as lines of assignments and reads them back from such text. A stream has to
 * be selected first, and the codes tell a missing stream, a name used twice, a failed stream, an
 * unknown name and an unfit value apart.
 */
#include "values/ArchiveM.h"

#include <gtest/gtest.h>

#include <array>
#include <sstream>

#include "math/FltMatrix.h"

namespace {

TEST(ArchiveM, WritesEachNameOnce) {
  ZArchiveM archive;
  EXPECT_EQ(archive.WriteObject("a", 1), 1000125);
  std::ostringstream text;
  archive.SelectOutputStream(&text);
  math::FltMatrix matrix(2, 2);
  // The matrix stores its columns one after another, so 1 3 2 4 is written as the rows 1 2 and 3
  // 4.
  std::copy_n(std::array{1., 3., 2., 4.}.begin(), 4, matrix.begin());
  EXPECT_EQ(archive.WriteObject("a", 0.5), 0);
  EXPECT_EQ(archive.WriteObject("a", 1), 1000122);
  EXPECT_EQ(archive.WriteArray("a", std::array{1, 2}), 1000123);
  EXPECT_EQ(archive.WriteArray("b", std::array<std::uint8_t, 2>{1, 200}), 0);
  EXPECT_EQ(archive.WriteObject("c", matrix), 0);
  EXPECT_EQ(archive.WriteObject("d", "text"), 1);
  EXPECT_EQ(text.str(), "a = 0.5000;\nb = [ 1 200 ]';\nc = [ 1.0000 2.0000; 3.0000 4.0000 ];\n");

  text.setstate(std::ios::badbit);
  EXPECT_EQ(archive.WriteObject("e", 1), 1000126);
  // Selecting a stream, even the same one, forgets the names written so far, so "a" is accepted
  // again below.
  archive.SelectOutputStream(&text);
  text.clear();
  EXPECT_EQ(archive.WriteObject("a", 1), 0);
}

TEST(ArchiveM, ReadsOnlyWhatFits) {
  std::istringstream text(
      "bytes = [ 1 200 -56 ]'; big = 70000; part = 0.5; rows = [1 2; 3 4; 5 6]; rows = 0; none = []");
  ZArchiveM archive;
  archive.SelectInputStream(&text);
  // 200 is beyond a signed byte but is taken by its bits, as 200 - 256 = -56.
  std::array<std::int8_t, 3> bytes{};
  EXPECT_EQ(archive.ReadFixedArray("bytes", bytes), 0);
  EXPECT_EQ(bytes, (std::array<std::int8_t, 3>{1, -56, -56}));
  std::array<std::int8_t, 2> fewer{};
  EXPECT_EQ(archive.ReadFixedArray("bytes", fewer), 1000102);

  std::uint16_t number = 3;
  EXPECT_EQ(archive.ReadObject("big", number), 1000102);
  EXPECT_EQ(archive.ReadObject("part", number), 1000102);
  // "ig" is only the end of "big"; names must match whole.
  EXPECT_EQ(archive.ReadObject("ig", number), 1000100);
  // The refused reads have left the number alone.
  EXPECT_EQ(number, 3);

  math::FltMatrix matrix;
  // Of two assignments to one name the first counts.
  EXPECT_EQ(archive.ReadObject("rows", matrix), 0);
  EXPECT_EQ(matrix.rows(), 3);
  EXPECT_EQ(matrix(1, 0), 3);
  EXPECT_EQ(archive.ReadObject("none", matrix), 0);
  EXPECT_EQ(matrix.numel(), 0);
}

}  // namespace
