#pragma once

#include <map>
#include <set>
#include <string>

#include "ostra/device/CameraParameters.h"
#include "ostra/device/DeviceSettings.h"
#include "ostra/network/Driver.h"

// What clients are told of the controllers and cameras, in XML.
class OstraHardwareReports {
 public:
  explicit OstraHardwareReports(const ZOstraDriver& driver);

  void SetCameraName(const std::string& serialNumber, const std::string& name);  // blank: the serial number
  std::string GetCameraName(const std::string& serialNumber) const;              // or its serial number

  std::string ReportStatus() const;
  std::string Describe(const OstraDeviceSettings* settings);  // those in force, or null

 private:
  xml::Cursor AddCamera(xml::Cursor& parent, const ZSystemInfoCamera& camera) const;
  void AddGeometry(xml::Cursor& camera, const std::string& serialNumber, const OstraDeviceSettings* settings);
  void TellOnce(int failed);

  const ZOstraDriver& m_driver;
  std::map<std::string, std::string> m_cameraNames;
  CameraParameterTable m_cameraParameters;
  std::set<std::string> m_toldFaults;
};
