#pragma once

#include <optional>
#include <string>
#include <vector>

#include "devices/TemperatureMonitor.h"
#include "ostra/device/Channels.h"
#include "ostra/device/FilteredLinearSubsampler.h"
#include "ostra/wire/SystemInfo.h"
#include "ostra/wire/settings/CameraSettings.h"
#include "ostra/wire/settings/CycleSettings.h"

class ZCalibrationCompensator;

// What a client's document asks of the cameras, checked, and matched with those that are there.
struct OstraDeviceSettings {
  struct Camera {
    std::string serialNumber;
    std::optional<std::string> name{};
    ZCalibrationCompensator* compensator = nullptr;
    math::FltMatrix compensationParameters{};
    ZTemperatureMonitor temperatureMonitor{OstraChannels::temperaturesPerCamera};
  };

  int bufferSize = 0;
  std::int64_t alarmRefreshPeriod_ms = 0;
  bool enableInitialisationCaching = false;

  // All in the order of the document, which is also that of the channels and of the driver's cycles.
  std::vector<Camera> cameras;
  std::vector<ZOstraCycleSettings> cycleSettings;
  std::vector<ZOstraCameraSettings> cameraSettings;
  std::vector<int> settingsIndexOfController;  // in the order in which the driver lists them now

  std::optional<ZKaiserFilter> filter;
  VariationLimits variationLimits;

  // Marks in the text what is wrong. Gives each compensator its parameters. A camera without a compensator gets
  // `uncalibrated`. If that is null it is refused, and the fault names the path where its calibration was sought.
  int Read(std::string& text, const ZSystemInfoDriver& hardware, const std::string& calibrationPath,
           ZCalibrationCompensator* uncalibrated);
  void RestoreCompensators() const;  // a document that was refused may have changed them

  std::uint32_t GetCyclePeriod() const { return cycleSettings.front().cyclePeriod; }
  OstraChannels::Layout GetLayout() const {
    return {static_cast<int>(cameras.size()), cycleSettings.back().GetTotalStroberPulses()};
  }
  int GetFilterLag() const { return filter ? filter->GetDelay() + 1 : 0; }  // cycles
};
