#pragma once

#include <wx/translation.h>

#include "apps/plumb/content/TreeItems.h"
#include "gui/diagnostics/ScrolledView.h"

namespace plumb {

// What is known of the device that is selected in the tree.
class ZPlumbPropertiesView : public gui::ScrolledView {
 public:
  explicit ZPlumbPropertiesView(wxWindow* parent) : ScrolledView(parent) { SetSelectedItem(nullptr); }

  // It keeps a copy: the item may go at any time.
  void SetSelectedItem(const TreeItem* item) {
    if (item) return ShowRows(item->properties);
    ShowNotice(_("No device selected."), _("Please select a device in the tree view."));
  }
};

}  // namespace plumb
