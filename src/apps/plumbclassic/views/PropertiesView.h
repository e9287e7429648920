#pragma once

#include "apps/plumbclassic/content/Properties.h"
#include "gui/diagnostics/ScrolledView.h"

namespace classic {

// Shows the node that is selected in the tree view. When that node goes, the tree view sets null here.
class ZPlumbClassicPropertiesView : public gui::ScrolledView {
 public:
  explicit ZPlumbClassicPropertiesView(wxWindow* parent) : ScrolledView(parent) { SetNode(nullptr); }

  const legacy::ZOstraNodeData* GetNode() const { return m_node; }
  void SetNode(const legacy::ZOstraNodeData* node) {
    m_node = node;
    if (auto rows = ListProperties(node); rows != GetRows()) ShowRows(std::move(rows));
  }
  void OnNotify(legacy::NodeChange change) {
    if (change != legacy::NewCycle) SetNode(m_node);
  }

 private:
  const legacy::ZOstraNodeData* m_node = nullptr;
};

}  // namespace classic
