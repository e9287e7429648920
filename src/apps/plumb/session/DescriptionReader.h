#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "apps/plumb/session/DeviceChangeReport.h"
#include "apps/plumb/session/DeviceTree.h"

namespace plumb {

// The tree of the server's devices, kept up to date from what the server says about them:
//
//   Tarn - Z-Network - Ostra controllers - their cameras and probes
//                    - the Mirel controller - its cameras
//                    - cameras and probes that are behind no controller
//
// A driver's configuration is read whole before it is merged: one that lacks an element changes nothing. A device that
// is listed again keeps the description with which it came.
class ZDescriptionXMLReader : public ZDeviceTree {
 public:
  void Reset();  // forgets the devices

  int HandleDescriptionDocument(const std::string& document, ZDeviceChangeReport& report);
  // The last description left a device empty. When the server's state has changed, a new description may say more.
  bool LacksDevices() const { return m_lacksDevices; }
  int HandleDeviceChangedEventNotification(const std::string& configuration, const std::string& driver,
                                           ZDeviceChangeReport& report);
  int HandleStatusChangedEventNotification(const std::string& status);  // the names of Ostra cameras

  static constexpr std::int32_t traceId = 590;
  enum Trace {
    Resetting = 1,
    ReadingDescription,
    ReadingNotification,
    ReadingZNetwork,
    ReadingProbes,
    ReadingMirelCameras,
    AddingMirelController,
    MergingMirelCameras,
    MergingZNetwork,
    DeletingControllers,
    AddingControllers
  };

 private:
  using Report = ZDeviceChangeReport;
  using ControllerNode = ZDeviceTreeOstraControllerNode;
  using CameraNode = ZDeviceTreeOstraCameraNode;
  using ProbeNode = ZDeviceTreeOstraProbeNode;
  using Cameras = std::vector<OstraCameraDescription>;
  using ProbeNodes = std::vector<ProbeNode*>;
  struct ListedController {
    OstraControllerDescription description{};
    Cameras cameras{};
  };
  using Controllers = std::vector<ListedController>;

  // Reading, in DescriptionReader.cpp. A cursor stands on the element that is read.
  int HandleFeedbackDevice(const xml::Cursor& device, Report& report);
  int HandleInputDevice(const xml::Cursor& device, Report& report);
  bool IsDescribedAsEmpty(const xml::Cursor& configuration);
  int HandleConfiguration(const xml::Cursor& configuration, const std::string& driver, Report& report);
  int HandleZNetworkDeviceChangedEvent(const xml::Cursor& configuration, Report& report);
  int HandleOstraProbeDeviceChangedEvent(const xml::Cursor& configuration, Report& report);
  int HandleMirelDeviceChangedEvent(const xml::Cursor& configuration, Report& report);
  int HandleCameraStatuses(const std::string& controller, xml::Cursor& siblings);
  int HandleCameraStatusChanged(const std::string& controller, const xml::Cursor& camera);
  int HandleCameraNameChanged(const std::string& controller, const std::string& serialNumber, const std::string& name);

  // Merging controllers and cameras, in CameraMerge.cpp.
  void HandleControllerAndCameraNodesList(const Controllers& controllers, const Cameras& onNetwork, Report& report);
  void DeleteControllersNotInList(const Controllers& controllers, Report& report);
  void DeleteController(ControllerNode& controller, Report& report);
  void AddControllersAndCamerasInList(const Controllers& controllers, Report& report);
  void AddNewController(const ListedController& listed, Report& report);
  void MergeCamerasOfController(ControllerNode& controller, const Cameras& cameras, Report& report);
  void MergeCamerasOnNetwork(const Cameras& cameras, Report& report);
  static CameraNode* FindCamera(const ZDeviceTreeNode& parent, const std::string& identity);
  void AddMirelController(const MirelControllerDescription& controller, Report& report);
  void HandleMirelCamerasInList(const std::vector<MirelCameraDescription>& cameras, Report& report);

  // Merging probes, in ProbeMerge.cpp.
  void HandleProbeNodesList(const std::vector<ProbeDescription>& probes, Report& report);
  void UpdateKnownProbe(const ProbeDescription& probe, ProbeNodes& nodes, Report& report);
  void AddNewProbe(const ProbeDescription& probe, Report& report);
  void TakeProbesToNewController(ControllerNode& controller, Report& report);
  void TakeProbesFromController(ControllerNode& controller, Report& report);
  ProbeNode* FindProbeAt(const std::string& ipAddress) const;
  void AddProbe(ZDeviceTreeNode& parent, const ProbeDescription& probe);
  void ConnectProbe(ControllerNode& controller, const ProbeDescription& probe, Report& report);
  void RemoveProbe(ProbeNode& node);

  ZDeviceTreeZNetworkNode& m_zNetworkNode = AddNode<ZDeviceTreeZNetworkNode>(GetRoot(), {});

  // A description does not replace what a notification has told: that may be newer.
  bool m_zNetworkRead = false, m_probesRead = false;
  bool m_lacksDevices = false;

  std::map<std::string, ControllerNode*> m_controllersByIdentity, m_controllersByIpAddress;
  std::map<std::string, CameraNode*> m_camerasOnNetwork;
  // By identity and address. A probe on the server's own computer can stand under several controllers.
  std::map<std::pair<std::string, std::string>, ProbeNodes> m_probeNodes;
  ZDeviceTreeMirelControllerNode* m_mirelController = nullptr;
  std::optional<std::vector<MirelCameraDescription>> m_mirelCameras;  // as last listed; some may await the controller
  std::map<std::string, ZDeviceTreeRLMirelCameraNode*> m_rlMirelCameras;
};

}  // namespace plumb
