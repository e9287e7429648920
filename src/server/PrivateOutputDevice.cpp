/*
 * Values arrive one by one through SendValue, gather into cycles in the buffer of their group, and
 * leave in blocks once Poll finds enough cycles or one that has waited too long. CommonInitialise
 * builds groups and places from the settings text, and input devices can then add channels to the
 * groups below 0. SendBlocks decides how many cycles go, SendChannelGroupCycleBlock takes them
 * from the buffer and thins them out by time, and m_block encodes them for the server. Places
 * point into the groups, so both are built and cleared together.
 */
#include "server/PrivateOutputDevice.h"

#include <algorithm>

#include "core/IgnoreFault.h"
#include "devices/InitialisationMediator.h"
#include "foundation/CommonErrors.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectEthernetErrors.h"
#include "server/ServerErrors.h"
#include "server/ServerTrace.h"
#include "server/TarnServer.h"

namespace {

constexpr const auto& error = serverError.output;
using enum SimpleState;
using enum ZValueType;

// What input devices tell of themselves.
struct ImplicitGroup {
  int number;
  std::initializer_list<ZValueType> dataTypes;
};
// Each group takes only the types listed with it. There is no group -5, so a channel defined for
// it is refused as belonging to an illegal group.
constexpr ImplicitGroup implicitGroups[] = {
    {-6, {Centroid}}, {-4, {Scalar, Point, Pose}}, {-3, {Scalar}}, {-2, {Scalar}}, {-1, {Point}}};

bool IsAccepted(int group, ZValueType type) {
  const auto found = std::ranges::find(implicitGroups, group, &ImplicitGroup::number);
  return found != std::end(implicitGroups) && std::ranges::find(found->dataTypes, type) != found->dataTypes.end();
}

}  // namespace

ZPrivateOutputDevice::ZPrivateOutputDevice(std::shared_ptr<ZTarnServer> server) : m_server(std::move(server)) {
  LogConstruction(output_device_trace::id, this);
}
ZPrivateOutputDevice::~ZPrivateOutputDevice() { LogDestruction(output_device_trace::id, this); }

int ZPrivateOutputDevice::GetDescription(std::string& description) {
  description = "<Configuration/>";
  return 0;
}

int ZPrivateOutputDevice::Configure(std::string& text) {
  const int failure = GetState() == Idle ? error.initialisingIdle : error.initialisingRunning;
  // The text waits in the member because Change has no parameter for it: CommonInitialise reads it
  // there and may mark errors in it. It is moved back even on failure, so that the caller sees the
  // marks.
  m_settingsText = std::move(text);
  const int failed = Change(Initialised);
  text = std::move(m_settingsText);
  return failed ? Push(failure, this) : 0;
}

int ZPrivateOutputDevice::CommonInitialise() {
  LogTrace(output_device_trace::id, output_device_trace::CommonInitialise, this);
  const ZInitialisationMediator* mediator = ZInitialisationMediator::GetInstance();
  // The implicit groups are still empty when the settings are read, so their share of the memory
  // is counted in advance: what the mediator knows of, if there is one, and the bare cost of each
  // group.
  const std::size_t implicitBytes = (mediator ? mediator->GetImplicitBytesPerCycle() : 0) +
                                    std::size(implicitGroups) * ZOutputDeviceChannelGroup::GetBytesPerCycle({});
  OutputSettings settings;
  // The document is read into a local object first, so a bad one leaves the present groups and
  // places untouched.
  if (const int failed = settings.Read(m_settingsText, implicitBytes)) return failed;
  ClearSettings();
  m_bufferSize = settings.bufferSize;
  for (const ImplicitGroup& group : implicitGroups) {
    m_groups.try_emplace(group.number, settings.diagnostic, m_bufferSize);
  }
  int number = 0;
  // Groups of the document are numbered from 0 in their order, which is the number that
  // Place::group holds. Pointers to them stay valid because a map does not move its elements when
  // others are added.
  for (const ChannelGroupSettings& group : settings.groups) m_groups.try_emplace(number++, group, m_bufferSize);
  for (const auto& [channel, place] : settings.channels) {
    Group& group = m_groups.at(place.group);
    AddChannel(channel, {&group, place.index, group.settings.dataTypes[static_cast<std::size_t>(place.index)]});
  }
  return 0;
}

void ZPrivateOutputDevice::AddChannel(int number, const Place& place) {
  m_placesByNumber.emplace(number, static_cast<int>(m_places.size()));
  m_places.push_back(place);
}

void ZPrivateOutputDevice::ClearSettings() {
  LogTrace(output_device_trace::id, output_device_trace::ClearSettings, this);
  m_placesByNumber.clear();
  m_places.clear();
  m_groups.clear();
}

int ZPrivateOutputDevice::DefineImplicitOutputChannel(int group, int channelNumber, ZValueType type) {
  LogTrace(output_device_trace::id, output_device_trace::DefineImplicitOutputChannel, this, channelNumber);
  const auto found = m_groups.find(group);
  if (GetState() == Idle) return Raise(error.disabled, this);
  if (found == m_groups.end()) return Raise(error.illegalGroup, this);
  if (channelNumber >= 0) return Raise(error.illegalNumber, this);
  if (!IsAccepted(group, type)) return Raise(error.illegalType, this);
  if (m_placesByNumber.contains(channelNumber)) return Raise(error.channelTwice, this);
  ZOutputDeviceChannelGroup& buffer = found->second.buffer;
  // The channel count is read before the buffer grows, so it is the new channel's index: the third
  // channel of a group gets index 2.
  AddChannel(channelNumber, {&found->second, buffer.GetNumberOfChannels(), type});
  buffer.AddChannel(type);
  return 0;
}

