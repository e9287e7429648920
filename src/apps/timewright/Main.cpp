/*
 * Starts the modules and then the application, which reads the saved settings and opens a single
 * window with them. Closing that window leads to RequestExit.
 */
#include "apps/timewright/Frame.h"
#include "archive/Module.h"
#include "gui/Application.h"

namespace timewright {
namespace {

// Nothing is saved at the end.
class TimewrightApp : public gui::Application {
 public:
  TimewrightApp() : Application(gui::Picture::Timewright) {}

 private:
  bool OnInit() override {
    TimingSettingsRecord record;
    record.Read();
    auto* frame = new TimewrightFrame(record, m_boxes);
    frame->Bind(wxEVT_CLOSE_WINDOW, [this](wxCloseEvent&) { RequestExit(); });
    frame->Show();
    SetTopWindow(frame);
    return true;
  }
  void RequestExit() override {
    // Dialogs go first, since a modal one runs an event loop of its own inside the main loop.
    CloseDialogs();
    LeaveMainLoop();
  }
  void EndWithoutDisplay() override {}
};

}  // namespace
}  // namespace timewright

int main(int argumentCount, char** arguments) {
  StartModules({&archiveModule});
  return gui::Run(std::make_unique<timewright::TimewrightApp>(), argumentCount, arguments);
}
