/*
 * Implements arithmetic, text input and geometric measures for arrays of four-element columns that
 * lie one after another in memory. The in-place operators walk that storage in steps of four and
 * touch only x, y and z; the operators that return a value take their left operand as a copy and
 * hand it to them. Measures over whole arrays build a Vector from each column and call the
 * overload for single vectors, so both forms treat zero lengths and rounding alike.
 */
#include "math/VectorArray.h"

#include <algorithm>
#include <istream>
#include <utility>

#include "math/MatrixText.h"

namespace math {
namespace {

// Calls f(x, y) for the three coordinates of every column of a, and of the same column of b.
template <typename F>
void ForCoordinates(VectorArray& a, const VectorArray& b, F f) {
  // Only a shorter b is refused: surplus columns of b are ignored. Passing a itself as b is
  // allowed, and the scalar operators do so, because f takes y by value.
  assert(b.cols() >= a.cols());
  double* x = a.data();
  const double* y = b.data();
  for (int i = 0; i < a.cols(); ++i, x += 4, y += 4) {
    for (int k = 0; k < 3; ++k) f(x[k], y[k]);
  }
}

// The result has one element per column of a, so the other arrays that f reads must reach at least
// as far.
template <typename F>
FltArray ForColumns(const VectorArray& a, F f) {
  FltArray result(a.cols());
  for (int i = 0; i < a.cols(); ++i) result[i] = f(i);
  return result;
}

Vector Normalized(Vector v) {
  v.normalize();
  return v;
}

}  // namespace

void VectorArray::resize(int n, double w) {
  if (n == 0) {
    FltMatrix::resize(0, 0);
    // An array without columns keeps four rows, which code that tests rows() relies on.
    reshape(4, 0);
    return;
  }
  FltMatrix::resize(4, n);
  for (int i = 0; i < n; ++i) (*this)(3, i) = w;
}

VectorArray& VectorArray::operator+=(const VectorArray& a) {
  ForCoordinates(*this, a, [](double& x, double y) { x += y; });
  return *this;
}

VectorArray& VectorArray::operator-=(const VectorArray& a) {
  ForCoordinates(*this, a, [](double& x, double y) { x -= y; });
  return *this;
}

VectorArray& VectorArray::operator*=(double s) {
  ForCoordinates(*this, *this, [s](double& x, double) { x *= s; });
  return *this;
}

VectorArray& VectorArray::operator/=(double s) {
  ForCoordinates(*this, *this, [s](double& x, double) { x /= s; });
  return *this;
}

// A NaN length fails the comparison too, so such a column is left alone and makes the answer
// false. For example (3, 0, 4) has length 5 and becomes (0.6, 0, 0.8).
bool VectorArray::normalize() {
  bool all = true;
  for (double* v = data(); v != end(); v += 4) {
    const double length = std::sqrt(v[0] * v[0] + v[1] * v[1] + v[2] * v[2]);
    if (length > 0) {
      for (int k = 0; k < 3; ++k) v[k] /= length;
    } else {
      all = false;
    }
  }
  return all;
}

bool VectorArray::read(std::istream& is) {
  const bool complete = FltMatrix::read(is);
  if (numel() == 0) {
    resize(0, 1);
    return false;
  }
  // Six rows of four become 4 by 6. A 4 by 4 matrix is ambiguous and is read as columns, without a
  // transposition.
  if (cols() == 4 && rows() > 4) transpose();
  if (rows() != 4) {
    resize(0, 1);  // whoever does not look at the stream must still find four rows
    return FailFormat(is, "VectorArray should have be 4 by m dimension");
  }
  for (int i = 0; i < cols(); ++i) {
    // Unlike after a wrong row count, the array keeps what was read when this fails.
    if ((*this)(3, i) != 0 && (*this)(3, i) != 1) return FailFormat(is, "VectorArray should have 0 or 1 on bottom row");
  }
  return complete && is.good();
}

std::istream& operator>>(std::istream& is, VectorArray& a) {
  a.read(is);
  return is;
}

VectorArray operator+(VectorArray a) { return a; }

VectorArray operator-(VectorArray a) {
  ForCoordinates(a, a, [](double& x, double) { x = -x; });
  return a;
}

VectorArray operator+(VectorArray a, const VectorArray& b) {
  a += b;
  return a;
}

VectorArray operator-(VectorArray a, const VectorArray& b) {
  a -= b;
  return a;
}

VectorArray operator*(VectorArray a, double s) {
  a *= s;
  return a;
}

// Moving a into the other overload avoids a second copy of the elements.
VectorArray operator*(double s, VectorArray a) { return std::move(a) * s; }

VectorArray operator/(VectorArray a, double s) {
  a /= s;
  return a;
}

FltArray Dot(const VectorArray& a, const VectorArray& b) {
  return ForColumns(a, [&](int i) { return Dot(Vector(a, i), Vector(b, i)); });
}

FltArray Norm(const VectorArray& a) {
  return ForColumns(a, [&](int i) { return Norm(Vector(a, i)); });
}

VectorArray Cross(const VectorArray& a, const VectorArray& b) {
  VectorArray result(a.cols(), 0);
  for (int i = 0; i < a.cols(); ++i) result.setcolumn(i, Cross(Vector(a, i), Vector(b, i)));
  return result;
}

FltArray Angle(const VectorArray& a, const VectorArray& b) {
  return ForColumns(a, [&](int i) { return Angle(Vector(a, i), Vector(b, i)); });
}

FltArray SignedAngle(const VectorArray& a, const VectorArray& b, const VectorArray& c) {
  return ForColumns(a, [&](int i) { return SignedAngle(Vector(a, i), Vector(b, i), Vector(c, i)); });
}

Vector Cross(const Vector& a, const Vector& b) {
  return {a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0], 0};
}

