#pragma once

#include <wx/app.h>

#include <memory>
#include <optional>
#include <string>

#include "gui/MessageBoxes.h"
#include "platform/EndRequests.h"

class ZLanguageCatalogue;

namespace gui {

// What all programs with windows do alike. Complaints of the toolkit go to the output and wait for nobody; a signal,
// the end of the session and the loss of the display all end the program in order. Closing a window does not end it.
class Application : public wxApp {
 public:
  ~Application() override;

 protected:
  explicit Application(Picture icon);

  // Called when somebody wants the program to end: at any time after OnInit, also while a box is open. At the end it
  // has to call LeaveMainLoop.
  virtual void RequestExit() = 0;
  // Stops what runs and saves what must be kept. It may come in the middle of any call to the toolkit, and must not
  // touch a window. The program then ends with 0.
  virtual void EndWithoutDisplay() = 0;
  // Enter or a function key was released while Ctrl and Alt were held, and no box is open. It may open one.
  virtual void OnServiceKey(int /*keyCode*/) {}

  void RestoreLanguage(const std::string& catalogueName);
  // The last line of an OnInit that cannot go on: the program tells why, and ends with 1.
  bool FailStart(const wxString& reason);
  void CloseDialogs();  // all that wait for an answer
  void LeaveMainLoop();

  int OnRun() override;
  int OnExit() override;

  MessageBoxes m_boxes;

 private:
  bool Initialize(int& argumentCount, wxChar** arguments) override;
  int FilterEvent(wxEvent& event) override;
  void OnAssertFailure(const wxChar* file, int line, const wxChar* function, const wxChar* condition,
                       const wxChar* message) override;
  [[noreturn]] void OnDisplayLost();

  bool m_hasFailedToStart = false;
  std::unique_ptr<ZLanguageCatalogue> m_languages;
  std::optional<platform::EndRequests> m_endRequests;
};

// The last line of a program's main, which has no other thread yet: what needs no window comes before it, because the
// toolkit ends a program that has no display. Installs the crash handler.
int Run(std::unique_ptr<Application> application, int argumentCount, char** arguments);

}  // namespace gui
