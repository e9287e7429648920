#pragma once

#include <wx/taskbar.h>
#include <wx/timer.h>

#include "apps/tarn/Notice.h"
#include "apps/tarn/StatusDisplay.h"

namespace tarn {

class TarnWinApp;

// The face of the server: an icon that counts controllers and cameras, a tooltip with the probes as well, balloons for
// whatever changes, and a menu. The server needs no tray, and whoever reads its output misses nothing.
class TarnWinOstraTaskBarIcon : public wxTaskBarIcon {
 public:
  explicit TarnWinOstraTaskBarIcon(TarnWinApp& app);

  void ReportInitialisation(bool success);
  void SetErrorDisplay(bool on);
  void ResetCounts();
  void OnNetworkCounts(int controllers, int cameras);
  void OnProbeCounts(int wands, int tesselProbes);
  void OnChange(const Notice& notice);  // something was found or lost

 private:
  wxMenu* CreatePopupMenu() override;
  void OnMenuExit();
  void StartPlumb();
  void ShowBalloon(const wxString& text);
  void UpdateTooltip();
  void Show(const wxBitmapBundle& icon, const wxString& tooltip);

  TarnWinApp& m_app;
  StatusDisplay m_status;
  wxString m_tooltip;
  wxTimer m_initialisingTimer;  // runs until the core has been created
  bool m_isError = false, m_isExitDeferred = false;
};

}  // namespace tarn
