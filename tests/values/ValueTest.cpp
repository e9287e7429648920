/*
 * Exercises values of five kinds through the interface they share. A value is filled by its
 * setters, by Assign from a value of the same kind, or by ReadFrom, which takes a text of named
 * entries and a timestamp. WriteOn produces such a text again, so a value can be sent out and read
 * back. Zero means success; the other codes tell what was refused and differ from kind to kind.
 */
#include "values/Value.h"

#include <gtest/gtest.h>

#include <cmath>
#include <sstream>

#include "foundation/ErrorHandler.h"

namespace {

constexpr double nan = std::numeric_limits<double>::quiet_NaN();
constexpr double inf = std::numeric_limits<double>::infinity();
constexpr ZValueType kinds[] = {ZValueType::Scalar, ZValueType::Point, ZValueType::Pose, ZValueType::Time,
                                ZValueType::Centroid};

std::string TextOf(const ZValue& value) {
  std::ostringstream text;
  EXPECT_EQ(value.WriteOn(text), 0);
  return text.str();
}

TEST(Value, AssignsWithinAKindOnly) {
  for (const ZValueType from : kinds) {
    const auto source = CreateValue(from, 7);
    source->SetStatus(3);
    for (const ZValueType to : kinds) {
      const auto target = CreateValue(to, -5);
      // Indexed by the target's kind less one, so the code depends on what the target is, not on
      // what it was given. The last two are out of sequence: kind 4 gives 107504, kind 5 gives
      // 107503.
      const int codes[] = {107500, 107501, 107502, 107504, 107503};
      EXPECT_EQ(target->Assign(*source), from == to ? 0 : codes[static_cast<int>(to) - 1]);
      EXPECT_EQ(target->GetTimestamp(), from == to ? 7 : -5);
      EXPECT_EQ(target->GetStatus(), from == to ? 3 : ZValue::invalid);
    }
  }
  EXPECT_FALSE(CreateValue(ZValueType{0}, 0));
  EXPECT_FALSE(CreateValue(ZValueType{6}, 0));
}

TEST(Value, ReadsPoints) {
  const struct {
    const char* text;
    int code;
    double x, y, z, w;
  } cases[] = {{"value = [1; 2; 3]; quality = 0;", 0, 1, 2, 3, 1},
               {"value=[2;4;6;2] quality=0.5 status=-3 timestamp=9", 0, 1, 2, 3, 1},
               {"value = [1 0 0 0]'; quality = 0;", 0, 1, 0, 0, 0},
               {"quality = 0; value = [\n 1.5\n -inf\r\n nan ];", 0, 1.5, -inf, nan, 1},
               {"value = [1; 2]; quality = 0;", 107701, nan, nan, nan, 1},
               {"value = [1 2 3]; quality = 0;", 107701, nan, nan, nan, 1},
               {"value = [1; 2 3]; quality = 0;", 107700, nan, nan, nan, 1},
               {"value = [1; 2; 3; quality = 0;", 107700, nan, nan, nan, 1},
               {"value = [1; 2; 3x]; quality = 0;", 107700, nan, nan, nan, 1},
               {"quality = 0;", 107700, nan, nan, nan, 1}};
  // A fourth coordinate other than 0 divides the rest, so [2;4;6;2] becomes 1, 2, 3 with w = 1,
  // while w = 0 stays as it is. Code 107701 is for a matrix of the wrong shape, 107700 for a
  // missing or malformed one, uneven rows included.
  for (const auto& [text, code, x, y, z, w] : cases) {
    ZValue3D value;
    EXPECT_EQ(value.ReadFrom(text, 42), code) << text;
    EXPECT_EQ(value.GetVector(), math::Vector(x, y, z, w)) << text;
    // The timestamp passed in wins over one in the text: the second case says 9 and still gets 42.
    // A failed read leaves -1.
    EXPECT_EQ(value.GetTimestamp(), code ? -1 : 42) << text;
  }
  ZValue3D value;
  value.ReadFrom(cases[1].text, 0);
  EXPECT_EQ(value.GetQuality(), 0.5);
  EXPECT_EQ(value.GetStatus(), -3);
}

TEST(Value, ReadsPosesThatAreFrames) {
  const struct {
    const char* matrix;
    int code;
  } cases[] = {{"[0.95, 0, 0, 7; 0 1 0 8; 0 0 1 9; 0 0 0 1]", 0}, {"[0.85 0 0 7; 0 1 0 8; 0 0 1 9; 0 0 0 1]", 107802},
               {"[1 0 0 7; 0 1 0 8; 0 0 -1 9; 0 0 0 1]", 107802}, {"[1 0 0 7; 0 1 0 8; 0 0 1 9; 0 0 1 1]", 107802},
               {"[1 0 0 7; 0 1 0 8; 0 0 1 9]", 107801},           {"", 107800}};
  for (const auto& [matrix, code] : cases) {
    ZValue6D value;
    EXPECT_EQ(value.ReadFrom(std::string("value = ") + matrix + "; quality = 1;", 0), code) << matrix;
    // Small deviations are accepted and corrected: 0.95 on the diagonal comes out as exactly 1
    // within 1e-12, whereas 0.85 is refused. A mirrored axis or a wrong last row is refused too,
    // and the frame is then the default one.
    EXPECT_TRUE(value.GetFrame().equals(code ? math::Frame() : math::Translation(7, 8, 9), 1e-12)) << matrix;
  }
}

TEST(Value, ScalarsNeedAValueAndAQuality) {
  ZValue1D value;
  EXPECT_EQ(value.ReadFrom("value = 1,5; quality = 0;", 0), 107600);
  EXPECT_EQ(value.ReadFrom("value = 1.5;", 0), 107600);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 1000100);
  // A status too large for an int is read as 0 and does not make the read fail.
  EXPECT_EQ(value.ReadFrom("value = +1.5e1; quality = 2; status = 1e10; timestamp = 5;", 3), 0);
  EXPECT_EQ(value.GetValue(), 15);
  EXPECT_EQ(value.GetStatus(), 0);
  EXPECT_EQ(value.GetTimestamp(), 3);
}

