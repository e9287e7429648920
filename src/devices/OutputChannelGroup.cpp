/*
 * Sorts values that arrive channel by channel into a ring of cycles and hands out the oldest cycle
 * once it is whole. PushBack finds a value's cycle from the channel's own running number, and each
 * cycle counts what it still misses; from that follow the numbers of begun and complete cycles,
 * which PopFront lowers as a cycle leaves. EndAnnouncement records how far each channel has come,
 * and TakeBackFrom returns there when an announcement is refused. Cycle numbers run on without
 * limit and may wrap, so they are only subtracted or tested for equality, while GetIndex turns a
 * distance from the front into a slot.
 */
#include "devices/OutputChannelGroup.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "values/FifoErrors.h"
#include "values/ForValueType.h"

namespace {

constexpr int traceId = 1062;
constexpr struct {
  ErrorRow bufferFull{
      106200, Root,
      "ZOutputDeviceChannelGroup::PushBack() \n\t Output device channel group cycle buffer is full. \n\t "
      "(ZCOREOUTPUTDEVICECHANNELGROUP_PUSHBACK_BUFFERFULL)"};
} error;
constexpr TraceNames names[] = {{traceId, "ZOutputDeviceChannelGroup"}};

// The cycle's list of the values of one class; `kind` is what ForValueType passes for that class.
template <class Kind>
auto& Values(Kind, auto& cycle) {
  // Access by type compiles only while each vector type occurs once in the tuple.
  return std::get<std::vector<typename Kind::type>>(cycle.values);
}

}  // namespace

extern const Catalogue outputChannelGroupCatalogue{error, names};

// The limit is declared before m_cycles in the class and so is set first; the ring takes its size
// from it.
ZOutputDeviceChannelGroup::ZOutputDeviceChannelGroup(std::span<const ZValueType> dataTypes, int maximumBufferedCycles)
    : m_maximumBufferedCycles(static_cast<std::uint32_t>(maximumBufferedCycles)), m_cycles(m_maximumBufferedCycles) {
  LogConstruction(traceId, this);
  for (const ZValueType type : dataTypes) AddChannel(type);
}

std::size_t ZOutputDeviceChannelGroup::GetBytesPerCycle(std::span<const ZValueType> dataTypes) {
  std::size_t bytes = sizeof(Cycle);
  for (const ZValueType type : dataTypes) bytes += SizeInMemory(type);
  return bytes;
}

void ZOutputDeviceChannelGroup::AddChannel(ZValueType dataType) {
  // Counted before the channel is added, so the place starts at 0 for each type: types A, B, A get
  // the places 0, 0, 1.
  const auto place = std::ranges::count(m_channels, dataType, &Channel::type);
  m_channels.push_back({.type = dataType, .place = static_cast<std::uint32_t>(place), .nextCycle = m_frontCycle});
  ForValueType<void>(dataType, [&](auto kind) {
    for (Cycle& cycle : m_cycles) Values(kind, cycle).emplace_back();
  });
  // Every cycle, even one that was complete, now lacks the value of the new channel, hence no
  // complete cycles remain.
  for (Cycle& cycle : m_cycles) ++cycle.missing;
  m_completeCycles = 0;
}

int ZOutputDeviceChannelGroup::PushBack(int channelIndex, const ZValue* value) {
  Channel& channel = m_channels[static_cast<std::size_t>(channelIndex)];
  // Unsigned subtraction stays right across a wrap: with the front at 4294967295 and the next
  // cycle at 1, the position is 2.
  const std::uint32_t position = channel.nextCycle - m_frontCycle;
  // A test for equality is enough, since a position grows by one at a time and only after this
  // check. The ring is full for this channel alone; one that lags behind can still deliver.
  if (position == m_maximumBufferedCycles) return Raise(error.bufferFull, this);
  Cycle& cycle = m_cycles[GetIndex(position)];
  const bool fits = ForValueType<bool>(channel.type, [&](auto kind) {
    using T = typename decltype(kind)::type;
    const T* known = ValueAs<T>(value);
    // Writing before the counters move is harmless to readers, because the slot counts as missing
    // until nextCycle advances.
    if (known) Values(kind, cycle)[channel.place] = *known;
    return known != nullptr;
  });
  if (!fits) return Raise(fifoError.noItem, this);
  ++channel.nextCycle;
  // With three channels, missing goes 3, 2, 1, 0, and the third value completes the cycle.
  if (--cycle.missing == 0) ++m_completeCycles;
  // Begun cycles fill the positions from 0 to m_begunCycles - 1, so equality means that this is
  // the first value of a new one.
  if (position == m_begunCycles) Begin(cycle);
  return 0;
}

