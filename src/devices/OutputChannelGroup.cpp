#include "devices/OutputChannelGroup.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "values/ForValueType.h"

namespace {

constexpr int traceId = 1062;
constexpr ErrorRow errors[] = {
    {106200, Root,
     "ZOutputDeviceChannelGroup::PushBack() \n\t Output device channel group cycle buffer is full. \n\t "
     "(ZCOREOUTPUTDEVICECHANNELGROUP_PUSHBACK_BUFFERFULL)"}};
constexpr TraceNames names[] = {{traceId, "ZOutputDeviceChannelGroup"}};

// The values of a cycle that are of the class which ForValueType has found.
template <class Kind>
auto& Values(Kind, auto& cycle) {
  return std::get<std::vector<typename Kind::type>>(cycle.values);
}

}  // namespace

extern const Catalogue outputChannelGroupCatalogue{errors, names};

ZOutputDeviceChannelGroup::ZOutputDeviceChannelGroup(std::span<const ZValueType> dataTypes, int maximumBufferedCycles)
    : m_maximumBufferedCycles(maximumBufferedCycles), m_cycles(static_cast<std::size_t>(maximumBufferedCycles)) {
  LogConstruction(traceId, this);
  for (const ZValueType type : dataTypes) AddChannel(type);
}

void ZOutputDeviceChannelGroup::AddChannel(ZValueType dataType) {
  const auto place = std::ranges::count(m_channels, dataType, &Channel::type);
  m_channels.push_back({dataType, static_cast<int>(place)});
  ForValueType<void>(dataType, [&](auto kind) {
    for (Cycle& cycle : m_cycles) Values(kind, cycle).emplace_back();
  });
  for (Cycle& cycle : m_cycles) ++cycle.missing;
  m_completeCycles = 0;
}

int ZOutputDeviceChannelGroup::PushBack(int channelIndex, const ZValue* value) {
  Channel& channel = m_channels[static_cast<std::size_t>(channelIndex)];
  const int position = channel.bufferedValues;
  if (position == m_maximumBufferedCycles) return Raise(106200, this);
  if (!value || value->GetType() != channel.type) return Raise(1270001, this);

  Cycle& cycle = m_cycles[GetIndex(position)];
  ForValueType<void>(channel.type, [&](auto kind) {
    Values(kind, cycle)[static_cast<std::size_t>(channel.place)] =
        static_cast<const typename decltype(kind)::type&>(*value);
  });
  ++channel.bufferedValues;
  if (position == m_begunCycles) {
    ++m_begunCycles;
    cycle.missing = GetNumberOfChannels();
    cycle.arrivalTime = platform::PerformanceCounter();
  }
  if (--cycle.missing == 0) m_completeCycles = position + 1;
  return 0;
}

std::span<const ZValue*> ZOutputDeviceChannelGroup::GetFrontValues() {
  m_frontValues.clear();
  for (const Channel& channel : m_channels) {
    const ZValue* value = ForValueType<const ZValue*>(channel.type, [&](auto kind) -> const ZValue* {
      return &Values(kind, m_cycles[GetIndex(0)])[static_cast<std::size_t>(channel.place)];
    });
    m_frontValues.push_back(channel.bufferedValues > 0 ? value : nullptr);
  }
  return m_frontValues;
}

std::int64_t ZOutputDeviceChannelGroup::GetFrontAge() const {
  return m_begunCycles > 0 ? GetElapsedMicroseconds(GetFrontArrivalTime(), platform::PerformanceCounter()) : 0;
}

void ZOutputDeviceChannelGroup::PopFront() {
  if (m_completeCycles == 0) return;
  for (Channel& channel : m_channels) --channel.bufferedValues;
  --m_completeCycles;
  --m_begunCycles;
  // An empty ring begins anew, with memory that is still in the processor's cache.
  m_first = m_begunCycles == 0 ? 0 : static_cast<int>(GetIndex(1));
}

void ZOutputDeviceChannelGroup::DropIncompleteCycles() {
  m_begunCycles = m_completeCycles;
  for (Channel& channel : m_channels) channel.bufferedValues = m_completeCycles;
}
