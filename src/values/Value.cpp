#include "values/Value.h"

#include "foundation/Catalogue.h"
#include "values/ForValueType.h"

namespace {

constexpr ErrorRow errors[] = {
    {107500, Root,
     "ZValue::AssignTo() Error \n\t Could not convert to 1D value. "
     "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_1D)"},
    {107501, Root,
     "ZValue::AssignTo() Error \n\t Could not convert to 3D value. "
     "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_3D)"},
    {107502, Root,
     "ZValue::AssignTo() Error \n\t Could not convert to 6D value. "
     "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_6D)"},
    {107503, Root,
     "ZValue::AssignTo() Error \n\t Could not convert to centroid value. "
     "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_CENTROID)"},
    {107504, Root,
     "ZValue::AssignTo() Error \n\t Could not convert to time value. "
     "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_TIME)"},
    {107600, Cascade, "ZValue1D::ReadFrom() Error  \n\t (ZCOREVALUE1D_READFROM)"},
    {107601, Cascade, "ZValue1D::WriteOn() Error  \n\t (ZCOREVALUE1D_WRITEON)"},
    {107700, Cascade, "ZValue3D::ReadFrom() Error  \n\t (ZCOREVALUE3D_READFROM)"},
    {107701, Root,
     "ZValue3D::ReadFrom() Error  \n\t Matrix dimensions are invalid. (ZCOREVALUE3D_READFROM_BADDIMENSION)"},
    {107702, Cascade, "ZValue3D::WriteOn() Error  \n\t (ZCOREVALUE3D_WRITEON)"},
    {107800, Cascade, "ZValue6D::ReadFrom() Error  \n\t (ZCOREVALUE6D_READFROM)"},
    {107801, Root,
     "ZValue6D::ReadFrom() Error  \n\t Matrix dimensions are invalid. (ZCOREVALUE6D_READFROM_BADDIMENSION)"},
    {107802, Root, "ZValue6D::ReadFrom() Error  \n\t Matrix is not a frame. (ZCOREVALUE6D_READFROM_NOTFRAME)"},
    {107803, Cascade, "ZValue6D::WriteOn() Error  \n\t (ZCOREVALUE6D_WRITEON)"}};
constexpr TraceNames names[] = {
    {1074, "ZValueCentroid"}, {1075, "ZValue"}, {1076, "ZValue1D"}, {1077, "ZValue3D"}, {1078, "ZValue6D"}};

double Length(const double* xyz) { return math::Norm({xyz[0], xyz[1], xyz[2]}); }

}  // namespace

extern const Catalogue valueCatalogue{errors, names};

double ZValue3D::GetValue() const { return Length(m_point.data()); }
double ZValue6D::GetValue() const { return Length(&m_pose[12]); }

std::unique_ptr<ZValue> CreateValue(ZValueType type, std::int32_t timestamp) {
  return ForValueType<std::unique_ptr<ZValue>>(type, [=]<class T>(std::type_identity<T>) {
    auto value = std::make_unique<T>();
    value->SetTimestamp(timestamp);
    return value;
  });
}
