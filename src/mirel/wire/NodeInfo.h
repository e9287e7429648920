/*
 * Defines what a node tells about itself, with a common base and derived classes for cameras and
 * for programs on the server's PC. A class lists its archived members once, in Members, and
 * reading and writing both work from that list. Code that holds a ZMirelNodeInfo reference learns
 * the type and compares nodes through the virtual methods. A camera also overrides ReadObject, to
 * reset its list and set defaults before the members are read.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "archive/Settings.h"
#include "foundation/Catalogue.h"

// How a node of the Mirel network describes itself when it connects: as the object "NodeInfo" of a settings archive.

inline constexpr struct NodeInfoErrors {
  // The codes are the class number times 100, plus 0 for reading and 1 for writing: class 2099 has
  // 209900 and 209901.
  ErrorRow readingLocalSync{209900, Cascade,
                            "ZMirelLocalSyncNodeInfo::ReadObject() Error  \n\t (ZMIRELLOCALSYNCNODEINFO_READOBJECT)"};
  ErrorRow writingLocalSync{209901, Cascade,
                            "ZMirelLocalSyncNodeInfo::WriteObject() Error  \n\t (ZMIRELLOCALSYNCNODEINFO_WRITEOBJECT)"};
  ErrorRow readingNode{210500, Cascade, "ZMirelNodeInfo::ReadObject() Error  \n\t (ZMIRELNODEINFO_READOBJECT)"};
  ErrorRow writingNode{210501, Cascade, "ZMirelNodeInfo::WriteObject() Error  \n\t (ZMIRELNODEINFO_WRITEOBJECT)"};
  ErrorRow readingCamera{210600, Cascade,
                         "ZMirelCameraNodeInfo::ReadObject() Error  \n\t (ZMIRELCAMERANODEINFO_READOBJECT)"};
  ErrorRow writingCamera{210601, Cascade,
                         "ZMirelCameraNodeInfo::WriteObject() Error  \n\t (ZMIRELCAMERANODEINFO_WRITEOBJECT)"};
  // Meant for a negative index. A large one is no error, since the list grows to hold it.
  ErrorRow badIndex{210602, Root,
                    "ZMirelCameraNodeInfo::AddLensUnitInfo() Error  \n\t (ZMIRELCAMERANODEINFO_BADINDEX)"};
  ErrorRow readingLensUnit{210700, Cascade,
                           "ZMirelLensUnitInfo::ReadObject() Error  \n\t (ZMIRELLENSUNITINFO_READOBJECT)"};
  ErrorRow writingLensUnit{210701, Cascade,
                           "ZMirelLensUnitInfo::WriteObject() Error  \n\t (ZMIRELLENSUNITINFO_WRITEOBJECT)"};
} nodeInfoError;

// What a node says it is, in its manifest.
enum class MirelNodeType : std::int32_t { None = 0, Camera = 2, LocalSync = 3 };

class ZMirelNodeInfo : public Settings<ZMirelNodeInfo, 2105, "ZMirelNodeInfo"> {
 public:
  std::string ipAddress;

  // ZMirelSyncConnector sends this number in its manifest, so the values of MirelNodeType are part
  // of the protocol and cannot be renumbered on one side alone.
  virtual MirelNodeType GetNodeType() const { return MirelNodeType::None; }
  // The base has no identity to compare, so it equals no node, not even itself. A class whose
  // nodes are to be recognised has to override this.
  virtual bool IsSameNode(const ZMirelNodeInfo& /*other*/) const { return false; }

  static void Members(auto& io) {
    // The error rows are given with the member because derived classes call this function too, and
    // a failure with the address is then still reported as one of ZMirelNodeInfo.
    io("IpAddress", &Self::ipAddress, nodeInfoError.readingNode, nodeInfoError.writingNode);
  }
};

class ZMirelLensUnitInfo : public Settings<ZMirelLensUnitInfo, 2107, "ZMirelLensUnitInfo"> {
 public:
  std::string pcbHardwareVersion, pcbSerialNumber, dspImageName, cpldImageName;

  // These rows serve the members below, which name none of their own.
  static constexpr SettingsErrors errors{nodeInfoError.readingLensUnit, nodeInfoError.writingLensUnit};
  static void Members(auto& io) {
    io("PCBHardwareVersion", &Self::pcbHardwareVersion);
    io("PCBSerialNumber", &Self::pcbSerialNumber);
    io("DSPImageName", &Self::dspImageName);
    io("CPLDImageName", &Self::cpldImageName);
  }
};

