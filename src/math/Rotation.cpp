/*
 * Translates between convention numbers, names and parameter names, and builds a Frame in one
 * expression. The lookups depend on three parallel lists: conventionNames, parameterNames and
 * RotationParameterCount share the order of the conventions, and sums of the counts tell where a
 * convention's parameters begin. The frame functions pass a setter's address to From, which
 * applies it to a fresh Frame and returns that.
 */
#include "math/Rotation.h"

namespace math {
namespace {

// The index is the convention number. A new entry also needs its count in RotationParameterCount,
// its names at the same place in parameterNames, and a higher bound in place of each 12 below.
constexpr const char* conventionNames[] = {"none",
                                           "quaternion",
                                           "screw",
                                           "roll-pitch-yaw",
                                           "zyz-euler",
                                           "zxy-euler",
                                           "abc-rcm",
                                           "abc-krc",
                                           "alpha-beta-gamma",
                                           "matrix-columnwise",
                                           "matrix-rowwise",
                                           "yzx-euler",
                                           "steer-camber-spin"};

// clang-format off
constexpr const char* parameterNames[] = {
    "q1", "q2", "q3", "q4",
    "rx", "ry", "rz",
    "roll", "pitch", "yaw",
    "Z", "Y", "Zdot",
    "Z", "X", "Y",
    "A", "B", "C",
    "A", "B", "C",
    "alpha", "beta", "gamma",
    "r11", "r21", "r31", "r12", "r22", "r32", "r13", "r23", "r33",
    "r11", "r12", "r13", "r21", "r22", "r23", "r31", "r32", "r33",
    "Y", "Z", "X",
    "steer", "camber", "spin"};
// clang-format on

template <typename... Parameters, typename... Arguments>
Frame From(void (Frame::*set)(Parameters...), const Arguments&... arguments) {
  // Parameters and Arguments are deduced apart, so an argument need only convert to the type the
  // setter takes.
  Frame f;
  (f.*set)(arguments...);
  return f;
}

}  // namespace

unsigned RotationConventionFromName(std::string_view name) {
  // Counts down and stops at 0 without comparing, so an unknown name and "none" both give 0.
  unsigned convention = 12;
  while (convention > 0 && name != conventionNames[convention]) --convention;
  return convention;
}

const char* RotationConventionName(unsigned convention) { return conventionNames[convention > 12 ? 0 : convention]; }

std::span<const char* const> RotationParameterNames(unsigned convention) {
  if (convention > 12) convention = 0;
  // For convention 4 the counts 0 + 4 + 3 + 3 add up to 10, where "Z", "Y", "Zdot" begin.
  int begin = 0;
  for (unsigned i = 0; i < convention; ++i) begin += RotationParameterCount[i];
  return {parameterNames + (convention ? begin : 0), static_cast<std::size_t>(RotationParameterCount[convention])};
}

Frame FrameFromQuaternion(const FltMatrix& q) { return From(&Frame::setquaternion, q); }
Frame FrameFromScrew(const FltMatrix& r) { return From(&Frame::setscrew, r); }
Frame FrameFromRollPitchYaw(double roll, double pitch, double yaw) {
  return From(&Frame::setrollpitchyaw, roll, pitch, yaw);
}
Frame FrameFromZyzEuler(double z, double y, double zdot) { return From(&Frame::setzyzeuler, z, y, zdot); }
Frame FrameFromYzxEuler(double y, double z, double x) { return From(&Frame::setyzxeuler, y, z, x); }
Frame FrameFromZxyEuler(double z, double x, double y) { return From(&Frame::setzxyeuler, z, x, y); }
Frame FrameFromAbcRcm(double a, double b, double c) { return From(&Frame::setabcrcm, a, b, c); }
Frame FrameFromAbcKrc(double a, double b, double c) { return From(&Frame::setabckrc, a, b, c); }
Frame FrameFromAlphaBetaGamma(double alpha, double beta, double gamma) {
  return From(&Frame::setalphabetagamma, alpha, beta, gamma);
}
Frame FrameFromQuaternionRate(const FltMatrix& q, const FltMatrix& qdot) {
  return From(&Frame::setquaternionrate, q, qdot);
}
// All five are doubles, so the compiler would not notice two of them swapped.
Frame CylindricalFrame(double azimuth, double height, double tilt, double radius, double spin) {
  return From(&Frame::setcylindrical, azimuth, height, tilt, radius, spin);
}
Frame RandomRotationFrame() { return From(&Frame::setrandomrotation); }
Frame RandomFrame(double sigma) { return From(&Frame::setrandom, sigma); }

}  // namespace math
