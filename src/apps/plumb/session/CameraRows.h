#pragma once

#include "apps/plumb/session/CameraRecords.h"
#include "client/TarnConnection.h"

namespace plumb {

// The output channel groups in which the server passes on what the cameras see. Each holds the cameras of one line
// only, in the order of the run's document.
enum CameraGroup : int {
  OstraPositions = -1,  // a point for each marker
  OstraSensors = -2,    // for each marker and sensor: least and greatest intensity, image quality
  MirelPositions = -4,  // for each camera: a pose, a scalar, and the points of three markers
  MirelSensors = -6     // a centroid for each port, sensor and marker
};
inline constexpr CameraGroup cameraGroups[] = {OstraSensors, OstraPositions, MirelPositions, MirelSensors};

// Writes one cycle into the records. False, and no record changes, when it has other values than they expect.
bool TakeRow(CameraGroup group, CycleValues row, CameraRecords& cameras);

}  // namespace plumb
