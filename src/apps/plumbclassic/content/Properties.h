#pragma once

#include <vector>

#include "gui/content/Cells.h"
#include "legacy/tree/NodeData.h"

namespace classic {

// What a node is, and its state; for null, a hint to select one.
std::vector<gui::LabelledValue> ListProperties(const legacy::ZOstraNodeData* node);

}  // namespace classic