double Angle(const Vector& a, const Vector& b) {
  const double lengthA = Norm(a), lengthB = Norm(b);
  if (lengthA == 0 || lengthB == 0) return 0;
  // Rounding can put the quotient for parallel vectors just outside -1 to 1, where acos gives NaN.
  return std::acos(std::clamp(Dot(a, b) / lengthA / lengthB, -1.0, 1.0));
}

// Removes from b its part along the axis, which leaves the zero direction, and reads c in the
// plane across the axis. With a = (0, 0, 1), b = (1, 0, 0) and c = (0, 1, 5), x is 0 and y is 1,
// so the angle is pi/2; the 5 along the axis plays no part.
double SignedAngle(const Vector& a, const Vector& b, const Vector& c) {
  const Vector axis = Normalized(a);
  const Vector zero = Normalized(b - Dot(b, axis) * axis);
  const double y = Dot(c, Cross(axis, zero)), x = Dot(c, zero);
  // With signed zeros atan2 could answer pi for a vector that has no direction in the plane.
  return x == 0 && y == 0 ? 0 : std::atan2(y, x);
}

Vector Centroid(const VectorArray& a) {
  if (a.cols() == 0) return {0, 0, 0, 1};
  Vector sum(0, 0, 0, a(3, 0));
  for (const double* v = a.begin(); v != a.end(); v += 4) {
    for (int k = 0; k < 3; ++k) sum[k] += v[k];
  }
  // The division leaves w alone, so the w taken from the first column is neither summed nor
  // averaged.
  return sum / a.cols();
}

// Columns from n onwards keep their contents, and the first n become points whatever their w was.
void PackedToVectorArray(const double* xyz, int n, VectorArray& a) {
  assert(a.cols() >= n);
  for (int i = 0; i < n; ++i, xyz += 3) {
    std::copy_n(xyz, 3, &a(0, i));
    a(3, i) = 1;
  }
}

void VectorArrayToPacked(const VectorArray& a, int n, double* xyz) {
  assert(a.cols() >= n);
  for (int i = 0; i < n; ++i, xyz += 3) std::copy_n(&a(0, i), 3, xyz);
}

}  // namespace math
