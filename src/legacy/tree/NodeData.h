#pragma once

#include <cstdint>
#include <string>

#include "foundation/AnyObject.h"
#include "ostra/wire/States.h"

namespace legacy {

enum class NodeType : std::int32_t { None, Network, Controller, Camera, WandPort, StandardPort, SmartPort, Marker };

// What a node tells its observers, who ask it with HasChanged.
enum NodeChange : int {
  NodeAdded = 100,
  NodeLeaving,         // it is deleted right afterwards
  CompositionChanged,  // a controller's ports were built; the network has a controller more or less
  CamerasChanged,
  MarkersChanged,
  SettingsChanged,
  NewCycle,
  NameChanged,
  StateChanged,
  CyclesCeased  // the network's values are no longer those of now
};

enum NetworkState : int { LookingForDriver, LookingForDevices, Idle, Ready, Measuring, InError, Undefined };

// A node of the tree in which the older programs keep the camera network. It owns what is below it, and a new child is
// observed by its parent's first observer.
class ZOstraNodeData : public Registered<ZOstraNodeData, 550, "ZOstraNodeData"> {
 public:
  explicit ZOstraNodeData(NodeType type = NodeType::None, ZOstraNodeData* parent = nullptr, std::uint16_t index = 0)
      : m_type(type), m_index(index), m_parent(parent) {}

  const std::string& GetName() const { return m_name; }
  void SetName(std::string name, bool notify);

  NodeType GetType() const { return m_type; }
  void SetType(NodeType type) { m_type = type; }
  bool IsPort() const { return m_type >= NodeType::WandPort && m_type <= NodeType::SmartPort; }

  // A NetworkState for the network, an OstraState for a device. 5 is announced every time, which is InError, and Idle
  // for a device; others when they differ.
  int GetState() const { return m_state; }
  virtual void SetState(int state);
  OstraState GetDeviceState() const { return static_cast<OstraState>(m_state); }

  std::uint16_t GetIndex() const { return m_index; }  // among its parent's children of its kind
  void SetIndex(std::uint16_t index) { m_index = index; }
  ZOstraNodeData* GetParent() const { return m_parent; }
  void SetParent(ZOstraNodeData* parent) { m_parent = parent; }

  void Announce(NodeChange change);

  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

 protected:
  void PassObserverTo(ZOstraNodeData& child) const;

 private:
  std::string m_name;
  NodeType m_type;
  int m_state = static_cast<int>(OstraState::UnitTest);  // no device begins in it, so its first state is announced
  std::uint16_t m_index;
  ZOstraNodeData* m_parent;
};

// What a device is called until somebody renames it: "Camera" and "OSC-0815" make "Camera-0815".
std::string NameDevice(const std::string& kind, const std::string& serialNumber);

}  // namespace legacy
