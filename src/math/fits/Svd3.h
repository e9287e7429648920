#pragma once

namespace math {

// A = U diag(s) V^T for 3 x 3 matrices, on the stack. Every fit of a frame contains one; the general decomposition
// (`Svd`) serves other sizes. All matrices are stored column by column.
struct Svd3 {
  double u[9], s[3], v[9];

  // The values come out in descending order. False, with U = V = 1 and s = 0, when an element is not finite.
  bool Decompose(const double* a);

  // The rotation nearest to A. The direction of the smallest singular value is not taken from A but follows from the
  // other two, so that the result is a rotation even where A is flat or a reflection. Where A determines only one
  // direction, the result is the shortest turn that fits it.
  void NearestRotation(double* r) const;
};

}  // namespace math
