/*
 * Turns the status codes of the marker records into texts, and lets only some positions count for
 * the deviation. The texts come from one table, loaded at the first request. Codes near 20000 are
 * folded into one text everywhere, those near 10000 only for a sensor's image.
 */
#include "apps/plumb/session/MarkerRecords.h"

#include "archive/StringTable.h"
#include "foundation/files/Programs.h"

namespace plumb {
namespace {

// Without the file the codes are shown as numbers.
const ZStringTable& GetExposureErrors() {
  static const ZStringTable texts = [] {
    ZStringTable table;
    table.Load(ResolveProgramPath("../settings/ExposureErrors.xml"));
    return table;
  }();
  return texts;
}

// The codes within a thousand of these share one text.
constexpr std::int32_t imageFamily = 10000, measurementFamily = 20000;
// Both ends belong to the family: for 20000 that is 19000 to 21000.
bool IsOfFamily(std::int32_t code, std::int32_t family) { return code >= family - 1000 && code <= family + 1000; }

std::string StatusText(std::int32_t code) {
  const ZStringTable& texts = GetExposureErrors();
  if (IsOfFamily(code, measurementFamily)) return texts.GetText(measurementFamily);
  return texts.Contains(code) ? texts.GetText(code) : std::to_string(code);
}

}  // namespace

void ZMarkerStatistics::SetPosition(const ZPoint3D& position, std::int32_t status) {
  m_hasPosition = true;
  m_position = position;
  m_positionStatus = status;
  // A position with status 90 still counts. One with 100 is stored too, but leaves the deviation
  // as it was.
  if (status <= positionStatus::outsideVolume) m_statistics.Add({position.x, position.y, position.z});
}

std::string ZMarkerStatistics::GetStatusText(int sensor) const {
  const std::int32_t code = GetStatusCode(sensor);
  return IsOfFamily(code, imageFamily) ? GetExposureErrors().GetText(imageFamily) : StatusText(code);
}

std::string ZMarkerData::GetPositionStatusText() const { return StatusText(m_position.GetStatus()); }

void ZMarkerData::SetValue(const ZValue1D& value) {
  m_value = value;
  m_hasValue = true;
}

std::string ZMarkerData::GetValueStatusText() const { return StatusText(m_value.GetStatus()); }

}  // namespace plumb
