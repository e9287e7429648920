#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "math/RunningMean.h"
#include "values/Value.h"

namespace plumb {

struct ZPoint3D {
  static constexpr double unknown = -99999.0;
  double x = unknown, y = unknown, z = unknown;
};

// The status of a position, as the server sends it.
namespace positionStatus {
inline constexpr std::int32_t good = 0, atEdgeOfVolume = 80, outsideVolume = 90;
inline constexpr std::int32_t missing = 100;  // from here on there is no position
}  // namespace positionStatus

// The status of a marker's image on a sensor. "ExposureErrors.xml" has the texts of these and of the cameras' own.
namespace sensorStatus {
inline constexpr std::uint16_t good = 0, peakTooLow = 11, outsideVolume = 3000, atEdgeOfVolume = 3001, noData = 4000;
}

// One marker as one camera sees it. Sensors count from 0.
class ZMarkerStatistics {
 public:
  static constexpr int mostSensors = 3;

  ZMarkerStatistics(std::string name, int sensorCount) : m_name(std::move(name)), m_sensorCount(sensorCount) {}

  const std::string& GetName() const { return m_name; }
  int GetSensorCount() const { return m_sensorCount; }

  void SetPosition(const ZPoint3D& position, std::int32_t status);  // counts for the deviation up to status 90
  bool HasPosition() const { return m_hasPosition; }                // false until the first one comes
  const ZPoint3D& GetPosition() const { return m_position; }
  std::int32_t GetPositionStatus() const { return m_positionStatus; }
  double GetDeviation() const { return m_statistics.GetDeviation(); }  // of the last ten positions that count
  void ResetStatistics(std::size_t windowSize) { m_statistics = math::RunningMean(windowSize); }

  void SetMinIntensity(int sensor, std::uint16_t intensity) { At(sensor).minIntensity = intensity; }
  void SetMaxIntensity(int sensor, std::uint16_t intensity) { At(sensor).maxIntensity = intensity; }
  void SetImageQuality(int sensor, float quality) { At(sensor).imageQuality = quality; }
  void SetStatusCode(int sensor, std::uint16_t code) { At(sensor).statusCode = code; }
  std::uint16_t GetMinIntensity(int sensor) const { return At(sensor).minIntensity; }
  std::uint16_t GetMaxIntensity(int sensor) const { return At(sensor).maxIntensity; }
  double GetImageQuality(int sensor) const { return At(sensor).imageQuality; }
  std::uint16_t GetStatusCode(int sensor) const { return At(sensor).statusCode; }
  std::string GetStatusText(int sensor) const;

 private:
  struct Sensor {
    float imageQuality = 0;
    std::uint16_t minIntensity = 0, maxIntensity = 0, statusCode = sensorStatus::noData;
  };
  Sensor& At(int sensor) { return m_sensors.at(static_cast<std::size_t>(sensor)); }
  const Sensor& At(int sensor) const { return m_sensors.at(static_cast<std::size_t>(sensor)); }

  std::string m_name;
  int m_sensorCount;
  bool m_hasPosition = false;
  ZPoint3D m_position{0, 0, 0};
  std::int32_t m_positionStatus = positionStatus::good;
  math::RunningMean m_statistics;
  std::array<Sensor, mostSensors> m_sensors{};
};

// The pose that a port of a Mirel camera reports, and the encoder's value that may come with it.
class ZMarkerData {
 public:
  void SetPosition(const ZValue6D& pose) { m_position = pose; }
  const ZValue6D& GetPosition() const { return m_position; }
  std::int32_t GetPositionStatus() const { return m_position.GetStatus(); }
  std::string GetPositionStatusText() const;

  void SetValue(const ZValue1D& value);
  bool HasValue() const { return m_hasValue; }
  const ZValue1D& GetValue() const { return m_value; }
  std::string GetValueStatusText() const;

 private:
  ZValue6D m_position;
  ZValue1D m_value;
  bool m_hasValue = false;
};

}  // namespace plumb
