#pragma once

#include <span>
#include <tuple>
#include <vector>

#include "values/Value.h"

// Collects the values that an output device gets channel by channel, until every channel has one: only whole cycles
// leave it, oldest first. The room for all cycles is taken at once and used again.
class ZOutputDeviceChannelGroup {
 public:
  ZOutputDeviceChannelGroup(std::span<const ZValueType> dataTypes, int maximumBufferedCycles);

  void AddChannel(ZValueType dataType);
  int GetNumberOfChannels() const { return static_cast<int>(m_channels.size()); }

  int PushBack(int channelIndex, const ZValue* value);  // copies it; a value that is refused changes nothing

  int GetNumberOfCycles() const { return m_completeCycles; }
  std::span<const ZValue*> GetFrontValues();  // the oldest value of each channel, null where there is none
  std::int64_t GetFrontArrivalTime() const {  // of the first value of the oldest cycle, on the performance counter
    return m_cycles[GetIndex(0)].arrivalTime;
  }
  std::int64_t GetFrontAge() const;  // microseconds since then; 0 when there is no cycle
  void PopFront();                   // the oldest complete cycle
  void DropIncompleteCycles();

 private:
  struct Channel {
    ZValueType type;
    int place;  // among the channels of its type
    int bufferedValues = 0;
  };
  struct Cycle {
    std::tuple<std::vector<ZValue1D>, std::vector<ZValue3D>, std::vector<ZValue6D>, std::vector<ZValueTime>,
               std::vector<ZValueCentroid>>
        values;
    int missing = 0;               // how many have not arrived yet
    std::int64_t arrivalTime = 0;  // of the first
  };
  std::size_t GetIndex(int position) const {  // in the ring, counted from the oldest cycle
    const int index = m_first + position;
    return static_cast<std::size_t>(index < m_maximumBufferedCycles ? index : index - m_maximumBufferedCycles);
  }

  const int m_maximumBufferedCycles;
  std::vector<Channel> m_channels;
  std::vector<Cycle> m_cycles;
  std::vector<const ZValue*> m_frontValues;
  int m_first = 0, m_completeCycles = 0, m_begunCycles = 0;
};
