/*
 * Keeps the queues of one path in step: a cycle is one value in each queue, and a single count
 * stands for all of them.
 */
#include "mirel/device/ChannelPath.h"

#include <algorithm>

void ChannelPath::AddChannel(ZValueType type) { m_channels.push_back({CreateValueBufferFifo(type, m_capacity)}); }

void ChannelPath::Clear() {
  for (const Channel& channel : m_channels) {
    if (channel.source) channel.source->Release();
  }
  m_channels.clear();
  m_waitingCycles = 0;
}

// Checks neither the range nor whether the channel was handed out before; the caller has to do
// both.
ZInputChannel* ChannelPath::HandOut(const ZInputDevice& device, int path, int channel) {
  return m_channels[static_cast<std::size_t>(channel)].source = ZInputChannel::Create(device, path, channel);
}

// With a capacity of 1000 and 1003 cycles counted, the count returns to 1000, which is what the
// queues can hold.
void ChannelPath::ForgetLoss() { m_waitingCycles = std::min(m_waitingCycles, m_capacity); }

void ChannelPath::DropCycles() {
  for (const Channel& channel : m_channels) channel.queue->Clear();
  m_waitingCycles = 0;
}

// Needs a waiting cycle, or the count would become negative. All values get their timestamp before
// the first receiver is notified, since a receiver may look at other channels too. After a failure
// no further receiver is notified, yet every queue loses its front value, so they stay in step.
int ChannelPath::Deliver(std::int32_t timestamp) {
  for (const Channel& channel : m_channels) {
    if (ZValue* value = channel.queue->Front()) value->SetTimestamp(timestamp);
  }
  int failed = 0;
  for (const Channel& channel : m_channels) {
    if (channel.source && !failed) failed = channel.source->Notify();
  }
  for (const Channel& channel : m_channels) channel.queue->PopFront();
  --m_waitingCycles;
  return failed;
}

int ChannelPath::DeliverInvalid(std::int32_t timestamp) {
  // The waiting cycles go first, so that the invalid one is at the front when Deliver takes it.
  DropCycles();
  for (const Channel& channel : m_channels)
    channel.queue->PushBack(CreateValue(channel.queue->GetType(), timestamp).get());
  EndCycle();
  return Deliver(timestamp);
}
