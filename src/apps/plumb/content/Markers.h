#pragma once

#include "apps/plumb/session/CameraRecords.h"
#include "gui/content/Cells.h"

// What all views say alike about the camera records.
namespace plumb {

// Of its last position: green for a good one, orange for a doubtful one, red for none to speak of.
gui::Colour GetStatusColour(const ZMarkerStatistics& marker);

// Windows that were built for the one have a place for every value of the other.
bool HaveSameShape(const CameraRecords& one, const CameraRecords& other);

}  // namespace plumb
