#pragma once

#include <string>

#include "devices/TemperatureMonitor.h"
#include "probe/wire/Messages.h"

// What clients hear of the probes. It is all told in the name of the feedback device.

inline constexpr char probeFeedbackIdentity[] = "Probe feedback driver";

using ProbeAlarm = ZMessageProbeProcess2ApplicationPC_probeAlarm::Content;

void PostProbeAlarm(const ProbeAlarm& alarm);  // nothing for a condition that has no alarm
void PostTemperatureAlarm(ZTemperatureMonitor::AlarmKind kind, int sensor);
void PostProbeConfiguration(std::string description);
