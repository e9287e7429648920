#include "ostra/calibration/GridMappingAlgorithm.h"

#include "archive/Archive.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow writing{1340000, Cascade,
                   "ZGridMappingAlgorithm::WriteObject() \n\t Error: (ZGRIDMAPPINGALGORITHM_WRITEOBJECT)"};
  ErrorRow reading{1340001, Cascade,
                   "ZGridMappingAlgorithm::ReadObject() \n\t Error: (ZGRIDMAPPINGALGORITHM_READOBJECT)"};
} error;
constexpr TraceNames names[] = {{ZGridMappingAlgorithm::classId, "ZGridMappingAlgorithm"}};

constexpr double mostNodes = 3'000'000;
constexpr double thinnestCell = 0.001, accuracy = 0.0001;  // millimetres
constexpr int mostRounds = 10;

bool IsTransformation(const math::FltMatrix& m) { return m.rows() == 4 && m.cols() == 4 && IsFinite(m); }

bool IsComplete(const ZGridMappingAlgorithm::Grid& grid) {
  const double nodes = static_cast<double>(grid.num[0]) * grid.num[1] * grid.num[2];
  return std::ranges::min(grid.num) >= 2 && nodes <= mostNodes && std::isfinite(grid.errorUnit) &&
         (grid.error.numel() == 0 || (grid.error.rows() == 3 && grid.error.cols() == nodes)) &&
         IsTransformation(grid.fgrid) && IsTransformation(grid.image);
}

}  // namespace

extern const Catalogue gridMappingCatalogue{error, names};

ZGridMappingAlgorithm::ZGridMappingAlgorithm() { LogConstruction(classId, this); }

// The ideal nodes are an affine image of whole numbers. So a point's place in its cell is the fraction of its index
// coordinates, and the rows of m_toIndex are the normals of the faces, divided by the thickness of a cell.
bool ZGridMappingAlgorithm::SetGrid(Grid grid) {
  if (!IsComplete(grid)) return false;
  const ZLinearMappingAlgorithm image(grid.image);
  if (!image.IsRegular()) return false;
  m_grid = std::move(grid);
  m_toSpace.mtimes(m_grid.fgrid, image.GetMatrix());
  m_toIndex.mtimes(image.GetInverse(), math::Inverse(m_grid.fgrid));
  for (int k = 0; k < 3; ++k) m_hasThickness[k] = 1 / m_toIndex.submatrix(k, k, 0, 2).norm() > thinnestCell;
  return true;
}

int ZGridMappingAlgorithm::ReadObject(ZArchive& archive) {
  Grid grid;
  math::FltMatrix deviations;
  if (archive.ReadFixedArray("num", grid.num) || archive.ReadObject("errorunit", grid.errorUnit) ||
      archive.ReadObject("error", deviations) || archive.ReadObject("fgrid", grid.fgrid) ||
      archive.ReadObject("Fimage", grid.image)) {
    return Push(error.reading, this);
  }
  grid.error = deviations;
  return IsFinite(deviations) && SetGrid(std::move(grid)) ? 0 : Raise(error.reading, this);
}

int ZGridMappingAlgorithm::WriteObject(ZArchive& archive) {
  const bool failed = archive.WriteArray("num", m_grid.num) || archive.WriteObject("errorunit", m_grid.errorUnit) ||
                      archive.WriteObject("error", math::FltMatrix(m_grid.error)) ||
                      archive.WriteObject("fgrid", m_grid.fgrid) || archive.WriteObject("Fimage", m_grid.image);
  return failed ? Push(error.writing, this) : 0;
}

