#pragma once

#include <optional>

#include "gui/content/Liveness.h"
#include "legacy/tree/ControllerData.h"

namespace legacy {

// The root of the tree: the driver, and its controllers.
class ZOstraNetworkData : public Registered<ZOstraNetworkData, 551, "ZOstraNetworkData", ZOstraNodeData> {
 public:
  ZOstraNetworkData();

  void SetState(int state) override;
  // After an error: back to the state before it, or to what the first controller does now. Nothing changes while that
  // controller is in an error itself.
  void UpdateState();

  ZOstraControllerData* AddController(const ZSystemInfoController& info);
  void RemoveController(ZOstraControllerData* controller);  // those behind it move up, and build their ports anew
  void RemoveAllControllers();
  ZOstraControllerData* FindControllerBySerial(const std::string& serialNumber) const;

  const Children<ZOstraControllerData>& GetControllers() const { return m_controllers; }
  ZOstraControllerData* GetFirstController(const void* key) const { return m_controllers.GetFirst(key); }
  ZOstraControllerData* GetNextController(const void* key) const { return m_controllers.GetNext(key); }
  int GetNumberOfControllers() const { return m_controllers.GetCount(); }
  int GetNumberOfPorts() const { return ZOstraControllerData::numberOfPorts * GetNumberOfControllers(); }
  int GetNumberOfMarkers() const;
  int GetNumberOfCameras() const;

  const ZSystemInfoDriver* GetDriverInfo() const { return m_driverInfo ? &*m_driverInfo : nullptr; }
  void SetDriverInfo(const ZSystemInfoDriver* info);  // ignores null

  void NotifyNewCycle();
  void CheckLiveness();                     // for a timer: nothing else tells that no more cycles come
  bool IsLive() const { return m_isLive; }  // the values are those of now
  bool NameExists(const std::string& name) const;

 private:
  Children<ZOstraControllerData> m_controllers;
  std::optional<ZSystemInfoDriver> m_driverInfo;
  int m_resumeState = LookingForDriver;
  gui::Liveness m_liveness;
  bool m_isLive = false;
};

// The camera whose state both programs take for that of the whole network.
bool IsLeadingCamera(const ZOstraNodeData& node);

}  // namespace legacy
