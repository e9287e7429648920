#pragma once

#include <memory>

#include "devices/Channels.h"
#include "devices/SimpleDevice.h"

class ZOutputDevice : public ZSimpleDevice {
 public:
  // Only some devices take channels that no settings define; for the others this fails.
  virtual int DefineImplicitOutputChannel(int group, int channelNumber, ZValueType type);
  virtual int GetOutputChannel(int channelNumber, std::unique_ptr<ZOutputChannel>& channel) = 0;  // a new one each time
  virtual int GetValueDataType(int channelNumber, ZValueType& type) const = 0;
  virtual int SendValue(int channelNumber, const ZValue* value) = 0;

  // Called after each announcement: a cycle that the input devices have measured, or a sample of an evaluation group.
  // Its values are kept together or, when one of them was refused anywhere, taken back together.
  virtual void EndAnnouncement(bool /*isKept*/) {}
  // Called before a run begins: whole cycles that still wait for more would pass for its first.
  virtual void SendRest() {}
  // Called when the core resumes after an error: values of a cycle that was never completed must not mix with later
  // ones.
  virtual void DropIncompleteCycles() {}
};
