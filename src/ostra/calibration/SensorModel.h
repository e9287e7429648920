#pragma once

#include "math/VectorArray.h"

// How a camera's three line sensors err with its temperatures, and with the colour of a marker's LED.
struct SensorModel {
  static constexpr int temperatureSensors = 8;
  static constexpr double invalidCoordinate = 99999;

  // The columns of `parameters`; each line sensor has a row.
  enum Parameter { Thermometer, ScaleByColour, ScaleByHeat, OffsetByHeat, SkewByHeat, Scale, Offset, parameterCount };
  // The columns of `ledColours`; each marker has a row, and the last one stands for all further markers.
  enum LedColour { LedThermometer, LedOffset, LedOffsetByHeat, ledColumnCount };

  using Differences = std::array<double, temperatureSensors>;  // to the reference temperatures

  SensorModel();

  // Whether the matrix has 3 rows of finite numbers, and its first column only names thermometers that exist. With 8
  // columns the last one holds h and tg(alpha).
  static bool AreParameters(const math::FltMatrix& matrix, int columns);
  void SetParameters(const math::FltMatrix& matrix);

  // Without temperatures the reference temperatures are assumed. Markers that are not valid stay as they are.
  void Correct(math::VectorArray& points, const math::FltArray* temperatures) const;

  Differences GetDifferences(const math::FltMatrix& temperatures) const;  // 0 stands for a missing temperature
  void CorrectMarker(double* marker, double ledOffset, const Differences& dT) const;

  math::FltMatrix parameters, ledColours;
  math::FltArray referenceTemperatures;
  double h = 0, tgAlpha = 0;
};

// All three coordinates are 0, or all reach the threshold.
bool IsInvalidPoint(const double* point, double threshold = SensorModel::invalidCoordinate);
