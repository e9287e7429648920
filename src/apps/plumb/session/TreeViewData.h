#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "apps/plumb/session/Descriptions.h"
#include "apps/plumb/session/Frontend.h"
#include "foundation/CriticalSection.h"

// The window's own picture of the devices. Entries are values: a copy of one holds a copy of all that is below it, and
// references into a tree are good for as long as nothing is added to it.
namespace plumb {

enum class EntryKind {  // an entry's icon has its number minus 1
  Unknown,              // a probe of another class
  Tarn,
  OstraController,
  OstraCamera,
  WandProbe,
  WandPort,
  TesselProbe,
  StandardPort,
  SmartPort,
  MirelCamera,
  RLMirelCamera,
  MirelController
};

class PlumbTreeViewNodeData {
 public:
  PlumbTreeViewNodeData(EntryKind kind, std::string label) : m_kind(kind), m_label(std::move(label)) {}
  PlumbTreeViewNodeData(const PlumbTreeViewNodeData&) = default;
  PlumbTreeViewNodeData& operator=(const PlumbTreeViewNodeData&) = default;
  virtual ~PlumbTreeViewNodeData() = default;

  EntryKind GetKind() const { return m_kind; }
  const std::string& GetLabel() const { return m_label; }

 private:
  EntryKind m_kind;
  std::string m_label;
};

using PlumbTreeViewPortData = PlumbTreeViewNodeData;  // a port without a probe is a kind and a label

template <class Description>
class DeviceEntry : public PlumbTreeViewNodeData {
 public:
  const Description& GetDescription() const { return m_description; }

 protected:
  DeviceEntry(EntryKind kind, std::string label, const Description& description)
      : PlumbTreeViewNodeData(kind, std::move(label)), m_description(description) {}

 private:
  Description m_description;
};

class PlumbTreeViewProbeData : public DeviceEntry<ProbeDescription> {
 public:
  explicit PlumbTreeViewProbeData(const ProbeDescription& probe);
};

class PlumbTreeViewCameraData : public DeviceEntry<OstraCameraDescription> {
 public:
  explicit PlumbTreeViewCameraData(const OstraCameraDescription& camera);
};

class PlumbTreeViewControllerData : public DeviceEntry<OstraControllerDescription> {
 public:
  PlumbTreeViewControllerData(const OstraControllerDescription& controller, const Translate& translate);

  void AddCamera(const PlumbTreeViewCameraData& camera) { m_cameras.push_back(camera); }
  void SetProbe(const PlumbTreeViewProbeData& probe);  // a Wand on port 0, a Tessel probe on port 1, and no other

  const std::vector<PlumbTreeViewCameraData>& GetCameras() const { return m_cameras; }
  static constexpr std::size_t GetPortCount() { return 5; }
  const PlumbTreeViewNodeData& GetPort(std::size_t index) const;  // or the probe on it

 private:
  std::vector<PlumbTreeViewCameraData> m_cameras;
  std::array<PlumbTreeViewPortData, 5> m_ports;
  std::array<std::optional<PlumbTreeViewProbeData>, 2> m_probes;
};

class PlumbTreeViewMirelData : public DeviceEntry<MirelCameraDescription> {
 public:
  PlumbTreeViewMirelData(EntryKind kind, const MirelCameraDescription& camera);  // MirelCamera or RLMirelCamera
};

class PlumbTreeViewMirelControllerData : public DeviceEntry<MirelControllerDescription> {
 public:
  PlumbTreeViewMirelControllerData(const MirelControllerDescription& controller, std::string ipAddress,
                                   const Translate& translate);

  void AddCamera(const PlumbTreeViewMirelData& camera);  // unless its identity is there

  const std::string& GetIpAddress() const { return m_ipAddress; }                      // the server's
  const std::vector<PlumbTreeViewMirelData>& GetCameras() const { return m_cameras; }  // by connector, as a text

 private:
  std::string m_ipAddress;
  std::vector<PlumbTreeViewMirelData> m_cameras;
};

// The server, with its controllers and the devices that are behind none.
class PlumbTreeViewNetworkData : public PlumbTreeViewNodeData {
 public:
  PlumbTreeViewNetworkData(std::string applicationText, std::string ipAddress, const Translate& translate);

  void AddOstraController(const PlumbTreeViewControllerData& entry) { m_ostraControllers.push_back(entry); }
  void AddMirelController(const PlumbTreeViewMirelControllerData& entry) { m_mirelControllers.push_back(entry); }
  void AddOstraCamera(const PlumbTreeViewCameraData& entry) { m_ostraCameras.push_back(entry); }
  void AddOstraProbe(const PlumbTreeViewProbeData& entry) { m_probes.push_back(entry); }
  void AddMirelCamera(const PlumbTreeViewMirelData& entry);  // to the list of its kind

  const std::string& GetApplicationText() const { return m_applicationText; }
  const std::string& GetIpAddress() const { return m_ipAddress; }

  // In the order in which they were added.
  const std::vector<PlumbTreeViewControllerData>& GetOstraControllers() const { return m_ostraControllers; }
  const std::vector<PlumbTreeViewMirelControllerData>& GetMirelControllers() const { return m_mirelControllers; }
  const std::vector<PlumbTreeViewCameraData>& GetOstraCameras() const { return m_ostraCameras; }
  const std::vector<PlumbTreeViewProbeData>& GetOstraProbes() const { return m_probes; }

  // In descending order of identity.
  const std::vector<PlumbTreeViewMirelData>& GetMirelCameras() const { return m_mirelCameras; }
  const std::vector<PlumbTreeViewMirelData>& GetRLMirelCameras() const { return m_rlMirelCameras; }

 private:
  std::string m_applicationText, m_ipAddress;
  std::vector<PlumbTreeViewControllerData> m_ostraControllers;
  std::vector<PlumbTreeViewMirelControllerData> m_mirelControllers;
  std::vector<PlumbTreeViewCameraData> m_ostraCameras;
  std::vector<PlumbTreeViewProbeData> m_probes;
  std::vector<PlumbTreeViewMirelData> m_mirelCameras, m_rlMirelCameras;
};

// Where the worker thread leaves the newest tree, and the window fetches it.
class PlumbTreeViewDataHolder {
 public:
  void Replace(std::unique_ptr<PlumbTreeViewNetworkData> root);
  std::unique_ptr<PlumbTreeViewNetworkData> GetCopy() const;  // null while there is no server

 private:
  mutable ZCriticalSection m_lock;
  std::unique_ptr<PlumbTreeViewNetworkData> m_root;
};

}  // namespace plumb
