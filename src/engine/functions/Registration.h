#pragma once

#include <limits>
#include <vector>

#include "engine/functions/FunctionValues.h"

namespace engine {

// What the status of a result says about the fit. The status of a marker can be worse.
enum FitStatus {
  goodFit = 0,
  largeResidual = 70,  // the result is valid
  smallBody = 200,
  thinBody = 210,
  excessiveResidual = 220,
  noRotation = 230,
  markersOnALine = 250,
  fewMarkersSeenWell = 260,
  markersSeenBadly = 270,
  fewMarkersValid = 280,
  noMarkerValid = 290
};

// What functions have in common that match measured markers with the points of a rigid model, one by one.
class Registration {
 public:
  // Four parameters, or six with the worst statuses that count.
  explicit Registration(Parameters parameters);
  static bool Accepts(Parameters parameters);

 protected:
  struct Marker {
    int number;  // in the lists of operands
    const ZValue3D *position, *model;
    double weight = 1;
    double distance = 0;  // what the latest fit leaves between the two
  };

  // A result from what `fit` makes of the place and the status that it answers. Fewer than three markers leave the
  // place as it is.
  template <class Place>
  auto FromMarkers(List<ZValue3D> positions, List<ZValue3D> model, Place place, auto fit) {
    Collect(positions, model);
    if (m_markers.size() < 3) {
      const int status = m_markers.empty() ? noMarkerValid : fewMarkersValid;
      return Result(place, std::numeric_limits<double>::infinity(), status, positions[0]);
    }
    const int status = fit(place);
    return Result(place, 0, std::max(status, m_worstStatus), positions[0]);
  }

  // Both find the transform from positions to model; it is the identity where there is none.
  int Register(double residualTolerance, math::Frame& transform);  // a tolerance of 0 or less allows any residual
  int Fit(math::Frame& transform);  // any residual is allowed; markers count by the squares of their weights

  double MeanDistance() const;
  double LargestDistance() const;

  std::vector<Marker> m_markers;

 private:
  void Collect(List<ZValue3D> positions, List<ZValue3D> model);

  double m_rankTolerance, m_conditionTolerance, m_minimumDiameter;
  int m_positionStatus = highestValidStatus, m_modelStatus = highestValidStatus;
  int m_worstStatus = 0;
};

inline constexpr Texts registrationParameters{"number of points (n)", "numerical rank tolerance", "condition tolerance",
                                              "minimum effective model diameter"};
inline constexpr Texts statusParameters{"minimum status code for input points", "minimum status code for model points"};
inline constexpr Texts probeOperands{"residual tolerance", "operand 1", "operand 2"};
inline constexpr char registeredPose[] = "registered pose";

}  // namespace engine
