#pragma once

#include <map>
#include <set>
#include <vector>

#include "devices/DeviceMakers.h"
#include "devices/interfaces/DeviceInterface.h"

class ZOutputInterface;

// Holds the devices that measure, drives them in the order of their priorities, and hands on their cycles in step. The
// core follows it from Ready to Armed and Measuring and back.
class ZInputInterface : public DeviceInterface<ZInputDevice, InputState>, public ZInputCommands {
 public:
  ZInputInterface(const std::vector<DeviceMaker<ZInputDevice>>& makers, const DeviceContext& context,
                  ZOutputInterface& outputs);

  int Activate() override;
  int Disable() override;
  int Arm() override;
  int Start() override;
  int Sample() override;
  int Stop() override;
  int Disarm() override;

  // Polls all devices, then hands on at most one cycle of each enabled device and path: on paths 0 and 1 when all of
  // them have one, on path 2 device by device.
  int HandleEvents(bool& moreWork) override;
  bool IsCycleAvailable() const;  // on path 0 or path 1

  int GetInputChannel(const std::string& deviceId, int path, int channelNumber, ZInputChannel*& channel);
  int Dump(xml::Cursor element) const override;

 private:
  using PriorityList = std::multimap<int, ZInputDevice*>;  // equal priorities stay in the order of the document
  using DeviceCommand = int (ZInputDevice::*)();
  struct Drive;

  void ClearSelection() override;
  bool FindSection(xml::Cursor& section) override;
  void Schedule(ZInputDevice& device, const DevicePriorities& priorities) override;
  void ReadMarkers(xml::Cursor part, ZInputDevice& device, bool isEnabled) override;
  int FollowMaster(ZInputDevice& device, InputState to) override;

  bool HasCycles(int path) const;
  bool HasHealthyCycle(int path) const;
  int GetCycle(ZInputDevice& device, int path);
  int GetCycles(int path);

  int Leave(InputState from, InputState to) override;
  void DropLastRun();
  int DriveDevices(const Drive& drive);
  void Quietly(const PriorityList& order, InputState in, DeviceCommand command);
  void ForgetFailedSection();
  int LeaveIdleForError();
  int LeaveInitialisedForIdle();
  int LeaveInitialisedForError();
  int LeaveReadyForIdle();
  int LeaveReadyForError();
  int LeaveArmedForError();
  int LeaveMeasuringForError();
  int LeaveErrorForReady();

  ZOutputInterface& m_outputs;  // hear where each cycle ends
  PriorityList m_priorityListArm, m_priorityListStart, m_priorityListStop, m_priorityListDisarm;
  std::set<const ZInputDevice*> m_deviceMasterSet;
};
