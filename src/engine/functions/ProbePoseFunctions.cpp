/*
 * Finds the pose of a set of markers from their measured positions and a model of them. A plain
 * fit comes first, then up to two rounds that drop outliers and fit again, then a fit weighted by
 * visibility whose mean distance is held against an error and a warning limit. The steps share the
 * marker list with its distances and weights, so each depends on the one before. The three
 * functions of the table use one class and differ in the parameters they take; residual parameters
 * that are not given count as 0, which switches the outlier rounds and the limits off.
 */
#include "engine/functions/Registration.h"

namespace engine {
namespace {

// A parameter list in its parts. Without parameters for residuals everything is allowed.
struct ProbeParameters {
  static constexpr std::size_t registrationCount = 6, residualCount = 16, perMarker = 5;

  // The markers are cut off the end first; of the rest, up to six go to the registration and what
  // remains to the residuals. With 4 parameters before the markers the residuals all stay 0, with
  // 22 they are filled exactly; more would not fit.
  ProbeParameters(Parameters all) : markers(all.last(MarkersSize(all))) {
    const Parameters others = all.first(all.size() - markers.size());
    registration = others.first(std::min(others.size(), registrationCount));
    std::ranges::copy(others.subspan(registration.size()), residuals);
  }
  static std::size_t MarkersSize(Parameters all) { return perMarker * static_cast<std::size_t>(CountOf(all)); }

  // Views into the caller's list, valid only as long as that is.
  Parameters markers, registration;
  double residuals[residualCount] = {};
};

// A residual that grows with the distance from the cameras. 0 is no limit.
class ResidualLimit {
 public:
  ResidualLimit(double factor, const double* constants)
      : m_factor(factor), m_constants{constants[0], constants[1], constants[2]} {}

  // With factor 2, constants 100, 50 and 10 and a depth of 3000, beyond is 2 and the limit 2 *
  // (100 + 100 + 40) / 1000 = 0.48. Nearer than 1000, beyond is negative.
  double At(double depth) const {
    const double beyond = std::abs(depth) / 1000 - 1;
    return m_factor * (m_constants[0] + m_constants[1] * beyond + m_constants[2] * beyond * beyond) / 1000;
  }

 private:
  double m_factor, m_constants[3];
};

// Without the test for 0, residual parameters that were not given would make any residual too
// large.
bool Exceeds(double residual, double limit) { return limit != 0 && residual > limit; }

// Starts from the unweighted fit. Markers that are not where they should be, such as reflections, are left out; the
// others count by how well the cameras see them.
class FindProbePose : public Registration {
 public:
  explicit FindProbePose(const ProbeParameters& p)
      : Registration(p.registration),
        m_minimumWeight(std::max(p.residuals[0], 0.00001)),
        m_outlierPasses{{p.residuals[1], p.residuals[2]}, {p.residuals[3], p.residuals[4]}},
        m_outlierLimit(1, &p.residuals[5]),
        m_warningLimit(p.residuals[8], &p.residuals[9]),
        m_errorLimit(p.residuals[12], &p.residuals[13]) {
    // Stored in the order of the model, since Weigh looks them up by marker number after outliers
    // have left the marker list.
    for (Parameters m = p.markers; !m.empty(); m = m.subspan(p.perMarker)) {
      m_visibilities.push_back({m[0], m[1], math::Vector(m[2], m[3], m[4], 0)});
    }
  }

  ZValue6D operator()(const ZValue1D& /*has no influence*/, List<ZValue3D> positions, List<ZValue3D> model) {
    return FromMarkers(positions, model, math::Frame(), [this](math::Frame& pose) {
      const int status = FindTransform(pose);
      // The fit leads from the measured space to that of the model; callers get the opposite
      // direction.
      pose.invert();
      return status;
    });
  }

  // `fixedCount` parameters come before those of the markers.
  template <std::size_t fixedCount>
  static bool Accepts(Parameters p) {
    constexpr std::size_t registrationCount = std::min(fixedCount, ProbeParameters::registrationCount);
    if (p.size() < fixedCount || !Registration::Accepts(p.first(registrationCount))) return false;
    // Exactly five parameters for each marker, so that the steps of the loop below end at the end
    // of the list.
    if (p.size() != fixedCount + ProbeParameters::MarkersSize(p)) return false;
    for (p = p.subspan(fixedCount); !p.empty(); p = p.subspan(ProbeParameters::perMarker)) {
      const double length = p[2] * p[2] + p[3] * p[3] + p[4] * p[4];
      // Stated as what must hold and then negated, so that NaN is refused. The second cosine has
      // to exceed the first because Weigh divides by their difference. The length is squared, so
      // an axis may be off by about 0.0005.
      if (!(p[0] >= 0 && p[1] > p[0] && p[1] <= 1 && length >= 0.999 && length <= 1.001)) return false;
    }
    return true;
  }

 private:
  struct OutlierPass {
    double factor, share;  // without a factor there is no pass
  };

  // A marker counts in full while it faces the cameras, and less the more it turns away.
  struct Visibility {
    double hidden, full;  // cosines of the angle between its axis and the line of sight
    math::Vector axis;
  };

