/*
 * Holds the two TCP connections to a controller and the handler that turns messages on the command
 * connection into calls of ReactToEvent. Connect has to come first, as the other methods use what
 * it creates; IsConnectionLost also answers without it. Commands and their answers go through the
 * event handler, while cycles are read straight from the data connection into a message that the
 * caller provides. Waits on either side end by a time limit, and WaitForReply also asks
 * ExpectLife.
 */
#include "ostra/network/ControllerNetwork.h"

#include <utility>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectEthernetErrors.h"
#include "ostra/wire/messages/ControllerMessages.h"
#include "xml/Dump.h"

namespace {

constexpr struct {
  ErrorRow waiting{10200, Cascade,
                   "ZOstraControllerNetwork::WaitForReply(): Error \n \t(ZOSTRACONTROLLERNETWORK_ERROR_WAITFORREPLY)"};
  ErrorRow reactingToAll{10201, Cascade,
                         "ZOstraControllerNetwork::ReactToAllPendingEvents(): Error \n "
                         "\t(ZOSTRACONTROLLERNETWORK_ERROR_REACTTOALLPENDINGEVENTS)"};
} error;

constexpr std::int32_t traceId = 102;
constexpr TraceNames names[] = {{traceId, "ZOstraControllerNetwork"}};

constexpr std::size_t commandSize = 40000, cycleSize = 65535;
constexpr std::int64_t remainder_ms = 20000;  // a controller may be silent for so long
constexpr int mostDiscarded = 1000;           // in one pass

// The connections differ in two points: the one for commands sends without delay, and the one for
// cycles has the larger receive buffer.
std::unique_ptr<ZNetObjectEthernetTCP> MakeConnection(std::unique_ptr<ZSocketTCP> socket, const std::string& address,
                                                      bool forCommands) {
  return std::make_unique<ZNetObjectEthernetTCP>(std::move(socket),
                                                 NetObjectOptions{.peerAddress = address,
                                                                  .sendSize = commandSize,
                                                                  .receiveSize = forCommands ? commandSize : cycleSize,
                                                                  .noDelay = forCommands,
                                                                  .remainderTimeout_ms = remainder_ms,
                                                                  .sendTimeout_ms = 1000});
}

}  // namespace

// A const at namespace scope is local to its file unless extern makes it visible to others.
extern const Catalogue controllerNetworkCatalogue{error, names};

ZOstraControllerNetwork::~ZOstraControllerNetwork() {
  // Names are registered by address, so they go while the objects still exist: the members are
  // destroyed only after this body.
  ZLogger::UnregisterObjectName(m_commandConnection.get());
  ZLogger::UnregisterObjectName(m_dataConnection.get());
  ZLogger::UnregisterObjectName(m_eventHandler.get());
}

bool ZOstraControllerNetwork::Connect(const std::string& address, ControllerSockets connected, ZSocketSet& sockets) {
  m_commandConnection = MakeConnection(std::move(connected.commands), address, true);
  m_dataConnection = MakeConnection(std::move(connected.data), address, false);
  if (!m_commandConnection->IsOpen() || !m_dataConnection->IsOpen()) return false;
  m_eventHandler = std::make_unique<ZMessageEventHandler>(*this, *m_commandConnection);

  ZLogger::RegisterObjectName(m_commandConnection.get(),
                              "Command connection for controller proxy " + AddressText(this));
  ZLogger::RegisterObjectName(m_dataConnection.get(), "Data connection for controller proxy " + AddressText(this));
  ZLogger::RegisterObjectName(m_eventHandler.get(), "Message handler for controller proxy command connection " +
                                                        AddressText(m_commandConnection.get()));
  // Only the pointer is kept, so the socket set must outlive this object.
  m_sockets = &sockets;
  return !ReactToAllPendingEvents() && !sockets.Insert(*m_commandConnection, nullptr) &&
         !sockets.Insert(*m_dataConnection, nullptr);
}

int ZOstraControllerNetwork::ReactToAllPendingEvents() {
  return m_eventHandler->ReactToAllPendingEvents() ? Push(error.reactingToAll, this) : 0;
}

int ZOstraControllerNetwork::WaitForReply(std::uint16_t number, std::int64_t timeout_ms) {
  return m_eventHandler->WaitForReply(number, timeout_ms, [&] { return ExpectLife(); }) ? Push(error.waiting, this) : 0;
}

bool ZOstraControllerNetwork::IsConnectionLost() const {
  // The handler is made last, so while it is missing the connections are not touched.
  return !m_eventHandler || m_commandConnection->IsConnectionLost() || m_dataConnection->IsConnectionLost();
}

int ZOstraControllerNetwork::ReceiveData(ZMessage& prepared, std::int64_t timeout_ms, int otherClass, bool& arrived) {
  ZMessage* const only[] = {&prepared};
  // The watch runs over all rounds. With 9 ms allowed and 3 ms gone, the next wait gets 6 ms; with
  // 0 ms there is one look and no wait.
  for (const ZStopwatch watch;;) {
    ZMessage* received = nullptr;
    const int failed = m_dataConnection->Receive(only, received);
    arrived = received != nullptr;
    if (failed) return failed == ethernetError.notPrepared ? Push(otherClass, this) : failed;
    const std::int64_t left_ms = arrived ? 0 : timeout_ms - watch.GetElapsedMilliseconds();
    if (left_ms <= 0) return 0;
    bool ready = false;
    if (const int broken = m_dataConnection->WaitForIncomingData(left_ms, ready)) return broken;
  }
}

void ZOstraControllerNetwork::LetCyclesWakeCore(bool mayWake) {
  // An unchanged wish returns here, so the connection is not inserted or erased twice.
  if (std::exchange(m_mayCyclesWake, mayWake) == mayWake) return;
  if (!mayWake) return m_sockets->Erase(*m_dataConnection);
  if (const int failed = m_sockets->Insert(*m_dataConnection, nullptr)) Dismiss(failed, this);
}

int ZOstraControllerNetwork::DiscardData() {
  for (int frames = 0; frames < mostDiscarded; ++frames) {
    ZMessage* received = nullptr;
    const int skipped = m_dataConnection->Receive({}, received);  // nothing is prepared, so each frame is skipped
    // Zero means that nothing is left to read; any other result counts as a skipped frame unless
    // the connection is lost.
    if (!skipped || m_dataConnection->IsConnectionLost()) return skipped;
  }
  // At the limit this is a success too, though frames may still be waiting.
  return 0;
}
