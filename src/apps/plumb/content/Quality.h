#pragma once

#include <vector>

#include "apps/plumb/session/CameraRecords.h"
#include "gui/content/Cells.h"

namespace plumb {

// What the quality view shows of one camera. Each of the tables has a row for each marker.
struct QualityTables {
  explicit QualityTables(const ZCameraMeasurementData& camera);

  std::vector<gui::Span> ports;
  gui::Cells markers;       // name and deviation
  gui::Cells bars, errors;  // a column for each sensor
};

}  // namespace plumb
