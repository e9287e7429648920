/*
 * Holds the parts of the node descriptions that a plain list of members cannot express. Lens units
 * travel as a count followed by the units, and the count is checked before memory is taken for it.
 * Nodes are compared by their identifying fields alone.
 */
#include "mirel/wire/NodeInfo.h"

#include <algorithm>

#include "foundation/Raise.h"

namespace {

constexpr std::int32_t mostLensUnits = 1024;  // the number comes from the network

}  // namespace

extern const Catalogue nodeInfoCatalogue{nodeInfoError};

int ReadSetting(ZArchive& archive, std::string_view name, std::vector<ZMirelLensUnitInfo>& lensUnits) {
  std::int32_t count = 0;
  if (const int failed = archive.ReadObject("NumberOfLensUnits", count)) return failed;
  // 1024 units are accepted and 1025 are refused before the list grows. A negative count passes
  // here and becomes an empty list below.
  if (count > mostLensUnits) return Raise(nodeInfoError.readingCamera, &lensUnits);
  lensUnits.resize(static_cast<std::size_t>(std::max(count, 0)));
  return archive.ReadObject(name, lensUnits);
}

int WriteSetting(ZArchive& archive, std::string_view name, std::vector<ZMirelLensUnitInfo>& lensUnits) {
  // The count has to be written first and under this name, because ReadSetting needs it to size
  // the list.
  const int failed = archive.WriteObject("NumberOfLensUnits", static_cast<std::int32_t>(lensUnits.size()));
  return failed ? failed : archive.WriteObject(name, lensUnits);
}

int ZMirelCameraNodeInfo::ReadObject(ZArchive& archive) {
  lensUnits.clear();
  // Defaults for a camera that does not send these two.
  fpgaImageVersion = "0.0";
  // Set before the members are read; otherwise an object that is read a second time could keep the
  // values of the first.
  enabledZonesBitfield = 2;
  return ReadSettings(archive, *this);
}

bool ZMirelCameraNodeInfo::IsSameNode(const ZMirelNodeInfo& other) const {
  // For another kind of node the cast gives a null pointer, so the answer is false.
  const auto* camera = dynamic_cast<const ZMirelCameraNodeInfo*>(&other);
  return camera && camera->cameraModelName == cameraModelName && camera->cameraSerialNumber == cameraSerialNumber;
}

int ZMirelCameraNodeInfo::AddLensUnitInfo(int index, const ZMirelLensUnitInfo& lensUnit) {
  if (index < 0) return Raise(nodeInfoError.badIndex, this);
  const auto place = static_cast<std::size_t>(index);
  // Only ever grows the list: with one unit present, index 3 makes four, while index 0 just
  // overwrites the first.
  if (place >= lensUnits.size()) lensUnits.resize(place + 1);
  lensUnits[place] = lensUnit;
  return 0;
}

ZMirelLocalSyncNodeInfo::ZMirelLocalSyncNodeInfo(std::uint32_t application, std::string component,
                                                 std::uint16_t instance)
    : applicationId(application), componentSignature(std::move(component)), instanceHash(instance) {
  // A member of the base class cannot stand in the initialiser list, hence the assignment.
  ipAddress = "127.0.0.1";
}

bool ZMirelLocalSyncNodeInfo::IsSameNode(const ZMirelNodeInfo& other) const {
  const auto* node = dynamic_cast<const ZMirelLocalSyncNodeInfo*>(&other);
  return node && node->applicationId == applicationId && node->componentSignature == componentSignature &&
         node->instanceHash == instanceHash;
}
