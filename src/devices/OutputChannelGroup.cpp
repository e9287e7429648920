#include "devices/OutputChannelGroup.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"

namespace {

constexpr int traceId = 1062;
constexpr ErrorRow errors[] = {
    {106200, Root,
     "ZOutputDeviceChannelGroup::PushBack() \n\t Output device channel group cycle buffer is full. \n\t "
     "(ZCOREOUTPUTDEVICECHANNELGROUP_PUSHBACK_BUFFERFULL)"}};
constexpr TraceNames names[] = {{traceId, "ZOutputDeviceChannelGroup"}};

}  // namespace

extern const Catalogue outputChannelGroupCatalogue{errors, names};

ZOutputDeviceChannelGroup::ZOutputDeviceChannelGroup(std::span<const ZValueType> dataTypes, int maximumBufferedCycles)
    : m_maximumBufferedCycles(maximumBufferedCycles), m_arrivalTimes(maximumBufferedCycles) {
  LogConstruction(traceId, this);
  for (const ZValueType type : dataTypes) AddChannel(type);
}

void ZOutputDeviceChannelGroup::AddChannel(ZValueType dataType) {
  m_channels.push_back(CreateValueBufferFifo(dataType, m_maximumBufferedCycles));
}

int ZOutputDeviceChannelGroup::PushBack(int channelIndex, const ZValue* value) {
  ZValueBufferFifo& channel = *m_channels[static_cast<std::size_t>(channelIndex)];
  if (channel.GetCount() >= m_maximumBufferedCycles) return Raise(106200, this);
  if (int error = channel.PushBack(value)) return error;
  if (m_arrivalTimes.GetCount() < channel.GetCount()) m_arrivalTimes.PushBack(platform::PerformanceCounter());
  return 0;
}

int ZOutputDeviceChannelGroup::GetNumberOfCycles() const {
  if (m_channels.empty()) return 0;
  int cycles = m_maximumBufferedCycles;
  for (const auto& channel : m_channels) cycles = std::min(cycles, channel->GetCount());
  return cycles;
}

std::span<const ZValue*> ZOutputDeviceChannelGroup::GetFrontValues() {
  m_frontValues.resize(m_channels.size());
  std::ranges::transform(m_channels, m_frontValues.begin(), [](auto& channel) { return channel->Front(); });
  return m_frontValues;
}

std::int64_t ZOutputDeviceChannelGroup::GetFrontAge() {
  const std::int64_t* arrival = m_arrivalTimes.Front();
  return arrival ? GetElapsedMicroseconds(*arrival, platform::PerformanceCounter()) : 0;
}

void ZOutputDeviceChannelGroup::PopFront() {
  if (GetNumberOfCycles() == 0) return;
  m_arrivalTimes.PopFront();
  for (const auto& channel : m_channels) channel->PopFront();
}

void ZOutputDeviceChannelGroup::DropIncompleteCycles() {
  const int complete = GetNumberOfCycles();
  m_arrivalTimes.Truncate(complete);
  for (const auto& channel : m_channels) channel->Truncate(complete);
}