// The number of lens units is stored in front of them.
int ReadSetting(ZArchive& archive, std::string_view name, std::vector<ZMirelLensUnitInfo>& lensUnits);
// An empty list is written as well, with a count of 0.
int WriteSetting(ZArchive& archive, std::string_view name, std::vector<ZMirelLensUnitInfo>& lensUnits);

class ZMirelCameraNodeInfo : public Settings<ZMirelCameraNodeInfo, 2106, "ZMirelCameraNodeInfo", ZMirelNodeInfo> {
 public:
  std::string cameraSerialNumber;  // the camera's identity
  double maximumFrequency = 0;
  std::string cameraSoftwareVersion, cameraModelName, firmwareImageName, fpgaImageVersion, syncServerIpAddress;
  std::int32_t syncConnectorNumber = -1;  // negative: it is not wired to a sync server
  // A fresh object holds 0, but one read from an archive without this member holds 2, which
  // ReadObject sets beforehand.
  std::int8_t enabledZonesBitfield = 0;
  // The position in the list is the index that AddLensUnitInfo was given.
  std::vector<ZMirelLensUnitInfo> lensUnits;

  MirelNodeType GetNodeType() const override { return MirelNodeType::Camera; }
  // Model name and serial number both have to agree. The address and the versions do not count, so
  // a camera is recognised after either has changed.
  bool IsSameNode(const ZMirelNodeInfo& other) const override;
  int AddLensUnitInfo(int index, const ZMirelLensUnitInfo& lensUnit);  // fills a gap before it with empty ones
  int ReadObject(ZArchive& archive) override;

  static constexpr SettingsErrors errors{nodeInfoError.readingCamera, nodeInfoError.writingCamera};
  static void Members(auto& io) {
    // Without this call the address would be missing from a camera's archive. It comes first,
    // ahead of the camera's own members.
    ZMirelNodeInfo::Members(io);
    io("CameraSerialNumber", &Self::cameraSerialNumber);
    io("MaximumFrequency", &Self::maximumFrequency);
    io("CameraSoftwareVersion", &Self::cameraSoftwareVersion);
    io("CameraModelName", &Self::cameraModelName);
    io("FirmwareImageName", &Self::firmwareImageName);
    // Being optional, it may be absent without making the read fail; the object then has "0.0".
    io("FpgaImageVersion", &Self::fpgaImageVersion, optionalMember);
    io("SyncServerIpAddress", &Self::syncServerIpAddress);
    io("SyncConnectorNumber", &Self::syncConnectorNumber);
    io("EnabledZonesBitfield", &Self::enabledZonesBitfield, optionalMember);
    // Handled by the ReadSetting and WriteSetting overloads above, so an archive with three units
    // holds NumberOfLensUnits with 3 and then the units themselves.
    io("LensUnit", &Self::lensUnits);
  }
};

// A program on the PC of the sync server.
class ZMirelLocalSyncNodeInfo
    : public Settings<ZMirelLocalSyncNodeInfo, 2099, "ZMirelLocalSyncNodeInfo", ZMirelNodeInfo> {
 public:
  // Leaves ipAddress empty, where the other constructor sets the loopback address. It suits an
  // object that is filled by reading.
  ZMirelLocalSyncNodeInfo() = default;
  ZMirelLocalSyncNodeInfo(std::uint32_t application, std::string component, std::uint16_t instance);

  std::uint32_t applicationId = 0;
  std::string componentSignature;
  std::uint16_t instanceHash = 0;

  MirelNodeType GetNodeType() const override { return MirelNodeType::LocalSync; }
  // All three fields below have to agree, so two nodes that differ in instanceHash alone are
  // different nodes. The address is left out, as it tells nothing apart on one PC.
  bool IsSameNode(const ZMirelNodeInfo& other) const override;

  static constexpr SettingsErrors errors{nodeInfoError.readingLocalSync, nodeInfoError.writingLocalSync};
  static void Members(auto& io) {
    // Keeps the address in the archive, ahead of the three fields that make up the identity.
    ZMirelNodeInfo::Members(io);
    io("ApplicationId", &Self::applicationId);
    io("ComponentSignature", &Self::componentSignature);
    io("InstanceHash", &Self::instanceHash);
  }
};
