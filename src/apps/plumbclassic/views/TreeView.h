#pragma once

#include <wx/treebase.h>

#include <map>

#include "gui/diagnostics/TitledPane.h"
#include "legacy/tree/NetworkData.h"

class wxTreeCtrl;

namespace gui {
class Workspace;
}

namespace classic {

class ZPlumbClassicPropertiesView;

// The devices as a tree, in which they are chosen and renamed.
class ZPlumbClassicTreeView : public gui::TitledPane {
 public:
  // A name that is taken is refused with `complain`, which must not wait for the user.
  ZPlumbClassicTreeView(gui::Workspace& workspace, legacy::ZOstraNetworkData& network,
                        ZPlumbClassicPropertiesView& properties, std::function<void(const std::string&)> complain);

  void SetRootNode();
  void Clear();
  void OnNotify(legacy::ZOstraNodeData& node, legacy::NodeChange change);

 private:
  void Append(const wxTreeItemId& parent, legacy::ZOstraNodeData& node);
  void Forget(const wxTreeItemId& item);
  void ForgetChildren(const wxTreeItemId& item);
  void ListMarkers(const legacy::ZOstraPortData& port);
  legacy::ZOstraNodeData* FindNode(const wxTreeItemId& item) const;
  void OnEditEnd(wxTreeEvent& event);

  legacy::ZOstraNetworkData& m_network;
  ZPlumbClassicPropertiesView& m_properties;
  const std::function<void(const std::string&)> m_complain;
  wxTreeCtrl* m_tree;
  std::map<const legacy::ZOstraNodeData*, wxTreeItemId> m_items;
};

}  // namespace classic
