/*
 * Mirrors the network as a tree and passes the selected entry to the properties view. Rebuild
 * takes a copy of the holder's data, turns it into TreeItems in m_root and adds a control entry
 * for each of them. The entries carry references into m_root, so it must outlive them and stay
 * unchanged while they exist. Selecting or activating an entry follows that reference back to its
 * properties.
 */
#include "apps/plumb/views/TreeView.h"

#include <wx/treectrl.h>

#include "apps/plumb/views/Ids.h"
#include "apps/plumb/views/PropertiesView.h"
#include "foundation/Catalogue.h"
#include "gui/Pictures.h"
#include "gui/Style.h"
#include "gui/Text.h"
#include "gui/diagnostics/Workspace.h"

namespace {

constexpr struct {
  ErrorRow notifying{60002, Cascade, "ZPlumbTreeView::OnNotify: Error \n \t (ZPLUMBTREEVIEW_ONNOTIFY)"};
} error;

}  // namespace

extern const Catalogue plumbTreeViewCatalogue{error};

namespace plumb {
namespace {

using enum gui::Picture;

// Of the kinds of entries, from the first one that has an icon.
constexpr gui::Picture icons[] = {Tarn,         OstraController, OstraCamera, WandPort, NoWandPort,     TesselProbePort,
                                  StandardPort, SmartPort,       MirelCamera, RLMirel,  MirelController};
// The kinds count from one above the icons: kind 1 has picture 0. Kind 0 gives -1, which the tree
// control takes as no picture.
int IconOf(const TreeItem& item) { return static_cast<int>(item.kind) - 1; }

struct ZPlumbTreeItemData : wxTreeItemData {
  explicit ZPlumbTreeItemData(const TreeItem& shown) : item(shown) {}
  // A reference, not a copy: it holds for as long as m_root keeps the item.
  const TreeItem& item;
};

}  // namespace

ZPlumbTreeView::ZPlumbTreeView(gui::Workspace& workspace, const PlumbTreeViewDataHolder& holder,
                               ZPlumbPropertiesView& properties)
    : TitledPane(workspace.GetPaneParent(gui::Pane::Tree), id::TreePane, _("Z-Series Network"), id::CloseTree,
                 [&workspace] { workspace.ShowPane(gui::Pane::Tree, false); }),
      m_holder(holder),
      m_properties(properties),
      m_tree(new wxTreeCtrl(this, id::Tree, wxDefaultPosition, wxDefaultSize,
                            wxTR_HAS_BUTTONS | wxTR_NO_LINES | wxBORDER_THEME)) {
  wxVector<wxBitmapBundle> images;
  // The pictures must go in by the order of icons, since IconOf answers an index into this list.
  for (const gui::Picture icon : icons) images.push_back(Draw(icon, gui::Scaled(*this, 16)));
  m_tree->SetImages(images);
  SetContent(m_tree);

  Bind(wxEVT_TREE_SEL_CHANGED, [this](wxTreeEvent& event) { ShowProperties(event); });
  Bind(wxEVT_TREE_ITEM_ACTIVATED, [this, &workspace](wxTreeEvent& event) {
    ShowProperties(event);
    workspace.SelectView(gui::View::Properties);
  });
  Bind(wxEVT_TREE_ITEM_COLLAPSING, [this](wxTreeEvent& event) {
    // A veto keeps the root open; other entries can be collapsed.
    if (event.GetItem() == m_tree->GetRootItem()) event.Veto();
  });
}

void ZPlumbTreeView::Rebuild() {
  // The control is emptied before m_root is reset. The other way round, an event in between could
  // follow a reference to an item that is gone.
  m_tree->DeleteAllItems();
  m_root.reset();
  if (const auto data = m_holder.GetCopy()) {
    m_root = ListTreeItems(*data, TranslateToBytes);
    AddChildren(m_tree->AddRoot(FromBytes(m_root->label), IconOf(*m_root), -1, new ZPlumbTreeItemData(*m_root)),
                *m_root);
    m_tree->ExpandAll();
  }
  // Without data m_root is empty, and null makes the properties view show its notice.
  m_properties.SetSelectedItem(m_root ? &*m_root : nullptr);
}

void ZPlumbTreeView::AddChildren(const wxTreeItemId& parent, const TreeItem& item) {
  for (const TreeItem& child : item.children) {
    AddChildren(m_tree->AppendItem(parent, FromBytes(child.label), IconOf(child), -1, new ZPlumbTreeItemData(child)),
                child);
  }
}

void ZPlumbTreeView::ShowProperties(const wxTreeEvent& event) {
  // A selection event may come without a valid entry, for which there would be no data to look up.
  if (!event.GetItem().IsOk()) return;
  // The cast relies on Rebuild and AddChildren, which give each entry a ZPlumbTreeItemData.
  m_properties.SetSelectedItem(&static_cast<ZPlumbTreeItemData*>(m_tree->GetItemData(event.GetItem()))->item);
}

}  // namespace plumb
