// Frames from quaternion rates and random numbers, and the poses that have parameters of their own.

#include <algorithm>
#include <cmath>
#include <numbers>

#include "math/Frame.h"
#include "math/Numeric.h"

namespace math {
namespace {

constexpr double pi = std::numbers::pi;

}  // namespace

// Differentiates the rotation matrix of q by the product rule. Only q is brought to unit length
// and qdot is taken as it is, so qdot has to be the rate of the unit quaternion. For q = (0, 0, 0,
// 1) and qdot = (0, 0, 0.5, 0), element (1, 0) becomes 1 and (0, 1) becomes -1: a turn about z at
// 1 radian per unit of time.
void Frame::setquaternionrate(const FltMatrix& q, const FltMatrix& qdot) {
  const Vector a = unitquaternion(q);
  const FltMatrix& b = qdot;
  const double xx = a[0] * b[0], yy = a[1] * b[1], zz = a[2] * b[2], ww = a[3] * b[3];
  // The rate of the product of elements i and j of the quaternion.
  const auto mixed = [&](int i, int j) { return a[i] * b[j] + b[i] * a[j]; };
  Frame& f = *this;
  f.zeros();
  f(0, 0) = 2 * (xx + ww - yy - zz);
  f(1, 1) = 2 * (yy + ww - xx - zz);
  f(2, 2) = 2 * (zz + ww - xx - yy);
  f(1, 0) = 2 * (mixed(0, 1) + mixed(3, 2));
  f(0, 1) = 2 * (mixed(0, 1) - mixed(3, 2));
  f(2, 0) = 2 * (mixed(0, 2) - mixed(3, 1));
  f(0, 2) = 2 * (mixed(0, 2) + mixed(3, 1));
  f(2, 1) = 2 * (mixed(1, 2) + mixed(0, 3));
  f(1, 2) = 2 * (mixed(1, 2) - mixed(0, 3));
}

// Inverse of setquaternionrate for a unit q, which is not scaled here. A unit quaternion is at
// right angles to its rate, so the four products q[i] * qdot[i] add up to 0; that makes each
// diagonal sum below 8 * q[k] * qdot[k], hence the factor 0.125.
void Frame::getquaternionrate(const FltMatrix& q, FltMatrix& qdot) const {
  const Frame& d = *this;
  const Vector a(q);
  if (qdot.numel() != 4) qdot.resize(4, 1);
  // Divides by the largest element of q: the others may be 0.
  int k = std::abs(a[0]) > std::abs(a[1]) ? 0 : 1;
  k = std::abs(a[k]) > std::abs(a[2]) ? k : 2;
  // A sum or difference of two opposite elements is 4 * (a[largest] * qdot[i] + a[i] *
  // qdot[largest]). This solves it for qdot[i], so qdot[largest] must be set first.
  const auto rest = [&](double element, int i, int largest) {
    return (element * 0.25 - a[i] * qdot[largest]) / a[largest];
  };
  if (std::abs(a[k]) > std::abs(a[3])) {
    // Taking g and h in cyclic order after k keeps the sign of d(h, g) - d(g, h) right for each k.
    const int g = (k + 1) % 3, h = (k + 2) % 3;
    qdot[k] = (d(k, k) - d(g, g) - d(h, h)) * 0.125 / a[k];
    qdot[g] = rest(d(k, g) + d(g, k), g, k);
    qdot[h] = rest(d(k, h) + d(h, k), h, k);
    qdot[3] = rest(d(h, g) - d(g, h), 3, k);
  } else {
    qdot[3] = (d(0, 0) + d(1, 1) + d(2, 2)) * 0.125 / a[3];
    qdot[0] = rest(d(2, 1) - d(1, 2), 0, 3);
    qdot[1] = rest(d(0, 2) - d(2, 0), 1, 3);
    qdot[2] = rest(d(1, 0) - d(0, 1), 2, 3);
  }
}

FltArray Frame::quaternionrate(const FltMatrix& q) const {
  FltArray qdot(4);
  getquaternionrate(q, qdot);
  return qdot;
}

// The angle c is in degrees and turns clockwise about z. The rotation comes first because the
// position is -a along the x axis it gives. With a = 10, b = 5, c = 90 that axis is (0, -1) and
// the position (0, 10, 5).
void Frame::setplanar(double a, double b, double c) {
  setscrew(Vector(0, 0, -c * pi / 180, 0));
  setcolumn(3, Vector(-a * (*this)(0, 0), -a * (*this)(1, 0), b, 1));
}

// Sets a, b and c even when the answer is 0, which means that the frame is not planar within the
// tolerances.
int Frame::getplanar(double& a, double& b, double& c, double translationTolerance, double rotationTolerance) const {
  const double x = (*this)(0, 3), y = (*this)(1, 3);
  const Vector r = screw();
  // Far from the axis the place tells the angle better than the rotation does, up to half turns.
  double angle = r[2];
  if (std::hypot(x, y) >= 10) {
    const double direction = std::atan2(y, x);
    // Adds the number of half turns that brings the direction nearest to the measured rotation.
    // For the place (0, 10) and a rotation of -90 degrees, the direction 90 is moved by -1 half
    // turn to -90.
    angle = direction + pi * Round((r[2] - direction) / pi);
  }
  a = -(std::cos(angle) * x + std::sin(angle) * y);
  b = (*this)(2, 3);
  c = angle * -180 / pi;
  const double aside = std::abs(std::cos(angle) * y - std::sin(angle) * x);
  return aside < translationTolerance && Norm(r - Vector(0, 0, angle, 0)) < rotationTolerance;
}

void Frame::setcylindrical(double azimuth, double height, double tilt, double radius, double spin) {
  setzxyeuler(azimuth, tilt, spin);
  setcolumn(3, Vector(radius * std::cos(azimuth), radius * std::sin(azimuth), height, 1));
}

// Finds parameters that give the same line for the z axis of the frame. The place along that line
// and the turn about it are not kept.
int Frame::getcylindrical(double& azimuth, double& height, double& tilt, double& radius, double& spin,
                          double radiusTolerance, double steepAngle) const {
  const Vector z(*this, 2), t = origin();
  // For a steep axis the height is fixed at 0 and the spin is solved for. The test also keeps z[2]
  // from 0 in the division, as long as steepAngle is at most pi / 2.
  if (std::cos(steepAngle) < std::abs(z[2])) {
    const Vector foot = t - t[2] / z[2] * z;
    height = 0;
    radius = std::hypot(foot[0], foot[1]);
    azimuth = radius > radiusTolerance ? std::atan2(foot[1], foot[0]) : 0;
    const double sine = std::sin(azimuth), cosine = std::cos(azimuth);
    tilt = std::atan2(sine * z[0] - cosine * z[1], z[2]);
    spin = std::asin(std::clamp(sine * z[1] + cosine * z[0], -1.0, 1.0));
    return 1;
  }
  spin = 0;
  tilt = std::atan2(std::hypot(z[0], z[1]), z[2]);
  azimuth = std::atan2(z[0], -z[1]);
  const double sine = std::sin(azimuth), cosine = std::cos(azimuth);
  // Moves along the axis by h until the point lies in the vertical plane through the azimuth. For
  // z = (0, -1, 0) and t = (5, 3, 2) the azimuth is 0, h is 3, the height 2 and the radius 5.
  const double h = (t[1] * cosine - t[0] * sine) / (sine * z[0] - cosine * z[1]);
  height = h * z[2] + t[2];
  // Divides by the larger of the two, as the other may be 0. The radius is negative when the point
  // lies opposite the azimuth.
  radius = std::abs(sine) < std::abs(cosine) ? (h * z[0] + t[0]) / cosine : (h * z[1] + t[1]) / sine;
  return 1;
}

void Frame::setrandomrotation() {
  const double r1 = RandomFraction(), r2 = RandomFraction(), r3 = RandomFraction();
  const double theta = pi * r3, phi = 2 * pi * r2, s = std::sqrt(1 - r1 * r1);
  const double x = std::cos(theta), y = s * std::sin(theta) * std::cos(phi), z = s * std::sin(theta) * std::sin(phi);
  // The last element is r1 * sin(theta), which completes a unit quaternion; abs keeps a rounding
  // error from giving the root of a negative number.
  setquaternion(Vector(x, y, z, std::sqrt(std::abs(1 - (x * x + y * y + z * z)))));
}

void Frame::setrandom(double sigma) {
  setrandomrotation();
  for (int i = 0; i < 3; ++i) (*this)(i, 3) = sigma * RandomNormal();
}

}  // namespace math
