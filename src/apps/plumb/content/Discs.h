#pragma once

#include <string>
#include <vector>

#include "apps/plumb/session/CameraRecords.h"
#include "gui/content/Cells.h"

namespace plumb {

// What the simple view shows: a row for each port that has markers, and in it a disc for each of them.
class PlumbSimpleViewTableMarkers {
 public:
  struct Row {
    std::string label;
    std::vector<gui::Colour> discs;
    bool operator==(const Row&) const = default;
  };

  explicit PlumbSimpleViewTableMarkers(const CameraRecords& cameras = {});
  bool operator==(const PlumbSimpleViewTableMarkers&) const = default;

  const std::vector<Row>& GetRows() const { return m_rows; }
  int GetColumnCount() const;  // with that of the labels

  // The side of the square cells: the largest with which all of them fit into a view of this size, but never tiny.
  int GetCellSize(int viewWidth, int viewHeight) const;

 private:
  std::vector<Row> m_rows;
};

}  // namespace plumb
