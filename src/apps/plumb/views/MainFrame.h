#pragma once

#include <wx/frame.h>

#include <array>

#include "apps/plumb/content/UIProfile.h"
#include "apps/plumb/session/Frontend.h"
#include "gui/diagnostics/NormalGeometry.h"

namespace gui {
class MessageLog;
class Workspace;
}  // namespace gui

namespace plumb {

class MeasurementView;
class PlumbTreeViewDataHolder;
class ZCameraMeasurementDataList;
class ZPlumbTreeView;

// Plumb's one window. In simple mode it shows the markers' discs and nothing else; in expert mode the tree, the log and
// one of four views. Each mode has a place of its own on the screen.
class ZPlumbMainFrame : public wxFrame {
 public:
  // Laid out as the profile says, and shown. All that it is given has to outlive it.
  ZPlumbMainFrame(ZPlumbUIProfile& profile, const wxString& title, const PlumbTreeViewDataHolder& tree,
                  const ZCameraMeasurementDataList& records);

  void Log(const wxString& line);
  void RefreshTreeAndProperties();
  void NotifyViews(MeasurementCode code);

  void StoreLayout();  // in the profile; it asks nothing of the display

 private:
  void CreateMenus();
  void CreateViews(const PlumbTreeViewDataHolder& tree, const ZCameraMeasurementDataList& records);
  void RestorePanes();
  void SetMode(Mode mode);
  void ToggleMode();
  void ShowAbout();

  ZPlumbUIProfile& m_profile;
  gui::NormalGeometry m_geometry{*this};
  wxMenu* m_viewMenu = nullptr;
  gui::Workspace* m_workspace = nullptr;
  gui::MessageLog* m_log = nullptr;
  ZPlumbTreeView* m_treeView = nullptr;
  MeasurementView* m_simpleView = nullptr;
  std::array<MeasurementView*, 4> m_measurementViews{};
};

}  // namespace plumb
