/*
 * Keeps the cameras that the driver knows, with their IP address as the key. A camera enters
 * through Add, gets its further data through Update, and leaves when its controller is
 * disconnected, when it registers again, or when too many unconnected ones are waiting.
 */
#include "ostra/network/CameraList.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow alreadyConnected{35700, Root,
                            "ZOstraDriverCameraData::Register(): Error.\n \t Camera can only register as unconnected. "
                            "\n\t (ZOSTRADRIVERCAMERALIST_REGISTER_INVALIDSTATUS)"};
  ErrorRow notRegistered{35702, Root,
                         "ZOstraDriverCameraData::Udate(): Error.\n \t Camera is not registered. \n\t "
                         "(ZOSTRADRIVERCAMERALIST_UPDATE_NOTREGISTERED)"};
  ErrorRow registering{35703, Cascade,
                       "ZOstraDriverCameraData::Register() Error  \n\t (ZOSTRADRIVERCAMERALIST_REGISTER)"};
} error;

constexpr std::size_t mostUnconnected = 32;

constexpr std::int32_t traceId = 357;
enum Trace { Adding = 1, Updating, Disconnecting };
constexpr TraceNames names[] = {{traceId,
                                 "ZOstraDriverCameraList",
                                 {{Adding, "Add()"}, {Updating, "Update()"}, {Disconnecting, "DisconnectCameras()"}}}};

}  // namespace

extern const Catalogue cameraListCatalogue{error, names};

// The pointer leads into m_cameras, so it mustn't be kept across Add or DisconnectCameras, which
// erase entries.
ZOstraDriverCameraData* ZOstraDriverCameraList::Find(const ZSystemInfoCamera& camera) {
  const auto found =
      std::ranges::find_if(m_cameras, [&](const auto& one) { return one.info.ipAddress == camera.ipAddress; });
  return found == m_cameras.end() ? nullptr : &*found;
}

void ZOstraDriverCameraList::Add(const ZSystemInfoCamera& camera) {
  LogTrace(traceId, Adding, this);
  // A camera that registers again loses its old entry, with the controller noted there, and starts
  // afresh at the end of the list.
  std::erase_if(m_cameras, [&](const auto& known) { return known.info.ipAddress == camera.ipAddress; });
  m_cameras.push_back({camera});
  // New entries go to the back, so the first unconnected one has waited longest and makes way:
  // with 33 waiting, one is dropped. The search can't come up empty, as the count is above 32.
  if (GetUnconnected().size() > mostUnconnected)
    m_cameras.erase(std::ranges::find_if_not(m_cameras, &ZOstraDriverCameraData::IsConnected));
}

// Replaces the whole entry, so the caller has to fill in every field; an address that was never
// added is refused.
int ZOstraDriverCameraList::Update(const ZOstraDriverCameraData& camera) {
  LogTrace(traceId, Updating, this);
  ZOstraDriverCameraData* const known = Find(camera.info);
  if (!known) return Raise(error.notRegistered, this);
  *known = camera;
  return 0;
}

void ZOstraDriverCameraList::DisconnectCameras(const std::string& controllerAddress) {
  LogTrace(traceId, Disconnecting, this);
  // The entries are removed, not marked as unconnected: Update fails for these cameras until they
  // are added again.
  std::erase_if(m_cameras, [&](const auto& camera) { return camera.controllerAddress == controllerAddress; });
}

std::vector<ZSystemInfoCamera> ZOstraDriverCameraList::GetUnconnected() const {
  std::vector<ZSystemInfoCamera> cameras;
  for (const ZOstraDriverCameraData& camera : m_cameras) {
    if (!camera.IsConnected()) cameras.push_back(camera.info);
  }
  return cameras;
}
