#pragma once

#include <concepts>
#include <iosfwd>

#include "math/VectorArray.h"

namespace math {

// A rigid transformation: the columns are its x, y and z axis and its origin, the bottom row is 0, 0, 0, 1. A frame
// times a vector turns and moves points (w = 1), and only turns directions (w = 0).
class Frame : public VectorArray {
 public:
  Frame() : VectorArray(4) { setidentity(); }
  Frame(const Vector& x, const Vector& y, const Vector& z, const Vector& origin);
  Frame(const FltMatrix& rotation, const FltMatrix& translation);
  explicit Frame(const FltMatrix& m) : VectorArray(m) {}
  explicit Frame(std::istream& is) : Frame() { read(is); }
  Frame(const Frame& f) : VectorArray(4) { std::copy_n(f.data(), 16, data()); }
  Frame& operator=(const Frame& f) {
    FltMatrix::resize(4, 4);
    std::copy_n(f.data(), 16, data());
    return *this;
  }

  FltMatrix rotation() const { return submatrix(0, 2, 0, 2); }
  Vector origin() const { return {*this, 3}; }

  using VectorArray::operator*=;
  Frame& operator*=(const FltMatrix& m);  // the full product
  void invert();

  // What the inverse of this frame makes of a.
  Vector backtransform(const Vector& a) const;
  VectorArray backtransform(const VectorArray& a) const;
  Frame backtransform(const Frame& a) const;

  bool checkdeterminant(double tolerance) const;  // |1 - det R| < tolerance
  bool isvalid() const;
  bool isnearidentity(double translationLimit, double rotationLimit) const;

  // Replaces the rotation by the nearest true one. False, and no change, for a reflection.
  bool orthonormalize();

  // The text form of a 4 x 4 matrix, whose rotation may be a little off. Otherwise false with failbit, and no change.
  bool read(std::istream& is);

  void translatealong(const Frame& c, int axis, double distance);
  void rotatearound(const Vector& point, const Frame& m, int axis, double angle);  // about that axis of m at the point

  // The rotation as the parameters of a convention (Rotation.h). Setters leave the translation alone.
  bool getrotation(unsigned convention, FltArray& parameters) const;
  bool setrotation(unsigned convention, const FltArray& parameters);

  void setquaternion(const FltMatrix& q);  // x, y, z, w; of any length, 0 stands for no rotation
  void getquaternion(FltMatrix& q) const;  // w is never negative
  FltArray quaternion() const;
  void setscrew(const FltMatrix& r);  // the axis times the angle
  void getscrew(Vector& r) const;     // the angle is at most pi
  Vector screw() const;

  void setrollpitchyaw(double roll, double pitch, double yaw);
  void getrollpitchyaw(double& roll, double& pitch, double& yaw) const;
  void setzyzeuler(double z, double y, double zdot);
  void getzyzeuler(double& z, double& y, double& zdot) const;
  void setzxyeuler(double z, double x, double y);
  void getzxyeuler(double& z, double& x, double& y) const;
  void setyzxeuler(double y, double z, double x);
  void getyzxeuler(double& y, double& z, double& x) const;
  void setalphabetagamma(double alpha, double beta, double gamma);
  void getalphabetagamma(double& alpha, double& beta, double& gamma) const;
  void setabcrcm(double a, double b, double c) { setrollpitchyaw(c, -b, a); }
  void getabcrcm(double& a, double& b, double& c) const;
  void setabckrc(double a, double b, double c) { setrollpitchyaw(c, b, a); }
  void getabckrc(double& a, double& b, double& c) const { getrollpitchyaw(c, b, a); }

  // This frame as the time derivative of the rotation of q, for the derivative qdot of q.
  void setquaternionrate(const FltMatrix& q, const FltMatrix& qdot);
  void getquaternionrate(const FltMatrix& q, FltMatrix& qdot) const;
  FltArray quaternionrate(const FltMatrix& q) const;

  // A turn by -c degrees about z, and a place at -a along the turned x axis and b along z. The getter answers 1 when
  // the frame is such a pose within the tolerances, else 0.
  void setplanar(double a, double b, double c);
  int getplanar(double& a, double& b, double& c, double translationTolerance, double rotationTolerance) const;

  // The z axis as a line: a point on it in cylindrical coordinates (azimuth, height, radius), and how the line leans
  // there (tilt, spin). The getter always answers 1. It describes a steep line by its point at height 0, and any other
  // by the point where the spin is 0.
  void setcylindrical(double azimuth, double height, double tilt, double radius, double spin);
  int getcylindrical(double& azimuth, double& height, double& tilt, double& radius, double& spin,
                     double radiusTolerance, double steepAngle) const;

  void setrandomrotation();
  void setrandom(double sigma);  // also a normally distributed origin

 private:
  void turn(int axis, double angle);  // this frame times a rotation about x, y or z: the origin stays
  void setturns(int axis1, double angle1, int axis2, double angle2, int axis3, double angle3);
  static Vector unitquaternion(const FltMatrix& q);

  void setidentity() {
    double* f = data();
    for (int i = 0; i < 16; ++i) f[i] = i % 5 == 0;
  }
};

using ReturnFrame = Frame;

// A frame that only moves.
class Translation : public Frame {
 public:
  Translation() = default;
  Translation(double x, double y, double z) {
    double* t = data() + 12;
    t[0] = x;
    t[1] = y;
    t[2] = z;
  }
  Translation(const FltMatrix& m, int col) : Translation(m(0, col), m(1, col), m(2, col)) {}

  template <std::derived_from<VectorArray> A>
  A operator*(A a) const {
    move(a, 1);
    return a;
  }
  template <std::derived_from<VectorArray> A>
  A backtransform(A a) const {
    move(a, -1);
    return a;
  }

 private:
  void move(VectorArray& a, double sign) const;
};

std::istream& operator>>(std::istream& is, Frame& f);

Frame operator*(const Frame& f, const Frame& g);
Frame operator/(const Frame& f, const Frame& g);  // f times the inverse of g
VectorArray operator*(const Frame& f, const VectorArray& a);

inline Vector operator*(const Frame& frame, const Vector& vector) {
  const double *f = frame.data(), *v = vector.data();
  const double x = v[0], y = v[1], z = v[2], w = v[3];
  return {f[0] * x + f[4] * y + f[8] * z + f[12] * w, f[1] * x + f[5] * y + f[9] * z + f[13] * w,
          f[2] * x + f[6] * y + f[10] * z + f[14] * w, w * f[15]};
}

Frame Inverse(const Frame& f);

// From the origin of a to that of b, along an axis of c.
double AxisDistance(const Frame& a, const Frame& b, const Frame& c, int axis);
// From an axis of a to an axis of b, both seen along an axis of c.
double AxisAngle(const Frame& a, int axisA, const Frame& b, int axisB, const Frame& c, int axisC);

}  // namespace math
