/*
 * Writes the texts of the hardware events and keeps the parameters of an alarm in a single string.
 * The constructors of the alarm types append to that string with AddParameter, and GetParameter
 * searches it for one name. The names they use have to match the placeholders in the alarm table.
 */
#include "core/HardwareEvent.h"

#include "core/HardwareAlarms.h"

extern const Catalogue hardwareAlarmCatalogue{hardwareAlarm};

std::string ZCoreDeviceHardwareConfigurationChangeEvent::GetText() const {
  return ZCoreEvent::GetText() + "Hardware configuration of device " + GetDeviceName() +
         " has changed.\nNew configuration:\n" + m_configuration + "\n";
}

std::string ZCoreDeviceHardwareStatusChangeEvent::GetText() const {
  return ZCoreEvent::GetText() + "Hardware status of device " + GetDeviceName() + " has changed.\nNew status:\n" +
         m_status + "\n";
}

std::string ZCoreDeviceHardwareAlarmEvent::GetText() const {
  // Shows the bare code and the raw parameters, not the filled template: code 130800 with sensor 3
  // gives the lines Error code:130800 and String parameters:$Sensor="3".
  return ZCoreEvent::GetText() + "Alarm for device " + GetDeviceName() +
         ".\nError code:" + std::to_string(m_alarmCode) + "\nString parameters:" + m_parameters + "\n";
}

void ZCoreDeviceHardwareAlarmEvent::AddParameter(std::string_view name, std::string_view value) {
  // Definitions follow each other without a separator, as in $Sensor="3"$SerialNumber="A12".
  // Nothing is escaped, so a value must not contain a double quote: GetParameter would end there.
  m_parameters.append("$").append(name).append("=\"").append(value).append("\"");
}

std::string ZCoreDeviceHardwareAlarmEvent::GetParameter(std::string_view name) const {
  // The dollar sign and the equals sign with its quote enclose the name, so a name that is only
  // part of a longer one doesn't match.
  const std::string definition = "$" + std::string(name) + "=\"";
  const auto start = m_parameters.find(definition);
  if (name.empty() || start == std::string::npos) return {};
  // For Sensor in $Sensor="3" the definition is 9 characters long, so the value starts at 9, the
  // closing quote is at 10 and one character is returned. If a name occurs twice, the first
  // counts.
  const auto value = start + definition.size(), end = m_parameters.find('"', value);
  // The closing quote can be missing when LimitSize has shortened the parameters; a value cut off
  // like that counts as undefined.
  return end == std::string::npos ? std::string() : m_parameters.substr(value, end - value);
}

ZCoreDeviceHardwareAlarmEventTemperature::ZCoreDeviceHardwareAlarmEventTemperature(std::string deviceName,
                                                                                   std::int32_t alarmCode,
                                                                                   std::int32_t sensor,
                                                                                   std::string_view serialNumber)
    : ZCoreDeviceHardwareAlarmEvent(std::move(deviceName), alarmCode) {
  AddParameter("Sensor", std::to_string(sensor));
  if (!serialNumber.empty()) AddParameter("SerialNumber", serialNumber);
}

ZCoreDeviceHardwareAlarmEventProbeLedCurrentLow::ZCoreDeviceHardwareAlarmEventProbeLedCurrentLow(
    std::string deviceName, std::string_view serialNumber, std::string_view brokenLeds)
    : ZCoreDeviceHardwareAlarmEvent(std::move(deviceName), hardwareAlarm.brokenLeds) {
  AddParameter("SerialNumber", serialNumber);
  AddParameter("BrokenLeds", brokenLeds);
}

ZCoreDeviceHardwareAlarmEventDiskFullWarning::ZCoreDeviceHardwareAlarmEventDiskFullWarning(std::string deviceName,
                                                                                           std::int32_t free_MB,
                                                                                           std::int32_t total_MB)
    : ZCoreDeviceHardwareAlarmEvent(std::move(deviceName), hardwareAlarm.diskAlmostFull) {
  AddParameter("DiskFreeMb", std::to_string(free_MB));
  AddParameter("DiskTotalMb", std::to_string(total_MB));
}
