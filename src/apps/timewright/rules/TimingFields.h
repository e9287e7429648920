#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What becomes of a text that is typed: it is never refused, but brought into its range at once. A period and its
// frequency follow each other.
namespace timewright {

enum Field { Markers, CycleFrequency, CyclePeriod, MarkerFrequency, MarkerPeriod, OnPeriod, Distance, fields };

struct FieldText {
  Field field;
  std::string text;
};

// The fields that change. The one in which the user has typed stands at the end.
std::vector<FieldText> Accept(Field field, std::string_view typed, int cameraType);
std::string Describe(const FieldText& change);  // for the log

// The number with which a text begins, or 0. Always with a point, whatever the user's language.
std::int32_t ParseInteger(std::string_view text);
double ParseNumber(std::string_view text);
std::string WithTwoDecimals(double number);

}  // namespace timewright
