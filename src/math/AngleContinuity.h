#pragma once

namespace math {

class FltArray;
class Vector;

// Two sets of angles can describe the same rotation. These functions replace the angles (p, q, r) that a getter of
// `Frame` returned by the set nearest to the previous sample (a, b, c), so that a recorded motion has no jumps.

// Adds the number of whole periods that brings the angle nearest to the reference.
void UnwrapAngle(double reference, double& angle, double period);

// Changes to the other set of angles if that brings p nearer to a. For sequences of three different axes.
void FlipEulerSolution(double a, double& p, double& q, double& r);
// The same for sequences whose first and last axis are the same.
void FlipEulerSolutionZyz(double a, double& p, double& q, double& r);

// In gimbal lock (g a multiple of pi) the rotation leaves one combination of p and r free: takes it from the
// reference.
void ShareGimbalAngle(double g, double a, double b, double& p, double& r);

void ContinuousRollPitchYaw(double a, double b, double c, double& p, double& q, double& r);
void ContinuousZyzEuler(double a, double b, double c, double& p, double& q, double& r);
// For zxy-euler, yzx-euler, steer-camber-spin and alpha-beta-gamma.
void ContinuousCardan(double a, double b, double c, double& p, double& q, double& r);
void ContinuousAbcKrc(double a, double b, double c, double& p, double& q, double& r);
void ContinuousAbcRcm(double a, double b, double c, double& p, double& q, double& r);

// q and -q are the same rotation: takes the sign nearer to the reference.
void AlignQuaternion(const FltArray& reference, FltArray& q);
// Adds the number of whole turns that brings the rotation vector nearest to the reference.
void AlignScrew(const Vector& reference, Vector& r);

}  // namespace math
