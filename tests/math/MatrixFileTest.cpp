/*
 * Writes matrices with their names to a binary stream, one after another, and reads them back in
 * the same order. The remaining cases feed loadmat() headers it must refuse, and savemat() a
 * device that takes no data.
 */
#include <gtest/gtest.h>

#include <cstdint>
#include <cstdio>
#include <cstring>
#include <memory>

#include "math/FltMatrix.h"

namespace math {
namespace {

struct Close {
  void operator()(std::FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, Close>;

TEST(MatrixFile, GivesBackMatricesAndNames) {
  const File file(std::tmpfile());
  const FltMatrix small = Randn(2, 3), large = Randn(30, 7);
  EXPECT_TRUE(small.savemat(file.get(), "A"));
  // Five 32-bit integers, the name with its closing zero, and six doubles.
  EXPECT_EQ(std::ftell(file.get()), 20 + 2 + 48);
  EXPECT_TRUE(large.savemat(file.get(), "calibration"));
  EXPECT_TRUE(FltMatrix().savemat(file.get(), ""));

  std::rewind(file.get());
  FltMatrix m;
  std::string name;
  EXPECT_TRUE(m.loadmat(file.get(), name));
  EXPECT_EQ(m, small);
  EXPECT_EQ(name, "A");
  EXPECT_TRUE(m.loadmat(file.get(), name));
  EXPECT_EQ(m, large);
  EXPECT_EQ(name, "calibration");
  EXPECT_TRUE(m.loadmat(file.get(), name));
  EXPECT_EQ(m, FltMatrix());
  // At the end of the file there is nothing more to load, which is reported as false.
  EXPECT_FALSE(m.loadmat(file.get(), name));
}

TEST(MatrixFile, RefusesWhatTheFileDoesNotHold) {
  // Each header holds type, rows, columns, a flag for complex numbers and the length of the name.
  // Minus one by minus one is refused although the product is 1.
  const std::int32_t headers[][5] = {
      {0, 2, 2, 0, 2},           // one element is missing
      {0, 2000000000, 4, 0, 2},  // memory for what is not there
      {0, 2000000000, 2000000000, 0, 2},
      {0, -1, -1, 0, 2},
      {0, 1, 1, 0, -1},
      {10, 1, 1, 0, 2},  // single precision
      {0, 1, 1, 1, 2},   // complex
  };
  for (const auto& header : headers) {
    const File file(std::tmpfile());
    std::fwrite(header, sizeof header, 1, file.get());
    // Two bytes of name and 24 of data, the last being the literal's own closing zero.
    std::fwrite("A\0three doubles, 24 bytes", 1, 26, file.get());
    std::rewind(file.get());
    FltMatrix m = Eye(2, 2);
    std::string name = "before";
    EXPECT_FALSE(m.loadmat(file.get(), name)) << header[1];
    // Matrix and name may change only once everything has been read.
    EXPECT_EQ(m, Eye(2, 2));
    EXPECT_EQ(name, "before");
  }
}

TEST(MatrixFile, TellsOfAFullDisk) {
  // This Linux device fails each write for lack of space. So few bytes fit the stdio buffer, so
  // savemat() has to flush before it can know.
  const File full(std::fopen("/dev/full", "wb"));
  ASSERT_TRUE(full);
  EXPECT_FALSE(Eye(2, 2).savemat(full.get(), "A"));
}

}  // namespace
}  // namespace math
