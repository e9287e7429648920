#pragma once

#include <optional>

#include "apps/plumb/content/TreeItems.h"
#include "gui/diagnostics/TitledPane.h"

class wxTreeCtrl;
class wxTreeEvent;
class wxTreeItemId;

namespace gui {
class Workspace;
}

namespace plumb {

class ZPlumbPropertiesView;

// The server and its devices. The one that is selected is shown in the properties view; a double click brings that up.
class ZPlumbTreeView : public gui::TitledPane {
 public:
  ZPlumbTreeView(gui::Workspace& workspace, const PlumbTreeViewDataHolder& holder, ZPlumbPropertiesView& properties);

  void Rebuild();  // from what the holder has now: all is expanded, and the properties are the server's

 private:
  void AddChildren(const wxTreeItemId& parent, const TreeItem& item);
  void ShowProperties(const wxTreeEvent& event);

  const PlumbTreeViewDataHolder& m_holder;
  ZPlumbPropertiesView& m_properties;
  wxTreeCtrl* m_tree;
  std::optional<TreeItem> m_root;  // the control's items point into it
};

}  // namespace plumb
