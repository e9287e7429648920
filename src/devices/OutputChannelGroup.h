#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <tuple>
#include <vector>

#include "values/Value.h"

// Collects the values that an output device gets channel by channel, until every channel has one: only whole cycles
// leave it, oldest first. The room for all cycles is taken at once and used again.
class ZOutputDeviceChannelGroup {
 public:
  ZOutputDeviceChannelGroup(std::span<const ZValueType> dataTypes, int maximumBufferedCycles);
  static std::size_t GetBytesPerCycle(std::span<const ZValueType> dataTypes);  // in memory

  void AddChannel(ZValueType dataType);
  int GetNumberOfChannels() const { return static_cast<int>(m_channels.size()); }

  int PushBack(int channelIndex, const ZValue* value);  // copies it; a value that is refused changes nothing

  int GetNumberOfCycles() const { return static_cast<int>(m_completeCycles); }
  std::span<const ZValue*> GetFrontValues();  // the oldest value of each channel, null where there is none
  std::int64_t GetFrontArrivalTime() const {  // of the first value of the oldest cycle, on the performance counter
    return m_cycles[GetIndex(0)].arrivalTime;
  }
  std::int64_t GetFrontAge() const;  // microseconds since then; 0 when there is no cycle
  void PopFront();                   // the oldest complete cycle
  void DropIncompleteCycles();
  // Unless it is kept, the group is as it was after the last one, but for cycles that have left meanwhile.
  void EndAnnouncement(bool isKept);

 private:
  struct Channel {
    ZValueType type;
    std::uint32_t place;          // among the channels of its type
    std::uint32_t nextCycle;      // the number of the cycle that its next value belongs to
    std::uint32_t keptCycle = 0;  // what that was when the last announcement ended
  };
  struct Cycle {
    std::tuple<std::vector<ZValue1D>, std::vector<ZValue3D>, std::vector<ZValue6D>, std::vector<ZValueTime>,
               std::vector<ZValueCentroid>>
        values;
    std::uint32_t missing = 0;     // how many have not arrived yet
    std::int64_t arrivalTime = 0;  // of the first
  };
  void Begin(Cycle& cycle);
  void TakeBackFrom(Channel& channel, std::uint32_t cycle);
  std::uint32_t GetIndex(std::uint32_t position) const {  // in the ring, counted from the oldest cycle
    const std::uint32_t index = m_first + position;
    return index < m_maximumBufferedCycles ? index : index - m_maximumBufferedCycles;
  }

  const std::uint32_t m_maximumBufferedCycles;
  std::vector<Channel> m_channels;
  std::vector<Cycle> m_cycles;
  std::vector<const ZValue*> m_frontValues;
  std::uint32_t m_frontCycle = 0;  // the number of the oldest cycle; only differences count
  std::uint32_t m_first = 0, m_completeCycles = 0, m_begunCycles = 0;
  std::uint32_t m_keptCycle = 0;  // stands for that of every channel, unless cycles were incomplete
  bool m_keptIncomplete = false;
};
