#pragma once

#include <cstddef>
#include <type_traits>

#include "values/Value.h"

// Calls `make` with the class that holds values of this kind, as std::type_identity<ZValue3D>(). A message can contain
// a number that stands for no kind: the answer is then Result(). Inline, or else copying a single value takes twice as
// long.
template <class Result, class Make>
inline Result ForValueType(ZValueType type, Make make) {
  switch (type) {
    case ZValueType::Scalar: return make(std::type_identity<ZValue1D>());
    case ZValueType::Point: return make(std::type_identity<ZValue3D>());
    case ZValueType::Pose: return make(std::type_identity<ZValue6D>());
    case ZValueType::Time: return make(std::type_identity<ZValueTime>());
    case ZValueType::Centroid: return make(std::type_identity<ZValueCentroid>());
  }
  return Result();
}

// What a value of this kind takes in memory; 0 for a number that stands for no kind.
inline std::size_t SizeInMemory(ZValueType type) {
  return ForValueType<std::size_t>(type, []<class T>(std::type_identity<T>) { return sizeof(T); });
}
