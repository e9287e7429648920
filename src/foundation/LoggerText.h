#pragma once

#include <array>
#include <cstdint>
#include <iosfwd>
#include <vector>

#include "foundation/Logger.h"

// A log with all that it takes to read it: that of this program, or one from a dump.
struct LogContents {
  std::int64_t frequency = GetPerformanceFrequency();  // of the counter by which its events are dated
  std::int64_t referenceTime = 0;                      // the counter when the logger was created
  std::int64_t wallClock_s = 0;                        // the wall clock at that moment
  std::uint16_t wallClock_ms = 0;
  std::array<ZLogger::Names, ZLogger::nameMaps> names{};
  std::vector<ZLogger::Record> ring{};  // ZLogger::ringSize of them
  std::uint32_t newestSlot = 0;
};

void WriteEvents(std::ostream& text, const LogContents& log);
