/*
 * Copies the device tree into plain items, from the root down, and writes the properties of each
 * entry on the way. The order in which children are added here is the order in the resulting tree.
 */
#include "apps/plumb/content/TreeItems.h"

#include <ranges>

namespace plumb {

TreeItem ListTreeItems(const PlumbTreeViewNetworkData& root, const Translate& translate) {
  // The parent has to be the entry under which the item is placed, because the properties name it.
  const auto itemOf = [&](const PlumbTreeViewNodeData& entry, const PlumbTreeViewNodeData& parent) {
    return TreeItem{entry.GetKind(), entry.GetLabel(), ListProperties(entry, parent, translate)};
  };
  const auto addAll = [&](TreeItem& item, const PlumbTreeViewNodeData& parent, auto&& entries) {
    for (const PlumbTreeViewNodeData& entry : entries) item.children.push_back(itemOf(entry, parent));
  };

  TreeItem top = itemOf(root, root);
  for (const PlumbTreeViewControllerData& controller : root.GetOstraControllers()) {
    // The reference holds until top.children grows again, which happens after this controller is
    // finished.
    TreeItem& item = top.children.emplace_back(itemOf(controller, root));
    for (std::size_t i = 0; i < controller.GetPortCount(); ++i) {
      item.children.push_back(itemOf(controller.GetPort(i), controller));
    }
    addAll(item, controller, controller.GetCameras());
  }
  for (const PlumbTreeViewMirelControllerData& controller : root.GetMirelControllers()) {
    addAll(top.children.emplace_back(itemOf(controller, root)), controller, controller.GetCameras());
  }
  addAll(top, root, root.GetOstraProbes());
  addAll(top, root, root.GetOstraCameras());
  // Reversed, so the camera that comes last in the source stands first here.
  addAll(top, root, root.GetMirelCameras() | std::views::reverse);
  addAll(top, root, root.GetRLMirelCameras() | std::views::reverse);
  return top;
}

}  // namespace plumb