// Not inline: this runs only once in a cycle, and inlined it would slow down PushBack for every value.
[[gnu::noinline]] void ZOutputDeviceChannelGroup::Begin(Cycle& cycle) {
  ++m_begunCycles;
  cycle.arrivalTime = platform::PerformanceCounter();
}

std::span<const ZValue*> ZOutputDeviceChannelGroup::GetFrontValues() {
  // The returned span views this member, so the next call overwrites what an earlier one returned.
  m_frontValues.clear();
  for (const Channel& channel : m_channels) {
    const ZValue* value = ForValueType<const ZValue*>(
        channel.type, [&](auto kind) -> const ZValue* { return &Values(kind, m_cycles[GetIndex(0)])[channel.place]; });
    // A channel whose next cycle is still the front one has delivered nothing for it; its slot may
    // hold a value from an earlier use.
    m_frontValues.push_back(channel.nextCycle != m_frontCycle ? value : nullptr);
  }
  return m_frontValues;
}

std::int64_t ZOutputDeviceChannelGroup::GetFrontAge() const {
  // Without a begun cycle the front slot holds an old arrival time or none. An incomplete cycle
  // counts as well.
  return m_begunCycles > 0 ? GetElapsedMicroseconds(GetFrontArrivalTime(), platform::PerformanceCounter()) : 0;
}

void ZOutputDeviceChannelGroup::PopFront() {
  if (m_completeCycles == 0) return;
  // The slot is made ready for its next use before m_first moves on. Its values stay in place and
  // are overwritten later. The channels need no change, as a higher m_frontCycle shortens their
  // distances by itself.
  m_cycles[m_first].missing = static_cast<std::uint32_t>(m_channels.size());
  ++m_frontCycle;
  --m_completeCycles;
  --m_begunCycles;
  // An empty ring begins anew, with memory that is still in the processor's cache.
  m_first = m_begunCycles == 0 ? 0 : GetIndex(1);
}

void ZOutputDeviceChannelGroup::DropIncompleteCycles() {
  const std::uint32_t end = m_frontCycle + m_completeCycles;
  for (Channel& channel : m_channels) TakeBackFrom(channel, end);
  // Sets a new mark at the shortened end. With the old one, a channel could stand below its mark,
  // and the next refusal would walk past it down to the front, taking complete cycles along.
  EndAnnouncement(true);
}

void ZOutputDeviceChannelGroup::EndAnnouncement(bool isKept) {
  if (!isKept) {
    // One number serves all channels if no cycle was incomplete at the last mark, since they then
    // stood level. With a mark of 4, a channel that has moved on to 5 goes back by one value.
    for (Channel& channel : m_channels) TakeBackFrom(channel, m_keptIncomplete ? channel.keptCycle : m_keptCycle);
  }
  // Taken after the values have gone back, so that after a refusal the mark describes the restored
  // state.
  m_keptCycle = m_frontCycle + m_completeCycles;
  m_keptIncomplete = m_begunCycles > m_completeCycles;
  if (!m_keptIncomplete) return;
  for (Channel& channel : m_channels) channel.keptCycle = channel.nextCycle;
}

void ZOutputDeviceChannelGroup::TakeBackFrom(Channel& channel, std::uint32_t cycle) {
  // The second condition covers cycles that have left meanwhile: with a mark of 4 and the front
  // already at 5, the walk ends at 5 instead of running below the front.
  while (channel.nextCycle != cycle && channel.nextCycle != m_frontCycle) {
    // nextCycle is one past the last value received, so it is lowered first and then names the
    // cycle that loses its value.
    std::uint32_t& missing = m_cycles[GetIndex(--channel.nextCycle - m_frontCycle)].missing;
    // A cycle that missed nothing was complete until now; one that misses every value has not
    // begun any more.
    if (missing++ == 0) --m_completeCycles;
    if (missing == m_channels.size()) --m_begunCycles;
  }
}
