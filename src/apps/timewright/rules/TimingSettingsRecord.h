#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace timewright {

enum Calculation { HighestAccuracy, HighestFrequency, DefaultValues, ConflictCheck, calculations };

// All that Timewright works with, as it stands in "config.dat" of the current folder. Periods are microseconds. The
// file may hold anything: whoever shows or uses a field looks at its range.
struct TimingSettingsRecord {
  std::int32_t cameraType = 1;  // 5 MHz, 10 MHz
  std::int32_t ledType = 0;     // Z-LED, ceramic LED
  std::int32_t stroberType = 0;
  std::int32_t cyclePeriod = 100000, markerPeriod = 2500, onPeriod = 2400;
  std::int32_t markers = 9;
  std::int32_t elcMode = 1;
  std::uint8_t cycleLock = 0, reserved1 = 0, onLock = 0, reserved2 = 0;
  std::array<std::uint8_t, calculations> calculationFlags{0, 0, 0, 1};
  float distance = 3;  // metres
  std::array<char, 256> fontFace{"Arial"};
  std::int32_t fontFamily = 74, fontSize = 9, fontWeight = 90;
  std::int32_t x = 50, y = 50, width = 500, height = 550;

  void SetDefaults() { *this = {}; }
  bool Read();  // false: there is no whole record, and this one stays
  bool Write() const;

  Calculation GetCalculation() const;
  std::string GetFontFace() const;
  void SetFontFace(std::string_view face);

  bool operator==(const TimingSettingsRecord&) const = default;
};

}  // namespace timewright
