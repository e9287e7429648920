// The rotation of a frame in each convention.

#include <algorithm>
#include <cmath>
#include <numbers>

#include "math/Frame.h"
#include "math/Rotation.h"

namespace math {
namespace {

constexpr double pi = std::numbers::pi;

// Where the middle angle brings the first and the last axis together, both angles would come from rounding errors.
constexpr double locked = 1e-10;

// A cosine from its two components.
double Cosine(double a, double b) { return std::min(1.0, std::hypot(a, b)); }
// Rounding can push an element of a rotation just past 1, where asin would give NaN.
double Asin(double x) { return std::asin(std::clamp(x, -1.0, 1.0)); }

// A pair of methods that undo each other. Both pointers are null for a number that is not three
// angles, and getrotation and setrotation choose their branch by that.
struct Angles {
  void (Frame::*set)(double, double, double);
  void (Frame::*get)(double&, double&, double&) const;
};

// The conventions that are three angles, by number.
constexpr Angles angles[13] = {{},
                               {},
                               {},
                               {&Frame::setrollpitchyaw, &Frame::getrollpitchyaw},
                               {&Frame::setzyzeuler, &Frame::getzyzeuler},
                               {&Frame::setzxyeuler, &Frame::getzxyeuler},
                               {&Frame::setabcrcm, &Frame::getabcrcm},
                               {&Frame::setabckrc, &Frame::getabckrc},
                               {&Frame::setalphabetagamma, &Frame::getalphabetagamma},
                               {},
                               {},
                               {&Frame::setyzxeuler, &Frame::getyzxeuler},
                               {&Frame::setzxyeuler, &Frame::getzxyeuler}};

// Where element n of the lists of nine stands in the frame: column by column, or row by row.
int ElementPlace(unsigned convention, int n) { return convention == 9 ? n / 3 * 4 + n % 3 : n % 3 * 4 + n / 3; }

}  // namespace

// The range check comes first because the tables end at 12, and it leaves p alone. Convention 0
// has no rotation to give: p is resized, but the answer is false.
bool Frame::getrotation(unsigned convention, FltArray& p) const {
  if (convention > 12) return false;
  p.resize(RotationParameterCount[convention]);
  if (convention == 0) return false;
  if (convention == 1) {
    getquaternion(p);
  } else if (convention == 2) {
    std::copy_n(screw().data(), 3, p.data());
  } else if (const auto get = angles[convention].get) {
    (this->*get)(p[0], p[1], p[2]);
  } else {
    // Only conventions 9 and 10 get here. Element 5 goes to place 6 (row 2, column 1) for 9, and
    // to place 9 (row 1, column 2) for 10.
    for (int i = 0; i < 9; ++i) p[i] = (*this)[ElementPlace(convention, i)];
  }
  return true;
}

// A wrong number or a wrong count of parameters leaves the frame as it was. The nine elements of
// conventions 9 and 10 are stored without a test that they form a rotation.
bool Frame::setrotation(unsigned convention, const FltArray& p) {
  if (convention == 0 || convention > 12 || p.numel() != RotationParameterCount[convention]) return false;
  if (convention == 1) {
    setquaternion(p);
  } else if (convention == 2) {
    setscrew(p);
  } else if (const auto set = angles[convention].set) {
    (this->*set)(p[0], p[1], p[2]);
  } else {
    for (int i = 0; i < 9; ++i) (*this)[ElementPlace(convention, i)] = p[i];
  }
  return true;
}

// A zero quaternion becomes the one for no rotation. One whose squared length is within 1e-10 of 1
// is returned unscaled, so its elements stay exactly as given.
Vector Frame::unitquaternion(const FltMatrix& q) {
  const double square = q[0] * q[0] + q[1] * q[1] + q[2] * q[2] + q[3] * q[3];
  if (square == 0) return {0, 0, 0, 1};
  const double f = std::abs(square - 1) > 1e-10 ? 1 / std::sqrt(square) : 1;
  return {f * q[0], f * q[1], f * q[2], f * q[3]};
}

// The real part w is the last element. The frame is stored column by column in fours, and only the
// rotation is written: the position and the bottom row keep their values. A quarter turn about z,
// (0, 0, 0.7071, 0.7071), gives f[0] = 0 and f[1] = 1.
void Frame::setquaternion(const FltMatrix& q) {
  const Vector unit = unitquaternion(q);
  const double x = unit[0], y = unit[1], z = unit[2], w = unit[3];
  double* f = data();
  f[0] = 1 - 2 * (y * y + z * z);
  f[1] = 2 * (x * y + w * z);
  f[2] = 2 * (x * z - w * y);
  f[4] = 2 * (x * y - w * z);
  f[5] = 1 - 2 * (x * x + z * z);
  f[6] = 2 * (y * z + w * x);
  f[8] = 2 * (x * z + w * y);
  f[9] = 2 * (y * z - w * x);
  f[10] = 1 - 2 * (x * x + y * y);
}

// Takes the root for the largest element and divides by it for the others, so the divisor is never
// near 0 for a rotation.
void Frame::getquaternion(FltMatrix& q) const {
  if (q.numel() != 4) q.resize(4, 1);
  const Frame& r = *this;
  const double trace = r(0, 0) + r(1, 1) + r(2, 2);
  int i = r(0, 0) > r(1, 1) ? 0 : 1;
  i = r(i, i) > r(2, 2) ? i : 2;
  // True just when element i of the quaternion is larger in size than w. For a half turn about x
  // the diagonal is 1, -1, -1 and the trace -1, so x is used; w is 0 there and could not be
  // divided by.
  if (r(i, i) > trace) {
    const int g = (i + 1) % 3, h = (i + 2) % 3;
    const double length = 0.5 * std::sqrt(std::abs(1 + r(i, i) - r(g, g) - r(h, h)));
    // q and -q are the same rotation. This sign makes q[3] not negative, so getscrew gives angles
    // up to a half turn.
    const double l = r(h, g) - r(g, h) > 0 ? length : -length;
    q[i] = l;
    q[g] = (r(i, g) + r(g, i)) / (4 * l);
    q[h] = (r(i, h) + r(h, i)) / (4 * l);
    q[3] = (r(h, g) - r(g, h)) / (4 * l);
  } else {
    const double w = 0.5 * std::sqrt(std::abs(trace + 1));
    q[0] = (r(2, 1) - r(1, 2)) / (4 * w);
    q[1] = (r(0, 2) - r(2, 0)) / (4 * w);
    q[2] = (r(1, 0) - r(0, 1)) / (4 * w);
    q[3] = w;
  }
}

FltArray Frame::quaternion() const {
  FltArray q(4);
  getquaternion(q);
  return q;
}

// The direction of r is the axis and its length the angle in radians. Near 0 the quotient
// sin(angle / 2) / angle is replaced by its limit 0.5, which also covers a zero r.
void Frame::setscrew(const FltMatrix& r) {
  const double angle = std::sqrt(r[0] * r[0] + r[1] * r[1] + r[2] * r[2]);
  const double s = angle > 1e-5 ? std::sin(angle / 2) / angle : 0.5;
  setquaternion(Vector(s * r[0], s * r[1], s * r[2], std::cos(angle / 2)));
}

void Frame::getscrew(Vector& r) const {
  Vector q;
  getquaternion(q);
  // s is the sine of half the angle. For a small s the factor 2 * asin(s) / s is replaced by the
  // start of its series, 2 + s * s / 3, which avoids dividing by 0.
  const double square = q[0] * q[0] + q[1] * q[1] + q[2] * q[2], s = std::sqrt(square);
  // The sine alone would lose half of the digits near a half turn, and could be above 1.
  const double f = s > 1e-5 ? 2 * std::atan2(s, q[3]) / s : square / 3 + 2;
  r = Vector(f * q[0], f * q[1], f * q[2], 0);
}

Vector Frame::screw() const {
  Vector r;
  getscrew(r);
  return r;
}

// Starts from no rotation and leaves the position alone. The turns multiply from left to right,
// each about an axis of the frame as already turned; the get methods below rely on that order.
void Frame::setturns(int axis1, double angle1, int axis2, double angle2, int axis3, double angle3) {
  for (int c = 0; c < 3; ++c) {
    for (int r = 0; r < 3; ++r) (*this)(r, c) = r == c;
  }
  turn(axis1, angle1);
  turn(axis2, angle2);
  turn(axis3, angle3);
}

// The arguments run opposite to the turns: yaw about z comes first and roll about x last.
void Frame::setrollpitchyaw(double roll, double pitch, double yaw) { setturns(2, yaw, 1, pitch, 0, roll); }
void Frame::setzyzeuler(double z, double y, double zdot) { setturns(2, z, 1, y, 2, zdot); }
void Frame::setzxyeuler(double z, double x, double y) { setturns(2, z, 0, x, 1, y); }
void Frame::setyzxeuler(double y, double z, double x) { setturns(1, y, 2, z, 0, x); }
void Frame::setalphabetagamma(double alpha, double beta, double gamma) { setturns(0, alpha, 1, beta, 2, gamma); }

// c is the size of the cosine of the pitch, so the pitch stays within a quarter turn either way.
void Frame::getrollpitchyaw(double& roll, double& pitch, double& yaw) const {
  const Frame& r = *this;
  const double c = Cosine(r(0, 0), r(1, 0));
  if (c > 1e-6) {
    roll = std::atan2(r(2, 1), r(2, 2));
    pitch = std::atan2(-r(2, 0), c);
    yaw = std::atan2(r(1, 0), r(0, 0));
  } else {
    // At a pitch of a quarter turn only roll and yaw combined can be known, so yaw is set to 0 and
    // roll takes it all. Roll 30, pitch 90 and yaw 10 degrees come back as 20, 90 and 0.
    roll = std::atan2(-r(0, 1) / r(2, 0), r(1, 1));
    pitch = Asin(-r(2, 0));
    yaw = 0;
  }
}

// a is the yaw, b the negative pitch and c the roll.
void Frame::getabcrcm(double& a, double& b, double& c) const {
  getrollpitchyaw(c, b, a);
  b = -b;
}

// y lies between 0 and pi. At either end z is set to 0 and zdot takes the whole turn: 20, 0, 30
// degrees come back as 0, 0, 50, and 20, 180, 30 as 0, 180, 10.
void Frame::getzyzeuler(double& z, double& y, double& zdot) const {
  const Frame& r = *this;
  y = std::atan2(std::hypot(r(2, 0), r(2, 1)), r(2, 2));
  if (y < locked) {
    z = 0;
    zdot = std::atan2(-r(0, 1), r(0, 0));
  } else if (pi - y < locked) {
    z = 0;
    zdot = std::atan2(r(0, 1), -r(0, 0));
  } else {
    z = std::atan2(r(1, 2), r(0, 2));
    zdot = std::atan2(r(2, 1), -r(2, 0));
  }
}

void Frame::getzxyeuler(double& z, double& x, double& y) const {
  const Frame& r = *this;
  const double c = Cosine(r(0, 1), r(1, 1));
  if (c > locked) {
    z = std::atan2(-r(0, 1), r(1, 1));
    x = std::atan2(r(2, 1), c);
    y = std::atan2(-r(2, 0), r(2, 2));
  } else {
    // Here it is the last angle that is set to 0, so z holds the combined turn: 30, 90, 10 degrees
    // come back as 40, 90, 0.
    z = std::atan2(r(1, 0), r(0, 0));
    x = Asin(r(2, 1));
    y = 0;
  }
}

void Frame::getyzxeuler(double& y, double& z, double& x) const {
  const Frame& r = *this;
  const double c = Cosine(r(0, 0), r(2, 0));
  if (c > locked) {
    y = std::atan2(-r(2, 0), r(0, 0));
    z = std::atan2(r(1, 0), c);
    x = std::atan2(-r(1, 2), r(1, 1));
  } else {
    // Column 0 has almost no part across the y axis here, so y is read from column 2, which is
    // (sin y, 0, cos y) when x is 0.
    y = std::atan2(r(0, 2), r(2, 2));
    z = Asin(r(1, 0));
    x = 0;
  }
}

void Frame::getalphabetagamma(double& alpha, double& beta, double& gamma) const {
  const Frame& r = *this;
  const double c = Cosine(r(0, 0), r(0, 1));
  if (c <= locked) {
    alpha = 0;
    beta = r(0, 2) > 0 ? pi / 2 : -pi / 2;
    gamma = std::atan2(r(1, 0), r(1, 1));
    return;
  }
  // Of the two solutions the one with gamma in [-pi/2, pi/2].
  const double side = std::abs(std::atan2(-r(0, 1), r(0, 0))) > pi / 2 ? -1 : 1;
  // side is the sign of cos(beta). Multiplying by it takes that sign out of the quotients, and
  // beta may then pass a quarter turn: 10, 20, 170 degrees come back as -170, 160, -10.
  alpha = std::atan2(-side * r(1, 2), side * r(2, 2));
  beta = std::atan2(r(0, 2), side * c);
  gamma = std::atan2(-side * r(0, 1), side * r(0, 0));
}

}  // namespace math
