/*
 * Starts the program, carries the session's notices to the window and ends both in order. Notices
 * are queued into the main loop, so the pending flag and codes are touched by the main thread
 * alone and need no lock. Two timers then empty them, the tree every 500 ms and the measurements
 * every 100 ms. The builder has to exist before the timers start and outlive them, as their
 * handlers use it unchecked.
 */
#include "apps/plumb/Application.h"

#include <wx/translation.h>

#include "apps/plumb/ApplicationBuilder.h"
#include "apps/plumb/views/Ids.h"
#include "apps/plumb/views/MainFrame.h"
#include "archive/CrashHandler.h"
#include "archive/LoggerDump.h"
#include "foundation/BuildTime.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "foundation/files/FileHandler.h"
#include "gui/Text.h"
#include "gui/content/Journal.h"

namespace plumb {
namespace {

constexpr char versionText[] = "Plumb v3.1.31.46243";
constexpr int refreshPeriod_ms = 500, notificationPeriod_ms = 100;
constexpr int farewell_s = 5;  // for a last box, when it was no person who ended the program

}  // namespace

ZPlumbApp::ZPlumbApp(std::string profilePath)
    : Application(gui::Picture::Plumb), m_profilePath(std::move(profilePath)) {}
ZPlumbApp::~ZPlumbApp() = default;

bool ZPlumbApp::OnInit() {
  // This comes first because a relative profile path is resolved from the program's folder.
  ZFileHandler::ChangeToProgramDirectory();
  GetErrorHandler().LoadMessageMap(messageMapConfiguration);
  RestoreLanguage("plumb");
  // The texts are translated after RestoreLanguage and stored, so that a crash finds them ready.
  crashTexts = {"Plumb crash dump", TranslateToBytes("Plumb Error"),
                TranslateToBytes("A fatal error has occurred, Plumb will be exit now.")};

  m_builder = std::make_unique<ZPlumbApplicationBuilder>(m_profilePath);
  // The session calls this from its own thread. CallAfter moves the notice into an event that the
  // main loop handles later.
  const auto post = [this](Notice notice) { CallAfter([this, notice = std::move(notice)] { OnNotice(notice); }); };
  if (const int code = m_builder->BuildApplication(versionText, {TranslateToBytes, post})) {
    // The report is taken at once but shown only when the main loop runs. The program goes on, as
    // it is complete even without its profile.
    CallAfter([this, report = TakeErrorReport(code)] { ShowErrorReport(report); });
  }
  // The handler does not skip the event, so wxWidgets does not destroy the frame, which belongs to
  // the builder.
  m_builder->GetMainFrame().Bind(wxEVT_CLOSE_WINDOW, [this](wxCloseEvent&) { SaveAndEnd(0); });

  Bind(wxEVT_TIMER, &ZPlumbApp::OnRefreshTimer, this, id::RefreshTimer);
  Bind(wxEVT_TIMER, &ZPlumbApp::OnNotificationTimer, this, id::NotificationTimer);
  m_refreshTimer.emplace(this, id::RefreshTimer).Start(refreshPeriod_ms);
  m_notificationTimer.emplace(this, id::NotificationTimer).Start(notificationPeriod_ms);
  return true;
}

int ZPlumbApp::OnExit() {
  // The timers go before the builder, since a tick after it would reach a window that is gone.
  // Notices still in the queue are stopped by the check in OnNotice.
  m_refreshTimer.reset();
  m_notificationTimer.reset();
  m_builder.reset();
  return Application::OnExit();
}

void ZPlumbApp::OnNotice(const Notice& notice) {
  if (!m_builder) return;  // the program ends
  switch (notice.kind) {
    case Notice::LogLine: return m_builder->GetMainFrame().Log(FromBytes(notice.text));
    // Ten changes between two ticks lead to one refresh.
    case Notice::TreeChanged: m_hasTreeChanged = true; return;
    case Notice::Measurement: return m_pendingCodes.Add(notice.code);
    case Notice::WorkerStopped: return LeaveMainLoop();
  }
}

void ZPlumbApp::OnRefreshTimer(wxTimerEvent&) {
  if (std::exchange(m_hasTreeChanged, false)) m_builder->GetMainFrame().RefreshTreeAndProperties();
}

void ZPlumbApp::OnNotificationTimer(wxTimerEvent&) {
  for (const MeasurementCode code : m_pendingCodes.Take()) m_builder->GetMainFrame().NotifyViews(code);
}

void ZPlumbApp::OnServiceKey(int keyCode) {
  if (keyCode == WXK_RETURN) DumpLogs();
  if (keyCode == WXK_F3) ShutDownTarn();
}

void ZPlumbApp::DumpLogs() {
  const wxString text = _("You pressed CTRL+ALT+Enter.\n") + _("This will make a dump of Plumb and Tarn.");
  if (!m_boxes.Warn(_("Plumb"), text)) return;
  m_builder->GetWorkerThread().RequestTarnLogDump();
  if (const int code = WriteBinary("PlumbLogDump.log", "Plumb", GetBuildStamp()))
    ShowErrorReport(TakeErrorReport(code));
}

void ZPlumbApp::ShutDownTarn() {
  const wxString text = _("You pressed CTRL+ALT+F3.\n") + _("This will shut Tarn down.\n") + _("Are you sure?");
  if (m_boxes.Ask(_("Shutdown Tarn"), text, true)) m_builder->GetWorkerThread().ShutDownTarn();
}

void ZPlumbApp::RequestExit() { SaveAndEnd(farewell_s); }

// The window goes first: the session may take its time.
void ZPlumbApp::SaveAndEnd(int patience_s) {
  CloseDialogs();
  // A second call, such as a request to exit after the window was closed, must not save again; it
  // only leaves the main loop.
  if (!std::exchange(m_isEnding, true)) {
    const int code = m_builder->SaveUIProfile();
    m_builder->GetMainFrame().Hide();
    if (code) ShowErrorReport(TakeErrorReport(code), patience_s);
  }
  LeaveMainLoop();
}

void ZPlumbApp::EndWithoutDisplay() {
  // The notification timer is made last in OnInit and reset before the builder in OnExit, so while
  // it exists the builder and its window do too.
  if (!m_notificationTimer || m_isEnding) return;  // there is no window yet, or its layout is saved
  // With no display to rely on, a failure goes to the journal and not into a box.
  if (const int code = m_builder->SaveUIProfile()) gui::Journal("Message", TakeErrorReport(code));
}

std::string ZPlumbApp::TakeErrorReport(int code) {
  Dismiss(code, this);
  return GetErrorHandler().GetErrorReport(-1);
}

void ZPlumbApp::ShowErrorReport(const std::string& report, int patience_s) {
  m_boxes.Alarm(_("Plumb Error"), FromBytes(report), patience_s);
}

}  // namespace plumb
