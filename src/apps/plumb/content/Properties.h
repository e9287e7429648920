#pragma once

#include <vector>

#include "apps/plumb/session/TreeViewData.h"
#include "gui/content/Cells.h"

namespace plumb {

using Properties = std::vector<gui::LabelledValue>;

// What the properties view says about an entry of the tree. The root is its own parent.
Properties ListProperties(const PlumbTreeViewNodeData& entry, const PlumbTreeViewNodeData& parent,
                          const Translate& translate);

}  // namespace plumb
