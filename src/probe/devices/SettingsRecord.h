#pragma once

#include <string>
#include <vector>

#include "math/FltMatrix.h"
#include "probe/wire/Commands.h"

// What a client's document says of one probe.
struct ZProbeSettingsRecord {
  static constexpr std::int32_t anyTip = -1;

  std::string serialNumber;
  std::int32_t tip = anyTip;
  ProbeServiceSettings service;
  math::FltMatrix temperatureParameters;  // those of ZTemperatureMonitor, a column for each sensor
  std::int32_t alarmRefreshPeriod = 0;
};

// The "Probe" elements of the feedback device's settings. What is missing or wrong is marked in the text.
int ReadProbeSettings(std::string& text, std::vector<ZProbeSettingsRecord>& probes);
