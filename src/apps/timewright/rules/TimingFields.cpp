/*
 * Turns typed text into the field values to show, each brought within its limits. Accept picks the
 * limits for the field and passes a frequency or period on to Pair, which derives the partner
 * value and puts the typed field last. Both number readers go through Parse, so text without a
 * number counts as 0 before the limits apply.
 */
#include "apps/timewright/rules/TimingFields.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

#include "apps/timewright/rules/TimingRules.h"

namespace timewright {
namespace {

constexpr std::int64_t second = 1000000, largest = std::numeric_limits<std::int32_t>::max();

// std::from_chars takes no leading plus, so that is stripped first, and it leaves the 0 in place
// when it can read nothing. Cutting at the first foreign character makes "2.5" an integer 2. The
// clamp keeps the cast in ParseInteger defined, and its symmetric bounds let std::abs in Limited
// fit.
double Parse(std::string_view text, std::string_view characters) {
  text.remove_prefix(std::min(text.find_first_not_of(" \t"), text.size()));
  if (text.starts_with('+')) text.remove_prefix(1);
  text = text.substr(0, text.find_first_not_of(characters));
  double number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return std::clamp<double>(number, -largest, largest);
}

std::int64_t Limited(std::string_view typed, std::int64_t least, std::int64_t most) {
  return std::clamp<std::int64_t>(std::abs(ParseInteger(typed)), least, most);
}

struct Pair {
  Field frequency, period;
  std::int64_t shortest, longest;

  std::vector<FieldText> Accept(Field field, std::string_view typed) const {
    if (field == period) {
      // The division drops the fraction: a period of 3000 gives 333.00 Hz, and one above a second
      // gives 0.00 Hz.
      const std::int64_t length = Limited(typed, shortest, longest), wholeHertz = second / length;
      return {{frequency, WithTwoDecimals(static_cast<double>(wholeHertz))}, {period, std::to_string(length)}};
    }
    const std::int64_t mostHertz = second / shortest;
    const double hertz = std::min(std::abs(ParseNumber(typed)), static_cast<double>(mostHertz));
    // The comparison comes before the division, so 0 Hz gets the longest period instead of
    // dividing by zero. For a cycle, 3 Hz gives 333333.
    const auto length =
        hertz * static_cast<double>(longest) <= second ? longest : static_cast<std::int64_t>(second / hertz);
    return {{period, std::to_string(length)}, {frequency, WithTwoDecimals(hertz)}};
  }
};

}  // namespace

std::int32_t ParseInteger(std::string_view text) { return static_cast<std::int32_t>(Parse(text, "-0123456789")); }
double ParseNumber(std::string_view text) { return Parse(text, "+-0123456789.eE"); }

std::string WithTwoDecimals(double number) {
  char text[400];
  return {text, std::to_chars(text, std::end(text), number, std::chars_format::fixed, 2).ptr};
}

std::vector<FieldText> Accept(Field field, std::string_view typed, int cameraType) {
  switch (field) {
    case Markers: return {{field, std::to_string(Limited(typed, 1, mostMarkers))}};
    case OnPeriod: return {{field, std::to_string(Limited(typed, 1, largest))}};
    case Distance:
      return {{field,
               WithTwoDecimals(std::clamp<double>(std::abs(ParseNumber(typed)), nearestDistance, farthestDistance))}};
    case CycleFrequency:
    case CyclePeriod: return Pair{CycleFrequency, CyclePeriod, shortestCycle, longestCycle}.Accept(field, typed);
    default:
      return Pair{MarkerFrequency, MarkerPeriod, ShortestMarkerPeriod(cameraType), longestMarkerPeriod}.Accept(field,
                                                                                                               typed);
  }
}

std::string Describe(const FieldText& change) {
  constexpr char microseconds[] = " \xB5sec.";
  // Indexed by Field, so the rows must keep the order of that enum.
  const std::pair<const char*, const char*> words[fields] = {
      {"Number of LED's", ""},      {"Cycle frequency", " Hz."},     {"Cycle Period", microseconds},
      {"Marker Frequency", " Hz."}, {"Marker Period", microseconds}, {"Marker ON Period", microseconds},
      {"Distance", " m."}};
  const auto [name, unit] = words[change.field];
  return std::string(name) + " set to " + change.text + unit;
}

}  // namespace timewright
