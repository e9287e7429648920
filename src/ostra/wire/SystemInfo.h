#pragma once

#include <array>
#include <iosfwd>
#include <string>
#include <vector>

#include "net/Message.h"

// Who is who on the camera network. The texts are those of the devices' firmware.

inline constexpr char undefinedText[] = "Undefined";
inline constexpr char ostraVersion[] = "2.7", ostraBuild[] = "61";
constexpr int maxNumberOfControllers = 8;

class ZSystemInfo : public Message<ZSystemInfo, 12, "ZSystemInfo"> {
 public:
  std::string serialNumber = undefinedText, softwareVersion = undefinedText;

  bool IsSoftwareVersionCompatible(const std::string& version) const;  // by the first two numbers
  virtual void Print(std::ostream& text) const;

  static void Body(auto& m, auto& io) { io(m.serialNumber, m.softwareVersion); }
};

class ZSystemInfoTimingBoard : public Message<ZSystemInfoTimingBoard, 13, "ZSystemInfoTimingBoard", ZSystemInfo> {
 public:
  std::string deviceId = undefinedText;

  // The software version is made of these two.
  const std::string& GetCoreCodeVersion() const { return m_coreCodeVersion; }
  const std::string& GetExtensionCodeVersion() const { return m_extensionCodeVersion; }
  void SetCoreCodeVersion(std::string version);
  void SetExtensionCodeVersion(std::string version);
  void Print(std::ostream& text) const override;

  static void Body(auto& m, auto& io) {
    io(m.serialNumber, m.deviceId, m.m_coreCodeVersion, m.m_extensionCodeVersion);
    if constexpr (requires { io.Rest(); }) m.ComposeVersion();
  }

 private:
  void ComposeVersion();

  std::string m_coreCodeVersion = undefinedText, m_extensionCodeVersion = undefinedText;
};

// The frame grabber of a camera.
class ZSystemInfoWarden : public Message<ZSystemInfoWarden, 17, "ZSystemInfoWarden", ZSystemInfo> {
 public:
  std::string driverVersion = undefinedText, driverDetails = undefinedText, firmwareVersion = undefinedText;

  void Print(std::ostream& text) const override;
  static void Body(auto& m, auto& io) { io(m.driverVersion, m.driverDetails, m.firmwareVersion); }
};

// What runs a program and has an address on the network.
class NodeInfo : public ZSystemInfo {
 public:
  std::string builtDate = undefinedText, builtTime = undefinedText, ipAddress = undefinedText;

  static void Body(auto& m, auto& io) {
    ZSystemInfo::Body(m, io);
    io(m.builtDate, m.builtTime, m.ipAddress);
  }

 protected:
  void PrintProgram(std::ostream& text) const;
};

class ZSystemInfoCamera : public Message<ZSystemInfoCamera, 14, "ZSystemInfoCamera", NodeInfo> {
 public:
  ZSystemInfoWarden frameGrabber;

  void Print(std::ostream& text) const override;
  static void Body(auto& m, auto& io) {
    NodeInfo::Body(m, io);
    io(m.frameGrabber);
  }
};

class ZSystemInfoController : public Message<ZSystemInfoController, 15, "ZSystemInfoController", NodeInfo> {
 public:
  ZSystemInfoTimingBoard timingBoard;
  std::uint16_t connectedCameras = 0;  // a bit for each; only that of the lowest bit has a record
  ZSystemInfoCamera camera;

  bool HasConnectedCameras() const { return connectedCameras != 0; }
  const ZSystemInfoCamera* GetCamera(int index = 0) const {
    return index == 0 && connectedCameras & 1 ? &camera : nullptr;
  }
  void Print(std::ostream& text) const override;

  static void Body(auto& m, auto& io) {
    NodeInfo::Body(m, io);
    io(m.timingBoard, m.connectedCameras);
    if (m.GetCamera()) io(m.camera);
  }
};

// The whole network, as its driver knows it.
class ZSystemInfoDriver : public Message<ZSystemInfoDriver, 16, "ZSystemInfoDriver", NodeInfo> {
 public:
  ZSystemInfoDriver();  // with the version of this program

  std::int32_t numberOfControllers = 0;  // as reported; there can be more than `controllers` holds
  std::array<ZSystemInfoController, maxNumberOfControllers> controllers;
  std::vector<ZSystemInfoCamera> cameras;  // those that no controller has

  std::span<const ZSystemInfoController> GetControllers() const { return {controllers.data(), CountRecords()}; }
  void Print(std::ostream& text) const override;

  static void Body(auto& m, auto& io) {
    NodeInfo::Body(m, io);
    io(m.numberOfControllers);
    for (std::size_t i = 0; i < m.CountRecords(); ++i) io(m.controllers[i]);
    Cameras(m.cameras, io);
  }

 private:
  std::size_t CountRecords() const {
    return static_cast<std::size_t>(std::clamp(numberOfControllers, 0, maxNumberOfControllers));
  }
  static void Cameras(const std::vector<ZSystemInfoCamera>& list, auto& io) { io(Counted<std::uint32_t>(list)); }
  static void Cameras(std::vector<ZSystemInfoCamera>& list, ByteReader& in);
};
