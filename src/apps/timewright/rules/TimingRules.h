#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "apps/timewright/rules/TimingSettingsRecord.h"

// What cameras, strobers and LEDs can do. In each cycle every marker has a slot (two with E.L.C.), and is lit for a
// part of it.
namespace timewright {

using Log = std::function<void(const std::string& line)>;

inline constexpr std::int64_t shortestCycle = 300, longestCycle = 100000000, longestMarkerPeriod = 99999980;
inline constexpr std::int64_t mostMarkers = 256;
inline constexpr float nearestDistance = 1.5f, farthestDistance = 6;
std::int64_t ShortestMarkerPeriod(int cameraType);

void CheckConflicts(const TimingSettingsRecord& record, const Log& log);
TimingSettingsRecord RestoreDefaults(const TimingSettingsRecord& record);

// Each logs the locks that it had to give up, and why it has no result.
std::optional<TimingSettingsRecord> OptimiseForAccuracy(TimingSettingsRecord record, const Log& log);
std::optional<TimingSettingsRecord> OptimiseForSpeed(TimingSettingsRecord record, const Log& log);

}  // namespace timewright
