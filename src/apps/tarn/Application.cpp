#include "apps/tarn/Application.h"

#include <wx/translation.h>

#include "apps/tarn/AboutDialog.h"
#include "apps/tarn/Devices.h"
#include "apps/tarn/TaskBarIcon.h"
#include "apps/tarn/WorkerThread.h"
#include "archive/CrashHandler.h"
#include "archive/LoggerDump.h"
#include "foundation/BuildTime.h"
#include "foundation/ErrorHandler.h"
#include "foundation/NanosecondTime.h"
#include "gui/Text.h"
#include "gui/VersionInfo.h"
#include "gui/content/Journal.h"
#include "platform/Crashes.h"
#include "platform/SingleInstance.h"

namespace tarn {
namespace {

constexpr char productName[] = "Tarn";
constexpr unsigned longestEnd_s = 30;  // for devices that do not come to rest
constexpr int farewell_s = 10;

std::string ApplicationName() { return _("Tarn for Windows").utf8_string() + " " + ZVersionInfo::GetFileVersion(); }

wxString FatalError() { return _("A fatal program error occurred.\nTarn will now exit."); }
wxString ErrorCaption() { return _("Tarn - Error"); }

}  // namespace

TarnWinApp::TarnWinApp(platform::SingleInstance& instance) : Application(gui::Picture::Tarn), m_instance(instance) {}
TarnWinApp::~TarnWinApp() = default;

bool TarnWinApp::OnInit() {
  RestoreLanguage("tarn");
  crashTexts = {productName, ErrorCaption().utf8_string(), FatalError().utf8_string()};

  // The worker thread starts before the windows are made, because clients wait for it. Its notices stay in the event
  // queue until the main loop runs.
  m_worker = std::make_unique<TarnWinWorkerThread>(ApplicationName(), MakeDeviceMakers(), [this](Notice notice) {
    CallAfter([this, notice = std::move(notice)] { OnNotice(notice); });
  });

  const wxString heading = wxString(productName) + " v" + ZVersionInfo::GetFullVersionText();
  m_aboutDialog = new TarnWinAboutDialog(heading, [this] { OnDumpKey(); });
  m_taskBarIcon = std::make_unique<TarnWinOstraTaskBarIcon>(*this);
  return true;
}

int TarnWinApp::OnRun() {
  const int result = Application::OnRun();
  return m_hasFailed ? 1 : result;
}

int TarnWinApp::OnExit() {
  StopWorker();
  m_taskBarIcon.reset();
  m_aboutDialog->Destroy();
  return Application::OnExit();
}

void TarnWinApp::OnNotice(const Notice& notice) {
  if (!m_worker) return;  // the program ends
  switch (notice.kind) {
    case Notice::CoreCreated: return m_taskBarIcon->ReportInitialisation(!m_hasFailed);
    case Notice::CoreCreationFailed: return OnCoreCreationFailed(notice.text);
    case Notice::CoreFault: return OnCoreFault(notice.text);
    case Notice::ToleratedFault: return gui::Journal("Fault", notice.text);
    case Notice::CoreRestarting: m_taskBarIcon->ResetCounts(); return m_taskBarIcon->SetErrorDisplay(true);
    case Notice::CoreRestarted: return m_taskBarIcon->SetErrorDisplay(false);
    case Notice::CoreRestartFailed: return Fail();
    case Notice::RemoteShutdown: return OnRemoteShutdown();
    case Notice::NetworkCounts: return m_taskBarIcon->OnNetworkCounts(notice.counts[0], notice.counts[1]);
    case Notice::ProbeCounts: return m_taskBarIcon->OnProbeCounts(notice.counts[0], notice.counts[1]);
    case Notice::Found:
    case Notice::Lost: return m_taskBarIcon->OnChange(notice);
  }
}

void TarnWinApp::OnCoreCreationFailed(const std::string& errorCodes) {
  StopWorker();
  m_taskBarIcon->SetErrorDisplay(true);
  m_boxes.Alarm(productName, _("A fatal program error occurred.\nError codes: ") + FromBytes(errorCodes));
  m_taskBarIcon->ReportInitialisation(false);
  Fail();
}

// A fault while the core was created: parts of the server would not work. So it ends, and whoever has started it can
// mend the cause.
void TarnWinApp::OnCoreFault(const std::string& report) {
  m_taskBarIcon->SetErrorDisplay(true);
  if (std::exchange(m_lastReport, report) == report) return;
  m_hasFailed = true;
  m_boxes.Alarm(ErrorCaption(), FromBytes(report));
  RequestExit();
}

void TarnWinApp::Fail() {
  m_hasFailed = true;
  StopWorker();
  m_boxes.Alarm(ErrorCaption(), FatalError());
  RequestExit();
}

// Perhaps nobody sits at this machine, so the message closes by itself. The worker is stopped first, so that another
// server can start while the message is still shown.
void TarnWinApp::OnRemoteShutdown() {
  StopWorker();
  m_boxes.Inform(productName, _("A remote application has requested Tarn to shut down.\nTarn will now exit."),
                 farewell_s);
  RequestExit();
}

void TarnWinApp::ConfirmExit() {
  if (m_boxes.Ask(productName, _("This will shut down Tarn. Are you sure?"), true)) RequestExit();
}

void TarnWinApp::ShowAbout() {
  m_aboutDialog->Centre();
  m_aboutDialog->Show();
  m_aboutDialog->Raise();
}

void TarnWinApp::OnDumpKey() {
  if (!m_boxes.Ask(productName, _("CTRL+ALT+ENTER pressed:\nMake core dump?"))) return;
  if (WriteBinary(FormatLocalTime("%Y-%m-%d_%H%M%S_Tarn.log"), ApplicationName(), GetBuildStamp())) {
    m_boxes.Alarm(ErrorCaption(), FromBytes(GetErrorHandler().GetErrorReport(-1)));
  } else {
    m_boxes.Inform(productName, _("Core dump complete."));
  }
}

void TarnWinApp::RequestExit() {
  StopWorker();
  m_taskBarIcon->CloseMenu();
  LeaveMainLoop();
}

void TarnWinApp::StopWorker() {
  if (!m_worker) return;
  platform::LimitLifetime(longestEnd_s);
  m_worker.reset();
  platform::LimitLifetime(0);
  m_instance.GiveUp();
}

}  // namespace tarn
