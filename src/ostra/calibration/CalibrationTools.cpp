/*
 * Reads calibration tables from text files, corrects the points of several cameras for temperature
 * and sensor errors, and estimates the error of h from a bar of known length. The functions share
 * no state: results go into the caller's matrices and points, and a failure comes back as false or
 * an empty optional. Thermometers are counted from 0 once ReadThermometerTable has read a table,
 * and CorrectCameras relies on that.
 */
#include "ostra/calibration/CalibrationTools.h"

#include "ostra/calibration/TextFiles.h"

namespace calibration {
namespace {

using math::Vector;

bool ReadMatrix(const std::string& fileName, math::FltMatrix& matrix) {
  std::ifstream file;
  if (!OpenForReading(file, fileName, reportLevel)) return false;
  file >> matrix;
  return FinishReading(file, fileName, reportLevel);
}

// Looks at column 0 alone, since matrices are stored column by column. An empty table passes; NaN
// does not.
bool NamesOnlyThermometersBelow(const math::FltMatrix& table, int count) {
  return std::all_of(table.begin(), table.begin() + table.rows(), [=](double i) { return i >= 0 && i < count; });
}

// Of a marker's position with respect to h.
Vector GetDerivative(const Vector& marker, double h) {
  // m1 + m2 comes to -h / z, so an h of 0 makes the lever infinite. EstimateBaselineError turns
  // that down through its final check.
  const double x = marker[0], y = marker[1], z = marker[2];
  const double m1 = -(y + h / 2) / z, m2 = -(h / 2 - y) / z, lever = z / 2 / (m1 + m2);
  const double u = (m1 * m1 + 1 + m2 * m2 + 1) * lever;
  return {x * u / z, -(m1 * (m2 * m2 + 1) - m2 * (m1 * m1 + 1)) * lever, u, 0};
}

// The end moves with the markers as one rigid body: as their centroid does, and as they turn about it.
std::optional<Vector> GetDerivative(const BarEnd& end, double h) {
  const int count = end.markers.cols();
  if (count == 0) return std::nullopt;
  const Vector centroid = math::Centroid(end.markers);
  Vector shift(0, 0, 0, 0), turn = shift;
  for (int j = 0; j < count; ++j) shift = shift + GetDerivative(Vector(end.markers, j), h) / count;
  for (int j = 0; j < count; ++j) {
    const Vector marker(end.markers, j), arm = marker - centroid;
    // A marker at the centroid has no arm to turn on, and the division below would fail. An end
    // with a single marker is therefore refused as well.
    if (Dot(arm, arm) == 0) return std::nullopt;
    turn = turn + Cross(arm, GetDerivative(marker, h) - shift) / (Dot(arm, arm) * count);
  }
  return shift + Cross(turn, end.point - centroid);
}

}  // namespace

bool ReadThermometerTable(const std::string& fileName, math::FltMatrix& table, bool mayBeEmpty) {
  if (!ReadMatrix(fileName, table)) return false;
  // Thermometer 1 in the file becomes index 0; the other columns keep their values.
  for (int i = 0; i < table.rows(); ++i) table(i, 0) -= 1;
  return mayBeEmpty || table.numel() > 0;
}

bool ReadColumn(const std::string& fileName, math::FltMatrix& column) {
  if (!ReadMatrix(fileName, column)) return false;
  if (column.cols() > 1) column.transpose();
  return true;
}

math::FltArray GetFactoryTemperatures() {
  math::FltArray temperatures(SensorModel::temperatureSensors);
  std::ranges::copy(SensorModel::Differences{20, 20, 26, 26, 26, 30, 30, 30}, temperatures.begin());
  return temperatures;
}

void SetCoordinates(double* point, double value) { std::fill_n(point, 3, value); }

// The factor is of first order: with an expansion of 0.00001, 30 degrees and a reference of 20, it
// is 0.9999, and 2000 becomes 1999.8. Invalid points keep their special values unscaled.
void UndoExpansion(math::VectorArray& points, double expansion, double temperature, double reference) {
  for (int j = 0; j < points.cols(); ++j) {
    const Vector point(points, j);
    if (!IsInvalidPoint(point.data())) points.setcolumn(j, point * (1 - expansion * (temperature - reference)));
  }
}

void UndoExpansion(std::span<math::VectorArray> cameras, double expansion, const math::FltArray& temperatures,
                   double reference) {
  for (int c = 0; math::VectorArray & points : cameras) UndoExpansion(points, expansion, temperatures[c++], reference);
}

bool SpreadOuterScales(math::FltMatrix& parameters, double difference) {
  if (parameters.rows() < 3 || parameters.cols() < 4) return false;
  // Columns that the caller's matrix lacks start as zeros, so a missing scale counts as 0. A
  // difference of 0.002 then adds 0.001 to row 0 and takes 0.001 from row 2.
  math::FltMatrix wide = math::Zeros(parameters.rows(), std::max(parameters.cols(), SensorModel::Scale + 1));
  wide.setsubmatrix(0, 0, parameters);
  wide(0, SensorModel::Scale) += difference / 2;
  wide(2, SensorModel::Scale) -= difference / 2;
  parameters = std::move(wide);
  return true;
}

bool CorrectCameras(const SensorModel& model, std::span<math::VectorArray> cameras,
                    const math::FltMatrix& temperatures) {
  const math::FltMatrix& leds = model.ledColours;
  const int thermometers = std::min(temperatures.rows(), SensorModel::temperatureSensors);
  // All checks come before the first correction, so that a refusal leaves every camera as it was.
  // Fewer temperature rows than sensors will do if no table names a missing one: with 5 rows,
  // index 4 passes and 5 does not.
  if (temperatures.cols() < std::ssize(cameras) || !NamesOnlyThermometersBelow(model.parameters, thermometers) ||
      !NamesOnlyThermometersBelow(leds, thermometers) ||
      std::ranges::any_of(cameras, [&](const math::VectorArray& points) { return points.cols() > leds.rows(); })) {
    return false;
  }
  SensorModel withOwnRows = model;  // gets one more row, because the last one stands for all further markers
  withOwnRows.ledColours.zeros(leds.rows() + 1, leds.cols()).setsubmatrix(0, 0, leds);
  for (int c = 0; math::VectorArray & points : cameras) {
    const math::FltArray own(temperatures, c++);
    withOwnRows.Correct(points, &own);
  }
  return true;
}

std::optional<double> EstimateBaselineError(const BarEnd& first, const BarEnd& second, double length, double h) {
  const auto w1 = GetDerivative(first, h), w2 = GetDerivative(second, h);
  if (!w1 || !w2) return std::nullopt;
  const Vector bar = second.point - first.point;
  // To first order, the squared length changes by twice the bar times its derivative for each unit
  // of h. A bar of 1001 instead of 1000 that grows by 0.5 per unit gives 2001 / 1001, about 2.
  const double estimate = (Dot(bar, bar) - length * length) / (2 * Dot(bar, *w2 - *w1));
  // A bar whose length does not depend on h leads to a division by zero and gives no estimate.
  return std::isfinite(estimate) ? std::optional(estimate) : std::nullopt;
}

}  // namespace calibration
