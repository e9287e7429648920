#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace peers {

using Point = std::array<double, 3>;  // millimetres

// What a controller has measured in one cycle.
struct Cycle {
  static constexpr Point invisible{-99999, -99999, -99999};

  std::uint16_t number = 0;
  std::uint32_t timeStamp = 0;  // of the exposures: the period means "on time"
  std::vector<Point> markers{};
  std::array<float, 8> temperatures{};
  bool invalid = false;  // the controller marks it so
  bool skipped = false;  // it is not sent
};

// What a controller needs of the settings that it is sent.
struct CycleSettings {
  CycleSettings() = default;
  explicit CycleSettings(std::string_view body);

  unsigned things = 0;  // to observe
  std::uint32_t period_us = 0;
  std::size_t markers = 0;
};

// A rigid body, about 100 mm across, that moves and turns some 2 m before the camera. Its first four markers lie at
// (-50, -30, 0), (50, -30, 0), (0, 50, 0) and (0, 0, 30) of its own frame.
void ShowRigidBody(double seconds, std::vector<Point>& markers);

// What the settings ask for: the positions or the pose; what the camera saw.
void AppendCycleRecord(std::string& bytes, const Cycle& cycle, const CycleSettings& settings, bool hasCamera);
void AppendCameraRecords(std::string& bytes, const Cycle& cycle, const CycleSettings& settings);

// Appends the frame of a cycle, with the parts that the settings ask for.
void AppendCycle(std::string& bytes, const Cycle& cycle, const CycleSettings& settings, bool hasCamera);

}  // namespace peers
