#pragma once

#include <memory>
#include <span>
#include <vector>

#include "values/ValueBufferFifo.h"

// Collects the values that an output device gets channel by channel, until every channel has one: only whole cycles
// leave it, oldest first.
class ZOutputDeviceChannelGroup {
 public:
  ZOutputDeviceChannelGroup(std::span<const ZValueType> dataTypes, int maximumBufferedCycles);

  void AddChannel(ZValueType dataType);
  int GetNumberOfChannels() const { return static_cast<int>(m_channels.size()); }

  int PushBack(int channelIndex, const ZValue* value);  // copies it; a value that is refused changes nothing

  int GetNumberOfCycles() const;              // complete ones
  std::span<const ZValue*> GetFrontValues();  // the oldest value of each channel, null where there is none
  std::int64_t GetFrontAge();                 // microseconds since the oldest cycle began to arrive
  void PopFront();                            // the oldest complete cycle
  void DropIncompleteCycles();

 private:
  const int m_maximumBufferedCycles;
  std::vector<std::unique_ptr<ZValueBufferFifo>> m_channels;
  std::vector<const ZValue*> m_frontValues;
  ZFifo<std::int64_t> m_arrivalTimes;  // one for each cycle of which a value has arrived
};
