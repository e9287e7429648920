/*
 * Maps points by a matrix and, for some cameras, then widens x and y by factors that depend on z.
 * Because widening leaves z alone, the inverse can compute the same factors from the mapped point,
 * and it undoes the two steps in reverse order.
 */
#include "ostra/calibration/LinearMappingFunction.h"

#include <istream>

#include "ostra/calibration/TextTokens.h"

using calibration::Demand;

namespace {

// Millimetres; z is negative in front of the camera.
constexpr double nominalZ = -4000, farApex = 3087.7, kneeZ = -2600, nearApex = -870;

// The upper edge of the field of view goes through three points.
struct EdgePoint {
  double y, z;
};
constexpr EdgePoint nearEdge{220, -1000}, middleEdge{650, -1750}, farEdge{880, -3000};
// The z at which the line through both points reaches y = 0. For nearEdge and middleEdge the slope
// is 430 / -750, which gives about -616.
constexpr double Apex(EdgePoint a, EdgePoint b) { return a.z - a.y / ((b.y - a.y) / (b.z - a.z)); }

}  // namespace

void TLinearMappingFunction::ReadFields(std::istream& is, int) {
  math::FltMatrix given, matrix = math::Eye(4, 4);
  if (!Demand(is, '(') || !given.read(is) || !IsFinite(given) || !Demand(is, ')'))
    return is.setstate(std::ios::failbit);
  // An empty matrix means the identity. Only three rows are taken over, so the last stays 0 0 0 1.
  if (given.numel() > 0) matrix.setsubmatrix(0, 0, given.submatrix(0, 2, 0, 3));
  m_algorithm = ZLinearMappingAlgorithm(matrix);
}

void TLinearMappingFunction::WriteFields(std::ostream& os) const { os << '(' << GetMatrix() << ')'; }

PointMapping::Flag WideningMappingFunction::MapPoint(Point& point, double tolerance) const {
  TLinearMappingFunction::MapPoint(point, tolerance);
  const auto widening = GetWidening(point[2]);
  for (int i = 0; i < 2; ++i) point[i] *= widening[i].factor;
  return Inside;
}

PointMapping::Flag WideningMappingFunction::InverseMapPoint(Point& point) const {
  if (point[2] < 0) {
    const auto widening = GetWidening(point[2]);
    for (int i = 0; i < 2; ++i) point[i] /= widening[i].factor;
  } else {
    point[1] /= GetFactorBehindCamera(point[2]);
  }
  return TLinearMappingFunction::InverseMapPoint(point);
}

// The product rule for x times factor(z): the point is the one before widening.
void WideningMappingFunction::MapDirection(const Point& point, Point& direction) const {
  const auto widening = GetWidening(point[2]);
  for (int i = 0; i < 2; ++i)
    direction[i] = direction[i] * widening[i].factor + direction[2] * point[i] * widening[i].slope;
}

void WideningMappingFunction::InverseMapDirection(const Point& point, Point& direction) const {
  const auto widening = GetWidening(point[2]);
  for (int i = 0; i < 2; ++i) {
    const auto [factor, slope] = widening[i];
    // Here the point is already widened, hence the extra division of the slope by the factor. With
    // factor 2, slope 0.5, x = 20 and a direction of 22 in x and 4 in z, x becomes (22 - 20) / 2 =
    // 1.
    direction[i] = (direction[i] - direction[2] * point[i] * slope / factor) / factor;
  }
}

auto TOptotrakMappingFunction::GetWidening(double z) const -> std::array<Widening, 2> {
  const Widening far = Ramp(z, farApex, nominalZ), near = z > kneeZ ? Ramp(z, nearApex, kneeZ) : Widening{1, 0};
  // The y factor is a product of two ramps, so its slope follows the product rule. Up to kneeZ,
  // the pair {1, 0} leaves the far ramp as it is.
  return {Ramp(z, 0, nominalZ), {far.factor * near.factor, far.slope * near.factor + far.factor * near.slope}};
}

double TOptotrakMappingFunction::GetFactorBehindCamera(double z) const { return Ramp(z, nearApex, kneeZ).factor; }

auto TPelloMappingFunction::GetWidening(double z) const -> std::array<Widening, 2> {
  // Both lines pass through middleEdge, so the edge has no jump where the choice changes.
  const double apex = z > middleEdge.z ? Apex(nearEdge, middleEdge) : Apex(middleEdge, farEdge);
  return {Ramp(z, 0, middleEdge.z), Ramp(z, apex, middleEdge.z)};
}
