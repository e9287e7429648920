/*
 * Defines functions that add scalars or pass a value through unchanged, and lists them in a table
 * under the names and descriptions they are offered with.
 */
#include <algorithm>

#include "engine/EngineFunction.h"

namespace engine {
namespace {

// Values that are not valid take part, and pass their status on.
ZValue1D Add1D(List<ZValue1D> scalars) {
  double sum = 0, quality = 0;
  int status = 0;
  for (int i = 0; i < scalars.size(); ++i) {
    sum += scalars[i].GetValue();
    quality += scalars[i].GetQuality();
    // The highest number wins: statuses 0, 2 and 1 give 2.
    status = std::max(status, scalars[i].GetStatus());
  }
  ZValue1D result;
  result.SetValue(sum);
  result.SetQuality(quality);
  result.SetStatus(status);
  // AtLeast<1> in the table keeps this index within the list. Later timestamps of other operands
  // are ignored.
  result.SetTimestamp(scalars[0].GetTimestamp());
  return result;
}

// Returns the argument itself, so the result must not outlive the input.
template <class T>
const T& Copy(const T& input) {
  return input;
}

// Only Add1D takes a parameter, its number of operands.
constexpr FunctionRow rows[] = {{"Add1D",
                                 {"number of operands (n)"},
                                 {"scalars to add (n numbers)"},
                                 "Sum of all numbers",
                                 Compute<Add1D>(),
                                 AtLeast<1>},
                                {"Copy1D", {}, {"input"}, "copy of input", Compute<Copy<ZValue1D>>()},
                                {"Copy3D", {}, {"input"}, "copy of input", Compute<Copy<ZValue3D>>()},
                                {"Copy6D", {}, {"input"}, "copy of input", Compute<Copy<ZValue6D>>()},
                                {"CopyTime", {}, {"input"}, "copy of input", Compute<Copy<ZValueTime>>()}};

}  // namespace

extern const FunctionTable arithmeticFunctions{rows};

}  // namespace engine
