/*
 * Collects what has changed in the device tree and renders it as log lines. The key of the
 * multimap, device and then change, sets the order of the lines, whatever the order of the Add
 * calls; entries with equal keys stay in the order in which they were added.
 */
#include "apps/plumb/session/DeviceChangeReport.h"

#include <algorithm>

namespace plumb {
namespace {

using enum ZDeviceChangeReport::Device;
using enum ZDeviceChangeReport::Change;

// Indexed by Device, so the order must be that of the enumerators. The space at the end parts the
// head from the identity.
constexpr const char* heads[] = {"Ostra Controller ", "Mirel Controller ", "Ostra Camera ", "Ostra Probe ",
                                 "Mirel Sensor "};

const char* Tail(ZDeviceChangeReport::Device device, ZDeviceChangeReport::Change change) {
  const bool isMirel = device == RLMirelCamera;
  switch (change) {
    case ConnectedToController: return isMirel ? " connected to Mirel Controller " : " connected to Ostra Controller ";
    case ConnectedToNetwork: return " connected to the network";
    case DisconnectedFromController:
      return isMirel ? " disconnected from Mirel Controller " : " disconnected from Ostra Controller ";
    case DisconnectedFromNetwork:
      return device == OstraCamera ? " disconnected from the Z-Network" : " disconnected from the network";
    case NewTip: break;
  }
  return " has a new tip number";
}

}  // namespace

void ZDeviceChangeReport::Add(Device device, Change change, std::string identity, std::string controller) {
  m_entries.emplace(std::pair(device, change), Entry{std::move(identity), std::move(controller)});
}

bool ZDeviceChangeReport::Contains(Device device, Change change, const std::string& identity) const {
  const auto [first, last] = m_entries.equal_range({device, change});
  return std::any_of(first, last, [&](const auto& entry) { return entry.second.identity == identity; });
}

// Add(Probe, ConnectedToController, "P1", "C7") gives "Ostra Probe P1 connected to Ostra
// Controller C7" if translate returns its text unchanged. Head and tail are translated apart, the
// identities not at all.
std::vector<std::string> ZDeviceChangeReport::GetLines(const Translate& translate) const {
  std::vector<std::string> lines;
  for (const auto& [kind, entry] : m_entries) {
    const auto [device, change] = kind;
    lines.push_back(translate(heads[device]) + entry.identity + translate(Tail(device, change)) + entry.controller);
  }
  return lines;
}

}  // namespace plumb
