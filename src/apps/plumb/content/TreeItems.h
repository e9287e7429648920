#pragma once

#include <string>
#include <vector>

#include "apps/plumb/content/Properties.h"

namespace plumb {

// What the tree view shows of an entry. It holds copies of all texts, and stays valid when the devices change.
struct TreeItem {
  EntryKind kind;
  std::string label;
  Properties properties;
  std::vector<TreeItem> children{};
};

TreeItem ListTreeItems(const PlumbTreeViewNetworkData& root, const Translate& translate);

}  // namespace plumb