  int FindTransform(math::Frame& transform) {
    // Read before any marker is removed, so that one depth serves all limits.
    const double depth = PlaceOf(*m_markers[0].position)[2];
    int status = Fit(transform);
    for (const OutlierPass& pass : m_outlierPasses) {
      // Fits again only if markers were removed, as the result would otherwise be the same. After
      // a failed fit no further pass runs, since its distances mean nothing.
      if (status == goodFit && RemoveOutliers(pass, depth)) status = Fit(transform);
    }
    if (status != goodFit) return status;
    // Uses the last unweighted transform, which the weighted fit then replaces.
    Weigh(transform);
    return FitWeighted(depth, transform);
  }

  // Removes the markers that lie farther off than the limit, and farther than a share of the way from the mean distance
  // to the largest.
  bool RemoveOutliers(const OutlierPass& pass, double depth) {
    // Needed because a limit of 0 would leave the share alone to decide, and markers of a good fit
    // could be removed.
    if (pass.factor == 0) return false;
    const double mean = MeanDistance();
    // With a mean of 0.2, a largest distance of 1 and a share of 0.5 the first bound is 0.6. If
    // the second is 0.4, markers farther off than 0.6 go. A share of 1 removes none.
    const double limit =
        std::max(mean + (LargestDistance() - mean) * pass.share, pass.factor * m_outlierLimit.At(depth));
    return std::erase_if(m_markers, [=](const Marker& marker) { return marker.distance > limit; }) > 0;
  }

  void Weigh(const math::Frame& transform) {
    for (Marker& marker : m_markers) {
      const Visibility& visibility = m_visibilities[static_cast<std::size_t>(marker.number)];
      // Back in the measured space, the marker's place is also the direction in which it is seen
      // from the origin.
      math::Vector sight = transform.backtransform(PlaceOf(*marker.model));
      math::Vector axis = transform.backtransform(visibility.axis);
      sight.normalize();
      axis.normalize();
      // An axis that points back along the line of sight has a dot product of -1, hence the sign.
      const double cosine = -Dot(sight, axis);
      // With hidden 0.2 and full 0.7, a cosine of 0.45 gives a weight of 0.5.
      marker.weight = std::clamp((cosine - visibility.hidden) / (visibility.full - visibility.hidden), 0., 1.);
    }
  }

  int FitWeighted(double depth, math::Frame& transform) {
    double total = 0;
    int count = 0;
    for (const Marker& marker : m_markers) {
      // Weights 1, 0.5, 0.5 and 0 total 1.5 but count as three markers, one too few for the test
      // below.
      total += marker.weight * marker.weight;
      count += marker.weight > 0.00001;
    }
    if (total < m_minimumWeight) return markersSeenBadly;
    if (count < 4) return fewMarkersSeenWell;
    const int status = Fit(transform);
    // Other statuses go on: excessiveResidual replaces any of them, largeResidual only goodFit.
    if (status == markersOnALine) return status;
    const double residual = MeanDistance();
    if (Exceeds(residual, m_errorLimit.At(depth))) return excessiveResidual;
    return status == goodFit && Exceeds(residual, m_warningLimit.At(depth)) ? largeResidual : status;
  }

  double m_minimumWeight;
  OutlierPass m_outlierPasses[2];
  ResidualLimit m_outlierLimit, m_warningLimit, m_errorLimit;
  std::vector<Visibility> m_visibilities;
};

// In the order in which the constructor of FindProbePose reads the residuals, from 0 to 15.
constexpr Texts residualParameters{"minimum total weight",
                                   "residual outlier primary factor",
                                   "residual outlier primary divider",
                                   "residual outlier secondary factor",
                                   "residual outlier secondary divider",
                                   "residual outlier constant1",
                                   "residual outlier constant2",
                                   "residual outlier constant3",
                                   "residual warning factor",
                                   "residual warning constant1",
                                   "residual warning constant2",
                                   "residual warning constant3",
                                   "residual error factor",
                                   "residual error constant1",
                                   "residual error constant2",
                                   "residual error constant3"};
constexpr Texts markerParameters{"parameter a", "parameter b", "parameter c", "parameter d", "parameter e"};

// The number given to Accepts is that of the parameters before the markers: 4 for the
// registration, 6 with the status ones, 22 with the 16 for residuals. It has to change along with
// the texts.
constexpr FunctionRow rows[] = {
    {"FindProbePose", registrationParameters + markerParameters, probeOperands, registeredPose,
     Compute<FindProbePose>(), FindProbePose::Accepts<4>},
    {"FindProbePoseFiltered", registrationParameters + statusParameters + markerParameters, probeOperands,
     registeredPose, Compute<FindProbePose>(), FindProbePose::Accepts<6>},
    {"FindProbePoseReflectionFiltered",
     registrationParameters + statusParameters + residualParameters + markerParameters, probeOperands, registeredPose,
     Compute<FindProbePose>(), FindProbePose::Accepts<22>},
};

}  // namespace

extern const FunctionTable probePoseFunctions{rows};

}  // namespace engine
