/*
 * Describes one controller of the network, with the cameras and ports below it. Cameras come and
 * go and are held through Children, while the ports are a fixed array inside the object. Both hold
 * a pointer back to the controller, so it must stay at one address while they exist.
 */
#pragma once

#include <array>
#include <optional>

#include "legacy/tree/CameraData.h"
#include "legacy/tree/PortData.h"
#include "ostra/wire/settings/CycleSettings.h"

namespace legacy {

class ZOstraControllerData : public Registered<ZOstraControllerData, 553, "ZOstraControllerData", ZOstraNodeData> {
 public:
  static constexpr int numberOfPorts = 5;  // the first is the probe's

  explicit ZOstraControllerData(ZOstraNodeData* network = nullptr, const ZSystemInfoController* info = nullptr,
                                std::uint16_t index = 0);

  ZOstraCameraData* AddCamera(const ZSystemInfoCamera& info, std::uint16_t index);
  void RemoveCamera(ZOstraCameraData* camera);
  // Compares addresses only and does not look into the node, so null is simply not found.
  bool HasCamera(const ZOstraCameraData* camera) const { return m_cameras.Contains(camera); }
  const Children<ZOstraCameraData>& GetCameras() const { return m_cameras; }
  ZOstraCameraData* GetFirstCamera(const void* key) const { return m_cameras.GetFirst(key); }
  ZOstraCameraData* GetNextCamera(const void* key) const { return m_cameras.GetNext(key); }
  int GetNumberOfCameras() const { return m_cameras.GetCount(); }

  // The span looks into the controller itself and must not outlive it.
  std::span<ZOstraPortData> GetPorts() { return m_ports; }
  std::span<const ZOstraPortData> GetPorts() const { return m_ports; }
  // Throws std::out_of_range for an index outside 0 to 4.
  ZOstraPortData& GetPort(int index) { return m_ports.at(index); }
  const ZOstraPortData& GetPort(int index) const { return m_ports.at(index); }
  int GetNumberOfPorts() const { return numberOfPorts; }
  int GetNumberOfMarkers() const;
  void BuildPorts();  // names the ports and their markers after their places

  // True for both ways of measuring, Measure and MeasureStream.
  bool IsMeasuring() const;

  // The setters ignore null.
  const ZOstraCycleSettings& GetCycleSettings() const { return m_settings; }
  void SetCycleSettings(const ZOstraCycleSettings* settings);  // the ports get as many markers as these say
  // Null as long as no info has been given, which is the case for a controller made with the
  // default arguments.
  const ZSystemInfoController* GetSystemInfo() const { return m_info ? &*m_info : nullptr; }
  void SetSystemInfo(const ZSystemInfoController* info);

  // Its name, and those of its ports and markers.
  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

 private:
  Children<ZOstraCameraData> m_cameras;
  // Held by value: BuildPorts changes these objects in place, so pointers to a port stay good for
  // the controller's life.
  std::array<ZOstraPortData, numberOfPorts> m_ports;
  ZOstraCycleSettings m_settings;
  std::optional<ZSystemInfoController> m_info;
};

}  // namespace legacy
