#pragma once

#include <vector>

#include "apps/plumb/session/CameraRecords.h"
#include "apps/plumb/session/Frontend.h"
#include "gui/content/Cells.h"

namespace plumb {

// What the positions view shows. As soon as a Mirel camera takes part, that is seven rows for each pose, of label,
// value and status, and nothing of other cameras. Else it is a row for each marker, of name, x, y and z.
struct PositionTable {
  PositionTable(const CameraRecords& records, const Translate& translate);

  bool showsPoses;
  std::vector<gui::Span> cameras, ports;
  gui::Cells cells;
};

}  // namespace plumb
