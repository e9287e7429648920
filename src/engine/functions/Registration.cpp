/*
 * Finds the rigid transform that maps measured markers onto the points of a model and grades the
 * geometry behind it. FromMarkers in the header calls Collect first, which fills m_markers. Fit
 * then computes the transform and leaves a distance in each marker, which Register, MeanDistance
 * and LargestDistance read. The markers point into the caller's lists, so they hold only as long
 * as those lists do.
 */
#include "engine/functions/Registration.h"

#include "math/fits/PointFits.h"

namespace engine {

Registration::Registration(Parameters parameters)
    : m_rankTolerance(parameters[1]), m_conditionTolerance(parameters[2]), m_minimumDiameter(parameters[3]) {
  m_markers.reserve(static_cast<std::size_t>(CountOf(parameters)));
  if (parameters.size() < 6) return;
  m_positionStatus = Whole(parameters[4]);
  m_modelStatus = Whole(parameters[5]);
}

bool Registration::Accepts(Parameters parameters) {
  const auto isStatus = [](double status) { return Whole(status) >= 0 && Whole(status) <= ZValue::invalid; };
  // The indices need at least four parameters; with exactly four, the rest is empty and all_of
  // holds.
  return CountOf(parameters) >= 3 && parameters[1] > 0 && parameters[2] >= 1 && parameters[3] >= 0 &&
         std::ranges::all_of(parameters.subspan(4), isStatus);
}

void Registration::Collect(List<ZValue3D> positions, List<ZValue3D> model) {
  m_markers.clear();
  m_worstStatus = 0;
  for (int i = 0; i < positions.size(); ++i) {
    const ZValue3D &position = positions[i], &point = model[i];
    // The limits are inclusive, and one bad half drops the pair, so both centroids are taken over
    // the same markers.
    if (position.GetStatus() > m_positionStatus || point.GetStatus() > m_modelStatus) continue;
    m_markers.push_back({i, &position, &point});
    m_worstStatus = std::max(m_worstStatus, WorstStatus(position, point));
  }
}

int Registration::Register(double residualTolerance, math::Frame& transform) {
  const int status = Fit(transform);
  if (status == markersOnALine) return status;
  // A residual above the tolerance also replaces smallBody or thinBody: 200 becomes 220.
  return residualTolerance > 0 && LargestDistance() > residualTolerance ? excessiveResidual : status;
}

int Registration::Fit(math::Frame& transform) {
  if (m_markers.empty()) return markersOnALine;
  double total = 0;
  math::Vector position(0, 0, 0), model(0, 0, 0);  // the centroids
  for (const Marker& marker : m_markers) {
    const double weight = marker.weight * marker.weight;
    total += weight;
    position = position + weight * PlaceOf(*marker.position);
    model = model + weight * PlaceOf(*marker.model);
  }
  position /= total;
  model /= total;

  math::FltMatrix covariance(3, 3), spread;
  covariance.zeros();
  for (const Marker& marker : m_markers) {
    // Each side carries the weight once, so their product in the covariance carries its square, as
    // in the centroids.
    const math::Vector a = marker.weight * (PlaceOf(*marker.position) - position);
    const math::Vector b = marker.weight * (PlaceOf(*marker.model) - model);
    for (int j = 0; j < 3; ++j) {
      for (int i = 0; i < 3; ++i) covariance(i, j) += b[i] * a[j];
    }
  }

  int rank;
  math::FrameFromCovariance(model, position, covariance, transform, spread, &rank, m_rankTolerance);
  // The distances are set before the returns below, since MeanDistance is read even when the rank
  // is too low.
  for (Marker& marker : m_markers) {
    marker.distance = Distance(PlaceOf(*marker.model), transform * PlaceOf(*marker.position));
  }
  if (rank <= 1) return markersOnALine;
  // Spreads are compared with squared tolerances: for a condition tolerance of 10, spreads of 500
  // and 4 give 400 < 500, thus thinBody.
  if (m_conditionTolerance * m_conditionTolerance * spread[1] < spread[0]) return thinBody;
  return spread[0] < m_minimumDiameter * m_minimumDiameter ? smallBody : goodFit;
}

double Registration::MeanDistance() const {
  double sum = 0;
  for (const Marker& marker : m_markers) sum += marker.distance;
  return sum / static_cast<double>(m_markers.size());
}

double Registration::LargestDistance() const {
  double largest = 0;
  for (const Marker& marker : m_markers) largest = std::max(largest, marker.distance);
  return largest;
}

}  // namespace engine
