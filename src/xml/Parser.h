#pragma once

#include <string>
#include <string_view>

#include "xml/Tree.h"

namespace xml {

// Adds the nodes of a text below a node. Answers nothing, or what is wrong and where; the nodes made so far are then
// the caller's to remove.
std::string ParseInto(Tree& tree, Tree::Id top, std::string_view markup, int depthLeft);

}  // namespace xml
