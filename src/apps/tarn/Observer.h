#pragma once

#include <array>
#include <map>
#include <set>
#include <string>

#include "apps/tarn/Notice.h"
#include "core/EventNotifier.h"
#include "foundation/Stopwatch.h"

class ZCoreFaultEvent;

namespace tarn {

// Turns the events of the core into what the tray shows: which controllers, cameras and probes there are. A fault that
// was posted while the core was created is reported to the user; later ones concern the clients, and are only written
// to the program's output.
class TarnWinObserver : public ZCoreEventSubscriber {
 public:
  explicit TarnWinObserver(PostNotice post);
  ~TarnWinObserver() override;

  int OnCoreEvent(const ZCoreEvent& event) override;
  void ClearReplayFlag() { m_isReplay = false; }  // the core has been created

 private:
  using Identities = std::set<std::string>;

  int HandleHardwareConfigurationChange(const ZCoreEvent& event);
  int HandleControllerChange(const std::string& configuration);
  int HandleProbeChange(const std::string& configuration);
  void HandleFault(const ZCoreEvent& event);
  int UnpackFaultEvent(const ZCoreFaultEvent& event);
  void TellFault(const ZCoreFaultEvent& event);
  int Replace(Notice::Subject what, Identities present);

  PostNotice m_post;
  std::array<Identities, Notice::TesselProbe + 1> m_present;
  std::map<std::string, ZStopwatch> m_lastFaults;  // by error codes: the time since each was last posted
  bool m_isReplay = true;
};

}  // namespace tarn
