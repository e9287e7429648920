/*
 * Calculates marker, cycle and ON periods that suit the hardware, and reports where given ones
 * clash. The ON period comes first, then the marker period that holds it plus a gap, then the
 * cycle that holds all slots and lets the LEDs cool. OptimiseForAccuracy derives the ON period
 * from the distance, OptimiseForSpeed from the shortest marker period. Records are passed by
 * value, so trials and dropped locks reach the caller only through the result.
 */
#include "apps/timewright/rules/TimingRules.h"

#include <algorithm>
#include <utility>

namespace timewright {
namespace {

using Record = TimingSettingsRecord;

constexpr char unable[] = "Unable to calculate matching settings. Reduce demands and try again.";

// Between the end of one marker's light and the next slot.
std::int64_t Gap(const Record& record) {
  // 9 markers give 76 / 3 = 25. Up to 7 markers the lower bound of 20 applies, from 29 on the
  // upper one of 80.
  return std::clamp<std::int64_t>(static_cast<std::int64_t>(record.markers * 8.5) / 3, 20, 80);
}

// The default record has 9 markers with two slots each, so a marker period of 2500 needs 2 * 9 *
// 2500 + 20 = 45020.
std::int64_t CycleFor(const Record& record, std::int64_t markerPeriod) {
  const std::int64_t slotsPerMarker = record.elcMode == 0 ? 1 : record.elcMode == 1 ? 2 : 0;
  return slotsPerMarker * record.markers * markerPeriod + 20;
}

std::int64_t MarkerPeriodFor(const Record& record, std::int64_t on) {
  return std::max(ShortestMarkerPeriod(record.cameraType), on + Gap(record));
}

// For how much of a cycle an LED may be lit without overheating, and the shortest cycle that this allows.
std::int64_t ThermalPercentage(const Record& record) { return record.stroberType == 0 ? 12 : 0; }
// Call this only when ThermalPercentage is not 0, as it divides by it. The 1 makes up for the
// fraction lost: an ON period of 2401 gives 20009, of which 12 percent is 2401, whereas 20008
// would allow only 2400.
std::int64_t CoolingCycle(const Record& record, std::int64_t on) { return on * 100 / ThermalPercentage(record) + 1; }

struct Timing {
  std::int64_t cycle, marker, on;
};

Record With(Record record, const Timing& timing) {
  record.cyclePeriod = static_cast<std::int32_t>(timing.cycle);
  record.markerPeriod = static_cast<std::int32_t>(timing.marker);
  record.onPeriod = static_cast<std::int32_t>(timing.on);
  return record;
}

// The light that a camera needs from this distance: a parabola for each kind of LED.
std::int64_t OnPeriodAt(const Record& record, double d) {
  const double needed = record.ledType == 1 ? 69 * d * d - 218.68 * d + 558.53 : 93 * d * d - 307.56 * d + 650.91;
  // A locked ON period wins over the parabola, so the distance then has no influence. Unlocked,
  // LED type 0 at 3 metres gives 565.
  return std::max<std::int64_t>(record.onLock ? record.onPeriod : static_cast<std::int64_t>(needed), 1);
}

std::optional<Timing> AccurateTimingAt(const Record& record, float distance) {
  // With the defaults at 3 metres, an ON period of 565 and a gap of 25 make the marker period 590
  // and the cycle 2 * 9 * 590 + 20 = 10640, more than the 4709 needed for cooling.
  const std::int64_t on = OnPeriodAt(record, distance), marker = MarkerPeriodFor(record, on);
  const std::int64_t needed = std::max(CycleFor(record, marker), shortestCycle);
  const std::int64_t cycle = record.cycleLock ? record.cyclePeriod : std::max(needed, CoolingCycle(record, on));
  if (marker > longestMarkerPeriod || cycle < needed || cycle > longestCycle) return {};
  return Timing{cycle, marker, on};
}

// Searches by bisection for the largest distance at which the settings fit, from the one asked for down to halfway
// towards the nearest.
std::optional<Record> SearchDistance(Record record) {
  const float asked = record.distance;
  float step = (asked - nearestDistance) / 2;
  std::optional<Timing> timing;
  for (int steps = 0; steps < 10; ++steps) {
    timing = AccurateTimingAt(record, record.distance);
    step /= 2;
    // A fit at the distance asked for ends the search at once; later fits count only when the step
    // has become small, since a larger distance may still do. From 3 metres the next tries are
    // 2.625, then 2.4375 or 2.8125.
    if (timing && (record.distance == asked || step <= 0.01)) break;
    record.distance += timing ? step : -step;
  }
  return timing ? std::optional(With(record, *timing)) : std::nullopt;
}

Timing FastestTiming(const Record& record) {
  const auto limited = [](std::int64_t cycle) { return std::clamp(cycle, shortestCycle, longestCycle); };
  // The ON period that just fills the shortest slot: camera type 1 with 9 markers gives 280 - 25 =
  // 255.
  std::int64_t on = record.onLock ? record.onPeriod : ShortestMarkerPeriod(record.cameraType) - Gap(record);
  on = std::max<std::int64_t>(on, 1);
  std::int64_t marker = MarkerPeriodFor(record, on);
  const std::int64_t cycle = limited(CycleFor(record, marker));
  if (on * 100 <= ThermalPercentage(record) * cycle) return {cycle, marker, on};

  // Too hot for this cycle. A free ON period shrinks to what the cycle allows, while a locked one
  // stays and the cycle grows. One marker with one slot on camera type 1 has a cycle of 300, so
  // its ON period drops from 260 to 36 and the cycle becomes 301.
  if (!record.onLock) on = ThermalPercentage(record) * cycle / 100;
  marker = std::min(MarkerPeriodFor(record, on), longestMarkerPeriod);
  return {limited(std::max(CoolingCycle(record, on), CycleFor(record, marker))), marker, on};
}

// With as many of the markers as fit into the cycle.
std::optional<Record> FitIntoLockedCycle(Record record) {
  for (; record.markers > 0; --record.markers) {
    // Recalculated for each count, because the gap depends on it too. With the other settings at
    // their defaults, a locked cycle of 2500 takes 4 markers, which need 2260; 5 would need 2820.
    // The spare time stays in the cycle.
    const Timing timing = FastestTiming(record);
    if (timing.cycle <= record.cyclePeriod) return With(record, {record.cyclePeriod, timing.marker, timing.on});
  }
  return {};
}

}  // namespace

// Any unknown camera type gets the longest of the three limits, which matters because a record
// from the file may hold any number.
std::int64_t ShortestMarkerPeriod(int cameraType) { return cameraType == 0 ? 461 : cameraType == 1 ? 280 : 900; }

void CheckConflicts(const Record& record, const Log& log) {
  const std::int64_t cycle = record.cyclePeriod, marker = record.markerPeriod, on = record.onPeriod;
  const std::pair<bool, const char*> conflicts[] = {
      {on < 1, "Technical conflict: increase Marker ON period"},
      {marker < ShortestMarkerPeriod(record.cameraType), "Technical conflict: increase Marker Period"},
      {marker > longestMarkerPeriod, "Technical conflict: decrease Marker Period"},
      {cycle < shortestCycle, "Technical conflict: increase Cycle Period"},
      {cycle > longestCycle, "Technical conflict: decrease Cycle Period"},
      {marker < on + Gap(record), "Timing conflict: reduce Marker ON Period or increase Marker Period"},
      {cycle < CycleFor(record, marker),
       "Timing conflict: reduce Marker period, reduce number of LED's or increase Cycle Period"},
      {on > cycle * ThermalPercentage(record) / 100,
       "Thermal conflict: reduce Marker ON Period, increase number of LED's or increase Cycle Period"}};
  bool isFree = true;
  // Goes through all rows without stopping, so that several conflicts can be logged together.
  for (const auto& [holds, line] : conflicts) {
    if (holds) log(line);
    isFree = isFree && !holds;
  }
  if (isFree) log("Settings are conflict-free");
}

// Starts from the given record, so hardware types, distance, font and window position stay as they
// are.
Record RestoreDefaults(const Record& record) {
  const Record defaults;
  Record restored = With(record, {defaults.cyclePeriod, defaults.markerPeriod, defaults.onPeriod});
  restored.markers = defaults.markers;
  restored.elcMode = defaults.elcMode;
  restored.cycleLock = defaults.cycleLock;
  restored.calculationFlags = defaults.calculationFlags;
  return restored;
}

std::optional<Record> OptimiseForAccuracy(Record record, const Log& log) {
  std::optional<Record> result;
  // The search divides by this percentage, so it must not start when that is 0.
  if (ThermalPercentage(record) > 0) {
    result = SearchDistance(record);
    // std::exchange clears the lock and tells whether it was set, so a second search runs only if
    // something has changed. The ON period lock goes first and stays off when the cycle lock
    // follows.
    if (!result && std::exchange(record.onLock, 0)) {
      log("Marker ON period lock reset to resolve timing conflicts.");
      result = SearchDistance(record);
    }
    if (!result && std::exchange(record.cycleLock, 0)) {
      log("Cycle settings lock reset to resolve timing conflicts.");
      result = SearchDistance(record);
    }
  }
  if (!result) log(unable);
  return result;
}

std::optional<Record> OptimiseForSpeed(Record record, const Log& log) {
  if (ThermalPercentage(record) == 0) {
    log(unable);
    return {};
  }
  if (record.cycleLock) {
    if (const auto result = FitIntoLockedCycle(record)) {
      if (result->markers < record.markers) {
        log("Number of led's reduced to " + std::to_string(result->markers) + " to resolve timing conflict.");
      }
      return result;
    }
    // Reached when not even one marker fits. The count was lowered in a copy, so the full number
    // of markers is used below.
    record.cycleLock = 0;
    log("Cycle settings lock reset to resolve timing conflict.");
  }
  return With(record, FastestTiming(record));
}

}  // namespace timewright
