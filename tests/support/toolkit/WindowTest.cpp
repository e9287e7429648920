/*
 * Starts the toolkit once per process on the shared display and gives each test a frame of its
 * own. No main loop runs: events are handled only while a test waits in Until.
 */
#include "support/toolkit/WindowTest.h"

#include <wx/app.h>
#include <wx/evtloop.h>
#include <wx/frame.h>

#include "support/Screen.h"

// NOLINTNEXTLINE(bugprone-reserved-identifier): the sanitizer asks for it by this name
extern "C" const char* __lsan_default_options() { return "print_suppressions=0:suppressions=" TOOLKIT_LEAKS; }

namespace support {
namespace {

// It stays to the end of the program, and of the display.
void StartToolkit() {
  if (wxTheApp) return;
  // The environment must be set before wxEntryStart, which opens the display.
  setenv("DISPLAY", GetDisplay().c_str(), 1);
  setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);
  setenv("NO_AT_BRIDGE", "1", 1);
  wxApp::SetInstance(new wxApp);
  static char name[] = "test", *arguments[] = {name, nullptr};
  int count = 1;
  if (!wxEntryStart(count, arguments)) throw std::runtime_error("no display");
  // Otherwise the toolkit would take the deletion of a test's frame, its last window, as a wish to
  // end the program.
  wxTheApp->SetExitOnFrameDelete(false);
  static auto* const loop = new wxEventLoop;
  wxEventLoopBase::SetActive(loop);
  wxSetAssertHandler(
      [](const wxString& file, int line, const wxString&, const wxString& condition, const wxString& message) {
        ADD_FAILURE() << file << ':' << line << ' ' << condition << message;
      });
}

}  // namespace

WindowTest::WindowTest() {
  StartToolkit();
  frame = new wxFrame(nullptr, wxID_ANY, "Test");
}

WindowTest::~WindowTest() { delete frame; }

bool WindowTest::Until(const std::function<bool()>& condition) {
  return Eventually([&] {
    // Pending events are handled before each check, so the condition sees their effects.
    wxYield();
    return condition();
  });
}

}  // namespace support
