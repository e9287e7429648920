/*
 * Computes the distances that points and poses report as their plain number, and makes single
 * values of a kind chosen at run time.
 */
#include "values/Value.h"

#include "values/ForValueType.h"
#include "values/ValueErrors.h"

namespace {

constexpr TraceNames names[] = {
    {1074, "ZValueCentroid"}, {1075, "ZValue"}, {1076, "ZValue1D"}, {1077, "ZValue3D"}, {1078, "ZValue6D"}};

double Length(const double* xyz) { return math::Norm({xyz[0], xyz[1], xyz[2]}); }

}  // namespace

extern const Catalogue valueCatalogue{valueError, names};

double ZValue3D::GetValue() const { return Length(m_point.data()); }
// Element 12 starts the origin column, so an origin of (3, 4, 0) gives 5.
double ZValue6D::GetValue() const { return Length(&m_pose[12]); }

std::unique_ptr<ZValue> CreateValue(ZValueType type, std::int32_t timestamp) {
  return ForValueType<std::unique_ptr<ZValue>>(type, [=]<class T>(std::type_identity<T>) {
    // The status stays invalid until somebody sets it.
    auto value = std::make_unique<T>();
    value->SetTimestamp(timestamp);
    return value;
  });
}
