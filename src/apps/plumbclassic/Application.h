#pragma once

#include <wx/timer.h>

#include <optional>

#include "apps/plumbclassic/content/Observer.h"
#include "apps/plumbclassic/content/States.h"
#include "apps/plumbclassic/content/UIProfile.h"
#include "gui/Application.h"

namespace classic {

class ZPlumbClassicMainFrame;

// The diagnostics program of the older camera driver. It joins the session to the window, all on one thread.
class ZPlumbClassicApp : public gui::Application, private Frontend {
 public:
  // A relative path leads from the program's folder; an empty one stands for the usual file.
  explicit ZPlumbClassicApp(std::string settingsFile);
  ~ZPlumbClassicApp() override;

 private:
  bool OnInit() override;
  int OnExit() override;
  void RequestExit() override;
  void EndWithoutDisplay() override;
  void OnServiceKey(int keyCode) override;

  void AppendLog(const std::string& text) override;
  void ShowError(const std::string& text) override;
  bool AskForDriver(const std::string& address) override;
  void OnNodeChanged(legacy::ZOstraNodeData& node, legacy::NodeChange change) override;
  void ShowRootNode() override;
  void ResetViews() override;
  void SetControllerSettings(const ZOstraCycleSettings& settings) override;

  std::string ChooseSettingsFile();
  void Obey(Command command);
  void Start3DView();
  void SaveAndEnd(int patience_s);
  std::string SaveAll();  // answers what has gone wrong, if anything

  const std::string m_settingsArgument;
  ZPlumbClassicUIProfile m_uiProfile;
  ZNetworkProfile m_networkProfile;
  legacy::ZOstraNetworkData m_network;
  std::unique_ptr<ZPlumbClassicMainFrame> m_frame;
  std::optional<Session> m_session;
  std::optional<ZPlumbClassicObserver> m_observer;
  std::optional<wxTimer> m_pollTimer;  // exists while there is something to save: from a good start to the end
};

}  // namespace classic
