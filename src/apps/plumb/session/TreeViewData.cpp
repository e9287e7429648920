/*
 * Gives the entries their kinds and labels and keeps the lists of Mirel cameras sorted, by
 * connector behind a controller and by identity directly under the server. The holder passes whole
 * trees between threads: one side replaces the tree under the lock, the other copies it under the
 * same lock and then works without it.
 */
#include "apps/plumb/session/TreeViewData.h"

#include <algorithm>
#include <functional>

namespace plumb {
namespace {

// The Wand test comes first and decides if both would apply. An Unknown probe still gets an entry,
// but SetProbe puts it on no port.
EntryKind KindOf(const ProbeDescription& probe) {
  if (probe.IsWand()) return EntryKind::WandProbe;
  return probe.IsTessel() ? EntryKind::TesselProbe : EntryKind::Unknown;
}

const std::string& IdentityOf(const PlumbTreeViewMirelData& camera) { return camera.GetDescription().identity; }
// As text, connector 10 comes before connector 2.
std::string ConnectorOf(const PlumbTreeViewMirelData& camera) {
  return std::to_string(camera.GetDescription().connector);
}

// Behind its equals.
void InsertSorted(std::vector<PlumbTreeViewMirelData>& list, const PlumbTreeViewMirelData& entry, auto order,
                  auto key) {
  // The list must already be sorted by this order and key, since upper_bound searches by halves.
  // With std::greater and the identities C, B, A, a second B goes in just before A.
  list.insert(std::ranges::upper_bound(list, key(entry), order, key), entry);
}

}  // namespace

PlumbTreeViewProbeData::PlumbTreeViewProbeData(const ProbeDescription& probe)
    : DeviceEntry(KindOf(probe), probe.identity, probe) {}

PlumbTreeViewCameraData::PlumbTreeViewCameraData(const OstraCameraDescription& camera)
    : DeviceEntry(EntryKind::OstraCamera, camera.name, camera) {}

PlumbTreeViewControllerData::PlumbTreeViewControllerData(const OstraControllerDescription& controller,
                                                         const Translate& translate)
    : DeviceEntry(EntryKind::OstraController, translate("Controller ") + controller.identity, controller),
      m_ports{{{EntryKind::WandPort, translate("Wand port")},
               {EntryKind::SmartPort, translate("Port 1")},
               {EntryKind::SmartPort, translate("Port 2")},
               {EntryKind::StandardPort, translate("Port 3")},
               {EntryKind::StandardPort, translate("Port 4")}}} {}

void PlumbTreeViewControllerData::SetProbe(const PlumbTreeViewProbeData& probe) {
  // A second probe of the same kind replaces the first.
  if (probe.GetKind() == EntryKind::WandProbe) m_probes[0] = probe;
  if (probe.GetKind() == EntryKind::TesselProbe) m_probes[1] = probe;
}

const PlumbTreeViewNodeData& PlumbTreeViewControllerData::GetPort(std::size_t index) const {
  // Index 1 gives the Tessel probe or, without one, the first smart port. Index 3 is past m_probes
  // and goes straight to m_ports, where at() throws std::out_of_range from 5 on.
  if (index < m_probes.size() && m_probes[index]) return *m_probes[index];
  return m_ports.at(index);
}

PlumbTreeViewMirelData::PlumbTreeViewMirelData(EntryKind kind, const MirelCameraDescription& camera)
    : DeviceEntry(kind, (kind == EntryKind::RLMirelCamera ? "Sensor " : "Camera ") + camera.identity, camera) {}

PlumbTreeViewMirelControllerData::PlumbTreeViewMirelControllerData(const MirelControllerDescription& controller,
                                                                   std::string ipAddress, const Translate& translate)
    : DeviceEntry(EntryKind::MirelController, translate("Mirel Controller ") + controller.controllerSerial, controller),
      m_ipAddress(std::move(ipAddress)) {}

void PlumbTreeViewMirelControllerData::AddCamera(const PlumbTreeViewMirelData& camera) {
  // The first entry with an identity stays; a later one is dropped even if its connector differs.
  if (std::ranges::find(m_cameras, IdentityOf(camera), IdentityOf) != m_cameras.end()) return;
  InsertSorted(m_cameras, camera, std::less(), ConnectorOf);
}

PlumbTreeViewNetworkData::PlumbTreeViewNetworkData(std::string applicationText, std::string ipAddress,
                                                   const Translate& translate)
    : PlumbTreeViewNodeData(EntryKind::Tarn, translate("Tarn")),
      m_applicationText(std::move(applicationText)),
      m_ipAddress(std::move(ipAddress)) {}

void PlumbTreeViewNetworkData::AddMirelCamera(const PlumbTreeViewMirelData& entry) {
  // The reference matters: a copy of the list would take the entry and be lost. Equal identities
  // are all kept here, unlike behind a controller.
  auto& list = entry.GetKind() == EntryKind::RLMirelCamera ? m_rlMirelCameras : m_mirelCameras;
  InsertSorted(list, entry, std::greater(), IdentityOf);
}

void PlumbTreeViewDataHolder::Replace(std::unique_ptr<PlumbTreeViewNetworkData> root) {
  const ZCriticalSectionLock lock(m_lock);
  // This destroys the old tree while the lock is held, so no GetCopy can be reading it.
  m_root = std::move(root);
}

std::unique_ptr<PlumbTreeViewNetworkData> PlumbTreeViewDataHolder::GetCopy() const {
  const ZCriticalSectionLock lock(m_lock);
  return m_root ? std::make_unique<PlumbTreeViewNetworkData>(*m_root) : nullptr;
}

}  // namespace plumb
