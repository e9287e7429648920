#pragma once

#include <string>

#include "mirel/wire/NodeInfo.h"

// The element "Camera" of a hardware configuration, a line for each of its parts.
std::string DescribeCamera(const ZMirelCameraNodeInfo& camera);
