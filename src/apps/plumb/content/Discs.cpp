/*
 * Builds the rows of coloured discs from the camera records once, in the constructor. Column count
 * and cell size are then derived from those rows on demand.
 */
#include "apps/plumb/content/Discs.h"

#include <algorithm>
#include <string_view>

#include "apps/plumb/content/Markers.h"

namespace plumb {
namespace {

constexpr std::string_view portPrefix = "Port ";
constexpr int marginsAcross = 87, marginsDown = 99, smallestCell = 24;

}  // namespace

PlumbSimpleViewTableMarkers::PlumbSimpleViewTableMarkers(const CameraRecords& cameras) {
  for (const ZCameraMeasurementData& camera : cameras) {
    const bool isLive = camera.HasStatus();
    for (const ZPortMeasurementData& port : camera.GetPorts()) {
      if (port.GetMarkerCount() == 0) continue;
      // The name has to be at least as long as the prefix, or substr throws. "Port 3" becomes "3".
      Row& row = m_rows.emplace_back(Row{port.GetName().substr(portPrefix.size()), {}});
      for (const ZMarkerStatistics& marker : port.GetMarkers())
        row.discs.push_back(ColourIfLive(isLive, GetStatusColour(marker)));
    }
  }
}

int PlumbSimpleViewTableMarkers::GetColumnCount() const {
  std::size_t most = 0;
  for (const Row& row : m_rows) most = std::max(most, row.discs.size());
  // The label column also keeps the divisor in GetCellSize above zero.
  return static_cast<int>(most) + 1;
}

int PlumbSimpleViewTableMarkers::GetCellSize(int viewWidth, int viewHeight) const {
  const int rows = std::max(static_cast<int>(m_rows.size()), 1);
  // With 4 columns and 4 rows, a view of 487 by 299 gives min(400 / 4, 200 / 4) = 50.
  return std::max(std::min((viewWidth - marginsAcross) / GetColumnCount(), (viewHeight - marginsDown) / rows),
                  smallestCell);
}

}  // namespace plumb
