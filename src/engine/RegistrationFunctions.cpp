/*
 * Matches measured points with a model and finds the rigid transform between them, under two
 * function names that share one computation. In each run Pairs collects the usable points, then
 * RegisterPoints fits a frame from centroids and a covariance and grades it. The result carries
 * the worse of that grade and the points' statuses. ArePlain and AreFiltered tell which parameters
 * are acceptable.
 */
#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include "engine/EngineFunction.h"
#include "math/PointFits.h"

namespace engine {
namespace {

// A measured point and the point of the model that belongs to it: x, y and z where they stand in their sequences.
struct Pair {
  // Borrowed from the lists given to Collect, so they are good only while those values stay in
  // place.
  const double *position, *model;
};

// Shared by all functions that match measured points with a model.
struct RegistrationLimits {
  explicit RegistrationLimits(Parameters p)
      : count(Whole(p[0])), rankTolerance(p[1]), conditionTolerance(p[2]), minimumDiameter(p[3]) {
    if (p.size() < 6) return;
    positionStatus = Whole(p[4]);
    modelStatus = Whole(p[5]);
  }

  int count;
  double rankTolerance, conditionTolerance, minimumDiameter;
  int positionStatus = highestValidStatus, modelStatus = highestValidStatus;  // the worst that count
};

// The points that can be matched in one cycle, and the worst of their statuses.
class Pairs {
 public:
  explicit Pairs(const RegistrationLimits& limits) : m_limits(limits) {
    // clear keeps this room, so Collect need not allocate while the lists hold no more than count
    // points.
    m_pairs.reserve(static_cast<std::size_t>(limits.count));
  }

  void Collect(List<ZValue3D> positions, List<ZValue3D> model) {
    m_pairs.clear();
    m_status = 0;
    for (int i = 0; i < positions.size(); ++i) {
      // The index serves both lists, so model must be at least as long as positions.
      const ZValue3D &a = positions[i], &b = model[i];
      // One bad point drops its partner too, and neither touches m_status. The limit itself still
      // passes: with 100, a status of 100 counts and 101 does not.
      if (a.GetStatus() > m_limits.positionStatus || b.GetStatus() > m_limits.modelStatus) continue;
      m_pairs.push_back({a.data(), b.data()});
      m_status = std::max({m_status, a.GetStatus(), b.GetStatus()});
    }
  }

  int GetStatus() const { return m_status; }
  std::size_t size() const { return m_pairs.size(); }
  auto begin() const { return m_pairs.begin(); }
  auto end() const { return m_pairs.end(); }

 private:
  const RegistrationLimits& m_limits;
  std::vector<Pair> m_pairs;
  int m_status = 0;
};

math::Vector Centroid(const Pairs& pairs, const double* Pair::*point) {
  math::Vector sum(0, 0, 0);
  for (const Pair& pair : pairs) {
    for (int i = 0; i < 3; ++i) sum[i] += (pair.*point)[i];
  }
  // Needs at least one pair; RegisterTransform goes on only with three or more.
  return sum / static_cast<double>(pairs.size());
}

double Distance(const Pair& pair, const math::Frame& transform) {
  const double *a = pair.position, *b = pair.model;
  const math::Vector moved = transform * math::Vector(a[0], a[1], a[2]);
  return std::hypot(b[0] - moved[0], b[1] - moved[1], b[2] - moved[2]);
}

// Finds the transform from positions to model. The answer is a status; 0 is a good fit.
int RegisterPoints(const Pairs& pairs, const RegistrationLimits& limits, double residualTolerance,
                   math::Frame& transform) {
  const math::Vector position = Centroid(pairs, &Pair::position), model = Centroid(pairs, &Pair::model);
  math::FltMatrix covariance(3, 3), singularValues;
  covariance.zeros();
  for (const Pair& pair : pairs) {
    for (int j = 0; j < 3; ++j) {
      for (int i = 0; i < 3; ++i) covariance(i, j) += (pair.model[i] - model[i]) * (pair.position[j] - position[j]);
    }
  }
  int rank = 0;
  const bool fitted =
      math::FrameFromCovariance(model, position, covariance, transform, singularValues, &rank, limits.rankTolerance);
  if (!fitted) return 230;
  // From here on the highest status that applies is returned: 250, 220, 210, then 200.
  if (rank <= 1) return 250;
  double largest = 0;
  for (const Pair& pair : pairs) largest = std::max(largest, Distance(pair, transform));
  const double first = singularValues[0], second = singularValues[1];
  // The largest single distance decides, not a mean; a tolerance of 0 turns the check off.
  if (residualTolerance != 0 && largest > residualTolerance) return 220;
  // The covariance sums products of two lengths, so the limits are squared to compare with it.
  // With a condition tolerance of 10 and a second value of 2, a first value above 200 gives 210.
  if (limits.conditionTolerance * limits.conditionTolerance * second < first) return 210;
  if (first < limits.minimumDiameter * limits.minimumDiameter) return 200;
  return 0;
}

class RegisterTransform {
 public:
  explicit RegisterTransform(Parameters parameters) : m_limits(parameters), m_pairs(m_limits) {}
  // The m_pairs of a copy would still refer to the limits of the original.
  RegisterTransform(const RegisterTransform&) = delete;

