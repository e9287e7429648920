#pragma once

#include "foundation/AnyObject.h"
#include "math/Frame.h"
#include "ostra/calibration/LinearMappingAlgorithm.h"

// A camera's error, measured at the nodes of a grid and interpolated between them. A true point P is reported as
// P + D(P): InverseMap adds D, Map solves for P.
class ZGridMappingAlgorithm final : public Registered<ZGridMappingAlgorithm, 13400, "ZGridMappingAlgorithm">,
                                    public PointMapping {
 public:
  static constexpr std::int32_t notMeasured = -99999;

  // Node (i0, i1, i2) should be at fgrid * image * (i0, i1, i2, 1); it is column i0 + num0 (i1 + num1 i2) of `error`.
  struct Grid {
    std::array<std::int32_t, 3> num{};
    double errorUnit = 0;     // in cells
    math::IntMatrix error{};  // 3 rows; without columns there are no deviations
    math::Frame fgrid{};
    math::FltMatrix image = math::Eye(4, 4);
  };

  ZGridMappingAlgorithm();  // without nodes: every point is outside
  bool SetGrid(Grid grid);  // false, and nothing changes, for one that cannot be used

  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

  Flag MapPoint(Point& point, double tolerance) const override;
  Flag InverseMapPoint(Point& point) const override;

 private:
  using Triple = std::array<double, 3>;
  struct Cell {
    Triple s;                       // where the point is in it, from 0 to 1
    std::array<bool, 3> isWide;     // else the point lies on a face, and only that face counts
    std::array<Triple, 8> corners;  // their deviations; axis 0 changes fastest
  };

  Flag Locate(const Point& point, double tolerance, Cell& cell) const;
  Point Interpolate(const Cell& cell, const Triple& s) const;
  Point GetChange(const Cell& cell, const Point& displacement, const Point& step) const;

  Grid m_grid;
  math::FltMatrix m_toSpace = math::Eye(4, 4), m_toIndex = m_toSpace;
  std::array<bool, 3> m_hasThickness{};
};
