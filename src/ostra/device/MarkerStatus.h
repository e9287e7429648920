#pragma once

#include <cstdint>

// The status of a marker's position: the highest one that applies.
namespace marker_status {

// The position can be used, with care.
constexpr std::int32_t good = 0, temperatureAlarm = 40, sensorRemark = 45, varying = 55, inMargin = 80,
                       uncalibrated = 90;

// From `unusable` on there is no position.
constexpr std::int32_t unusable = 100, invisible = 22222, varyingTooMuch = 30041, tooLate = 30061,
                       unknownSensorFault = 30069;

std::int32_t FromSensorCode(std::uint16_t errorCode);  // of one line sensor, as the camera reports it

}  // namespace marker_status
