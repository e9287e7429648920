#pragma once

#include <wx/timer.h>

#include <optional>
#include <string>
#include <vector>

#include "apps/oriel/content/Session.h"
#include "apps/oriel/content/UIProfile.h"
#include "gui/Application.h"

namespace oriel {

class ZOrielMainFrame;

// The 3-D viewer of the older camera driver. It joins the session to the window, all on one thread.
class ZOrielApp : public gui::Application {
 public:
  // Two arguments are a file with a dynamic reference, and the least deviation that is shown. Any other number of them
  // is ignored.
  explicit ZOrielApp(std::vector<std::string> arguments);
  ~ZOrielApp() override;

 private:
  bool OnInit() override;
  int OnExit() override;
  void RequestExit() override;
  void EndWithoutDisplay() override;
  void SaveUIProfile();

  const std::vector<std::string> m_arguments;
  ZOrielUIProfile m_profile;
  legacy::ZOstraNetworkData m_network;
  std::unique_ptr<ZOrielMainFrame> m_frame;
  std::optional<Session> m_session;
  std::optional<ZOrielObserver> m_observer;
  std::optional<wxTimer> m_pollTimer;
};

}  // namespace oriel
