/*
 * Declares the step that turns a device tree into the window's own tree, which then belongs to the
 * caller.
 */
#pragma once

#include <memory>
#include <string>

#include "apps/plumb/session/DeviceTree.h"
#include "apps/plumb/session/TreeViewData.h"

namespace plumb {

std::unique_ptr<PlumbTreeViewNetworkData> BuildTreeViewData(const ZDeviceTree& tree, const std::string& serverAddress,
                                                            const Translate& translate);

}  // namespace plumb
