#include "core/HardwareEvent.h"

#include "foundation/Catalogue.h"

namespace {

constexpr ErrorRow errors[] = {
    {130800, Root,
     "Probe hardware alarm: temperature of sensor ${Sensor} too low. (ZCOREDEVICEHARDWAREALARMEVENT_PROBE_TEMPLOW)"},
    {130801, Root,
     "Probe hardware alarm: temperature of sensor ${Sensor} too high. (ZCOREDEVICEHARDWAREALARMEVENT_PROBE_TEMPHIGH)"},
    {130802, Root,
     "Probe hardware alarm: temperature of sensor ${Sensor} drift up. (ZCOREDEVICEHARDWAREALARMEVENT_PROBE_DRIFTUP)"},
    {130803, Root,
     "Probe hardware alarm: temperature of sensor ${Sensor} drift down. "
     "(ZCOREDEVICEHARDWAREALARMEVENT_PROBE_DRIFTDOWN)"},
    {130805, Root,
     "Hardware alarm: Probe ${SerialNumber} has broken led(s): ${BrokenLeds}. "
     "(ZCOREDEVICEHARDWAREALARMEVENT_PROBELEDCURRENTLOW)"},
    {130806, Root, "Hardware alarm: Probe ${SerialNumber} has a low V-in (ZCOREDEVICEHARDWAREALARMEVENT_PROBEVINLOW)"},
    {130807, Root,
     "Hardware alarm: Probe ${SerialNumber} has a wireless not responding "
     "(ZCOREDEVICEHARDWAREALARMEVENT_PROBEWIRELESSNOTRESPONDING)"},
    {130808, Root,
     "Hardware alarm: Probe ${SerialNumber} has an I2C error (ledPlates removed) "
     "(ZCOREDEVICEHARDWAREALARMEVENT_PROBEI2C)"},
    {130809, Root,
     "Hardware alarm: Probe ${SerialNumber} has a low current (ZCOREDEVICEHARDWAREALARMEVENT_PROBECURRENTTOOLOW)"},
    {130810, Root,
     "Hardware alarm: Probe ${SerialNumber} has a high current (ZCOREDEVICEHARDWAREALARMEVENT_PROBECURRENTTOOHIGH)"},
    {130811, Root,
     "Hardware alarm: Probe ${SerialNumber} has a current diff (ZCOREDEVICEHARDWAREALARMEVENT_PROBECURRENTDIFF)"},
    {130812, Root,
     "Hardware alarm: Probe ${SerialNumber} is in wrong mode (ZCOREDEVICEHARDWAREALARMEVENT_PROBEWRONGMODE)"},
    {130813, Root,
     "Hardware alarm: Probe ${SerialNumber} has a receive buffer overflow "
     "(ZCOREDEVICEHARDWAREALARMEVENT_PROBERXBUFFEROVERFLOW)"},
    {130814, Root,
     "Hardware alarm: Probe ${SerialNumber} has a transmit buffer overflow "
     "(ZCOREDEVICEHARDWAREALARMEVENT_PROBETXBUFFEROVERFLOW)"},
    {130815, Root,
     "Hardware alarm: Probe ${SerialNumber} has an error: not implemented "
     "(ZCOREDEVICEHARDWAREALARMEVENT_PROBENOTIMPLEMENTED)"},
    {130816, Root,
     "Hardware alarm: Probe ${SerialNumber} has an unknown alarm (ZCOREDEVICEHARDWAREALARMEVENT_PROBEUNKNOWN)"},
    {130821, Root,
     "Hardware alarm: Disk almost full: ${DiskFreeMb} MB free of ${DiskTotalMb} MB total. "
     "(ZCOREDEVICEHARDWAREALARMEVENT_DISKFULLWARNING)"},
    {130822, Root, "Hardware alarm: Disk full. (ZCOREDEVICEHARDWAREALARMEVENT_DISKFULLERROR)"},
};

}  // namespace

extern const Catalogue hardwareAlarmCatalogue{errors};

std::string ZCoreDeviceHardwareConfigurationChangeEvent::GetText() const {
  return ZCoreEvent::GetText() + "Hardware configuration of device " + GetDeviceName() +
         " has changed.\nNew configuration:\n" + m_configuration + "\n";
}

std::string ZCoreDeviceHardwareStatusChangeEvent::GetText() const {
  return ZCoreEvent::GetText() + "Hardware status of device " + GetDeviceName() + " has changed.\nNew status:\n" +
         m_status + "\n";
}

std::string ZCoreDeviceHardwareAlarmEvent::GetText() const {
  return ZCoreEvent::GetText() + "Alarm for device " + GetDeviceName() +
         ".\nError code:" + std::to_string(m_alarmCode) + "\nString parameters:" + m_parameters + "\n";
}

void ZCoreDeviceHardwareAlarmEvent::AddParameter(std::string_view name, std::string_view value) {
  m_parameters.append("$").append(name).append("=\"").append(value).append("\"");
}

std::string ZCoreDeviceHardwareAlarmEvent::GetParameter(std::string_view name) const {
  const std::string definition = "$" + std::string(name) + "=\"";
  const auto start = m_parameters.find(definition);
  if (name.empty() || start == std::string::npos) return {};
  const auto value = start + definition.size(), end = m_parameters.find('"', value);
  return end == std::string::npos ? std::string() : m_parameters.substr(value, end - value);
}

ZCoreDeviceHardwareAlarmEventTemperature::ZCoreDeviceHardwareAlarmEventTemperature(std::string deviceName,
                                                                                   std::int32_t alarmCode,
                                                                                   std::int32_t sensor)
    : ZCoreDeviceHardwareAlarmEvent(std::move(deviceName), alarmCode) {
  AddParameter("Sensor", std::to_string(sensor));
}

ZCoreDeviceHardwareAlarmEventProbeLedCurrentLow::ZCoreDeviceHardwareAlarmEventProbeLedCurrentLow(
    std::string deviceName, std::string_view serialNumber, std::string_view brokenLeds)
    : ZCoreDeviceHardwareAlarmEvent(std::move(deviceName), 130805) {
  AddParameter("SerialNumber", serialNumber);
  AddParameter("BrokenLeds", brokenLeds);
}

ZCoreDeviceHardwareAlarmEventDiskFullWarning::ZCoreDeviceHardwareAlarmEventDiskFullWarning(std::string deviceName,
                                                                                           std::int32_t free_MB,
                                                                                           std::int32_t total_MB)
    : ZCoreDeviceHardwareAlarmEvent(std::move(deviceName), 130821) {
  AddParameter("DiskFreeMb", std::to_string(free_MB));
  AddParameter("DiskTotalMb", std::to_string(total_MB));
}
