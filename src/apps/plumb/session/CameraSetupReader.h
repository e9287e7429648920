#pragma once

#include <optional>
#include <string>
#include <vector>

#include "apps/plumb/session/CameraRecords.h"

namespace plumb {

// The cameras of a run's initialisation document, in its order. One whose settings lack something has only its name,
// and the reason. Nothing when no run can have such a document, or when there are more markers than a frame could
// carry.
std::optional<std::vector<CameraSetup>> ReadCameraSettings(const std::string& document);

}  // namespace plumb
