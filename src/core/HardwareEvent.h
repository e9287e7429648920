/*
 * Defines the events about the hardware behind a device: a changed configuration, a changed
 * status, and alarms. Each level of the hierarchy adds its fields in Body after those of its base.
 * The concrete alarms at the end differ only in how they are built: their constructors choose a
 * code and add parameters, while fields, Body and class id remain those of
 * ZCoreDeviceHardwareAlarmEvent. A receiver therefore tells alarms apart by GetAlarmCode, not by
 * type.
 */
#pragma once

#include "core/CoreEvent.h"
#include "core/HardwareAlarms.h"

// What happens to the hardware behind a device.
class ZCoreDeviceHardwareEvent
    : public CoreEvent<ZCoreDeviceHardwareEvent, 1305, "ZCoreDeviceHardwareEvent", ZCoreEvent> {
 public:
  // The default argument also makes this the default constructor, so an event can exist before its
  // fields are known. The derived events below do the same.
  explicit ZCoreDeviceHardwareEvent(std::string deviceName = {}) : m_deviceName(std::move(deviceName)) {}
  const std::string& GetDeviceName() const { return m_deviceName; }
  const std::string& GetAuxiliaryText() const { return m_auxiliaryText; }

  // The order of the calls is the order of the fields in the encoded body, so sender and receiver
  // have to agree on it. The same function also shows the fields to LongestTextFinder, so a text
  // that is missing here is neither sent nor considered for shortening.
  static void Body(auto& m, auto& io) {
    ZCoreEvent::Body(m, io);
    io(m.m_deviceName, m.m_auxiliaryText);
  }

 private:
  // No constructor takes the auxiliary text, so it is empty in a newly built event; Body is the
  // way by which it can get a content.
  std::string m_deviceName, m_auxiliaryText;
};

// Carries the whole new configuration, not the difference from the one before. When the body is
// too large and this is its longest text, LimitSize cuts its end.
class ZCoreDeviceHardwareConfigurationChangeEvent
    : public CoreEvent<ZCoreDeviceHardwareConfigurationChangeEvent, 1306, "ZCoreDeviceHardwareConfigurationChangeEvent",
                       ZCoreDeviceHardwareEvent> {
 public:
  // The device name goes up through the constructors that CoreEvent inherits to
  // ZCoreDeviceHardwareEvent, which stores it; only the configuration is kept here.
  explicit ZCoreDeviceHardwareConfigurationChangeEvent(std::string deviceName = {}, std::string configuration = {})
      : CoreEvent(std::move(deviceName)), m_configuration(std::move(configuration)) {}
  const std::string& GetConfiguration() const { return m_configuration; }
  std::string GetText() const override;

  static void Body(auto& m, auto& io) {
    ZCoreDeviceHardwareEvent::Body(m, io);
    io(m.m_configuration);
  }

 private:
  std::string m_configuration;
};

// Built like the configuration event, but with a class id of its own, so that receivers can tell
// the two apart although their fields have the same types.
class ZCoreDeviceHardwareStatusChangeEvent
    : public CoreEvent<ZCoreDeviceHardwareStatusChangeEvent, 1307, "ZCoreDeviceHardwareStatusChangeEvent",
                       ZCoreDeviceHardwareEvent> {
 public:
  explicit ZCoreDeviceHardwareStatusChangeEvent(std::string deviceName = {}, std::string status = {})
      : CoreEvent(std::move(deviceName)), m_status(std::move(status)) {}
  const std::string& GetStatus() const { return m_status; }
  std::string GetText() const override;

  static void Body(auto& m, auto& io) {
    ZCoreDeviceHardwareEvent::Body(m, io);
    io(m.m_status);
  }

 private:
  std::string m_status;
};

// An alarm is an error code, whose text is a template, and the parameters that fill it.
class ZCoreDeviceHardwareAlarmEvent
    : public CoreEvent<ZCoreDeviceHardwareAlarmEvent, 1308, "ZCoreDeviceHardwareAlarmEvent", ZCoreDeviceHardwareEvent> {
 public:
  // The code is 0 unless one is given, and the parameters start empty; derived constructors add
  // them afterwards.
  explicit ZCoreDeviceHardwareAlarmEvent(std::string deviceName = {}, std::int32_t alarmCode = 0)
      : CoreEvent(std::move(deviceName)), m_alarmCode(alarmCode) {}
  std::int32_t GetAlarmCode() const { return m_alarmCode; }
  const std::string& GetParameters() const { return m_parameters; }
  std::string GetParameter(std::string_view name) const;  // empty when it is not defined
  std::string GetText() const override;

  // The parameters travel as one string, so an alarm with new parameter names needs no change to
  // the format.
  static void Body(auto& m, auto& io) {
    ZCoreDeviceHardwareEvent::Body(m, io);
    io(m.m_alarmCode, m.m_parameters);
  }

 protected:
  // Protected, so that parameters are added by the alarm types and not by whoever receives the
  // event. Call it once for each name, as GetParameter finds only the first definition.
  void AddParameter(std::string_view name, std::string_view value);

 private:
  std::int32_t m_alarmCode;
  std::string m_parameters;
};

