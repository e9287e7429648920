#include "archive/ArchiveXML.h"
#include "gui/Application.h"
#include "services/wand/line/Module.h"
#include "tools/probesettings/Dialog.h"

namespace {

class COstraProbeSettingsApp : public gui::Application {
 public:
  COstraProbeSettingsApp() : Application(gui::Picture::WandPort) {}

 private:
  bool OnInit() override {
    CallAfter([this] {
      if (const char* failure = InitInstance()) m_boxes.Alarm("Error", wxString(failure) + probeSerialSettingsFile);
      LeaveMainLoop();
    });
    return true;
  }

  // Answers what has failed, or null.
  const char* InitInstance() {
    ZArchiveXML archive(probeSerialSettingsFile);
    ZProbeSerialSettings settings;
    if (archive.Open(false)) return "Failed to open settings file ";
    archive.ReadObject(probeSerialSettingsObject, settings);  // what is missing keeps its default
    COstraProbeSettingsDlg(settings, m_boxes).ShowModal();
    if (archive.WriteObject(probeSerialSettingsObject, settings)) return "Failed to write settings to file ";
    return archive.Close() ? "Failed to close the file " : nullptr;
  }

  void RequestExit() override { LeaveMainLoop(); }
  void EndWithoutDisplay() override {}
};

}  // namespace

int main(int argumentCount, char** arguments) {
  StartModules({&wandLineModule});
  return gui::Run(std::make_unique<COstraProbeSettingsApp>(), argumentCount, arguments);
}
