#pragma once

#include <vector>

#include "gui/content/Cells.h"
#include "legacy/tree/NodeData.h"

namespace classic {

// Who a node is, and how it is; for null, how to choose one.
std::vector<gui::LabelledValue> ListProperties(const legacy::ZOstraNodeData* node);

}  // namespace classic
