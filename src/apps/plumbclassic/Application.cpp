/*
 * Starts the program, joins a session to the main window and ends both. OnInit loads the profiles,
 * makes the window, then the session and its observer, and starts a timer that polls the session.
 * The user's commands go from the window through Obey to the session; reports come back through
 * the Frontend methods. While m_pollTimer exists, the program has started and is not yet saved.
 * SaveAll resets it first, so a second way of ending finds nothing left to save.
 */
#include "apps/plumbclassic/Application.h"

#include "apps/plumbclassic/views/Ids.h"
#include "apps/plumbclassic/views/MainFrame.h"
#include "foundation/NanosecondTime.h"
#include "foundation/files/FileHandler.h"
#include "gui/Text.h"
#include "gui/content/Journal.h"
#include "legacy/CrashLog.h"
#include "legacy/Module.h"
#include "legacy/Profiles.h"
#include "legacy/tree/Translate.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "platform/Processes.h"

namespace classic {
namespace {

using legacy::Translate;

constexpr char uiProfilePath[] = "../settings/plumb_ui.xml", uiProfileName[] = "UIProfile";
constexpr char networkProfilePath[] = "../settings/plumb_network.xml";
constexpr char usualSettingsFile[] = "../settings/plumb_settings.lmx";
constexpr int farewell_s = 5;  // for a last box, when it was no person who ended the program

// OnServiceKey looks up the key here, asks with these texts and then calls the session's method.
// The texts are translated when the question is put, since the language is not yet known when this
// table is set up.
constexpr struct {
  int key;
  const char *caption, *pressed, *consequence;
  void (Session::*command)();
} serviceKeys[] = {
    {WXK_F3, "Shutdown Tarn", "You pressed CTRL+ALT+F3.\n", "This will shut Tarn down.\n", &Session::ShutDownDriver},
    {WXK_F8, ":: Start Controller FT Server ::", "You pressed CTRL+ALT+F8.\n",
     "This will start FT on the controller.\n", &Session::StartFileServerOfController},
    {WXK_F9, ":: Start Camera FT Server ::", "You pressed CTRL+ALT+F9.\n", "This will start FT on the camera.\n",
     &Session::StartFileServerOfCamera}};

}  // namespace

ZPlumbClassicApp::ZPlumbClassicApp(std::string settingsFile)
    : Application(gui::Picture::PlumbClassic), m_settingsArgument(std::move(settingsFile)) {}

ZPlumbClassicApp::~ZPlumbClassicApp() = default;

bool ZPlumbClassicApp::OnInit() {
  // This comes first, as the paths of the profiles and settings are relative to the program's
  // folder.
  ZFileHandler::ChangeToProgramDirectory();
  legacy::LoadProfile(uiProfilePath, uiProfileName, m_uiProfile);
  m_networkProfile.Load(networkProfilePath);
  // The language must be restored before the calls of Translate below, whose results go into the
  // network's name and the log.
  RestoreLanguage("plumb");
  Translate = TranslateToBytes;
  legacy::LoadErrorMessages();
  legacy::ZInstallSEHTranslator(Translate("Plumb Error"));

  m_network.SetName(Translate("Tarn"), false);
  m_frame = std::make_unique<ZPlumbClassicMainFrame>(
      m_uiProfile, m_network,
      ZPlumbClassicMainFrame::Actions{[this](Command command) { Obey(command); }, [this] { Start3DView(); },
                                      [this](const std::string& text) { ShowError(text); }});
  // The event is not skipped, so the toolkit does not destroy the window. It is still needed for
  // saving, and OnExit releases it.
  m_frame->Bind(wxEVT_CLOSE_WINDOW, [this](wxCloseEvent&) { SaveAndEnd(0); });
  // Losses are reported here and not at loading, because the log is part of the window.
  for (const char* path : {uiProfilePath, networkProfilePath}) {
    if (const std::string loss = legacy::ExplainLoss(path); !loss.empty())
      AppendLog(Translate("[Plumb] WARNING : ") + loss);
  }
  // Frontend is a private base, so the conversion has to be made within this class; emplace could
  // not do it.
  Frontend& frontend = *this;
  // The session is made while the observer's arguments are evaluated, and the observer gets a
  // reference to it. The window must exist by now, since ChooseSettingsFile may write to the log.
  m_observer.emplace(m_network, m_networkProfile, m_session.emplace(m_network, ChooseSettingsFile(), frontend),
                     frontend);

  // After a failure here there is no timer, so SaveAll writes nothing over the files.
  if (const std::string problem = m_session->LoadSettings(); !problem.empty()) return FailStart(FromBytes(problem));
  AppendLog(Translate("[Plumb] Looking for Tarn"));
  Bind(
      wxEVT_TIMER,
      [this](wxTimerEvent&) {
        m_session->Poll();
        // The timer fires once and is started again after the poll, so the pause counts from the
        // poll's end. It may have been reset during the poll if the program was ended meanwhile.
        if (m_pollTimer) m_pollTimer->StartOnce(Session::pollPause_ms);
      },
      id::PollTimer);
  return m_pollTimer.emplace(this, id::PollTimer).StartOnce(Session::pollPause_ms);
}

std::string ZPlumbClassicApp::ChooseSettingsFile() {
  if (m_settingsArgument.empty()) return usualSettingsFile;
  if (ZFileHandler::FileExists(m_settingsArgument)) return m_settingsArgument;
  AppendLog(Translate("[Plumb] WARNING : '") + m_settingsArgument + Translate("' not found. Normal settings file '") +
            usualSettingsFile + Translate("' will be loaded instead."));
  return usualSettingsFile;
}

// The session goes before the window, because its reports end up in m_frame.
int ZPlumbClassicApp::OnExit() {
  m_pollTimer.reset();
  m_session.reset();
  m_frame.reset();
  return Application::OnExit();
}

void ZPlumbClassicApp::Obey(Command command) {
  switch (command) {
    case Command::Init: return m_session->InitialiseByUser(m_frame->GetNewSettings());
    case Command::Start: return m_session->StartByUser();
    case Command::Stop: return m_session->StopByUser();
    case Command::Acknowledge: return m_session->AcknowledgeByUser();
  }
}

void ZPlumbClassicApp::OnServiceKey(int keyCode) {
  for (const auto& [key, caption, pressed, consequence, command] : serviceKeys) {
    if (key != keyCode || !m_session->IsConnected()) continue;
    const wxString question = wxGetTranslation(pressed) + wxGetTranslation(consequence) + _("Are you sure?");
    // The connection is checked again, as it may have been lost while the question was open.
    if (m_boxes.Ask(wxGetTranslation(caption), question, key == WXK_F3) && m_session->IsConnected())
      (*m_session.*command)();
  }
}

// One file name, and no shell.
void ZPlumbClassicApp::Start3DView() {
  const std::string program = platform::LocalProgramPath(m_uiProfile.command3DView);
  // The process is started only if the file exists. A missing file and a failed start, which
  // StartProcess reports by a value other than zero, lead to the same message.
  if (platform::Process viewer; !platform::IsFile(program) || StartProcess(program, {}, {}, viewer)) {
    ShowError(Translate("Could not find path to 3D View") + ": '" + m_uiProfile.command3DView + "'.");
  }
}

void ZPlumbClassicApp::RequestExit() { SaveAndEnd(farewell_s); }

// The patience is passed on to the box for a failed save: 0 when the window was closed, farewell_s
// when RequestExit was called.
void ZPlumbClassicApp::SaveAndEnd(int patience_s) {
  CloseDialogs();
  if (const std::string problem = SaveAll(); !problem.empty()) {
    AppendLog(problem);
    m_frame->Hide();
    m_boxes.Alarm(_("Error"), FromBytes(problem), patience_s);
  }
  LeaveMainLoop();
}

// A problem goes to the journal here, since no box can be shown.
void ZPlumbClassicApp::EndWithoutDisplay() {
  if (const std::string problem = SaveAll(); !problem.empty()) gui::Journal("Message", problem);
  m_session.reset();
}

std::string ZPlumbClassicApp::SaveAll() {
  if (!m_pollTimer) return "";
  // This stops the polling before anything is written, and makes a later call return at once with
  // an empty text.
  m_pollTimer.reset();
  m_frame->StoreLayout();
  legacy::SaveProfile(uiProfilePath, uiProfileName, m_uiProfile);
  m_networkProfile.Save(networkProfilePath);
  return m_session->SaveSettings(m_frame->GetNewSettings());
}

void ZPlumbClassicApp::AppendLog(const std::string& text) {
  m_frame->Log(FormatLocalTime("[%Y-%m-%d %H:%M:%S] ") + FromBytes(text));
}

// Later: a box within a command would hold up the polling for as long as it is open.
void ZPlumbClassicApp::ShowError(const std::string& text) {
  CallAfter([this, text] {
    // A box that was requested before the end is dropped if the saving has been done by the time
    // its turn comes.
    if (m_pollTimer) m_boxes.Alarm(_("Error"), FromBytes(text));
  });
}

bool ZPlumbClassicApp::AskForDriver(const std::string& address) {
  // Without the timer the answer is no, and no box opens.
  return m_pollTimer &&
         m_boxes.Ask(_("Multiple instances of Tarn found"), _("Do you want to connect to driver with IP ") + address);
}

void ZPlumbClassicApp::OnNodeChanged(legacy::ZOstraNodeData& node, legacy::NodeChange change) {
  m_frame->OnNodeChanged(node, change);
}
void ZPlumbClassicApp::ShowRootNode() { m_frame->ShowRootNode(); }
void ZPlumbClassicApp::ResetViews() { m_frame->ResetViews(); }
void ZPlumbClassicApp::SetControllerSettings(const ZOstraCycleSettings& settings) {
  m_frame->SetControllerSettings(settings);
}

}  // namespace classic
