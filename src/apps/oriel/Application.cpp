/*
 * Starts the viewer, polls its session from a timer and shuts it down. OnInit restores language
 * and profile, checks arguments and display, and only then builds the window, the session and the
 * observer that hands tree changes to the window. Both ways of ending save the profile, which
 * takes its geometry from the window, so the window must still exist at that point.
 */
#include "apps/oriel/Application.h"

#include <wx/glcanvas.h>

#include "apps/oriel/MainFrame.h"
#include "gui/Text.h"
#include "gui/content/Journal.h"
#include "legacy/CrashLog.h"
#include "legacy/Module.h"
#include "legacy/Profiles.h"
#include "legacy/tree/Translate.h"

namespace oriel {
namespace {

constexpr char profilePath[] = "../settings/oriel_ui.xml", profileName[] = "UIProfile";

}  // namespace

ZOrielApp::ZOrielApp(std::vector<std::string> arguments)
    : Application(gui::Picture::Oriel), m_arguments(std::move(arguments)) {}

ZOrielApp::~ZOrielApp() = default;

bool ZOrielApp::OnInit() {
  RestoreLanguage("oriel");
  legacy::Translate = TranslateToBytes;
  legacy::LoadErrorMessages();
  legacy::ZInstallSEHTranslator(TranslateToBytes("Oriel Error"));
  legacy::LoadProfile(profilePath, profileName, m_profile);
  if (const std::string loss = legacy::ExplainLoss(profilePath); !loss.empty()) gui::Journal("Message", loss);

  DynamicReference reference;
  const std::string problem =
      m_arguments.size() == 2 ? ReadDynamicReference(m_arguments[0], m_arguments[1], reference) : "";
  if (!problem.empty()) return FailStart(FromBytes(problem));
  if (!wxGLCanvas::IsDisplaySupported(nullptr)) return FailStart(_("This display cannot show OpenGL."));

  m_network.SetName(TranslateToBytes("Tarn"), false);
  m_frame = std::make_unique<ZOrielMainFrame>(m_profile, m_network, std::move(reference));
  // The event is not skipped, so wxWidgets does not destroy the frame itself; m_frame stays its
  // owner and the geometry can still be saved.
  m_frame->Bind(wxEVT_CLOSE_WINDOW, [this](wxCloseEvent&) { RequestExit(); });
  m_observer.emplace(m_network, m_session.emplace(m_network),
                     std::bind_front(&ZOrielMainFrame::OnTreeNotification, m_frame.get()));
  m_pollTimer.emplace().Bind(wxEVT_TIMER, [this](wxTimerEvent&) {
    // The timer runs once per start, so the pause begins only after Poll has returned. RequestExit
    // may have emptied m_pollTimer by then.
    m_session->Poll();
    if (m_pollTimer) m_pollTimer->StartOnce(Session::pollPause_ms);
  });
  return m_pollTimer->StartOnce(Session::pollPause_ms);
}

int ZOrielApp::OnExit() {
  m_session.reset();
  m_frame.reset();
  return Application::OnExit();
}

void ZOrielApp::RequestExit() {
  m_pollTimer.reset();
  SaveUIProfile();
  LeaveMainLoop();
}

void ZOrielApp::EndWithoutDisplay() {
  SaveUIProfile();
  m_session.reset();
}

void ZOrielApp::SaveUIProfile() {
  // Without a window, as after a failed start, the stored profile stays as it was.
  if (!m_frame) return;
  m_frame->StoreGeometry(m_profile);
  legacy::SaveProfile(profilePath, profileName, m_profile);
}

}  // namespace oriel
