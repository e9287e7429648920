#pragma once

#include <wx/frame.h>

#include <functional>

#include "apps/plumbclassic/content/States.h"
#include "gui/diagnostics/NormalGeometry.h"
#include "legacy/tree/NetworkData.h"

namespace gui {
class MessageLog;
class Workspace;
}  // namespace gui

namespace classic {

class NetworkView;
class ZPlumbClassicCommandBar;
class ZPlumbClassicPropertiesView;
class ZPlumbClassicSettingsView;
class ZPlumbClassicTreeView;
class ZPlumbClassicUIProfile;

// PlumbClassic's one window: the commands, the tree, the log and one of four views.
class ZPlumbClassicMainFrame : public wxFrame {
 public:
  struct Actions {
    std::function<void(Command)> command;
    std::function<void()> start3DView;
    std::function<void(const std::string&)> complain;
  };

  // Laid out as the profile says, and shown. Both that and the network have to outlive it.
  ZPlumbClassicMainFrame(ZPlumbClassicUIProfile& profile, legacy::ZOstraNetworkData& network, const Actions& actions);

  void Log(const wxString& line);
  void OnNodeChanged(legacy::ZOstraNodeData& node, legacy::NodeChange change);
  void ShowRootNode();
  void ResetViews();

  // These two ask nothing of the display.
  const ZOstraCycleSettings* GetNewSettings() const;  // null when there is no controller
  void StoreLayout();                                 // in the profile
  void SetControllerSettings(const ZOstraCycleSettings& settings);

 private:
  void CreateViews(legacy::ZOstraNetworkData& network, const Actions& actions);
  void CreateMenus();
  void RestoreLayout();
  void FollowState(int state);
  void ShowAbout();

  ZPlumbClassicUIProfile& m_profile;
  gui::NormalGeometry m_geometry{*this};
  ZPlumbClassicCommandBar* m_commandBar;
  gui::Workspace* m_workspace = nullptr;
  gui::MessageLog* m_log = nullptr;
  ZPlumbClassicTreeView* m_treeView = nullptr;
  ZPlumbClassicPropertiesView* m_propertiesView = nullptr;
  ZPlumbClassicSettingsView* m_settingsView = nullptr;
  NetworkView *m_positionsView = nullptr, *m_qualityView = nullptr;
};

}  // namespace classic
