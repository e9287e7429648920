/*
 * Pairs the registrations of probe services with the TCP clients that connect, owns the resulting
 * connections and passes events between them and the devices. AddProbe queues a registration,
 * ConnectRegistered joins it to a waiting client, and OnProbeConnected enters the connection under
 * its serial number, from where FindProbe serves settings and feedback. HandleEvents has to be
 * called again and again, as it accepts clients, removes closed connections and polls the others.
 * The last settings of each probe are kept in m_orders, so that a probe that comes back gets them
 * again.
 */
#include "probe/devices/Driver.h"

#include <algorithm>
#include <utility>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectEthernet.h"
#include "net/sockets/SocketSet.h"
#include "probe/devices/DriverErrors.h"
#include "probe/devices/FeedbackText.h"
#include "xml/Dump.h"

namespace {

constexpr const auto& error = probeDriverError;

constexpr int traceId = 1502;
// The numbers count up from 1 and each needs its name in the table below. A new one belongs at the
// end, or those after it shift.
enum Trace {
  Opening = 1,
  Closing,
  Judging,
  Adding,
  TakingAlarm,
  TakingButton,
  TakingTip,
  LosingProbe,
  TakingProbe,
  TakingFeedback,
  Describing,
  TakingTemperature
};
constexpr TraceNames names[] = {{traceId,
                                 "ZProbeDriver",
                                 {{Opening, "OpenSockets()"},
                                  {Closing, "CloseSockets()"},
                                  {Judging, "IsAcceptable()"},
                                  {Adding, "AddProbe()"},
                                  {TakingAlarm, "OnProbeAlarm()"},
                                  {TakingButton, "OnButtonEvent()"},
                                  {TakingTip, "OnNewTipNumber()"},
                                  {LosingProbe, "OnProbeDisconnected()"},
                                  {TakingProbe, "OnProbeConnected()"},
                                  {TakingFeedback, "OnFeedbackMessage()"},
                                  {Describing, "Describe()"},
                                  {TakingTemperature, "OnProbeTemperatureAlarm()"}}}};

// A registration of a probe without an open connection waits this long for its client. One of a
// connected probe waits 0 ms and is gone after a single attempt at pairing.
constexpr std::int64_t connectionWait_ms = 250;  // after a registration
constexpr std::size_t mostRegistrations = 16;

// Both buffers hold the longest message. The send timeout is short because one pass serves the
// connections one after another, so a slow service would hold up the rest.
std::unique_ptr<ZNetObject> MakeTransport(std::unique_ptr<ZSocketTCP> client) {
  return std::make_unique<ZNetObjectEthernetTCP>(std::move(client),
                                                 NetObjectOptions{.sendSize = ZProbeConnection::longestMessage,
                                                                  .receiveSize = ZProbeConnection::longestMessage,
                                                                  .sendTimeout_ms = 10});
}

const char* ClassName(const ZSystemInfoProbe& probe) {
  switch (probe.probeType) {
    case ZSystemInfoProbe::Wand: return "Wand";
    case ZSystemInfoProbe::TesselProbe: return "TesselProbe";
    default: return "Unknown";
  }
}

void DescribeProbe(const ZSystemInfoProbe& probe, xml::Cursor inside) {
  inside.Add("Identity", probe.probeSerialNumber);
  inside.Add("Class", ClassName(probe));
  inside.Add("Tip", static_cast<std::uint16_t>(probe.tipNumber));
  inside.Add("NumberOfMarkers", static_cast<std::uint16_t>(probe.numberOfMarkers));
  inside.Add("MarkerOffset", static_cast<std::uint16_t>(probe.markerOffset));
  inside.Add("PortNumber", static_cast<std::uint16_t>(probe.portNumber));
  inside.Add("ProbeSoftwareVersion", probe.probeSoftwareVersion);
  inside.Add("ProbeProcessSoftwareVersion", probe.softwareVersion);
  inside.Add("IpAddress", probe.ipAddress);
}

void DumpPointer(xml::Cursor& inside, const char* name, const void* object) {
  inside.Add(name);
  inside.SetAttribute("ptr", AddressText(object));
}

}  // namespace

// A constant at namespace scope is local to its file unless declared extern; the word makes the
// catalogue visible to the others.
extern const Catalogue probeDriverCatalogue{probeDriverError, names};

ZProbeDriver::ZProbeDriver(ZSocketSet& socketSet) : m_socketSet(socketSet) { LogConstruction(traceId, this); }

void ZProbeDriver::SetControlDevice(ZProbeControlDeviceLink* device) {
  m_probeControlDevice = device;
  OpenSockets();
}

void ZProbeDriver::SetFeedbackDevice(const ZDevice* device) {
  m_probeFeedbackDevice = device;
  OpenSockets();
}

// Both setters end here, so the devices may come in either order and the second one opens the
// listener. A setter called with null, as when a device is destroyed, returns at the check.
void ZProbeDriver::OpenSockets() {
  if (!m_probeControlDevice || !m_probeFeedbackDevice) return;
  LogTrace(traceId, Opening, this);
  m_listener.Open();
}

