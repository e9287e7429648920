/*
 * Turns a server's device tree into entries that the window can keep. One iterator walks the tree:
 * each builder reads the node it stands on, goes through that node's children and comes back to
 * it, so that the walk one level up can go on.
 */
#include "apps/plumb/session/TreeViewBuilder.h"

namespace plumb {
namespace {

// Moves the iterator to each child in turn, and back.
void ForEachChild(ZDeviceTreeIterator& at, auto&& visit) {
  // Without a child there was no step down, so GoToParent must not run.
  if (!at.GoToFirstChild()) return;
  do {
    visit();
  } while (at.GoToNextSibling());
  at.GoToParent();
}

PlumbTreeViewControllerData BuildOstraControllerData(ZDeviceTreeIterator& at, const Translate& translate) {
  PlumbTreeViewControllerData entry(*at.Access<ZDeviceTreeOstraControllerNode>(), translate);
  ForEachChild(at, [&] {
    // A child of neither class gives null twice and is passed over.
    if (const auto* camera = at.Access<ZDeviceTreeOstraCameraNode>()) entry.AddCamera(PlumbTreeViewCameraData(*camera));
    if (const auto* probe = at.Access<ZDeviceTreeOstraProbeNode>()) entry.SetProbe(PlumbTreeViewProbeData(*probe));
  });
  return entry;
}

// Every server describes one, even where there is none. That has neither a serial number nor cameras.
void AddMirelController(ZDeviceTreeIterator& at, PlumbTreeViewNetworkData& root, const Translate& translate) {
  PlumbTreeViewMirelControllerData entry(*at.Access<ZDeviceTreeMirelControllerNode>(), root.GetIpAddress(), translate);
  ForEachChild(at, [&] {
    if (const auto* camera = at.Access<ZDeviceTreeRLMirelCameraNode>())
      entry.AddCamera({EntryKind::RLMirelCamera, *camera});
  });
  // The root stores a copy, so this has to come after the cameras. An empty serial number with one
  // camera still gets an entry.
  if (!entry.GetDescription().controllerSerial.empty() || !entry.GetCameras().empty()) root.AddMirelController(entry);
}

void AddDevice(ZDeviceTreeIterator& at, PlumbTreeViewNetworkData& root, const Translate& translate) {
  // The node type picks the class for Access, whose result is then used without a test, so the two
  // have to match in each case.
  switch (at.GetNode()->GetNodeType()) {
    case NodeType::OstraController: return root.AddOstraController(BuildOstraControllerData(at, translate));
    case NodeType::OstraCamera:
      return root.AddOstraCamera(PlumbTreeViewCameraData(*at.Access<ZDeviceTreeOstraCameraNode>()));
    case NodeType::Probe: return root.AddOstraProbe(PlumbTreeViewProbeData(*at.Access<ZDeviceTreeOstraProbeNode>()));
    case NodeType::RLMirelCamera:
      return root.AddMirelCamera({EntryKind::RLMirelCamera, *at.Access<ZDeviceTreeRLMirelCameraNode>()});
    case NodeType::MirelController: return AddMirelController(at, root, translate);
    case NodeType::Tarn:
    case NodeType::ZNetwork: return;
  }
}

}  // namespace

std::unique_ptr<PlumbTreeViewNetworkData> BuildTreeViewData(const ZDeviceTree& tree, const std::string& serverAddress,
                                                            const Translate& translate) {
  ZDeviceTreeIterator at(tree);
  auto root = std::make_unique<PlumbTreeViewNetworkData>(*at.Access<ZDeviceTreeTarnNode>(), serverAddress, translate);
  // The first step goes to the root's first child, and the devices are the children of that.
  // Further children of the root are not visited.
  if (at.GoToFirstChild()) ForEachChild(at, [&] { AddDevice(at, *root, translate); });
  return root;
}

}  // namespace plumb
