/*
 * Composes, inverts, repairs and reads rigid transformations held as 16 doubles column by column:
 * the axes start at 0, 4 and 8, the origin at 12. Inverting and transforming back transpose the
 * rotation instead of solving, so they hold only while the axes have unit length and right angles;
 * orthonormalize restores that, and read calls it. A corner element of 0 marks a frame whose
 * origin is ignored by both.
 */
#include "math/Frame.h"

#include <algorithm>
#include <cmath>
#include <istream>

#include "math/Decompositions.h"
#include "math/fits/Svd3.h"

namespace math {

Frame::Frame(const Vector& x, const Vector& y, const Vector& z, const Vector& origin) : Frame() {
  double* column = data();
  // Copies three elements and skips the fourth, so the bottom row keeps the 0, 0, 0, 1 of the
  // identity.
  for (const Vector* v : {&x, &y, &z, &origin}) column = std::copy_n(v->data(), 3, column) + 1;
}

Frame::Frame(const FltMatrix& rotation, const FltMatrix& translation) : Frame() {
  setsubmatrix(0, 0, rotation);
  setcolumn(3, translation);
}

Frame& Frame::operator*=(const FltMatrix& m) {
  mtimes(*this, m);
  return *this;
}

void Frame::invert() { *this = Inverse(*this); }

Vector Frame::backtransform(const Vector& a) const {
  const double* f = data();
  // Points lose the origin first, then each axis is dotted with the rest. With origin (1, 0, 0)
  // and a quarter turn about z, the point (1, 2, 0) becomes (0, 2, 0) and then (2, 0, 0).
  const bool isPoint = f[15] != 0 && a[3] != 0;
  double v[3];
  for (int k = 0; k < 3; ++k) v[k] = isPoint ? a[k] - f[12 + k] : a[k];
  return {f[0] * v[0] + f[1] * v[1] + f[2] * v[2], f[4] * v[0] + f[5] * v[1] + f[6] * v[2],
          f[8] * v[0] + f[9] * v[1] + f[10] * v[2], f[15] != 0 ? a[3] : 0};
}

VectorArray Frame::backtransform(const VectorArray& a) const {
  VectorArray result(a.cols(), 0);
  for (int i = 0; i < a.cols(); ++i) result.setcolumn(i, backtransform(Vector(a, i)));
  return result;
}

Frame Frame::backtransform(const Frame& a) const { return Inverse(*this) * a; }

bool Frame::checkdeterminant(double tolerance) const { return std::abs(1 - Det3(*this)) < tolerance; }

bool Frame::isvalid() const {
  const Frame& f = *this;
  return rows() == 4 && cols() == 4 && f(3, 0) == 0 && f(3, 1) == 0 && f(3, 2) == 0 && f(3, 3) == 1 &&
         checkdeterminant(0.1);
}

bool Frame::isnearidentity(double translationLimit, double rotationLimit) const {
  const Frame& f = *this;
  // Written as a negated <= so that a NaN counts as a movement and the answer is false.
  const auto moves = [&](int i) { return !(std::abs(f(i, 3)) <= translationLimit); };
  const auto turns = [&](int i, int j) { return !(std::abs(f(i, j)) <= rotationLimit); };
  if (moves(0) || moves(1) || moves(2) || turns(0, 1) || turns(0, 2) || turns(1, 2)) return false;
  return f(0, 0) + f(1, 1) + f(2, 2) > 0;  // half turns about x, y or z have zeros there too, but a trace of -1
}

bool Frame::orthonormalize() {
  const double determinant = Det3(*this);
  double r[9];
  for (int c = 0; c < 3; ++c) std::copy_n(data() + 4 * c, 3, r + 3 * c);
  Svd3 svd;
  if (determinant < -0.00001 || !svd.Decompose(r)) return false;
  // A mirrored rotation scaled by 0.01 has determinant -0.000001 and passes the test above, but
  // its singular values of 0.01 stop it here.
  if (determinant < 0 && svd.s[2] > 0.00001) return false;  // a reflection, however small; a flat matrix may pass
  svd.NearestRotation(r);
  for (int c = 0; c < 3; ++c) std::copy_n(r + 3 * c, 3, data() + 4 * c);
  return true;
}

bool Frame::read(std::istream& is) {
  // Read into a separate array, so a failure leaves this frame as it was.
  VectorArray text;
  const bool complete = text.read(is);
  if (!is.good()) return false;
  Frame f(text);
  // A rotation that is not known (NaN) comes back as it was written.
  if (!complete || f.cols() != 4 || f(3, 0) != 0 || f(3, 1) != 0 || f(3, 2) != 0 || std::abs(1 - Det3(f)) >= 0.1) {
    is.setstate(std::ios::failbit);
    return false;
  }
  f.orthonormalize();
  *this = f;
  return true;
}

void Frame::translatealong(const Frame& c, int axis, double distance) {
  for (int k = 0; k < 3; ++k) (*this)(k, 3) += distance * c(k, axis);
}

void Frame::turn(int axis, double angle) {
  const double cosine = std::cos(angle), sine = std::sin(angle);
  // Turning about one axis mixes only the other two columns, taken in cyclic order so that the
  // signs suit all three axes. A quarter turn about z makes x the old y, and y the old -x.
  double *u = data() + 4 * ((axis + 1) % 3), *v = data() + 4 * ((axis + 2) % 3);
  for (int k = 0; k < 3; ++k) {
    const double x = u[k], y = v[k];
    u[k] = cosine * x + sine * y;
    v[k] = cosine * y - sine * x;
  }
}

void Frame::rotatearound(const Vector& point, const Frame& m, int axis, double angle) {
  Frame placed = m;
  std::copy_n(point.data(), 3, placed.data() + 12);
  Frame turned = placed;
  // The turn keeps the origin of placed, so going into placed and out through turned leaves the
  // point fixed.
  turned.turn(axis, angle);
  *this = turned * placed.backtransform(*this);
}

void Translation::move(VectorArray& a, double sign) const {
  const double* t = data() + 12;
  for (double* v = a.data(); v != a.end(); v += 4) {
    // Directions do not move; of a frame, therefore, only the origin column does.
    if (v[3] == 0) continue;
    for (int k = 0; k < 3; ++k) v[k] += sign * t[k];
  }
}

std::istream& operator>>(std::istream& is, Frame& f) {
  f.read(is);
  return is;
}

Frame operator*(const Frame& f, const Frame& g) {
  Frame result;
  const double *a = f.data(), *b = g.data();
  double* out = result.data();
  for (int c = 0; c < 4; ++c, b += 4, out += 4) {
    for (int r = 0; r < 4; ++r) out[r] = a[r] * b[0] + a[r + 4] * b[1] + a[r + 8] * b[2] + a[r + 12] * b[3];
  }
  return result;
}

Frame operator/(const Frame& f, const Frame& g) { return f * Inverse(g); }

VectorArray operator*(const Frame& f, const VectorArray& a) {
  VectorArray result(a.cols(), 0);
  for (int i = 0; i < a.cols(); ++i) result.setcolumn(i, f * Vector(a, i));
  return result;
}

Frame Inverse(const Frame& f) {
  Frame result;
  for (int r = 0; r < 3; ++r) {
    for (int c = 0; c < 3; ++c) result(r, c) = f(c, r);
  }
  // The w of 0 keeps the result's own origin out of this product. Without rotation, an origin of
  // (1, 2, 3) becomes (-1, -2, -3).
  const Vector origin = f(3, 3) != 0 ? -(result * Vector(f(0, 3), f(1, 3), f(2, 3), 0)) : Vector(0, 0, 0, 0);
  std::copy_n(origin.data(), 3, result.data() + 12);
  result(3, 3) = f(3, 3) != 0;
  return result;
}

double AxisDistance(const Frame& a, const Frame& b, const Frame& c, int axis) {
  return Dot(b.origin() - a.origin(), Vector(c, axis));
}

double AxisAngle(const Frame& a, int axisA, const Frame& b, int axisB, const Frame& c, int axisC) {
  const Vector e1(c, (axisC + 1) % 3), e2(c, (axisC + 2) % 3), from(a, axisA), to(b, axisB);
  const double fromX = Dot(from, e1), fromY = Dot(from, e2), toX = Dot(to, e1), toY = Dot(to, e2);
  if ((fromX == 0 && fromY == 0) || (toX == 0 && toY == 0)) return 0;
  // Cross product against dot product: from x to y seen along z gives atan2(1, 0), a quarter turn.
  // Results lie between -pi and pi.
  return std::atan2(fromX * toY - fromY * toX, fromX * toX + fromY * toY);
}

}  // namespace math
