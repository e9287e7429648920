#pragma once

#include <optional>
#include <span>
#include <string>

#include "ostra/calibration/SensorModel.h"

// Computations of those who calibrate cameras; the server needs none of them.
namespace calibration {

// A table of parameters or LED colours in a text file, where thermometers are counted from 1.
bool ReadThermometerTable(const std::string& fileName, math::FltMatrix& table, bool mayBeEmpty);
bool ReadColumn(const std::string& fileName, math::FltMatrix& column);  // a row is transposed

math::FltArray GetFactoryTemperatures();
void SetCoordinates(double* point, double value);

// Multiplies valid points by 1 - expansion (temperature - reference). The second function does so for several cameras,
// each with its own temperature.
void UndoExpansion(math::VectorArray& points, double expansion, double temperature, double reference);
void UndoExpansion(std::span<math::VectorArray> cameras, double expansion, const math::FltArray& temperatures,
                   double reference);

// Moves the scales of the outer line sensors apart. False for a matrix that holds no parameters.
bool SpreadOuterScales(math::FltMatrix& parameters, double difference);

// Applies the sensor model to the points of several cameras. `temperatures` has a column for each camera, and each
// marker has its own row of LED colours. False, and nothing changes, when the tables or the temperatures do not
// suffice.
bool CorrectCameras(const SensorModel& model, std::span<math::VectorArray> cameras,
                    const math::FltMatrix& temperatures);

// By how much h is wrong, from a bar of known length. Each of its ends is a point that was found from markers.
struct BarEnd {
  math::VectorArray markers;
  math::Vector point;
};
std::optional<double> EstimateBaselineError(const BarEnd& first, const BarEnd& second, double length, double h);

}  // namespace calibration
