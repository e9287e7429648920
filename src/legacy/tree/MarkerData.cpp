/*
 * Stores a marker's latest position, feeds it to the running statistics on request, and puts
 * archive failures into the error tree.
 */
#include "legacy/tree/MarkerData.h"

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "ostra/wire/Record.h"

namespace legacy {
namespace {

constexpr struct {
  ErrorRow writing{55402, Cascade, "ZOstraMarkerData::WriteObject(): Error \n \t (ZOSTRACONTROLLERDATA_WRITEOBJECT)"};
  ErrorRow reading{55403, Cascade, "ZOstraMarkerData::ReadObject(): Error \n \t (ZOSTRACONTROLLERDATA_READOBJECT)"};
} error;

}  // namespace

// The extern is needed: a const object at namespace scope is otherwise private to its source file,
// and the module's list could not refer to it.
extern const Catalogue markerCatalogue{error};

void ZOstraMarkerData::SetPosition(double x, double y, double z, bool updateStatistics) {
  m_position = {x, y, z};
  if (updateStatistics) AddPosition();
}

bool ZOstraMarkerData::IsPositionValid() const { return std::ranges::count(m_position, invalidMeasurement) == 0; }

void ZOstraMarkerData::AddPosition() {
  // One measured coordinate is enough here. With x measured and y and z invalid, the count is 2 of
  // 3, so the position is added although IsPositionValid returns false.
  if (std::ranges::count(m_position, invalidMeasurement) < std::ssize(m_position)) m_statistics.Add(m_position);
}

int ZOstraMarkerData::ReadObject(ZArchive& archive) {
  const int failed = ZOstraNodeData::ReadObject(archive);
  if (failed) Push(error.reading, this);
  return failed;
}

int ZOstraMarkerData::WriteObject(ZArchive& archive) {
  const int failed = ZOstraNodeData::WriteObject(archive);
  if (failed) Push(error.writing, this);
  return failed;
}

}  // namespace legacy
