/*
 * Judges the raw pixels of an exposure sensor by sensor and leaves the verdict in the errorCode of
 * each window. CheckExposure compares the exposure and cycle numbers first, then CheckSensor goes
 * through window, intensities and peak, and the exposure interval comes last; the first check that
 * gives a remark ends the search for that sensor. SetSettings has to be called before.
 * CopyWithSettings starts from exposures judged this way and repairs the window where a sensor is
 * not valid.
 */
#include <algorithm>
#include <cstdlib>

#include "ostra/wire/cycles/Pixels.h"
#include "ostra/wire/settings/CameraSettings.h"
#include "ostra/wire/settings/CycleSettings.h"

// Holds the raw pixels of an exposure against the settings under which they were taken.

namespace {

// None must stay 0, because callers test a remark as a truth value. The values go into errorCode
// as they are, and unnumbered names count on from the one before: PeakTooLow is 11 and
// CycleOffByMore 1014, so a name put in between shifts those after it.
enum Remark : std::uint16_t {
  None = 0,
  PeakTooHigh = 10,
  PeakTooLow,
  SecondPeak,
  WindowAtEdge,
  AutomaticWindowSize = 1001,
  AutomaticWindowOutside,
  OtherWindowSize,
  OtherFirstPixel,
  MaximumTooHigh,
  MinimumTooLow,
  NoContrast,
  PixelTooHigh,
  PixelTooLow,
  ExposedTooLong,
  ExposureOffByOne,
  ExposureOffByMore,
  CycleOffByOne,
  CycleOffByMore
};

Remark CheckNumber(int number, int expected, Remark offByOne, Remark offByMore) {
  return number == expected ? None : std::abs(number - expected) > 1 ? offByMore : offByOne;
}

Remark CheckWindow(const PixelWindow& window, const ZOstraSensorSettings& settings) {
  if (!settings.HasAutomaticWindow()) {
    if (window.windowSize != settings.windowSize) return OtherWindowSize;
    return window.firstPixelIndex != settings.firstPixelIndex ? OtherFirstPixel : None;
  }
  if (window.windowSize != PixelWindow::automaticSize) return AutomaticWindowSize;
  // With a range of 200 pixels from 100 on and a window of 40, end is 260, so 259 is the highest
  // first pixel accepted.
  const auto end = static_cast<std::uint16_t>(settings.firstPixelIndex + settings.windowSize - window.windowSize);
  if (window.firstPixelIndex >= end) return AutomaticWindowOutside;
  return window.firstPixelIndex == 0 ? WindowAtEdge : None;
}

Remark CheckIntensities(PixelWindow& window, const ZOstraSensorSettings& settings, bool mayBeDark) {
  const int lowest = mayBeDark ? 0 : settings.minIntensityFullWindow;
  if (window.maxIntensity > settings.maxIntensityFullWindow) return MaximumTooHigh;
  if (window.minIntensity < lowest) return MinimumTooLow;
  if (window.minIntensity >= window.maxIntensity) return NoContrast;

  constexpr std::uint16_t aboveFullScale = 4096;
  Remark remark = None;
  // The largest pixel grows from the 0 set in CheckExposure, the smallest shrinks from 4096. The
  // loop goes on after a remark so that both cover the whole window; the last pixel out of range
  // decides the remark.
  window.minPixel = aboveFullScale;
  for (std::size_t i = 0; i < window.windowSize; ++i) {
    const std::uint16_t pixel = window.GetPixel(i);
    if (pixel > settings.maxIntensityFullWindow) remark = PixelTooHigh;
    if (pixel < lowest) remark = PixelTooLow;
    window.maxPixel = std::max(window.maxPixel, pixel);
    window.minPixel = std::min(window.minPixel, pixel);
  }
  return remark;
}

Remark CheckPeak(const PixelWindow& window, const ZOstraSensorSettings& settings) {
  if (window.maxPixel > settings.maxIntensitySelectedWindow) return PeakTooHigh;
  const auto height = static_cast<std::uint16_t>(window.maxPixel - window.minPixel);
  if (height < settings.minPeakHeightSelectedWindow) return PeakTooLow;
  const float ratio = static_cast<float>(window.maxOutsideConvoluted) / static_cast<float>(window.maxConvoluted);
  return ratio > settings.maxSecondPeakRatio ? SecondPeak : None;
}

// CheckPeak comes last because it reads the extremes that CheckIntensities stores in the window.
Remark CheckSensor(PixelWindow& window, const ZOstraSensorSettings& settings, bool mayBeDark) {
  if (const Remark remark = CheckWindow(window, settings)) return remark;
  if (const Remark remark = CheckIntensities(window, settings, mayBeDark)) return remark;
  return CheckPeak(window, settings);
}

}  // namespace

void ZOstraExposurePixel::SetSettings(const ZOstraCycleSettings* cycleSettings,
                                      const ZOstraCameraSettings* cameraSettings) {
  m_cycleSettings = cycleSettings;
  m_cameraSettings = cameraSettings;
}

// It is the last exposure of the cycle: number 4 when there are 5 pulses.
bool ZOstraExposurePixel::IsSynchronisation() const {
  return (m_cycleSettings->measureMode & ZOstraCycleSettings::SynchronisationExposure) &&
         exposureNumber == m_cycleSettings->GetTotalStroberPulses() - 1;
}

bool ZOstraExposurePixel::CheckExposure(std::uint16_t expectedCycle, std::uint16_t expectedExposure, bool anyCycle) {
  const bool mayBeDark = m_cycleSettings->measureMode & ZOstraCycleSettings::StroberTiming;
  for (int index = 0; index < sensorsPerCamera; ++index) {
    PixelWindow& window = sensors[index];
    window.maxPixel = window.minPixel = 0;
    Remark remark = CheckNumber(exposureNumber, expectedExposure, ExposureOffByOne, ExposureOffByMore);
    if (!remark && !anyCycle) remark = CheckNumber(cycleNumber, expectedCycle, CycleOffByOne, CycleOffByMore);
    // Without camera settings, and for the synchronisation exposure, window and pixels are not
    // judged, but the interval below still is.
    if (!remark && m_cameraSettings && !IsSynchronisation()) {
      remark = CheckSensor(window, m_cameraSettings->GetSensorSettings(index), mayBeDark);
    }
    if (!remark && window.exposureInterval > m_cycleSettings->exposureActiveInterval) remark = ExposedTooLong;
    window.errorCode = remark;
  }
  return IsExposureValid();
}

// Assign leaves the settings of this object in place. IsSynchronisation then works with the
// exposure number just copied.
void ZOstraExposurePixel::CopyWithSettings(const ZOstraExposurePixel& source) {
  Assign(source);
  for (int index = 0; index < sensorsPerCamera && !IsSynchronisation(); ++index) {
    if (IsSensorValid(index)) continue;
    const ZOstraSensorSettings& settings = m_cameraSettings->GetSensorSettings(index);
    PixelWindow& window = sensors[index];
    window.windowSize = settings.HasAutomaticWindow() ? PixelWindow::automaticSize : settings.windowSize;
    // With a size of 40 the last possible start is 2048 - 40 = 2008; an automatic window that
    // starts at 2020 is moved back to 2008.
    const int last = PixelWindow::sensorPixels - window.windowSize;
    if (last >= window.firstPixelIndex) continue;
    window.firstPixelIndex =
        settings.HasAutomaticWindow() ? static_cast<std::uint16_t>(last) : settings.firstPixelIndex;
  }
}