// The alarms there are. They travel, and are read back, as the class above.
struct ZCoreDeviceHardwareAlarmEventTemperature : ZCoreDeviceHardwareAlarmEvent {
  // Only the texts for cameras name a serial number.
  ZCoreDeviceHardwareAlarmEventTemperature(std::string deviceName, std::int32_t alarmCode, std::int32_t sensor,
                                           std::string_view serialNumber = {});
};

// Has its own type because its text needs the broken LEDs besides the serial number.
struct ZCoreDeviceHardwareAlarmEventProbeLedCurrentLow : ZCoreDeviceHardwareAlarmEvent {
  ZCoreDeviceHardwareAlarmEventProbeLedCurrentLow(std::string deviceName, std::string_view serialNumber,
                                                  std::string_view brokenLeds);
};

// One type for each code whose text needs the serial number alone. The code is part of the type,
// so the caller gives only device and serial number:
// ZCoreProbeAlarmEvent<hardwareAlarm.lowVoltage> always has code 130806.
template <std::int32_t alarmCode>
struct ZCoreProbeAlarmEvent : ZCoreDeviceHardwareAlarmEvent {
  ZCoreProbeAlarmEvent(std::string deviceName, std::string_view serialNumber)
      : ZCoreDeviceHardwareAlarmEvent(std::move(deviceName), alarmCode) {
    AddParameter("SerialNumber", serialNumber);
  }
};
using ZCoreDeviceHardwareAlarmEventProbeVInLow = ZCoreProbeAlarmEvent<hardwareAlarm.lowVoltage>;
using ZCoreDeviceHardwareAlarmEventProbeWirelessNotResponding = ZCoreProbeAlarmEvent<hardwareAlarm.wirelessSilent>;
using ZCoreDeviceHardwareAlarmEventProbeI2C = ZCoreProbeAlarmEvent<hardwareAlarm.i2cFailed>;
using ZCoreDeviceHardwareAlarmEventProbeCurrentTooLow = ZCoreProbeAlarmEvent<hardwareAlarm.currentLow>;
using ZCoreDeviceHardwareAlarmEventProbeCurrentTooHigh = ZCoreProbeAlarmEvent<hardwareAlarm.currentHigh>;
using ZCoreDeviceHardwareAlarmEventProbeCurrentDiff = ZCoreProbeAlarmEvent<hardwareAlarm.currentDiffers>;
using ZCoreDeviceHardwareAlarmEventProbeWrongMode = ZCoreProbeAlarmEvent<hardwareAlarm.wrongMode>;
using ZCoreDeviceHardwareAlarmEventProbeRXBufferOverflow = ZCoreProbeAlarmEvent<hardwareAlarm.receiveOverflow>;
using ZCoreDeviceHardwareAlarmEventProbeTXBufferOverflow = ZCoreProbeAlarmEvent<hardwareAlarm.transmitOverflow>;
using ZCoreDeviceHardwareAlarmEventProbeNotImplemented = ZCoreProbeAlarmEvent<hardwareAlarm.notImplemented>;
using ZCoreDeviceHardwareAlarmEventProbeUnknown = ZCoreProbeAlarmEvent<hardwareAlarm.unknown>;

// The megabytes are given as numbers and stored as text: 500 free of 10000 become
// $DiskFreeMb="500"$DiskTotalMb="10000". The order of the two arguments matters, as both have the
// same type.
struct ZCoreDeviceHardwareAlarmEventDiskFullWarning : ZCoreDeviceHardwareAlarmEvent {
  ZCoreDeviceHardwareAlarmEventDiskFullWarning(std::string deviceName, std::int32_t free_MB, std::int32_t total_MB);
};

// GetParameters is empty for this alarm, since its text has nothing to fill in.
struct ZCoreDeviceHardwareAlarmEventDiskFullError : ZCoreDeviceHardwareAlarmEvent {
  explicit ZCoreDeviceHardwareAlarmEventDiskFullError(std::string deviceName)
      : ZCoreDeviceHardwareAlarmEvent(std::move(deviceName), hardwareAlarm.diskFull) {}
};
