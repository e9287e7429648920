/*
 * Maps channel numbers to the values of a cycle and hands the waiting cycles to the open channels,
 * oldest first. The constructor fills one table of places, which the look-ups by number read
 * through Find. Cycles wait in two queues, positions and diagnostic values, whose fronts belong
 * together. AnnounceCycle takes both fronts, so each queue must hold a cycle by then. The channels
 * can fetch values with GetFront only while Announce is running.
 */
#include "ostra/device/Channels.h"

namespace {

constexpr int firstMarkerChannel = -100, channelsPerMarker = 10;
constexpr int positionGroup = -1, sensorGroup = -2, temperatureGroup = -3;

// An empty buffer begins at its first place again. When it is emptied in each pass, it thus always uses the same
// memory, which stays in the processor's cache.
void PopFront(ChannelFifo& fifo) {
  fifo.PopFront();
  if (fifo.GetCount() == 0) fifo.Clear();
}

}  // namespace

double OstraChannels::Layout::GetBytesPerCycle() const {
  // Both halves of a cycle hold a point for each marker, hence the 2, but only the diagnostic half
  // holds scalars. The sensor place just past the last marker is their count: one camera with 3
  // markers has 1 + 8 + 27 = 36.
  return 2.0 * (sizeof(ChannelValues) + CountMarkers() * sizeof(ZValue3D)) +
         1.0 * GetSensorPlace(CountMarkers()) * sizeof(ZValue1D);
}

ChannelValues OstraChannels::Layout::MakePositions() const { return {{}, std::vector<ZValue3D>(CountMarkers())}; }

ChannelValues OstraChannels::Layout::MakeDiagnostics() const {
  return {std::vector<ZValue1D>(GetSensorPlace(CountMarkers())), std::vector<ZValue3D>(CountMarkers())};
}

// The lowest number and the table size follow from the layout: 3 markers give -130 to 3, thus 134
// places. Numbers in the gaps keep the kind None. The temperatures stay clear of the marker
// channels up to 12 cameras, where they end at -96.
OstraChannels::OstraChannels(const Layout& layout, int capacity, int lead)
    : m_layout(layout),
      m_lowestNumber(firstMarkerChannel - channelsPerMarker * layout.CountMarkers()),
      m_places(layout.CountMarkers() + 1 - m_lowestNumber),
      m_inputChannels(m_places.size()),
      m_positions(capacity),
      m_diagnostics(capacity + lead, lead > 0 ? layout.MakeDiagnostics() : ChannelValues()),
      m_noPositions(layout.MakePositions()),
      m_noDiagnostics(layout.MakeDiagnostics()) {
  const auto place = [this](int number) -> Place& { return m_places[number - m_lowestNumber]; };
  place(0) = {DiagnosticScalar, Layout::timestampPlace};
  // The temperatures of all cameras lie side by side, so one index runs through them: sensor 2 of
  // camera 1 is i = 10, channel -11.
  for (int i = 0; i < layout.cameras * temperaturesPerCamera; ++i)
    place(-1 - i) = {DiagnosticScalar, layout.GetTemperaturePlace(0) + i};
  // For k = 2 this sets channel 3, channel -120 and the nine channels -121 to -129.
  for (int k = 0; k < layout.CountMarkers(); ++k) {
    const int first = firstMarkerChannel - channelsPerMarker * k;
    place(1 + k) = {Position, k};
    place(first) = {DiagnosticPoint, k};
    for (int i = 0; i < sensorValuesPerMarker; ++i)
      place(first - 1 - i) = {DiagnosticScalar, layout.GetSensorPlace(k) + i};
  }
}

OstraChannels::~OstraChannels() {
  for (ZInputChannel* channel : m_inputChannels) {
    if (channel) channel->Release();
  }
}

OstraChannels::Place OstraChannels::Find(int number) const {
  return number >= m_lowestNumber && number <= m_layout.CountMarkers() ? m_places[number - m_lowestNumber] : Place{};
}