int ZPrivateOutputDevice::GetOutputChannel(int channelNumber, std::unique_ptr<ZOutputChannel>& channel) {
  LogTrace(output_device_trace::id, output_device_trace::GetOutputChannel, this, channelNumber);
  channel.reset();
  const auto found = m_placesByNumber.find(channelNumber);
  if (found == m_placesByNumber.end()) return Raise(error.unknownChannel, this);
  channel = std::make_unique<ZOutputChannel>(*this, channelNumber, found->second);
  return 0;
}

int ZPrivateOutputDevice::GetValueDataType(int place, ZValueType& type) const {
  // A negative place turns into a very large number, so the one comparison refuses it as well.
  const auto index = static_cast<std::size_t>(place);
  if (index >= m_places.size()) return Raise(error.unknownChannelForType, this);
  type = m_places[index].type;
  return 0;
}

int ZPrivateOutputDevice::SendValue(int place, const ZValue* value) {
  const auto index = static_cast<std::size_t>(place);
  if (index >= m_places.size()) return Raise(error.unknownChannelForValue, this);
  return m_places[index].group->buffer.PushBack(m_places[index].index, value) ? Push(error.sendingValue, this) : 0;
}

void ZPrivateOutputDevice::EndAnnouncement(bool isKept) {
  for (auto& [number, group] : m_groups) group.buffer.EndAnnouncement(isKept);
}

void ZPrivateOutputDevice::SendRest() {
  if (GetState() == Running) SendBlocks(true);
}

void ZPrivateOutputDevice::DropIncompleteCycles() {
  for (auto& [number, group] : m_groups) group.buffer.DropIncompleteCycles();
}

// A device that has failed needs new settings.
int ZPrivateOutputDevice::Transit(SimpleState from, SimpleState to) {
  if (from == Error && to == Running) return Raise(commonError.notImplemented, this);
  if (to == Initialised) {
    // Cycles gathered under the old settings have to go out now, because CommonInitialise discards
    // their groups.
    SendRest();
    if (CommonInitialise()) return Push(from == Idle ? error.configuringIdle : error.configuringRunning, this);
  }
  if (from == Idle || to != Idle) return 0;
  if (from != Initialised) SendBlocks(true);
  ClearSettings();
  return 0;
}

int ZPrivateOutputDevice::Poll(SimpleState state) {
  if (state == Running) SendBlocks(false);
  return 0;
}

// A block that is larger than the buffer could never become full: it is sent as soon as the buffer is full.
void ZPrivateOutputDevice::SendBlocks(bool isLast) {
  for (auto& [number, group] : m_groups) {
    // With a block size of 50 and a buffer for 20 cycles, blocks of 20 are sent.
    const int blockSize = std::min(group.settings.blockSize, m_bufferSize);
    while (group.buffer.GetNumberOfCycles() >= blockSize) SendChannelGroupCycleBlock(number, group, blockSize);
    const int rest = group.buffer.GetNumberOfCycles();
    // The age is divided down to whole milliseconds: 2500 gives 2, which is late for a lag of 2
    // but not of 3. With a lag of 0, whatever is left goes out at every poll.
    const bool isLate = group.buffer.GetFrontAge() / 1000 >= group.settings.blockLag_ms;
    if (rest > 0 && (isLast || isLate)) SendChannelGroupCycleBlock(number, group, rest);
  }
}

void ZPrivateOutputDevice::SendChannelGroupCycleBlock(int number, Group& group, int cycles) {
  LogTrace(output_device_trace::id, output_device_trace::SendChannelGroupCycleBlock, this, number);
  const bool isWanted = m_server->HasOutputSubscribers(number) && !group.isTooLong;
  m_block.Begin(m_server->GetRun(), number, group.buffer.GetNumberOfChannels());
  for (; cycles > 0; --cycles, group.buffer.PopFront()) {
    // IsDue comes first because it also records the time, which has to go on while nobody
    // subscribes. Cycles are removed from the buffer whether or not they are encoded.
    if (IsDue(group) && isWanted) Encode(number, group);
  }
  Flush(number);
}

bool ZPrivateOutputDevice::IsDue(Group& group) {
  const std::int64_t arrival = group.buffer.GetFrontArrivalTime();
  const std::int64_t period = group.settings.cyclePeriod_ms * (GetPerformanceFrequency() / 1000);
  // Cycles that are left out do not move the reference time. With a period of 100 ms and arrivals
  // at 0, 60, 120, 180 and 230 ms, those at 0, 120 and 230 are sent.
  if (group.lastCycleTime && arrival - *group.lastCycleTime < period) return false;
  group.lastCycleTime = arrival;
  return true;
}

void ZPrivateOutputDevice::Encode(int number, Group& group) {
  const auto cycle = group.buffer.GetFrontValues();
  if (m_block.Add(cycle)) return;
  // The first failure may only mean that the block is full, so it is sent and the cycle tried
  // again in an empty one. A second failure means that the cycle alone is too long. The flag then
  // stops further attempts, so the fault is reported once until new settings rebuild the group.
  // Groups from the document were checked for this when they were read; implicit ones grow without
  // that check.
  Flush(number);
  if (m_block.Add(cycle)) return;
  group.isTooLong = true;
  Raise(ethernetError.tooLongForFrame, this);
  const int failed = Push(error.sendingCycles, this);
  IgnoreFault(failed, this);
}

void ZPrivateOutputDevice::Flush(int number) {
  // Nothing is sent when no cycle was due or wanted.
  if (m_block.IsEmpty()) return;
  m_server->OnOutputChannelGroupCycleBlock(number, m_block.Encode());
  m_block.Clear();
}
