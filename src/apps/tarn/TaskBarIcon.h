#pragma once

#include <wx/menu.h>
#include <wx/notifmsg.h>
#include <wx/taskbar.h>
#include <wx/timer.h>

#include <optional>

#include "apps/tarn/Notice.h"
#include "apps/tarn/StatusDisplay.h"
#include "foundation/Stopwatch.h"

namespace tarn {

class TarnWinApp;

// The face of the server: an icon that counts controllers and cameras, a tooltip with the probes as well, balloons for
// whatever changes, and a menu. The server works without a tray too: all that is shown here is in its output too.
class TarnWinOstraTaskBarIcon : public wxTaskBarIcon {
 public:
  explicit TarnWinOstraTaskBarIcon(TarnWinApp& app);

  void ReportInitialisation(bool success);
  void SetErrorDisplay(bool on);
  void ResetCounts();
  void OnNetworkCounts(int controllers, int cameras);
  void OnProbeCounts(int wands, int tesselProbes);
  void OnChange(const Notice& notice);  // something was found or lost
  void CloseMenu();

 private:
  wxMenu* GetPopupMenu() override { return &m_menu; }
  void OnMenuExit();
  void OnPress();
  void StartPlumb();
  void ShowBalloon(const wxString& text);
  void UpdateTooltip();
  void Show(const wxBitmapBundle& icon, const wxString& tooltip);

  TarnWinApp& m_app;
  wxMenu m_menu;
  wxNotificationMessage m_balloon;  // each text takes the place of the one before
  StatusDisplay m_status;
  wxString m_tooltip;
  std::optional<ZStopwatch> m_sincePress;  // of a double click that may have begun
  wxTimer m_initialisingTimer;             // runs until the core has been created
  bool m_isError = false, m_isExitDeferred = false;
};

}  // namespace tarn
