#pragma once

#include <wx/timer.h>

#include <memory>
#include <optional>
#include <string>

#include "apps/plumb/content/PendingCodes.h"
#include "gui/Application.h"

namespace plumb {

class ZPlumbApplicationBuilder;

// The diagnostics program. It gathers what the session tells from its thread, and passes it to the window at a pace
// that people can follow.
class ZPlumbApp : public gui::Application {
 public:
  explicit ZPlumbApp(std::string profilePath);  // a relative one leads from the program's folder
  ~ZPlumbApp() override;

 private:
  bool OnInit() override;
  int OnExit() override;
  void RequestExit() override;
  void EndWithoutDisplay() override;
  void OnServiceKey(int keyCode) override;

  void OnNotice(const Notice& notice);
  void OnRefreshTimer(wxTimerEvent& event);
  void OnNotificationTimer(wxTimerEvent& event);
  void DumpLogs();
  void ShutDownTarn();
  void SaveAndEnd(int patience_s);
  void ShowErrorReport(const std::string& report, int patience_s = 0);
  std::string TakeErrorReport(int code);

  const std::string m_profilePath;
  std::unique_ptr<ZPlumbApplicationBuilder> m_builder;
  std::optional<wxTimer> m_refreshTimer, m_notificationTimer;
  PendingCodes m_pendingCodes;
  bool m_hasTreeChanged = false, m_isEnding = false;
};

}  // namespace plumb