bool ZProbeDriver::TakesProbe(const ZSystemInfoProbe&) const {
  LogTrace(traceId, Judging, this);
  return true;
}

int ZProbeDriver::AddProbe(const ZSystemInfoProbe& registration) {
  LogTrace(traceId, Adding, this);
  // A computer with several addresses sends its registration once from each. If the probe is already connected, a
  // further registration counts only if a new connection is waiting for it.
  const std::string& serialNumber = registration.probeSerialNumber;
  const bool isKnown = std::ranges::any_of(m_probeConnections,
                                           [&](const auto& connection) { return connection->IsOpenFor(serialNumber); });
  // Removing the former entry first leaves at most one registration per serial number, and a
  // repeated one cannot push out another probe's when the queue is full. The new entry goes to the
  // back and its wait starts afresh.
  std::erase_if(m_registrations, [&](const auto& former) { return former.info.probeSerialNumber == serialNumber; });
  if (m_registrations.size() == mostRegistrations) m_registrations.pop_front();
  m_registrations.push_back({registration, isKnown ? 0 : connectionWait_ms});
  return ConnectRegistered();
}

// Registrations and connections are paired in the order in which they come: nothing else tells which belong together. A
// wrong pair is found out when the service names its probe.
int ZProbeDriver::ConnectRegistered() {
  while (!m_registrations.empty()) {
    std::unique_ptr<ZSocketTCP> client;
    // Success with an empty client means that nobody is waiting. The registration then stays in
    // the queue for a later pass.
    if (m_listener.TakeClient(client)) return Push(error.addingProbe, this);
    if (!client) break;
    const ZSystemInfoProbe registration = std::move(m_registrations.front().info);
    // Taken out before the attempt, so a registration whose connection fails is not tried again.
    m_registrations.pop_front();
    if (const int failed = Connect(registration, std::move(client))) return failed;
  }
  // Comes after the pairing, so that even a wait of 0 ms gets its one attempt. With 250 ms an
  // entry stays at 249 and goes at 250. An early return above leaves this to the next pass.
  std::erase_if(m_registrations, [](const auto& one) { return one.since.GetElapsedMilliseconds() >= one.wait_ms; });
  return 0;
}

int ZProbeDriver::Connect(const ZSystemInfoProbe& registration, std::unique_ptr<ZSocketTCP> client) {
  // Finds only connections whose probe has been reported by OnProbeConnected. The closed one
  // leaves the map here but remains in m_probeConnections, to be removed once it is idle.
  if (ZProbeConnection* former = FindProbe(registration.probeSerialNumber)) {
    former->CloseConnection();
    OnProbeDisconnected(registration.probeSerialNumber);
  }

  // The socket set needs the transport before the connection takes it over, since the move empties
  // this pointer. The checks stop at the first failure; both objects then end with this method and
  // m_probeConnections is unchanged.
  auto transport = MakeTransport(std::move(client));
  auto connection = std::make_unique<ZProbeConnection>(*this, registration);
  // In the socket set, a button ends the core's wait.
  if (!transport->IsOpen() || m_socketSet.Insert(*transport, nullptr) ||
      connection->ConnectToClient(std::move(transport)))
    return Push(error.addingProbe, this);
  m_probeConnections.push_back(std::move(connection));
  return 0;
}

// Null means that the probe is not connected. Initialise takes that as an error, while feedback
// for such a probe is dropped.
ZProbeConnection* ZProbeDriver::FindProbe(const std::string& serialNumber) const {
  const auto found = m_serialToProbeConnectionMap.find(serialNumber);
  return found == m_serialToProbeConnectionMap.end() ? nullptr : found->second;
}

// Destroys connection objects, so it runs before the loops over m_probeConnections and not from
// the On... methods, which a connection may be calling while it is still at work.
void ZProbeDriver::RemoveIdleConnections() {
  std::erase_if(m_probeConnections,
                [](const auto& connection) { return connection->GetState() == ZProbeConnection::State::Idle; });
}

// Stops at the first failure. The probes before it stay initialised and their settings stay kept.
int ZProbeDriver::Initialise(std::span<const ZProbeSettingsRecord> probes) {
  for (const ZProbeSettingsRecord& settings : probes) {
    ZProbeConnection* connection = FindProbe(settings.serialNumber);
    if (!connection) return Raise(error.probeAbsent, this);
    if (connection->Initialise(settings)) return Push(error.initialising, this);
    // The reference is to the stored copy, so changing the tip leaves the caller's settings alone.
    // Only the settings are replaced; hasColours keeps its value.
    ZProbeSettingsRecord& kept = m_orders[settings.serialNumber].settings = settings;
    kept.tip = ZProbeSettingsRecord::anyTip;  // only a measurement's begin depends on it
  }
  return 0;
}

// Clients are accepted first, then paired; idle connections go after that, because pairing may
// just have closed one. A failed pairing is dismissed so that the connected probes are still
// served, but a failing connection ends the pass, and those behind it wait for the next.
int ZProbeDriver::HandleEvents() {
  m_listener.HandleEvents();
  if (const int failed = ConnectRegistered()) Dismiss(failed, this);
  RemoveIdleConnections();
  for (const auto& connection : m_probeConnections) {
    if (connection->HandleEvents()) return Push(error.polling, this);
  }
  return 0;
}

