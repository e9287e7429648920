#pragma once

#include <memory>
#include <vector>

#include "devices/Channels.h"
#include "values/ValueBufferFifo.h"

// The channels of one path of an input device, each with the values that wait for the core.
class ChannelPath {
 public:
  ChannelPath() = default;
  ~ChannelPath() { Clear(); }
  ChannelPath(const ChannelPath&) = delete;

  void SetCapacity(int cycles) { m_capacity = cycles; }  // of the channels to come
  void AddChannel(ZValueType type);
  void Clear();  // it has no channels any more
  ZValueBufferFifo* GetQueue(int channel) const { return Has(channel) ? At(channel).queue.get() : nullptr; }
  bool IsHandedOut(int channel) const { return At(channel).source != nullptr; }
  ZInputChannel* HandOut(const ZInputDevice& device, int path, int channel);

  // To add a cycle, put a value into every channel, then call EndCycle. A cycle that does not fit is lost, but counted:
  // a count above the capacity tells of the loss.
  void Put(int channel, const ZValue& value) { At(channel).queue->PushBack(&value); }
  void EndCycle() { ++m_waitingCycles; }
  int GetWaitingCycles() const { return m_waitingCycles; }
  int GetCapacity() const { return m_capacity; }
  void DropCycles();
  void ForgetLoss();

  int Deliver(std::int32_t timestamp);  // the oldest cycle; it is removed even when a receiver fails
  int DeliverInvalid(std::int32_t timestamp);

 private:
  struct Channel {
    std::unique_ptr<ZValueBufferFifo> queue;
    ZInputChannel* source = nullptr;
  };

  bool Has(int channel) const { return static_cast<std::size_t>(channel) < m_channels.size(); }
  const Channel& At(int channel) const { return m_channels[static_cast<std::size_t>(channel)]; }

  std::vector<Channel> m_channels;
  int m_capacity = 1000, m_waitingCycles = 0;
};
