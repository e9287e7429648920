/*
 * Corrects marker positions for the errors of three line sensors. Correct works out the
 * temperature differences once, picks an LED offset for each marker and passes both to
 * CorrectMarker, which rewrites the coordinates. CorrectMarker uses the first parameter column as
 * an index without a check, so a matrix should pass AreParameters before SetParameters takes it.
 */
#include "ostra/calibration/SensorModel.h"

#include "ostra/calibration/LinearMappingAlgorithm.h"

namespace {

constexpr int lineSensors = 3, defaultLeds = 10;
constexpr int housingThermometer = 1;
constexpr double housingExpansion = 8.7e-7;  // for each degree

}  // namespace

SensorModel::SensorModel()
    : parameters(math::Zeros(lineSensors, parameterCount)),
      ledColours(math::Zeros(defaultLeds, ledColumnCount)),
      referenceTemperatures(temperatureSensors) {
  for (int i = 0; i < lineSensors; ++i) {
    parameters(i, Thermometer) = 2 + i;
    parameters(i, ScaleByColour) = 0.000004;
    parameters(i, ScaleByHeat) = 0.00003;
  }
  for (int j = 0; j < defaultLeds; ++j) ledColours(j, LedThermometer) = 5 + j % 3;
  // Entries 2 to 4 belong to the thermometers given to the sensors above, and 5 to 7 to those of
  // the LEDs.
  std::ranges::copy(Differences{20, 20, 26, 26, 26, 31, 31, 31}, referenceTemperatures.begin());
}

bool SensorModel::AreParameters(const math::FltMatrix& matrix, int columns) {
  if (matrix.rows() != lineSensors || matrix.cols() != columns || !IsFinite(matrix)) return false;
  // Storage runs down the columns, so the first three elements are the thermometer column.
  return std::all_of(matrix.begin(), matrix.begin() + lineSensors,
                     [](double thermometer) { return thermometer >= 0 && thermometer <= temperatureSensors - 1; });
}

void SensorModel::SetParameters(const math::FltMatrix& matrix) {
  parameters = matrix.submatrix(0, lineSensors - 1, 0, parameterCount - 1);
  // With 7 columns, h and tgAlpha keep their earlier values.
  if (matrix.cols() == parameterCount) return;
  h = matrix(0, parameterCount);
  tgAlpha = matrix(1, parameterCount);
}

SensorModel::Differences SensorModel::GetDifferences(const math::FltMatrix& temperatures) const {
  Differences dT{};
  for (int i = 0; i < std::min(temperatures.numel(), temperatureSensors); ++i) {
    if (temperatures[i] != 0) dT[i] = temperatures[i] - referenceTemperatures[i];
  }
  return dT;
}

void SensorModel::Correct(math::VectorArray& points, const math::FltArray* temperatures) const {
  // Measured against themselves, the reference temperatures give differences of 0, so the terms
  // for heat vanish.
  const math::FltArray& measured = temperatures ? *temperatures : referenceTemperatures;
  const Differences dT = GetDifferences(measured);
  const int thermometers = std::min(measured.numel(), temperatureSensors), lastLed = ledColours.rows() - 1;
  for (int j = 0; j < points.cols(); ++j) {
    if (IsInvalidPoint(&points(0, j)) || points(3, j) != 1) continue;
    double ledOffset = ledColours(std::min(j, lastLed), LedOffset);
    // With 10 rows, markers 0 to 8 use their own row and its heat term; marker 9 and later ones
    // take just the offset of row 9.
    if (j < lastLed) {
      const double thermometer = ledColours(j, LedThermometer);
      // Written as a negation so that a NaN is skipped as well.
      if (!(thermometer >= 0 && thermometer < thermometers)) continue;
      ledOffset += ledColours(j, LedOffsetByHeat) * dT[static_cast<std::size_t>(thermometer)];
    }
    CorrectMarker(&points(0, j), ledOffset, dT);
  }
}

// Each sensor sees the marker under an angle, and errs by a scale, an offset and a skew of that angle. The point moves
// as the three planes of sight do when they are turned back.
void SensorModel::CorrectMarker(double* marker, double ledOffset, const Differences& dT) const {
  const double x = marker[0], y = marker[1], z = marker[2], t = tgAlpha;
  if (z == 0) return;
  const double above = y + h / 2, below = h / 2 - y;
  const double m1 = -above / z, m2 = -below / z, m3 = -x / z;
  // The sum equals -h / z, so it is 0 as long as h is 0, and the divisions below need it.
  if (m1 + m2 == 0) return;  // no baseline is known

  const auto turn = [&](int i, double angle, double across) {
    const double heat = dT[static_cast<std::size_t>(parameters(i, Thermometer))];
    const double scale = parameters(i, Scale) + parameters(i, ScaleByHeat) * heat +
                         parameters(i, ScaleByColour) * ledOffset + housingExpansion * dT[housingThermometer];
    const double offset = parameters(i, OffsetByHeat) * heat + parameters(i, Offset);
    return -(scale * angle + offset - parameters(i, SkewByHeat) * heat * across);
  };
  // The quotient is the tangent of a sum: with u = below / z it equals (u + t) / (1 - u * t). The
  // factor m2 * m2 + 1 is the derivative of the tangent and turns a small change of angle into one
  // of slope.
  const double e0 = turn(0, std::atan((-z * t - below) / (t * below - z)), m3) * (m2 * m2 + 1);
  const double e1 = turn(1, -std::atan(m3), (m1 - m2) / 2) * (m3 * m3 + 1);
  const double e2 = turn(2, std::atan((-z * t - above) / (z - t * above)), m3) * (m1 * m1 + 1);

  const double depth = z * (e2 - e0) / (m1 + m2);
  marker[0] = x + e1 * z - x * depth / z;
  // If e0 and e2 both equal e, the depth change is 0 and y moves by -z * e.
  marker[1] = y - z * (e2 * m2 + e0 * m1) / (m1 + m2);
  marker[2] = z - depth;
}

bool IsInvalidPoint(const double* point, double threshold) {
  return std::all_of(point, point + 3, [](double c) { return c == 0; }) ||
         std::all_of(point, point + 3, [=](double c) { return std::abs(c) >= threshold; });
}
