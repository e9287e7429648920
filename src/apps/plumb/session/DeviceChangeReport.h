#pragma once

#include <map>
#include <string>
#include <vector>

#include "apps/plumb/session/Frontend.h"

namespace plumb {

// What one text from the server has changed in the tree of devices.
class ZDeviceChangeReport {
 public:
  // The log tells changes by device, then by what happened, each in the order in which they stand here.
  enum Device { OstraController, MirelController, OstraCamera, Probe, RLMirelCamera };
  enum Change {
    ConnectedToController,
    ConnectedToNetwork,
    DisconnectedFromController,
    DisconnectedFromNetwork,
    NewTip
  };

  void Add(Device device, Change change, std::string identity, std::string controller = {});
  bool Contains(Device device, Change change, const std::string& identity) const;
  void Clear() { m_entries.clear(); }

  std::vector<std::string> GetLines(const Translate& translate) const;

 private:
  struct Entry {
    std::string identity, controller;
  };
  std::multimap<std::pair<Device, Change>, Entry> m_entries;
};

}  // namespace plumb
