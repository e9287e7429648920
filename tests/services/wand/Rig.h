/*
 * Holds what a wand test needs: an installation with the service's program, a simulated probe and
 * the running service.
 */
#pragma once

#include <optional>

#include "peers/wand/Probe.h"
#include "peers/wand/ProbeServer.h"
#include "support/Installation.h"
#include "support/Screen.h"

// The installed service, with a probe on its first port.
struct WandRig {
  static constexpr char settings[] = "settings/WPXcomSettings.xml";

  void Plug(const peers::ProbeState& state = {}, const char* port = "settings/COM1") {
    probe.emplace(installation / port, state);
  }
  void Start() { service.emplace(installation / "bin/OstraProbe"); }
  // In this order, whatever came between them.
  bool ProbeIsTold(std::initializer_list<const char*> commands) {
    return support::Eventually([&] {
      const std::string told = ' ' + probe->GetCommands();
      std::size_t place = 0;
      for (const char* command : commands) {
        if ((place = told.find(' ' + std::string(command) + ' ', place)) == told.npos) return false;
        // Steps over the leading space only, so the space that closes one command can open the
        // next, and no entry is matched twice.
        ++place;
      }
      return true;
    });
  }

  // Declared first and so removed last, after the service and the probe that use it.
  support::Installation installation{"OstraProbe"};
  std::optional<peers::Probe> probe;
  std::optional<Program> service;
};