  ZValue6D operator()(const ZValue1D& residualTolerance, List<ZValue3D> positions, List<ZValue3D> model) {
    ZValue6D result;
    // Taken from the first position even if that point is then passed over; the list must not be
    // empty.
    result.SetTimestamp(positions[0].GetTimestamp());
    m_pairs.Collect(positions, model);
    if (m_pairs.size() < 3) {
      result.SetStatus(m_pairs.size() > 0 ? 280 : 290);
      return result;
    }
    const double tolerance = residualTolerance.GetValue();
    math::Frame transform;
    // Negative and NaN tolerances become 0, which means no residual check.
    const int status = RegisterPoints(m_pairs, m_limits, tolerance > 0 ? tolerance : 0, transform);
    result.SetFrame(transform);
    result.SetQuality(0);
    // A fit of 0 from points of status 120 gives 120; a fit of 210 outweighs them.
    result.SetStatus(std::max(status, m_pairs.GetStatus()));
    return result;
  }

 private:
  // Must stay ahead of m_pairs, whose constructor reads count from it.
  const RegistrationLimits m_limits;
  Pairs m_pairs;
};

// A condition tolerance of 0.5 would turn down even two equal singular values, as a quarter of one
// is less than the other. A diameter of 0 turns that check off.
bool AreLimits(Parameters p) { return Whole(p[0]) >= 3 && p[1] > 0 && p[2] >= 1 && p[3] >= 0; }
bool IsStatus(double parameter) { return Whole(parameter) >= 0 && Whole(parameter) <= ZValue::invalid; }

// The size is tested first, since AreLimits reads p[0] to p[3] unchecked.
bool ArePlain(Parameters p) { return p.size() == 4 && AreLimits(p); }
bool AreFiltered(Parameters p) { return p.size() == 6 && AreLimits(p) && IsStatus(p[4]) && IsStatus(p[5]); }

constexpr FunctionRow rows[] = {
    {"RegisterTransform",
     {"number of points (n)", "numerical rank tolerance", "condition tolerance", "minimum effective model diameter"},
     {"residual tolerance", "positions (n points)", "model (n points)"},
     "rigid body transformation mapping observed positions to model",
     Compute<RegisterTransform>(),
     ArePlain},
    {"RegisterTransformFiltered",
     {"number of points (n)", "numerical rank tolerance", "condition tolerance", "minimum effective model diameter",
      "minimum status code for input points", "minimum status code for model points"},
     {"residual tolerance", "positions (n points)", "model (n points)"},
     "rigid body transformation mapping observed positions to model",
     Compute<RegisterTransform>(),
     AreFiltered}};

}  // namespace

extern const FunctionTable registrationFunctions{rows};

}  // namespace engine