// For a point in the margin beyond the last node, the deviations of the last cell are extrapolated. A point in the
// margin before the first node gets the deviations of the first face.
PointMapping::Flag ZGridMappingAlgorithm::Locate(const Point& point, double tolerance, Cell& cell) const {
  const Point u = Transformed(m_toIndex, point);
  Flag flag = Inside;
  int first = 0, stride = 1;
  std::array<int, 3> across;  // from a node of the cell to the next one
  for (int k = 0; k < 3; ++k) {
    const double last = m_grid.num[k] - 1;
    if (last < 1 || !(u[k] >= -tolerance && u[k] <= last + tolerance)) return Outside;
    if (u[k] < 0 || u[k] > last) flag = InMargin;
    const int low = u[k] > last ? m_grid.num[k] - 2 : static_cast<int>(std::max(u[k], 0.0));
    cell.isWide[k] = u[k] > low && m_hasThickness[k];
    cell.s[k] = cell.isWide[k] ? u[k] - low : 0;
    across[k] = u[k] > low ? stride : 0;
    first += low * stride;
    stride *= m_grid.num[k];
  }
  static constexpr std::int32_t none[3] = {};
  bool isMeasured = true;
  for (int c = 0; c < 8; ++c) {
    const int node = first + (c & 1 ? across[0] : 0) + (c & 2 ? across[1] : 0) + (c & 4 ? across[2] : 0);
    const std::int32_t* deviation = m_grid.error.numel() ? &m_grid.error(0, node) : none;
    for (int k = 0; k < 3; ++k) {
      isMeasured &= deviation[k] != notMeasured;
      cell.corners[c][k] = deviation[k];
    }
  }
  return isMeasured ? flag : Outside;
}

// The displacement in space, trilinear between the corners.
PointMapping::Point ZGridMappingAlgorithm::Interpolate(const Cell& cell, const Triple& s) const {
  const auto between = [](double a, double b, double t) { return a + t * (b - a); };
  Point deviation{};
  for (int k = 0; k < 3; ++k) {
    const auto edge = [&](int c) { return between(cell.corners[c][k], cell.corners[c + 1][k], s[0]); };
    deviation[k] = m_grid.errorUnit * between(between(edge(0), edge(2), s[1]), between(edge(4), edge(6), s[1]), s[2]);
  }
  return Transformed(m_toSpace, deviation);
}

// The Jacobian of the displacement times a step. Along one axis the displacement is linear: a difference is exact.
PointMapping::Point ZGridMappingAlgorithm::GetChange(const Cell& cell, const Point& displacement,
                                                     const Point& step) const {
  const Point inCells = Transformed(m_toIndex, step);
  Point change{};
  for (int k = 0; k < 3; ++k) {
    if (!cell.isWide[k]) continue;
    Triple moved = cell.s;
    moved[k] += inCells[k];
    const Point there = Interpolate(cell, moved);
    for (int i = 0; i < 3; ++i) change[i] += there[i] - displacement[i];
  }
  return change;
}

PointMapping::Flag ZGridMappingAlgorithm::InverseMapPoint(Point& point) const {
  Cell cell;
  const Flag flag = Locate(point, margin, cell);
  if (flag == Outside) return flag;
  const Point displacement = Interpolate(cell, cell.s);
  for (int i = 0; i < 3; ++i) point[i] += displacement[i];
  return flag;
}

// Newton's method for e = X + D(X) - V = 0, with 1 - J in place of the inverse of 1 + J. Where the deviations are so
// steep that it finds no end, nobody knows where the point is.
PointMapping::Flag ZGridMappingAlgorithm::MapPoint(Point& point, double tolerance) const {
  Point x = point;
  for (int round = 0; round <= mostRounds; ++round) {
    Cell cell;
    const Flag flag = Locate(x, tolerance, cell);
    if (flag == Outside) return flag;
    const Point displacement = Interpolate(cell, cell.s);
    Point e{};
    for (int i = 0; i < 3; ++i) e[i] = x[i] + displacement[i] - point[i];
    if (std::abs(e[0]) + std::abs(e[1]) + std::abs(e[2]) < accuracy) {
      point = x;
      return flag;
    }
    const Point change = GetChange(cell, displacement, e);
    for (int i = 0; i < 3; ++i) x[i] += change[i] - e[i];
  }
  return Outside;
}
