#pragma once

#include <cstdint>

#include "foundation/Stopwatch.h"
#include "xml/Document.h"

// When a cycle was exposed, in cycle periods after its nominal time: from -1 to 1, or one of these.
namespace relative_time {
constexpr double none = 999.0, tooLate = 666.0;
}

// Dates the cycles of a measurement. Only the first one is dated by the wall clock; the others follow from the timing
// clock that paces the cameras, whatever happens to the wall clock. When a controller begins to count its cycles anew,
// the next one is dated by the wall clock again.
class ZTimestampPacer {
 public:
  ZTimestampPacer();

  static bool IsPossible(std::uint32_t period_us);  // for the timing clock

  void Arm(std::uint32_t period_us);  // before the stream is asked for
  // When the stream runs: half the time since Arm counts as the delay of cycles, if that was no longer than 200 ms.
  void Mark();

  // Eight raw bytes, not a number: seconds since 1970 in the low four, nanoseconds in the high four. NaN for a cycle
  // whose time is not known.
  double NextTimestamp(std::uint16_t cycleNumber, double relativeTimestamp);

  std::int64_t GetDuration_ms(std::int64_t cycles) const;  // a little less than so many of the periods asked for

  int Dump(xml::Cursor element) const;

 private:
  void ApplyOffset(std::int64_t offset_ns);

  std::uint16_t m_prescale = 0;  // the period, in ticks of the timing clock
  bool m_started = false;
  ZStopwatch m_sinceArm;
  std::int32_t m_estimatedDelay_us = 0;
  std::uint16_t m_previousCycleNumber = 0;
  double m_firstRelativeTimestamp = 0;
  std::int64_t m_cycles = 0;        // from the first cycle to the last one
  std::int64_t m_elapsed_ns = 0;    // over the same cycles
  std::int64_t m_timestamp_ns = 0;  // of the last cycle; before the first one, of Arm
};