TEST(Value, TextsComeBackAsTheyWere) {
  ZValue1D scalar;
  scalar.SetValue(-inf);
  ZValue3D point;
  point.SetVector({1.25, nan, inf});
  point.SetQuality(1e300);
  ZValue6D pose, unknownPose, partlyUnknownPose;
  pose.SetFrame(math::Translation(1, -2, inf));
  std::fill_n(unknownPose.data(), 12, nan);
  // The data lies column by column, so indices 3, 7 and 11 are the bottom row, which must stay 0
  // in a frame.
  for (int column = 0; column < 3; ++column) unknownPose.data()[4 * column + 3] = 0;
  partlyUnknownPose.data()[5] = nan;
  ZValueTime time;
  // Beyond 2^53, so a detour through double would lose the last digits.
  time.SetTime(-1234567890123456789);
  ZValueCentroid centroid;
  centroid.SetMinIntensity(7);
  centroid.SetMaxIntensity(65535);
  for (ZValue* value :
       std::initializer_list<ZValue*>{&scalar, &point, &pose, &unknownPose, &partlyUnknownPose, &time, &centroid}) {
    value->SetStatus(-77);
    const auto read = CreateValue(value->GetType(), 0);
    EXPECT_EQ(read->ReadFrom(TextOf(*value), -1), 0) << TextOf(*value);
    // Texts are compared instead of values because nan is unequal to itself.
    EXPECT_EQ(TextOf(*read), TextOf(*value));
  }
  EXPECT_EQ(TextOf(scalar), "value = -inf;\nquality = inf;\nstatus = -77;\ntimestamp =         -1;\n");
}

TEST(Value, MeasuresDistancesFromTheOrigin) {
  ZValue3D point;
  point.SetVector({3, 4, 0});
  EXPECT_EQ(point.GetValue(), 5);
  ZValue6D pose;
  pose.SetFrame(math::Translation(0, 0, 2));
  EXPECT_EQ(pose.GetValue(), 2);
}

}  // namespace
