#pragma once

#include <memory>
#include <string>

#include "apps/tarn/Notice.h"
#include "gui/Application.h"

namespace platform {
class SingleInstance;
}

namespace tarn {

class TarnWinAboutDialog;
class TarnWinOstraTaskBarIcon;
class TarnWinWorkerThread;

// The server's program: lives in the tray, and only reacts, to the worker thread on which all acquisition runs, to its
// menu, and to those who ask it to end.
class TarnWinApp : public gui::Application {
 public:
  explicit TarnWinApp(platform::SingleInstance& instance);
  ~TarnWinApp() override;

  // For the tray's menu.
  void ConfirmExit();
  void ShowAbout();

 private:
  bool OnInit() override;
  int OnRun() override;
  int OnExit() override;
  void RequestExit() override;
  void EndWithoutDisplay() override { StopWorker(); }

  void OnNotice(const Notice& notice);
  void OnCoreCreationFailed(const std::string& errorCodes);
  void OnCoreFault(const std::string& report);
  void OnRemoteShutdown();
  void OnDumpKey();
  void Fail();
  void StopWorker();

  platform::SingleInstance& m_instance;
  TarnWinAboutDialog* m_aboutDialog = nullptr;  // the toolkit deletes it
  std::unique_ptr<TarnWinOstraTaskBarIcon> m_taskBarIcon;
  std::unique_ptr<TarnWinWorkerThread> m_worker;
  std::string m_lastReport;
  bool m_hasFailed = false;
};

}  // namespace tarn
