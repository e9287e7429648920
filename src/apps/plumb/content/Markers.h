#pragma once

#include "apps/plumb/session/CameraRecords.h"
#include "gui/content/Cells.h"

// What all views say alike about the camera records.
namespace plumb {

// Tells of the last position: green when it is good, orange when it is doubtful, red when it is missing or lies outside
// the calibrated volume.
gui::Colour GetStatusColour(const ZMarkerStatistics& marker);

// Whether both have the same cameras, with as many sensors, ports and markers. A view that was built for one of them
// can then show the values of the other.
bool HaveSameShape(const CameraRecords& one, const CameraRecords& other);

}  // namespace plumb
