#pragma once

#include <map>
#include <set>
#include <vector>

#include "devices/DeviceInterface.h"
#include "devices/DeviceMakers.h"

// Holds the devices that measure, drives them in the order of their priorities, and hands on their cycles in step. The
// core follows it from Ready to Armed and Measuring and back.
class ZInputInterface : public DeviceInterface<ZInputDevice, InputState>, public ZInputCommands {
 public:
  ZInputInterface(const std::vector<DeviceMaker<ZInputDevice>>& makers, const DeviceContext& context);
  ~ZInputInterface() override;

  int Activate() override;
  int Disable() override;
  int Resume() override;
  int Arm() override;
  int Start() override;
  int Sample() override;
  int Stop() override;
  int Disarm() override;

  int HandleEvents(bool& moreWork) override;
  bool IsCycleAvailable() const;

  int GetInputChannel(const std::string& deviceId, int path, int channelNumber, ZInputChannel*& channel);
  int StartRemoteUpdate(const std::string& identity, const std::string& serialNumber, const std::string& parameters);
  int Dump(xml::Cursor element) const override;

 private:
  int Leave(InputState from, InputState to) override;
  int FollowMaster(ZInputDevice& device, InputState to) override;

  using PriorityList = std::multimap<int, ZInputDevice*>;  // equal priorities stay in the order of the document
  PriorityList m_priorityListArm, m_priorityListStart, m_priorityListStop, m_priorityListDisarm;
  std::set<const ZInputDevice*> m_deviceMasterSet;
};
