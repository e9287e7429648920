/*
 * Mirrors the network's nodes in a tree control and passes the chosen one to the properties view.
 * Two links tie node and item together: m_items leads from node to item, and the item's data leads
 * back. Notifications change the tree through Append, Forget and ListMarkers, while events of the
 * control find their node through FindNode. Forget cuts both links and must run before the control
 * deletes an item, because deletion can itself send selection events. SetRootNode comes first,
 * since a node is only added below a parent that m_items knows.
 */
#include "apps/plumbclassic/views/TreeView.h"

#include <wx/treectrl.h>

#include "apps/plumbclassic/views/Ids.h"
#include "apps/plumbclassic/views/PropertiesView.h"
#include "foundation/Catalogue.h"
#include "gui/Pictures.h"
#include "gui/Style.h"
#include "gui/Text.h"
#include "gui/diagnostics/Workspace.h"

namespace classic {
namespace {

using namespace legacy;
using gui::Picture;

constexpr struct {
  ErrorRow notifying{60002, Cascade, "ZPlumbTreeView::OnNotify: Error \n \t (ZPLUMBTREEVIEW_ONNOTIFY)"};
} error;

// In the order of the types of nodes.
constexpr Picture icons[] = {Picture::Tarn,         Picture::OstraController, Picture::OstraCamera, Picture::WandPort,
                             Picture::StandardPort, Picture::SmartPort,       Picture::Marker};

// The types count from 1 and the array from 0: type 3 gives index 2, which is
// Picture::OstraCamera.
int IconOf(const ZOstraNodeData& node) { return static_cast<int>(node.GetType()) - 1; }

struct ZPlumbClassicTreeItemData : wxTreeItemData {
  explicit ZPlumbClassicTreeItemData(ZOstraNodeData& shown) : node(&shown) {}
  ZOstraNodeData* node;  // null once that is gone
};

}  // namespace

// A const at namespace scope is local to its file unless it is declared extern.
extern const Catalogue treeViewCatalogue{error};

ZPlumbClassicTreeView::ZPlumbClassicTreeView(gui::Workspace& workspace, ZOstraNetworkData& network,
                                             ZPlumbClassicPropertiesView& properties,
                                             std::function<void(const std::string&)> complain)
    : TitledPane(workspace.GetPaneParent(gui::Pane::Tree), id::TreePane, _("Halden Network"), id::CloseTree,
                 std::bind_front(&gui::Workspace::ShowPane, &workspace, gui::Pane::Tree, false)),
      m_network(network),
      m_properties(properties),
      m_complain(std::move(complain)),
      m_tree(new wxTreeCtrl(this, id::Tree, wxDefaultPosition, wxDefaultSize,
                            wxTR_HAS_BUTTONS | wxTR_EDIT_LABELS | wxTR_NO_LINES | wxBORDER_THEME)) {
  SetContent(m_tree);
  wxVector<wxBitmapBundle> images;
  for (const Picture icon : icons) images.push_back(Draw(icon, gui::Scaled(*this, 16)));
  m_tree->SetImages(images);

  const auto choose = [this](wxTreeEvent& event) { m_properties.SetNode(FindNode(event.GetItem())); };
  const auto refuseForRoot = [this](wxTreeEvent& event) {
    if (event.GetItem() == m_tree->GetRootItem()) event.Veto();
  };
  Bind(wxEVT_TREE_SEL_CHANGED, choose);
  // Chooses again, because activating an item that is already selected brings no change of
  // selection, and SetRootNode may have given the properties view another node meanwhile.
  Bind(wxEVT_TREE_ITEM_ACTIVATED, [choose, &workspace](wxTreeEvent& event) {
    choose(event);
    workspace.SelectView(gui::View::Properties);
  });
  Bind(wxEVT_TREE_ITEM_COLLAPSING, refuseForRoot);
  Bind(wxEVT_TREE_BEGIN_LABEL_EDIT, refuseForRoot);
  Bind(wxEVT_TREE_END_LABEL_EDIT, &ZPlumbClassicTreeView::OnEditEnd, this);
  Bind(wxEVT_TREE_KEY_DOWN, [this](wxTreeEvent& event) {
    // For the root, this ends in refuseForRoot like any other attempt to edit its label.
    if (event.GetKeyCode() == WXK_F2 && m_tree->GetSelection().IsOk()) m_tree->EditLabel(m_tree->GetSelection());
    event.Skip();
  });
}

void ZPlumbClassicTreeView::SetRootNode() {
  // A root that is still there is kept, and only the properties view returns to the network. After
  // Clear the map is empty, so a new root is made.
  if (m_items.empty()) {
    m_items[&m_network] = m_tree->AddRoot(FromBytes(m_network.GetName()), IconOf(m_network), -1,
                                          new ZPlumbClassicTreeItemData(m_network));
  }
  m_properties.SetNode(&m_network);
}

void ZPlumbClassicTreeView::Clear() {
  // Forgetting the root forgets all items below it too, which leaves m_items empty.
  if (!m_items.empty()) Forget(m_tree->GetRootItem());
  m_tree->DeleteAllItems();
}

void ZPlumbClassicTreeView::OnNotify(ZOstraNodeData& node, NodeChange change) {
  // A new node has no item yet, so its parent is looked up instead. Nodes whose item or parent is
  // not in the tree are ignored.
  const auto found = m_items.find(change == NodeAdded ? node.GetParent() : &node);
  if (found == m_items.end()) return;
  // A copy, not a reference: Forget erases the map entry, and the item is still needed afterwards
  // to delete it.
  const wxTreeItemId item = found->second;
  switch (change) {
    case NodeAdded: return Append(item, node);
    case NodeLeaving: Forget(item); return m_tree->Delete(item);
    case NameChanged: return m_tree->SetItemText(item, FromBytes(node.GetName()));
    case MarkersChanged: return ListMarkers(static_cast<ZOstraPortData&>(node));
    case CompositionChanged:  // of a controller: its ports announce only their markers
      if (node.GetType() != NodeType::Controller) return;
      // Treats each port as if it had announced a new name, which fetches its text afresh.
      for (ZOstraPortData& port : static_cast<ZOstraControllerData&>(node).GetPorts()) OnNotify(port, NameChanged);
      return;
    default: return;
  }
}

void ZPlumbClassicTreeView::Append(const wxTreeItemId& parent, ZOstraNodeData& node) {
  m_items[&node] =
      m_tree->AppendItem(parent, FromBytes(node.GetName()), IconOf(node), -1, new ZPlumbClassicTreeItemData(node));
  // Markers do not open their port, so a port with many of them does not unfold by itself.
  if (node.GetType() != NodeType::Marker) m_tree->Expand(parent);  // every device can be seen
}

// Its node may be deleted already, and the toolkit still sends events while it removes the item.
void ZPlumbClassicTreeView::Forget(const wxTreeItemId& item) {
  // The children go first, while their items can still be reached from this one.
  ForgetChildren(item);
  const ZOstraNodeData* const node =
      std::exchange(static_cast<ZPlumbClassicTreeItemData*>(m_tree->GetItemData(item))->node, nullptr);
  // From here on the pointer serves only as a key and for comparison; it is never dereferenced.
  m_items.erase(node);
  if (node == m_properties.GetNode()) m_properties.SetNode(nullptr);
}

void ZPlumbClassicTreeView::ForgetChildren(const wxTreeItemId& item) {
  wxTreeItemIdValue place;
  // Walking on is possible because Forget leaves the items themselves in the control.
  for (auto child = m_tree->GetFirstChild(item, place); child.IsOk(); child = m_tree->GetNextChild(item, place))
    Forget(child);
}

void ZPlumbClassicTreeView::ListMarkers(const ZOstraPortData& port) {
  // OnNotify has already found this port in the map, so at() does not throw here.
  const wxTreeItemId item = m_items.at(&port);
  // The list is rebuilt as a whole. If the properties view shows one of the old markers, it loses
  // its node here, even if that marker is listed again.
  ForgetChildren(item);
  m_tree->DeleteChildren(item);
  for (const auto& marker : port.GetMarkers()) Append(item, *marker);
}

ZOstraNodeData* ZPlumbClassicTreeView::FindNode(const wxTreeItemId& item) const {
  return item.IsOk() ? static_cast<ZPlumbClassicTreeItemData*>(m_tree->GetItemData(item))->node : nullptr;
}

void ZPlumbClassicTreeView::OnEditEnd(wxTreeEvent& event) {
  ZOstraNodeData* const node = FindNode(event.GetItem());
  // Returning without a veto accepts the text. An unchanged name must leave here, before the
  // search through the network to which this node itself belongs.
  if (!node || event.IsEditCancelled() || event.GetLabel() == FromBytes(node->GetName())) return;
  // Blanks are stripped only for this test; a name that passes keeps those around it.
  if (event.GetLabel().Strip(wxString::both).empty()) return event.Veto();
  const std::string name = event.GetLabel().utf8_string();
  if (!m_network.NameExists(name)) return node->SetName(name, true);
  // The veto restores the old label.
  event.Veto();
  m_complain("'" + name + "'\n" + TranslateToBytes("This name already exists. Choose a unique name."));
}

}  // namespace classic
