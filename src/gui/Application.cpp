#include "gui/Application.h"

#include <wx/dialog.h>
#include <wx/evtloop.h>
#include <wx/log.h>

#include <cstdlib>

#include "archive/CrashHandler.h"
#include "foundation/Logger.h"
#include "gui/LanguageCatalogue.h"
#include "gui/ServiceKeys.h"
#include "gui/content/Journal.h"

// Last: its macros have everyday names.
#include <X11/Xlib.h>

namespace gui {

Application::Application(Picture icon) : m_boxes(icon) { SetExitOnFrameDelete(false); }

Application::~Application() = default;

bool Application::Initialize(int& argumentCount, wxChar** arguments) {
  ZLogger::RegisterThreadName("GUI thread");
  // NOLINTNEXTLINE(clang-analyzer-cplusplus.NewDeleteLeaks): the toolkit owns it
  delete wxLog::SetActiveTarget(new wxLogStderr);  // else each complaint of the toolkit waits in a box for an answer
  wxLog::SetLogLevel(wxLOG_Warning);
  if (!wxApp::Initialize(argumentCount, arguments)) return false;
  XSetIOErrorHandler([](Display*) -> int { static_cast<Application*>(wxTheApp)->OnDisplayLost(); });
  return true;
}

int Application::OnRun() {
  Bind(wxEVT_END_SESSION, [this](wxCloseEvent&) { RequestExit(); });
  m_endRequests.emplace([this] { CallAfter([this] { RequestExit(); }); });
  const int exitCode = wxApp::OnRun();
  return m_hasFailedToStart ? 1 : exitCode;
}

int Application::OnExit() {
  m_endRequests.reset();
  m_languages.reset();
  return wxApp::OnExit();
}

void Application::RestoreLanguage(const std::string& catalogueName) {
  m_languages = std::make_unique<ZLanguageCatalogue>("../language", catalogueName, 0);
  m_languages->RestoreSelection();
}

// The box waits for the main loop, where a signal can end it too.
bool Application::FailStart(const wxString& reason) {
  m_hasFailedToStart = true;
  CallAfter([this, reason] {
    m_boxes.Alarm(_("Error"), reason);
    LeaveMainLoop();
  });
  return true;
}

void Application::CloseDialogs() {
  for (wxWindow* window : wxTopLevelWindows) {
    if (auto* dialog = dynamic_cast<wxDialog*>(window); dialog && dialog->IsModal()) dialog->EndModal(wxID_CANCEL);
  }
}

void Application::LeaveMainLoop() {
  CloseDialogs();
  GetMainLoop()->ScheduleExit();  // also from within the loop of a box
}

// A service key is taken here, because the toolkit would offer it again for each parent of the window. The reaction
// comes later, because a box that opened at once would get the same key.
int Application::FilterEvent(wxEvent& event) {
  if (event.GetEventType() != wxEVT_KEY_UP || m_boxes.IsOpen()) return Event_Skip;
  const int key = GetServiceKey(static_cast<wxKeyEvent&>(event));
  if (key != WXK_RETURN && (key < WXK_F1 || key > WXK_F12)) return Event_Skip;
  CallAfter([this, key] {
    if (!m_boxes.IsOpen()) OnServiceKey(key);
  });
  return Event_Processed;
}

void Application::OnAssertFailure(const wxChar* file, int line, const wxChar* function, const wxChar* condition,
                                  const wxChar* message) {
  Journal("Assertion", wxString::Format("%s:%d %s: %s. %s", file, line, function, condition, message).utf8_string());
}

// As at a log-off. The toolkit can neither go on nor tidy up.
void Application::OnDisplayLost() {
  EndWithoutDisplay();
  Journal("End", "The display has gone.");
  std::_Exit(0);
}

int Run(std::unique_ptr<Application> application, int argumentCount, char** arguments) {
  setenv("GTK_OVERLAY_SCROLLING", "0", 0);  // a scroll bar that hides does not tell that there is more to see
  platform::HoldEndRequests();
  InstallExceptionFilter();
  wxApp::SetInstance(application.release());  // the toolkit deletes it
  return wxEntry(argumentCount, arguments);
}

}  // namespace gui
