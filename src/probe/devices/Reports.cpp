/*
 * Turns what the probes report into events for clients, each posted under the identity of the
 * feedback device. PostProbeAlarm looks the condition up in a table that pairs its text with a
 * posting function; most rows use the template Post, which sends just the serial number, while
 * broken LEDs need a list as well.
 */
#include "probe/devices/Reports.h"

#include "core/EventNotifier.h"
#include "core/HardwareEvent.h"

namespace {

template <class Event>
void Post(const ProbeAlarm& alarm) {
  PostEvent<Event>(probeFeedbackIdentity, alarm.probeSerialNumber);
}

void PostBrokenLeds(const ProbeAlarm& alarm) {
  std::string leds;
  // Each name gets a comma in front and substr drops the first one: 2 and 5 become ",2,5" and then
  // "2,5". An empty list is told as "0".
  for (const std::string& led : alarm.brokenLeds) leds += "," + led;
  PostEvent<ZCoreDeviceHardwareAlarmEventProbeLedCurrentLow>(probeFeedbackIdentity, alarm.probeSerialNumber,
                                                             leds.empty() ? "0" : leds.substr(1));
}

// The texts are compared exactly, case and spaces included, so they must match what the probe
// service sends.
constexpr struct {
  const char* condition;
  void (*post)(const ProbeAlarm&);
} conditions[] = {
    {"led current low", PostBrokenLeds},
    {"V-in low", Post<ZCoreDeviceHardwareAlarmEventProbeVInLow>},
    {"Wireless not responding", Post<ZCoreDeviceHardwareAlarmEventProbeWirelessNotResponding>},
    {"I2C", Post<ZCoreDeviceHardwareAlarmEventProbeI2C>},
    {"current too low", Post<ZCoreDeviceHardwareAlarmEventProbeCurrentTooLow>},
    {"current too high", Post<ZCoreDeviceHardwareAlarmEventProbeCurrentTooHigh>},
    {"current diff", Post<ZCoreDeviceHardwareAlarmEventProbeCurrentDiff>},
    {"wrong mode", Post<ZCoreDeviceHardwareAlarmEventProbeWrongMode>},
    {"RX buffer overflow", Post<ZCoreDeviceHardwareAlarmEventProbeRXBufferOverflow>},
    {"TX buffer overflow", Post<ZCoreDeviceHardwareAlarmEventProbeTXBufferOverflow>},
    {"not implemented", Post<ZCoreDeviceHardwareAlarmEventProbeNotImplemented>},
    {"unknown", Post<ZCoreDeviceHardwareAlarmEventProbeUnknown>},
};

}  // namespace

void PostProbeAlarm(const ProbeAlarm& alarm) {
  for (const auto& [condition, post] : conditions) {
    if (alarm.condition == condition) post(alarm);
  }
}

void PostTemperatureAlarm(ZTemperatureMonitor::AlarmKind kind, int sensor) {
  // The kind is the index, so the order must be that of AlarmKind: low, high, rising, falling.
  constexpr int codes[] = {hardwareAlarm.temperatureLow, hardwareAlarm.temperatureHigh, hardwareAlarm.temperatureRising,
                           hardwareAlarm.temperatureFalling};
  PostEvent<ZCoreDeviceHardwareAlarmEventTemperature>(probeFeedbackIdentity, codes[kind], sensor);
}

void PostProbeConfiguration(std::string description) {
  PostEvent<ZCoreDeviceHardwareConfigurationChangeEvent>(probeFeedbackIdentity, std::move(description));
}
