#include "engine/functions/Registration.h"
#include "math/Decompositions.h"
#include "math/Elements.h"

namespace engine {
namespace {

constexpr double defaultBaseline = 900;

// Refines the registered pose by how line cameras see the markers. Two of them stand on the y axis, half a baseline to
// each side, and measure angles in the yz plane; one at the origin measures an angle in the xz plane. One step of least
// squares makes the errors of these angles smallest, instead of those in space.
template <bool isFiltered>
class FindProbePose2 : public Registration {
 public:
  explicit FindProbePose2(Parameters parameters)
      : Registration(parameters.first(fixedCount)),
        m_baseline(parameters.size() > fixedCount ? parameters[fixedCount] : defaultBaseline),
        m_changes(3 * CountOf(parameters), 6),
        m_errors(3 * CountOf(parameters)),
        m_right(6, 6) {}

  ZValue6D operator()(const ZValue1D& residualTolerance, List<ZValue3D> positions, List<ZValue3D> model) {
    return FromMarkers(positions, model, math::Frame(), [&](math::Frame& pose) {
      const int status = Register(residualTolerance.GetValue(), pose);
      pose.invert();
      return status == goodFit ? Refine(pose) : status;
    });
  }

  static bool Accepts(Parameters p) {
    if (p.size() != fixedCount && p.size() != fixedCount + 2) return false;
    return Registration::Accepts(p.first(fixedCount)) &&
           std::ranges::all_of(p.subspan(fixedCount), [](double length) { return length > 0; });
  }

 private:
  static constexpr std::size_t fixedCount = isFiltered ? 6 : 4;

  int Refine(math::Frame& pose) {
    m_changes.zeros();
    m_errors.zeros();
    int row = 0;
    for (const Marker& marker : m_markers) {
      const math::Vector measured = PlaceOf(*marker.position);
      const math::Vector expected = pose * PlaceOf(*marker.model);
      for (const math::Vector& gradient : AngleGradients(measured)) {
        // A small turn w about the origin moves the marker by w x expected.
        const math::Vector turn = Cross(expected, gradient);
        for (int i = 0; i < 3; ++i) {
          m_changes(row, i) = turn[i];
          m_changes(row, 3 + i) = gradient[i];
        }
        m_errors[row++] = Dot(gradient, measured - expected);
      }
    }
    double step[6] = {};
    if (!Solve(step)) return noRotation;
    math::Frame change;
    change.setscrew(math::Vector(step[0], step[1], step[2]));
    std::copy_n(step + 3, 3, change.data() + 12);
    pose = change * pose;
    return goodFit;
  }

  // How each of the three angles changes with the place of a marker.
  std::array<math::Vector, 3> AngleGradients(const math::Vector& place) const {
    const double x = place[0], y = place[1], z = place[2];
    const double across = x * x + z * z;
    const auto sideways = [&](double height) {
      const double square = height * height + z * z;
      return math::Vector(0, z / square, -height / square, 0);
    };
    return {sideways(y - m_baseline / 2), math::Vector(z / across, 0, -x / across, 0), sideways(y + m_baseline / 2)};
  }

  // Least squares without taking memory: the decomposition overwrites m_changes.
  bool Solve(std::span<double, 6> step) {
    double values[6];
    if (!math::svd_decomposition(m_changes, values, m_right)) return false;
    int rank;
    math::svd_truncate(m_changes, values, rank, 0);
    for (int i = 0; i < 6; ++i) {
      if (values[i] == 0) continue;
      const double factor = math::elements::Dot(math::elements::Column(m_changes, i), m_errors) / values[i];
      math::elements::AddScaled(factor, math::elements::Column(m_right, i), step);
    }
    return true;
  }

  double m_baseline;
  math::FltMatrix m_changes;  // of each angle of each marker, with a turn and a shift of the pose
  math::FltArray m_errors;
  math::FltMatrix m_right;
};

constexpr Texts cameraParameters{"parameter h", "parameter a"};

constexpr FunctionRow rows[] = {
    {"FindProbePose2", registrationParameters + cameraParameters, probeOperands, registeredPose,
     Compute<FindProbePose2<false>>(), FindProbePose2<false>::Accepts},
    {"FindProbePose2Filtered", registrationParameters + statusParameters + cameraParameters, probeOperands,
     registeredPose, Compute<FindProbePose2<true>>(), FindProbePose2<true>::Accepts},
};

}  // namespace

extern const FunctionTable probePose2Functions{rows};

}  // namespace engine