void ZProbeDriver::ResetFeedback() {
  // Without this, a probe that reconnects later would get back the settings and colours of before
  // the reset.
  m_orders.clear();
  RemoveIdleConnections();
  for (const auto& connection : m_probeConnections) {
    if (const int failed = connection->ResetFeedback()) Dismiss(failed, this);
  }
}

int ZProbeDriver::OnFeedbackMessage(const std::string& serialNumber, int channel, std::string_view text) {
  LogTrace(traceId, TakingFeedback, this, channel);
  // Has a value only if the message switches the colours on or off. This is remembered even while
  // the probe is away, provided that it has been initialised since the last reset, and
  // OnProbeConnected acts on it.
  const std::optional<bool> colours = ReadActivation(channel, text);
  if (const auto orders = m_orders.find(serialNumber); colours && orders != m_orders.end())
    orders->second.hasColours = *colours;
  ZProbeConnection* connection = FindProbe(serialNumber);
  // The condition covers both operands of the "or": an absent probe counts as success, and only a
  // text that could not be applied is an error.
  return !connection || ApplyFeedbackText(*connection, channel, text) ? 0 : Raise(error.badFeedbackText, this);
}

std::string ZProbeDriver::Describe() const {
  LogTrace(traceId, Describing, this);
  xml::Document document;
  xml::Cursor top = document.Top();
  top.Add("Configuration");
  xml::Cursor list = top.Inside();
  for (const auto& [serialNumber, connection] : m_serialToProbeConnectionMap) {
    list.Add("Probe");
    // The optional is read without a check, so a connection must hold its probe's information
    // before it enters the map and for as long as it stays there.
    DescribeProbe(*connection->GetSystemInfoProbe(), list.Inside());
  }
  return document.Markup();
}

void ZProbeDriver::OnProbeConnected(const std::string& serialNumber, ZProbeConnection& connection) {
  LogTrace(traceId, TakingProbe, this);
  // For a new serial number the map creates a null entry, so there is no former to close.
  // Otherwise the map already points to the new connection when the old one is closed.
  if (ZProbeConnection* former = std::exchange(m_serialToProbeConnectionMap[serialNumber], &connection))
    former->CloseConnection();
  if (const auto orders = m_orders.find(serialNumber); orders != m_orders.end()) {
    // A failure here is dismissed: the probe counts as connected all the same and appears in the
    // configuration posted below.
    if (const int failed = connection.Initialise(orders->second.settings)) Dismiss(failed, this);
    if (orders->second.hasColours) connection.ActivateThreeColouredFeedbackLed(true);
  }
  PostProbeConfiguration(Describe());
}

void ZProbeDriver::OnProbeDisconnected(const std::string& serialNumber) {
  LogTrace(traceId, LosingProbe, this);
  // Erasing a serial number that is not there does nothing, so a second call is harmless, though
  // it posts the configuration again.
  m_serialToProbeConnectionMap.erase(serialNumber);
  PostProbeConfiguration(Describe());
}

// The tip is part of each probe's description, so a change of tip means posting the whole
// configuration anew.
void ZProbeDriver::OnNewTipNumber() {
  LogTrace(traceId, TakingTip, this);
  PostProbeConfiguration(Describe());
}

int ZProbeDriver::OnButtonEvent(const std::string& serialNumber, std::uint16_t button, ProbeButtonEvent event) {
  LogTrace(traceId, TakingButton, this);
  if (!m_probeControlDevice) return Raise(error.noControlDevice, this);
  return m_probeControlDevice->EmitButtonEventMessage(serialNumber, button, event) ? Push(error.emittingButton, this)
                                                                                   : 0;
}

void ZProbeDriver::OnProbeAlarm(const ProbeAlarm& alarm) {
  LogTrace(traceId, TakingAlarm, this);
  PostProbeAlarm(alarm);
}

// Lists the map and the owned connections separately, as a connection whose probe has not been
// named, or has gone, is only in the second list.
void ZProbeDriver::Dump(xml::Cursor element) {
  xml::Cursor inside = BeginDump(element, "ZProbeDriver", this);
  DumpPointer(inside, "m_probeControlDevice", m_probeControlDevice);
  DumpPointer(inside, "m_probeFeedbackDevice", m_probeFeedbackDevice);
  inside.Add("m_serialToProbeConnectionMap");
  xml::Cursor list = inside.Inside();
  for (const auto& [serialNumber, connection] : m_serialToProbeConnectionMap) {
    list.Add("Serial", serialNumber);
    DumpPointer(list, "ProbeConnection", connection);
  }
  inside.Add("m_probeConnections");
  list = inside.Inside();
  for (const auto& connection : m_probeConnections) {
    list.Add("ZProbeConnection");
    connection->Dump(list);
    // Dumping also sends a message to each service, which is why this method is not const. A
    // failure is dismissed so that the remaining connections still get into the dump.
    if (const int failed = connection->SendDumpLog()) Dismiss(failed, this);
  }
}
