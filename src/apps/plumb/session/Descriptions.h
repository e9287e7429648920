#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace xml {
class Cursor;
}

// What the server says about each kind of device, in its own words. Read takes a cursor that stands on the device's
// element; it fails, and names the element, when one is missing or out of order.
namespace plumb {

struct ZTimingBoardInfo {
  std::string deviceId{}, coreVersion{}, extensionVersion{}, serialNumber{};
};

struct ZWardenInfo {  // the frame grabber
  std::string driverSoftwareVersion{}, firmwareVersion{};
};

struct ZMirelLensUnitInfo {
  std::string pcbVersion{}, pcbSerial{}, dspImage{}, cpldImage{};
};

struct OstraControllerDescription {
  std::string identity{}, softwareVersion{}, ipAddress{};
  ZTimingBoardInfo timingBoard{};

  int Read(const xml::Cursor& element);
};

struct OstraCameraDescription {
  std::string identity{}, name{}, softwareVersion{}, ipAddress{};
  ZWardenInfo frameGrabber{};

  int Read(const xml::Cursor& element);
};

struct ProbeDescription {
  static constexpr char localAddress[] = "127.0.0.1";  // of one on the server's own computer

  std::string identity{}, probeClass{}, tip{}, probeSoftwareVersion{}, probeProcessSoftwareVersion{}, ipAddress{};

  int Read(const xml::Cursor& element);
  bool IsWand() const { return probeClass == "Wand"; }
  bool IsTessel() const { return probeClass == "TesselProbe"; }
  bool IsLocal() const { return ipAddress == localAddress; }
};

struct MirelCameraDescription {
  std::string identity{}, ipAddress{};
  std::int32_t connector = 0;  // of the controller; negative when the camera is not behind it
  std::int32_t maxFrequency = 0;
  std::string calibration{}, softwareVersion{}, firmwareImage{};
  std::vector<ZMirelLensUnitInfo> lensUnits{};
  std::uint8_t enabledZonesBitfield = 2;

  int Read(const xml::Cursor& element);
};

struct MirelControllerDescription {
  std::string controllerSerial{}, driverVersion{}, hardwareSerial{}, fpgaVersion = "N/A";

  int Read(const xml::Cursor& element);  // the whole FeedbackDevice
};

}  // namespace plumb
