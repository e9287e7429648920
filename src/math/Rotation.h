#pragma once

#include <array>
#include <span>
#include <string_view>

#include "math/Frame.h"

// Orientations outside a frame: short lists of numbers in one of twelve conventions. Channels, files and settings name
// the convention and its parameters as here. Angles are radians.
namespace math {

inline constexpr std::array<int, 13> RotationParameterCount = {0, 4, 3, 3, 3, 3, 3, 3, 3, 9, 9, 3, 3};

unsigned RotationConventionFromName(std::string_view name);                // 0 when there is none of that name
const char* RotationConventionName(unsigned convention);                   // "none" for 0 and above 12
std::span<const char* const> RotationParameterNames(unsigned convention);  // as many as it has parameters

// The identity frame after one of the setters of Frame.
Frame FrameFromQuaternion(const FltMatrix& q);
Frame FrameFromScrew(const FltMatrix& r);
Frame FrameFromRollPitchYaw(double roll, double pitch, double yaw);
Frame FrameFromZyzEuler(double z, double y, double zdot);
Frame FrameFromYzxEuler(double y, double z, double x);
Frame FrameFromZxyEuler(double z, double x, double y);
Frame FrameFromAbcRcm(double a, double b, double c);
Frame FrameFromAbcKrc(double a, double b, double c);
Frame FrameFromAlphaBetaGamma(double alpha, double beta, double gamma);
Frame FrameFromQuaternionRate(const FltMatrix& q, const FltMatrix& qdot);
Frame CylindricalFrame(double azimuth, double height, double tilt, double radius, double spin);
Frame RandomRotationFrame();
Frame RandomFrame(double sigma);

}  // namespace math
