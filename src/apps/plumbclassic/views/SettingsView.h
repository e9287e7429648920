#pragma once

#include "gui/diagnostics/ScrolledView.h"
#include "legacy/tree/NetworkData.h"

class wxNotebook;
class wxRadioBox;

namespace classic {

class ZPlumbClassicSettingsPage;

// A page for each controller, with the settings that the next Init sends, or with those that it has.
class ZPlumbClassicSettingsView : public gui::ScrolledView {
 public:
  explicit ZPlumbClassicSettingsView(wxWindow* parent);

  const ZOstraCycleSettings* GetNewSettings() const;  // null when there is no page
  void SetNewSettings(const ZOstraCycleSettings& settings);
  void OnNotify(const legacy::ZOstraNodeData& node, legacy::NodeChange change);

 private:
  void OnControllerChanged(const legacy::ZOstraControllerData& controller, legacy::NodeChange change);
  void OnNetworkState(int state);
  void ShowCurrent(bool showsCurrent);
  void ShowPagesOrNotice();

  ZOstraCycleSettings m_newSettings;  // of all pages, also those to come
  wxNotebook* m_notebook;
  wxRadioBox* m_choice;
  std::vector<ZPlumbClassicSettingsPage*> m_pages;  // in the order of the controllers
};

}  // namespace classic
