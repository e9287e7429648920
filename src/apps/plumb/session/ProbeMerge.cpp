/*
 * Compares the probes the server lists with those in the tree: removes the ones that are gone,
 * renews those with another tip and places the new ones. m_probeNodes maps identity and address to
 * the nodes of a probe, since a local one can stand under several controllers. The map and the
 * tree have to change together, so nodes are added through AddProbe() and removed through
 * RemoveProbe(), except when a tip changes. No list in the map may stay empty.
 */
#include <algorithm>

#include "apps/plumb/session/DescriptionReader.h"

// The part of ZDescriptionXMLReader that finds each probe its place: under the controller that has its address, or on
// the network when there is none. One on the server's own computer may serve any controller that has no Wand.

namespace plumb {
namespace {

using enum ZDeviceChangeReport::Device;
using enum ZDeviceChangeReport::Change;

// The address is part of the key, so a probe that comes back at another address counts as a
// different one.
std::pair<std::string, std::string> KeyOf(const ProbeDescription& probe) { return {probe.identity, probe.ipAddress}; }

ZDeviceTreeOstraProbeNode* GetWandProbe(const ZDeviceTreeOstraControllerNode& controller) {
  for (auto* probe : controller.GetChildren<ZDeviceTreeOstraProbeNode>()) {
    if (probe->description.IsWand()) return probe;
  }
  return nullptr;
}

// A controller refuses when it has a Wand, or when this very probe is under it already.
bool TakesLocalProbe(const ZDeviceTreeOstraControllerNode& controller, const ProbeDescription& probe) {
  const auto isThatProbe = [&](const auto* node) { return KeyOf(node->description) == KeyOf(probe); };
  return !GetWandProbe(controller) &&
         std::ranges::none_of(controller.GetChildren<ZDeviceTreeOstraProbeNode>(), isThatProbe);
}

void ReportDisconnected(const ZDeviceTreeOstraProbeNode& node, ZDeviceChangeReport& report) {
  if (const auto* controller = dynamic_cast<const ZDeviceTreeOstraControllerNode*>(node.GetParent())) {
    report.Add(Probe, DisconnectedFromController, node.description.identity, controller->description.identity);
  } else {
    report.Add(Probe, DisconnectedFromNetwork, node.description.identity);
  }
}

}  // namespace

void ZDescriptionXMLReader::HandleProbeNodesList(const std::vector<ProbeDescription>& probes, Report& report) {
  // The loop runs over a copy, because RemoveProbe() erases from the lists and from the map
  // itself.
  for (const auto& [key, nodes] : std::map(m_probeNodes)) {
    if (std::ranges::find(probes, key, KeyOf) != probes.end()) continue;
    for (ProbeNode* node : nodes) {
      ReportDisconnected(*node, report);
      RemoveProbe(*node);
    }
  }
  for (const ProbeDescription& probe : probes) {
    if (const auto known = m_probeNodes.find(KeyOf(probe)); known != m_probeNodes.end()) {
      UpdateKnownProbe(probe, known->second, report);
    } else {
      AddNewProbe(probe, report);
    }
  }
}

void ZDescriptionXMLReader::UpdateKnownProbe(const ProbeDescription& probe, ProbeNodes& nodes, Report& report) {
  for (ProbeNode*& node : nodes) {
    if (node->description.tip == probe.tip) continue;
    // The new node is made first, while the old one can still name its parent. It takes over the
    // old one's place in the list, and only then is the old one removed.
    RemoveNode(*std::exchange(node, &AddNode<ProbeNode>(*node->GetParent(), probe)));
    report.Add(Probe, NewTip, probe.identity);
  }
  if (!probe.IsLocal()) return;
  // This refers to the node and not to the list, which may move its storage when ConnectProbe()
  // adds to it.
  const ProbeDescription& shown = nodes.front()->description;
  for (const auto& [identity, controller] : m_controllersByIdentity) {
    if (TakesLocalProbe(*controller, shown)) ConnectProbe(*controller, shown, report);
  }
}

void ZDescriptionXMLReader::AddNewProbe(const ProbeDescription& probe, Report& report) {
  if (probe.IsLocal()) {
    for (const auto& [address, controller] : m_controllersByIpAddress) {
      if (TakesLocalProbe(*controller, probe)) ConnectProbe(*controller, probe, report);
    }
  } else if (m_controllersByIpAddress.contains(probe.ipAddress)) {
    ControllerNode& controller = *m_controllersByIpAddress.at(probe.ipAddress);
    // A controller keeps one Wand: the new one takes the place of the old.
    if (ProbeNode* wand = GetWandProbe(controller); wand && probe.IsWand()) RemoveProbe(*wand);
    ConnectProbe(controller, probe, report);
  }
  // The key is there once some controller has taken the probe. Otherwise it goes to the network.
  if (m_probeNodes.contains(KeyOf(probe))) return;
  AddProbe(m_zNetworkNode, probe);
  report.Add(Probe, ConnectedToNetwork, probe.identity);
}

void ZDescriptionXMLReader::TakeProbesToNewController(ControllerNode& controller, Report& report) {
  if (ProbeNode* own = FindProbeAt(controller.description.ipAddress)) {
    // Connecting comes before removing, because the description that is copied belongs to the node
    // that goes.
    ConnectProbe(controller, own->description, report);
    RemoveProbe(*own);
  }
  ProbeNode* local = FindProbeAt(ProbeDescription::localAddress);
  if (!local || !TakesLocalProbe(controller, local->description)) return;
  ConnectProbe(controller, local->description, report);
  ProbeNodes& nodes = m_probeNodes.at(KeyOf(local->description));
  // A list A, B, C becomes C, A, B. FindProbeAt() and UpdateKnownProbe() work with the front node.
  std::rotate(nodes.begin(), nodes.end() - 1, nodes.end());  // the new one stands first
  if (local->GetParent() == &m_zNetworkNode) RemoveProbe(*local);
}

// A probe on the server's computer is still there when the last controller has gone.
void ZDescriptionXMLReader::TakeProbesFromController(ControllerNode& controller, Report& report) {
  for (ProbeNode* node : controller.GetChildren<ProbeNode>()) {
    const ProbeDescription& probe = node->description;
    // A size of 1 means that this is the probe's last node. The one on the network is added before
    // that goes, so the map keeps its entry.
    if (probe.IsLocal() && m_probeNodes.at(KeyOf(probe)).size() == 1) AddProbe(m_zNetworkNode, probe);
    // The report reads the controller from the node's parent, so it has to come before the
    // removal.
    ReportDisconnected(*node, report);
    RemoveProbe(*node);
  }
}

ZDeviceTreeOstraProbeNode* ZDescriptionXMLReader::FindProbeAt(const std::string& ipAddress) const {
  for (const auto& [key, nodes] : m_probeNodes) {
    if (key.second == ipAddress) return nodes.front();
  }
  return nullptr;
}

void ZDescriptionXMLReader::AddProbe(ZDeviceTreeNode& parent, const ProbeDescription& probe) {
  m_probeNodes[KeyOf(probe)].push_back(&AddNode<ProbeNode>(parent, probe));
}

void ZDescriptionXMLReader::ConnectProbe(ControllerNode& controller, const ProbeDescription& probe, Report& report) {
  AddProbe(controller, probe);
  report.Add(Probe, ConnectedToController, probe.identity, controller.description.identity);
}

void ZDescriptionXMLReader::RemoveProbe(ProbeNode& node) {
  const auto entry = m_probeNodes.find(KeyOf(node.description));
  std::erase(entry->second, &node);
  // An entry in the map means that the probe is known, and its front node is used unchecked, so
  // the entry goes with the last node.
  if (entry->second.empty()) m_probeNodes.erase(entry);
  // The node goes last, since its description supplied the key above.
  RemoveNode(node);
}

}  // namespace plumb
