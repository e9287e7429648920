/*
 * Shows the state of the server in the tray and turns clicks into commands. Counts are kept in a
 * StatusDisplay, from which UpdateTooltip derives icon and tooltip after each change, while
 * balloons carry passing messages. As long as the timer runs, the core counts as being created:
 * the first balloon is repeated, and a wish to exit is only remembered. ReportInitialisation ends
 * this state.
 */
#include "apps/tarn/TaskBarIcon.h"

#include <wx/settings.h>
#include <wx/translation.h>

#include "apps/tarn/Application.h"
#include "foundation/files/Programs.h"
#include "gui/Pictures.h"
#include "gui/Text.h"
#include "gui/content/Journal.h"
#include "platform/InstallationRoot.h"

namespace tarn {
namespace {

constexpr int balloon_s = 10;
constexpr int menuExit = 6020, menuAbout = 6021;  // the toolkit's own ids would add shortcut keys that do not work

wxString Describe(const Notice& notice) {
  const bool found = notice.kind == Notice::Found;
  switch (notice.what) {
    case Notice::Controller: return found ? _("Found new controller") : _("Lost communication with controller");
    case Notice::Camera: return found ? _("Found new camera") : _("Lost communication with camera");
    case Notice::Wand: return found ? _("Found new Wand") : _("Lost communication with Wand");
    default: return found ? _("Found new TesselProbe") : _("Lost communication with TesselProbe");
  }
}

}  // namespace

TarnWinOstraTaskBarIcon::TarnWinOstraTaskBarIcon(TarnWinApp& app)
    : m_app(app), m_balloon("Tarn", {}, nullptr, wxICON_INFORMATION) {
  m_menu.Append(menuAbout, _("&About Tarn"));
  m_menu.AppendSeparator();
  m_menu.Append(menuExit, _("E&xit"));
  Bind(
      wxEVT_MENU, [this](wxCommandEvent&) { m_app.ShowAbout(); }, menuAbout);
  Bind(
      wxEVT_MENU, [this](wxCommandEvent&) { OnMenuExit(); }, menuExit);
  Bind(wxEVT_TASKBAR_LEFT_DOWN, [this](wxTaskBarIconEvent&) { OnPress(); });
  Bind(wxEVT_TASKBAR_LEFT_DCLICK, [this](wxTaskBarIconEvent&) { StartPlumb(); });
  UpdateTooltip();

  const auto announce = [this] { ShowBalloon(_("Initialising system...")); };
  m_initialisingTimer.Bind(wxEVT_TIMER, [=](wxTimerEvent&) { announce(); });
  // 9999 ms, just less than the 10 s a balloon is asked to stay, so that the next one comes before
  // the last has gone.
  m_initialisingTimer.Start(balloon_s * 1000 - 1);
  announce();
}

void TarnWinOstraTaskBarIcon::ReportInitialisation(bool success) {
  ShowBalloon(success ? _("Initialisation complete.") : _("Initialisation failed."));
  m_initialisingTimer.Stop();
  // The flag is cleared before the question is asked, so one deferred exit leads to one question.
  if (std::exchange(m_isExitDeferred, false)) m_app.ConfirmExit();
}

void TarnWinOstraTaskBarIcon::SetErrorDisplay(bool on) {
  // Counts that arrive during an error are still stored, and appear as soon as the error display
  // is switched off.
  m_isError = on;
  UpdateTooltip();
}

void TarnWinOstraTaskBarIcon::ResetCounts() {
  m_status = {};
  UpdateTooltip();
}

void TarnWinOstraTaskBarIcon::OnNetworkCounts(int controllers, int cameras) {
  m_status.SetNetwork(controllers, cameras);
  UpdateTooltip();
}

void TarnWinOstraTaskBarIcon::OnProbeCounts(int wands, int tesselProbes) {
  m_status.SetProbes(wands, tesselProbes);
  UpdateTooltip();
}

void TarnWinOstraTaskBarIcon::OnChange(const Notice& notice) {
  if (!notice.text.empty()) ShowBalloon(Describe(notice) + ": " + FromBytes(notice.text));
}

// While the menu is open, the toolkit waits in a loop of its own until somebody has chosen something. Only this flag
// ends that loop.
void TarnWinOstraTaskBarIcon::CloseMenu() { m_menu.m_popupShown = false; }

void TarnWinOstraTaskBarIcon::OnMenuExit() {
  // The running timer stands for a core that is still being created. ReportInitialisation takes up
  // the exit later.
  m_isExitDeferred = m_initialisingTimer.IsRunning();
  if (!m_isExitDeferred) m_app.ConfirmExit();
}

// With GTK the toolkit tells of single presses only. Were they left to it, it would make a double click of each.
void TarnWinOstraTaskBarIcon::OnPress() {
  const int doubleClick_ms = wxSystemSettings::GetMetric(wxSYS_DCLICK_MSEC);
  if (m_sincePress && m_sincePress->GetElapsedMilliseconds() < doubleClick_ms) {
    // Forgetting the first press makes a third one start anew: with a limit of 400 ms, presses at
    // 0, 200 and 300 ms start the program once, at 200 ms.
    m_sincePress.reset();
    StartPlumb();
  } else {
    m_sincePress.emplace();
  }
}

void TarnWinOstraTaskBarIcon::StartPlumb() {
  platform::Process plumb;
  RunProgram("Plumb", {}, plumb, platform::GetProgramDirectory());
}

void TarnWinOstraTaskBarIcon::ShowBalloon(const wxString& text) {
  gui::Journal("Balloon", text.utf8_string());
  m_balloon.SetMessage(text);
  m_balloon.Show(balloon_s);
}

void TarnWinOstraTaskBarIcon::UpdateTooltip() {
  if (m_isError) {
    Show(gui::Draw(gui::Picture::TarnError), "Tarn Error.");
  } else {
    const int controllers = m_status.GetControllers();
    // The icon gets no more cameras than controllers: 2 controllers and 3 cameras are drawn as 2
    // and 2, while the tooltip still says 3 cameras.
    Show(gui::StatusIcon(controllers, std::min(controllers, m_status.GetCameras())), m_status.GetTooltip());
  }
}

void TarnWinOstraTaskBarIcon::Show(const wxBitmapBundle& icon, const wxString& tooltip) {
  SetIcon(icon, tooltip);
  // The icon is set each time, but an unchanged tooltip is not written to the journal again.
  if (tooltip != m_tooltip) gui::Journal("Tooltip", tooltip.utf8_string());
  m_tooltip = tooltip;
}

}  // namespace tarn
