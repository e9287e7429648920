/*
 * Compares newly read lists of devices with the tree and changes the tree to match, noting each
 * arrival and departure in a report. Besides the tree, maps from identity to node tell what is
 * known already, and they have to change together with the nodes. Ostra controllers go first and
 * the cameras on the network last, because the report tells the latter which cameras have moved.
 * Mirel cameras are merged separately, and again once their controller turns up.
 */
#include <algorithm>

#include "apps/plumb/session/DescriptionReader.h"
#include "foundation/Logger.h"

// The part of ZDescriptionXMLReader that brings the controllers and cameras of both lines up to date.

namespace plumb {
namespace {

using enum ZDeviceChangeReport::Device;
using enum ZDeviceChangeReport::Change;

template <class Description>
bool IsListed(const std::vector<Description>& list, const std::string& identity) {
  return std::ranges::find(list, identity, &Description::identity) != list.end();
}

}  // namespace

void ZDescriptionXMLReader::HandleControllerAndCameraNodesList(const Controllers& controllers, const Cameras& onNetwork,
                                                               Report& report) {
  LogTrace(traceId, MergingZNetwork, this);
  // Deleting comes first and the cameras on the network last: MergeCamerasOnNetwork looks in the
  // report for what the step before it has connected.
  DeleteControllersNotInList(controllers, report);
  AddControllersAndCamerasInList(controllers, report);
  MergeCamerasOnNetwork(onNetwork, report);
}

void ZDescriptionXMLReader::DeleteControllersNotInList(const Controllers& controllers, Report& report) {
  LogTrace(traceId, DeletingControllers, this);
  const auto identityOf = [](const ListedController& listed) { return listed.description.identity; };
  // The loop runs over a copy of the map, as DeleteController erases from the original, which
  // would invalidate the iterator.
  for (const auto& [identity, node] : std::map(m_controllersByIdentity)) {
    if (std::ranges::find(controllers, identity, identityOf) == controllers.end()) DeleteController(*node, report);
  }
}

void ZDescriptionXMLReader::DeleteController(ControllerNode& controller, Report& report) {
  // With an empty list no camera counts as listed, so all cameras of the controller are reported
  // and removed before it.
  MergeCamerasOfController(controller, {}, report);
  // The probes have to be taken while the controller node still exists.
  TakeProbesFromController(controller, report);
  report.Add(OstraController, DisconnectedFromNetwork, controller.description.identity);
  // Both keys are read from the node's own description, so the maps are cleared before the node is
  // removed. Otherwise they would keep pointers to a node that is gone.
  m_controllersByIpAddress.erase(controller.description.ipAddress);
  m_controllersByIdentity.erase(controller.description.identity);
  RemoveNode(controller);
}

void ZDescriptionXMLReader::AddControllersAndCamerasInList(const Controllers& controllers, Report& report) {
  LogTrace(traceId, AddingControllers, this);
  for (const ListedController& listed : controllers) {
    // A known controller keeps its node and its description; just its cameras are compared.
    const auto known = m_controllersByIdentity.find(listed.description.identity);
    if (known == m_controllersByIdentity.end()) {
      AddNewController(listed, report);
    } else {
      MergeCamerasOfController(*known->second, listed.cameras, report);
    }
  }
}

void ZDescriptionXMLReader::AddNewController(const ListedController& listed, Report& report) {
  ControllerNode& controller = AddNode<ControllerNode>(m_zNetworkNode, listed.description);
  // Both maps point to the same node, and DeleteController has to erase it from both.
  m_controllersByIdentity[listed.description.identity] = &controller;
  m_controllersByIpAddress[listed.description.ipAddress] = &controller;
  report.Add(OstraController, ConnectedToNetwork, listed.description.identity);
  MergeCamerasOfController(controller, listed.cameras, report);
  TakeProbesToNewController(controller, report);
}

void ZDescriptionXMLReader::MergeCamerasOfController(ControllerNode& controller, const Cameras& cameras,
                                                     Report& report) {
  for (CameraNode* node : controller.GetChildren<CameraNode>()) {
    if (IsListed(cameras, node->description.identity)) continue;
    // The report needs the description of the node, so it is written before the node is removed.
    report.Add(OstraCamera, DisconnectedFromController, node->description.identity, controller.description.identity);
    RemoveNode(*node);
  }
  for (const OstraCameraDescription& camera : cameras) {
    // A camera that is there already is left as it is and not reported again.
    if (FindCamera(controller, camera.identity)) continue;
    AddNode<CameraNode>(controller, camera);
    report.Add(OstraCamera, ConnectedToController, camera.identity, controller.description.identity);
  }
}

void ZDescriptionXMLReader::MergeCamerasOnNetwork(const Cameras& cameras, Report& report) {
  // Iterating over a copy also keeps the identity valid after the erase below, since it belongs to
  // the copy.
  for (const auto& [identity, node] : std::map(m_camerasOnNetwork)) {
    if (IsListed(cameras, identity)) continue;
    // A camera that went from the network to a controller in this run is already reported as
    // connected there. It is then not reported as disconnected as well, but its old node still has
    // to go.
    const bool hasMoved = report.Contains(OstraCamera, ConnectedToController, identity);
    if (!hasMoved) report.Add(OstraCamera, DisconnectedFromNetwork, identity);
    m_camerasOnNetwork.erase(identity);
    RemoveNode(*node);
  }
  for (const OstraCameraDescription& camera : cameras) {
    // The map is filled at once, so an identity that is listed twice gets one node and one report.
    if (m_camerasOnNetwork.contains(camera.identity)) continue;
    m_camerasOnNetwork[camera.identity] = &AddNode<CameraNode>(m_zNetworkNode, camera);
    report.Add(OstraCamera, ConnectedToNetwork, camera.identity);
  }
}

ZDeviceTreeOstraCameraNode* ZDescriptionXMLReader::FindCamera(const ZDeviceTreeNode& parent,
                                                              const std::string& identity) {
  for (CameraNode* camera : parent.GetChildren<CameraNode>()) {
    if (camera->description.identity == identity) return camera;
  }
  return nullptr;
}

void ZDescriptionXMLReader::AddMirelController(const MirelControllerDescription& controller, Report& report) {
  LogTrace(traceId, AddingMirelController, this);
  // The pointer has to be set before the cameras are merged below, as they are attached through
  // it.
  m_mirelController = &AddNode<ZDeviceTreeMirelControllerNode>(m_zNetworkNode, controller);
  // A controller without a serial number gets its node but no report, which would have nothing to
  // name it by.
  if (!controller.controllerSerial.empty())
    report.Add(MirelController, ConnectedToNetwork, controller.controllerSerial);
  // The cameras may have been listed before their controller was known. Merging that list again
  // now places those that were passed over, while cameras with a node are skipped.
  if (m_mirelCameras) HandleMirelCamerasInList(*m_mirelCameras, report);
}

// A camera behind a controller that is not known yet has no place: it comes with the controller.
void ZDescriptionXMLReader::HandleMirelCamerasInList(const std::vector<MirelCameraDescription>& cameras,
                                                     Report& report) {
  LogTrace(traceId, MergingMirelCameras, this);
  // Stays empty without a controller. It is used in the reports about cameras behind the
  // controller.
  const std::string controller = m_mirelController ? m_mirelController->description.controllerSerial : "";
  for (const auto& [identity, node] : std::map(m_rlMirelCameras)) {
    if (IsListed(cameras, identity)) continue;
    // The parent tells where the camera was attached, and it can be asked just as long as the node
    // exists.
    if (node->GetParent() == m_mirelController) {
      report.Add(RLMirelCamera, DisconnectedFromController, identity, controller);
    } else {
      report.Add(RLMirelCamera, DisconnectedFromNetwork, identity);
    }
    m_rlMirelCameras.erase(identity);
    RemoveNode(*node);
  }
  for (const MirelCameraDescription& camera : cameras) {
    if (m_rlMirelCameras.contains(camera.identity)) continue;
    // A negative connector stands for a camera directly on the network; from 0 on it sits behind
    // the controller.
    if (camera.connector < 0) {
      m_rlMirelCameras[camera.identity] = &AddNode<ZDeviceTreeRLMirelCameraNode>(m_zNetworkNode, camera);
      report.Add(RLMirelCamera, ConnectedToNetwork, camera.identity);
    } else if (m_mirelController) {
      m_rlMirelCameras[camera.identity] = &AddNode<ZDeviceTreeRLMirelCameraNode>(*m_mirelController, camera);
      report.Add(RLMirelCamera, ConnectedToController, camera.identity, controller);
    }
  }
}

}  // namespace plumb
