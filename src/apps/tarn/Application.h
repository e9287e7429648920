#pragma once

#include <wx/app.h>

#include <memory>
#include <optional>
#include <string>

#include "apps/tarn/MessageBoxes.h"
#include "apps/tarn/Notice.h"
#include "platform/EndRequests.h"

class ZLanguageCatalogue;
namespace platform {
class SingleInstance;
}

namespace tarn {

class TarnWinAboutDialog;
class TarnWinOstraTaskBarIcon;
class TarnWinWorkerThread;

// The server's program: lives in the tray, and only reacts, to the worker thread on which all acquisition runs, to its
// menu, and to those who ask it to end.
class TarnWinApp : public wxApp {
 public:
  explicit TarnWinApp(platform::SingleInstance& instance);
  ~TarnWinApp() override;

  // For the tray's menu.
  void ConfirmExit();
  void ShowAbout();

 private:
  bool Initialize(int& argumentCount, wxChar** arguments) override;
  bool OnInit() override;
  int OnRun() override;
  int OnExit() override;
  void OnAssertFailure(const wxChar* file, int line, const wxChar* function, const wxChar* condition,
                       const wxChar* message) override;

  void OnNotice(const Notice& notice);
  void OnCoreCreationFailed(const std::string& errorCodes);
  void OnCoreFault(const std::string& report);
  void OnRemoteShutdown();
  void OnDumpKey();
  void Fail();
  void RequestExit();
  void StopWorker();

  platform::SingleInstance& m_instance;
  MessageBoxes m_boxes;
  std::unique_ptr<ZLanguageCatalogue> m_languages;
  TarnWinAboutDialog* m_aboutDialog = nullptr;  // the toolkit deletes it
  std::unique_ptr<TarnWinOstraTaskBarIcon> m_taskBarIcon;
  std::unique_ptr<TarnWinWorkerThread> m_worker;
  std::optional<platform::EndRequests> m_endRequests;
  std::string m_lastReport;
  bool m_hasFailed = false;
};

}  // namespace tarn
