#pragma once

#include "math/FltArray.h"

namespace math {

// An orientation as (x, y, z, w). Orientations are interpolated, averaged and differentiated in this form.
class ZQuaternion : public FltArray {
 public:
  ZQuaternion() : ZQuaternion(0, 0, 0, 1) {}
  ZQuaternion(double x, double y, double z, double w) : FltArray(4) {
    double* q = data();
    q[0] = x;
    q[1] = y;
    q[2] = z;
    q[3] = w;
  }
  explicit ZQuaternion(const FltMatrix& m) : FltArray(m) {}

  double norm() const;
  void normalize();  // to no rotation when it is shorter than 1e-10
};

// The half-angle rotation vector: the axis times half the angle. r has three elements or more.
void QuaternionLog(const ZQuaternion& q, FltMatrix& r);
void QuaternionExp(const FltMatrix& r, ZQuaternion& q);

// From q1 at t = 0 to q2 at t = 1, and on. The signs are the caller's duty (AlignQuaternion).
void Slerp(const ZQuaternion& q1, const ZQuaternion& q2, double t, ZQuaternion& out);
// Through q0 at t = -1, q1 at t = 0 and q2 at t = 1.
void SquadInterpolate(const ZQuaternion& q0, const ZQuaternion& q1, const ZQuaternion& q2, double t, ZQuaternion& out);

}  // namespace math
