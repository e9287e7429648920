#include "engine/functions/FunctionValues.h"

// Poses taken apart, and built from what was measured.
namespace engine {
namespace {

ZValue3D GetPosition(const ZValue6D& pose) {
  return Result(pose.GetFrame().origin(), pose.GetQuality(), pose.GetStatus(), pose);
}

class GetAxis {
 public:
  explicit GetAxis(Parameters parameters) : m_axis(Whole(parameters[0])) {}

  ZValue3D operator()(const ZValue6D& pose) const {
    const double* axis = pose.data() + 4 * m_axis;
    return Result(math::Vector(axis[0], axis[1], axis[2]), pose.GetQuality(), pose.GetStatus(), pose);
  }

  static bool Accepts(Parameters parameters) { return AtLeast<0>(parameters) && Whole(parameters[0]) <= 2; }

 private:
  int m_axis;
};

// A line and a second direction, which together span a plane, give the axes. The two digits of the orientation say
// which: the first axis lies on the line, the second in the plane.
class MakePose {
 public:
  explicit MakePose(Parameters parameters)
      : m_orientation(Whole(parameters[0])), m_minimumLength(parameters[1]), m_minimumNormal(parameters[2]) {}

  ZValue6D operator()(const ZValue3D& point, const ZValue3D& line, const ZValue3D& plane) const {
    int status = std::max(WorstStatus(point, line), plane.GetStatus());
    math::Vector q = line.GetVector(), r = plane.GetVector();
    if (Norm(q) < m_minimumLength || Norm(r) < m_minimumLength || Norm(NormalOf(q, r)) < m_minimumNormal) {
      status = std::max(status, undetermined);
      q = Unit(m_first);
      r = Unit(m_second);
    }
    math::Vector axes[3];
    axes[m_first] = q;
    axes[m_third] = NormalOf(q, r);
    axes[m_first].normalize();
    axes[m_third].normalize();
    axes[m_second] = m_isCyclic ? Cross(axes[m_third], axes[m_first]) : Cross(axes[m_first], axes[m_third]);
    axes[m_second].normalize();
    return Result(math::Frame(axes[0], axes[1], axes[2], point.GetVector()), point.GetQuality(), status, point);
  }

  static bool Accepts(Parameters parameters) {
    if (parameters.size() != 3 || !(parameters[1] >= 0) || !(parameters[2] >= 0)) return false;
    constexpr int orientations[] = {1, 2, 10, 12, 20, 21};
    return std::ranges::count(orientations, Whole(parameters[0])) > 0;
  }

 private:
  static constexpr int undetermined = 2100;  // the status of a pose whose axes could not be measured

  static math::Vector Unit(int axis) { return {axis == 0 ? 1. : 0., axis == 1 ? 1. : 0., axis == 2 ? 1. : 0., 0}; }

  // With ZX the x axis points away from the measured direction of the plane, where the second axis of all other
  // orientations points towards it. Clients rely on that.
  math::Vector NormalOf(const math::Vector& q, const math::Vector& r) const {
    return m_isCyclic && m_orientation != 20 ? Cross(q, r) : Cross(r, q);
  }

  int m_orientation;
  double m_minimumLength, m_minimumNormal;
  int m_first = m_orientation / 10, m_second = m_orientation % 10, m_third = 3 - m_first - m_second;
  bool m_isCyclic = m_second == (m_first + 1) % 3;  // first, second and third in the order x, y, z, x, ...
};

constexpr FunctionRow rows[] = {
    {"GetPosition", {}, {"frame (P)"}, "position of origin of P", Compute<GetPosition>()},
    {"GetAxis",
     {"axis (0:X, 1:Y, 2:Z)"},
     {"frame (P)"},
     "specified unit basis vector of P",
     Compute<GetAxis>(),
     GetAxis::Accepts},
    {"MakePose",
     {"orientation (01:XY, 02:XZ, 10:YX, 12:YZ, 20:ZX, 21:ZY)", "Minimum length of line and plane vectors",
      "Minimum length of cross product of line and plane vectors"},
     {"point (p)", "line (q)", "plane (r)"},
     "frame with origin in p, selected axis coinciding with q, and selected plane spanned by q and r",
     Compute<MakePose>(),
     MakePose::Accepts},
};

}  // namespace

extern const FunctionTable poseFunctions{rows};

}  // namespace engine
