#pragma once

#include "legacy/tree/Children.h"
#include "legacy/tree/MarkerData.h"

namespace legacy {

class ZOstraControllerData;

// One of a controller's five sockets, with its markers. With `notifyEach` every marker that comes or goes says so.
class ZOstraPortData : public Registered<ZOstraPortData, 554, "ZOstraPortData", ZOstraNodeData> {
 public:
  static constexpr std::uint16_t notPlaced = 0xFFFF;

  ZOstraPortData() : Registered(NodeType::StandardPort, nullptr, notPlaced) {}

  ZOstraControllerData* GetController() const;
  std::string GetLabel() const;  // of its place: "1-SP", "2-3"

  ZOstraMarkerData* AddMarker(std::string name, bool notifyEach);
  void AddMarkers(int count, bool notifyEach);  // named after their place
  bool RemoveMarker(int index, bool notifyEach);
  void RemoveMarkers(int count, bool notifyEach);  // from the end
  void RemoveAllMarkers(bool notifyEach);
  void SetNumberOfMarkers(int count);

  const Children<ZOstraMarkerData>& GetMarkers() const { return m_markers; }
  ZOstraMarkerData* GetMarker(int index) const { return m_markers.At(index); }
  ZOstraMarkerData* GetFirstMarker(const void* key) const { return m_markers.GetFirst(key); }
  ZOstraMarkerData* GetNextMarker(const void* key) const { return m_markers.GetNext(key); }
  int GetNumberOfMarkers() const { return m_markers.GetCount(); }

  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

 private:
  void ResizeCameraRecords() const;

  Children<ZOstraMarkerData> m_markers;
};

}  // namespace legacy