std::vector<ZEngineBypass::Mapping> OstraChannels::GetPrivilegedMapping() const {
  std::vector<ZEngineBypass::Mapping> mapping;
  // Only negative numbers are listed; the time stamp and the positions that may be filtered are
  // left out.
  for (int number = -1; number >= m_lowestNumber; --number) {
    const Kind kind = Find(number).kind;
    const int scalarGroup = number > firstMarkerChannel ? temperatureGroup : sensorGroup;
    if (kind != None) mapping.push_back({number, kind == DiagnosticPoint ? positionGroup : scalarGroup, number});
  }
  return mapping;
}

ZValueType OstraChannels::GetType(int number) const {
  const Kind kind = Find(number).kind;
  return kind == None ? ZValueType{} : kind == DiagnosticScalar ? ZValueType::Scalar : ZValueType::Point;
}

ZValue* OstraChannels::GetFront(int number) {
  // Outside an announcement the kind stays None, so neither pointer is followed while it is null.
  const auto [kind, index] = m_announcedPositions ? Find(number) : Place{};
  switch (kind) {
    case Position: return &m_announcedPositions->points[index];
    case DiagnosticPoint: return &m_announcedDiagnostics->points[index];
    case DiagnosticScalar: return &m_announcedDiagnostics->scalars[index];
    default: return nullptr;
  }
}

ZInputChannel* OstraChannels::Open(const ZInputDevice& device, int number) {
  // The number is not checked here: it must lie within the table, which GetType can tell
  // beforehand.
  ZInputChannel*& channel = m_inputChannels[number - m_lowestNumber];
  return channel ? nullptr : channel = ZInputChannel::Create(device, 0, number);
}

int OstraChannels::Announce(ChannelValues& positions, ChannelValues& diagnostics, std::int32_t timestamp) {
  for (ChannelValues* values : {&positions, &diagnostics}) {
    for (ZValue& scalar : values->scalars) scalar.SetTimestamp(timestamp);
    for (ZValue& point : values->points) point.SetTimestamp(timestamp);
  }
  m_announcedPositions = &positions;
  m_announcedDiagnostics = &diagnostics;
  int failed = 0;
  // Channels are notified from the lowest number upwards, and the first failure keeps the rest
  // from being notified.
  for (ZInputChannel* channel : m_inputChannels) {
    if (channel) failed = channel->Notify();
    if (failed) break;
  }
  // Cleared after a failure too, because the values may be removed from their queues right after
  // this call.
  m_announcedPositions = m_announcedDiagnostics = nullptr;
  return failed;
}

int OstraChannels::AnnounceCycle(std::int32_t timestamp) {
  // The fronts are removed only afterwards, since the channels read straight from them.
  const int failed = Announce(*m_positions.Front(), *m_diagnostics.Front(), timestamp);
  PopFront(m_positions);
  PopFront(m_diagnostics);
  return failed;
}

int OstraChannels::AnnounceEmptyCycle(std::int32_t timestamp) {
  // Cycles still waiting are discarded, so none of them can be announced after the empty one.
  Clear();
  return Announce(m_noPositions, m_noDiagnostics, timestamp);
}

void OstraChannels::Clear() {
  m_positions.Clear();
  m_diagnostics.Clear();
}

void OstraChannels::Dump(xml::Cursor& inside) const {
  inside.Add("m_privilegedChannelMapping");
  for (xml::Cursor list = inside.Inside(); const auto& [input, group, output] : GetPrivilegedMapping()) {
    list.Add("entry");
    list.SetAttribute("key", input);
    list.Inside().Add("pair", std::to_string(group) + ", " + std::to_string(output));
  }
  inside.Add("m_maximumValueBufferSize", GetCapacity());
  inside.Add("m_availableCyclesForPath", std::to_string(CountCycles()) + ", 0, ");
  inside.Add("m_inputChannelList");
  for (xml::Cursor list = inside.Inside(); const ZInputChannel* channel : m_inputChannels) {
    if (channel) list.Add("ZInputChannel", channel->GetChannelNumber());
  }
}
