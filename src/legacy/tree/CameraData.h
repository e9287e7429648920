/*
 * Holds what is known of one camera: its system info, its settings and a quality entry for each
 * marker and sensor. The constructor takes the first marker count from the controller, and
 * SetNumberOfMarkers adjusts it afterwards.
 */
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "legacy/tree/NodeData.h"
#include "legacy/tree/SensorQuality.h"
#include "ostra/wire/SystemInfo.h"
#include "ostra/wire/settings/CameraSettings.h"

namespace legacy {

class ZOstraControllerData;

// A camera, with a record of how well it sees each marker of its controller.
class ZOstraCameraData : public Registered<ZOstraCameraData, 552, "ZOstraCameraData", ZOstraNodeData> {
 public:
  using MarkerRecord = std::array<ZOstraSensorQuality, sensorsPerCamera>;

  explicit ZOstraCameraData(ZOstraControllerData* controller = nullptr, const ZSystemInfoCamera* info = nullptr,
                            std::uint16_t index = 0);

  int GetNumberOfMarkers() const { return static_cast<int>(m_records.size()); }
  void SetNumberOfMarkers(int count);
  // Null for an index at or past the end. The pointer lasts only until the number of markers
  // changes, as the vector may then move its records.
  MarkerRecord* GetMarkerRecord(int index) { return index < GetNumberOfMarkers() ? &m_records[index] : nullptr; }
  const std::vector<MarkerRecord>& GetMarkerRecords() const { return m_records; }

  // The setters ignore null.
  const ZOstraCameraSettings& GetCameraSettings() const { return m_settings; }
  void SetCameraSettings(const ZOstraCameraSettings* settings);
  // Null until a first info has been set. Since the setter ignores null, it never becomes null
  // again.
  const ZSystemInfoCamera* GetSystemInfo() const { return m_info ? &*m_info : nullptr; }
  void SetSystemInfo(const ZSystemInfoCamera* info);

 private:
  // Indexed by marker first, then by sensor within the record.
  std::vector<MarkerRecord> m_records;
  std::shared_ptr<const ZStringTable> m_errorTexts;  // read once for all records
  ZOstraCameraSettings m_settings;
  std::optional<ZSystemInfoCamera> m_info;
};

}  // namespace legacy
