#pragma once

#include <algorithm>
#include <cmath>
#include <iosfwd>
#include <utility>

#include "math/FltArray.h"
#include "math/FltMatrix.h"

namespace math {

class Vector;

// Homogeneous vectors (x, y, z, w), one a column: points have w = 1, directions w = 0. Arithmetic acts on x, y and z
// and leaves w alone. Of two arrays the right one has at least as many columns as the left one.
class VectorArray : public FltMatrix {
 public:
  VectorArray() { reshape(4, 0); }
  VectorArray(int n, double w) { resize(n, w); }  // x, y and z undefined
  explicit VectorArray(FltMatrix m) : FltMatrix(std::move(m)) {
    if (!numel()) reshape(4, 0);
  }
  explicit VectorArray(std::istream& is) : VectorArray() { read(is); }

  void resize(int n, double w);
  using FltMatrix::setcolumn;
  void setcolumn(int col, const Vector& v);
  void copycolumn(int from, int to) { movecol(from, to); }
  VectorArray subarray(int first, int last) const { return VectorArray(submatrix(0, 3, first, last)); }

  VectorArray& operator+=(const VectorArray& a);
  VectorArray& operator-=(const VectorArray& a);
  VectorArray& operator*=(double s);
  VectorArray& operator/=(double s);

  // Makes every vector 1 long. A vector of length 0 stays as it is, and the answer is then false.
  bool normalize();

  // The text form of a matrix; more than four rows of four are taken as one vector a row. False for an empty matrix,
  // and with failbit for one that does not hold vectors with w = 0 or 1.
  bool read(std::istream& is);

 protected:
  explicit VectorArray(int n) : FltMatrix(4, n) {}  // all of it undefined
};

// A single vector. It has copy functions of its own, which are faster because they know that there are four elements.
class Vector : public VectorArray {
 public:
  Vector() : VectorArray(1) { data()[3] = 1; }  // a point; x, y and z undefined
  Vector(double x, double y, double z, double w = 1) : VectorArray(1) {
    double* v = data();
    v[0] = x;
    v[1] = y;
    v[2] = z;
    v[3] = w;
  }
  Vector(const FltMatrix& m, int col) : Vector(m(0, col), m(1, col), m(2, col), m(3, col)) {}
  explicit Vector(const FltMatrix& m) : VectorArray(m) {}
  Vector(const Vector& v) : VectorArray(1) { std::copy_n(v.data(), 4, data()); }
  Vector& operator=(const Vector& v) {
    FltMatrix::resize(4, 1);
    // One by one: the compiler then puts the result of an expression straight here.
    const double* from = v.data();
    double* to = data();
    for (int i = 0; i < 4; ++i) to[i] = from[i];
    return *this;
  }
};

inline void VectorArray::setcolumn(int col, const Vector& v) { std::copy_n(v.data(), 4, &(*this)(0, col)); }

using ReturnVectorArray = VectorArray;

std::istream& operator>>(std::istream& is, VectorArray& a);

VectorArray operator+(VectorArray a);
VectorArray operator-(VectorArray a);
VectorArray operator+(VectorArray a, const VectorArray& b);
VectorArray operator-(VectorArray a, const VectorArray& b);
VectorArray operator*(VectorArray a, double s);
VectorArray operator*(double s, VectorArray a);
VectorArray operator/(VectorArray a, double s);

// Column by column. An angle with a vector of length 0 is 0.
FltArray Dot(const VectorArray& a, const VectorArray& b);
FltArray Norm(const VectorArray& a);
VectorArray Cross(const VectorArray& a, const VectorArray& b);
FltArray Angle(const VectorArray& a, const VectorArray& b);
FltArray SignedAngle(const VectorArray& a, const VectorArray& b, const VectorArray& c);

inline Vector operator+(const Vector& v) { return v; }
inline Vector operator-(const Vector& v) { return {-v[0], -v[1], -v[2], v[3]}; }
inline Vector operator+(const Vector& a, const Vector& b) { return {a[0] + b[0], a[1] + b[1], a[2] + b[2], a[3]}; }
inline Vector operator-(const Vector& a, const Vector& b) { return {a[0] - b[0], a[1] - b[1], a[2] - b[2], a[3]}; }
inline Vector operator*(const Vector& v, double s) { return {v[0] * s, v[1] * s, v[2] * s, v[3]}; }
inline Vector operator*(double s, const Vector& v) { return v * s; }
inline Vector operator/(const Vector& v, double s) { return {v[0] / s, v[1] / s, v[2] / s, v[3]}; }

inline double Dot(const Vector& a, const Vector& b) { return a[0] * b[0] + a[1] * b[1] + a[2] * b[2]; }
inline double Norm(const Vector& v) { return std::sqrt(Dot(v, v)); }
Vector Cross(const Vector& a, const Vector& b);  // a direction
double Angle(const Vector& a, const Vector& b);
double SignedAngle(const Vector& a, const Vector& b, const Vector& c);  // of c about a, measured from b

// The mean point, with the w of the first column; the origin when there are no columns.
Vector Centroid(const VectorArray& a);

// Between an array and packed numbers (x, y, z for each of n points). The array has n columns already.
void PackedToVectorArray(const double* xyz, int n, VectorArray& a);
void VectorArrayToPacked(const VectorArray& a, int n, double* xyz);

}  // namespace math
