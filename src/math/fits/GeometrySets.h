#pragma once

#include <iosfwd>

#include "math/Frame.h"
#include "math/MatrixSet.h"

namespace math {

using FrameSet = MatrixSet<Frame>;

class VectorSet : public MatrixSet<Vector> {
 public:
  VectorSet() = default;
  explicit VectorSet(int count, double w = 1) : MatrixSet(count) {
    for (int i = 0; i < count; ++i) (*this)(i)[3] = w;
  }
};

class VectorArraySet : public MatrixSet<VectorArray> {
 public:
  VectorArraySet() = default;
  explicit VectorArraySet(int count) : MatrixSet(count) {}
  VectorArraySet(int count, int columns, double w) : MatrixSet(count) {
    for (int i = 0; i < count; ++i) (*this)(i).resize(columns, w);
  }

  // The text form of a set of matrices, each with one vector a column, or one a row when there are more than four.
  // False, and no change, for any other.
  bool read(std::istream& is);
};

}  // namespace math
