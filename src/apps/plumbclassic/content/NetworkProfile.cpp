/*
 * Keeps controller profiles and camera names by serial number, and stores both maps in an XML
 * archive. Load and Save go through the legacy profile functions, while ReadObject and WriteObject
 * move the maps from and to the archive. Looking up an unknown serial number gives null, and
 * adding a known one leaves its entry as it was.
 */
#include "apps/plumbclassic/content/NetworkProfile.h"

#include "archive/Archive.h"
#include "archive/ArchiveXMLErrors.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "legacy/Profiles.h"

namespace classic {
namespace {

constexpr struct {
  ErrorRow notWritable{55800, Root,
                       "ZNetworkProfile::WriteObject(): Error \n \t The network profile could not be saved in this "
                       "file format \n \t (ZNETWORKPROFILE_WRITEOBJECT_FORMAT)"};
  ErrorRow notReadable{55801, Root,
                       "ZNetworkProfile::ReadObject(): Error \n \t The network profile could not be saved in this file "
                       "format \n \t (ZNETWORKPROFILE_READOBJECT_FORMAT)"};
  ErrorRow reading{55802, Cascade, "ZNetworkProfile::ReadObject(): Error\n \t (ZNETWORKPROFILE_READOBJECT)"};
} error;

constexpr char objectName[] = "NetworkProfile", controllersName[] = "ControllerProfileMap",
               camerasName[] = "CameraNameMap";

}  // namespace

using namespace legacy;

extern const Catalogue networkProfileCatalogue{error};

// The profile still belongs to the map, so the caller must not delete it or keep the pointer
// beyond a Load.
ZOstraControllerData* ZNetworkProfile::GetControllerProfile(const std::string& serialNumber) {
  const auto found = m_controllers.find(serialNumber);
  return found == m_controllers.end() ? nullptr : found->second.get();
}

std::string* ZNetworkProfile::GetCameraName(const std::string& serialNumber) {
  const auto found = m_cameraNames.find(serialNumber);
  return found == m_cameraNames.end() ? nullptr : &found->second;
}

ZOstraControllerData* ZNetworkProfile::AddControllerProfile(const ZOstraControllerData& controller) {
  // Only the serial number is taken from the controller. For an unknown one, the index operator
  // adds an empty pointer, which the next line fills with a blank profile.
  std::unique_ptr<ZOstraControllerData>& profile = m_controllers[controller.GetSystemInfo()->serialNumber];
  if (!profile) profile = std::make_unique<ZOstraControllerData>();
  return profile.get();
}

void ZNetworkProfile::AddCameraName(const ZOstraCameraData& camera) {
  // emplace does not overwrite: if "7" is stored as "Left", adding camera 7 with the name "Right"
  // keeps "Left".
  m_cameraNames.emplace(camera.GetSystemInfo()->serialNumber, camera.GetName());
}

// Reading fails for a map that was stored without entries. That is no damage, and what the other map holds is kept.
void ZNetworkProfile::Load(const std::string& path) {
  if (!LoadProfile(path, objectName, *this) && !GetErrorHandler().ContainsError(archiveError.objectsNotFound)) {
    // After any other failure, what was read so far is dropped, and the profile starts out empty.
    m_controllers.clear();
    m_cameraNames.clear();
  }
  // The root error is cleared, so that a profile that could not be read does not count as an error
  // later on.
  GetErrorHandler().SetRootError(0, "");
}

void ZNetworkProfile::Save(const std::string& path) { SaveProfile(path, objectName, *this); }

int ZNetworkProfile::ReadObject(ZArchive& archive) {
  if (archive.GetArchiveType() != "XML") return Raise(error.notReadable, this);
  // The result is kept and not returned at once, so that the camera names are read even if the
  // controllers fail. On the next line the reading stands before the ||, as it would otherwise be
  // skipped after such a failure.
  const int controllersFailed = archive.ReadMap(controllersName, m_controllers);
  return archive.ReadMap(camerasName, m_cameraNames) || controllersFailed ? Push(error.reading, this) : 0;
}

int ZNetworkProfile::WriteObject(ZArchive& archive) {
  if (archive.GetArchiveType() != "XML") return Raise(error.notWritable, this);
  // Unlike reading, writing stops at the first map that fails.
  if (const int failed = archive.WriteContainer(controllersName, m_controllers)) return failed;
  return archive.WriteContainer(camerasName, m_cameraNames);
}

}  // namespace classic
