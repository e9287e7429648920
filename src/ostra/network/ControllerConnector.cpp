/*
 * Opens the two connections to a registered controller, first for commands and then for data, a
 * step in each pass. Go() moves Connect() on, and m_connected counts the finished sockets, so it
 * also tells which is next. One stopwatch times each phase in turn, and a failure drops both
 * sockets.
 */
#include "ostra/network/ControllerConnector.h"

#include "foundation/Raise.h"
#include "net/sockets/SocketTCPErrors.h"
#include "ostra/wire/messages/ControllerMessages.h"

namespace {

constexpr std::size_t longestAddress = 15;
constexpr std::int64_t connect_ms = 3000;    // TCP repeats a lost packet after one second, and then after two
constexpr std::int64_t secondPort_ms = 100;  // a controller needs this long to listen on it
constexpr std::int64_t pause_ms = 500;

}  // namespace

ZOstraControllerConnector::ZOstraControllerConnector(const ZSystemInfoController& registration)
    : m_registration(registration) {
  m_registration.ipAddress = registration.ipAddress.substr(0, longestAddress);
}

int ZOstraControllerConnector::Go() {
  const int failed = m_hasFailed ? 0 : Connect();
  if (!failed) return 0;
  m_hasFailed = true;
  m_sockets = {};
  m_watch.Start();
  return failed;
}

bool ZOstraControllerConnector::IsOver() const {
  return IsConnected() || (m_hasFailed && m_watch.GetElapsedMilliseconds() >= pause_ms);
}

int ZOstraControllerConnector::Connect() {
  const bool isFirst = m_connected == 0;
  std::unique_ptr<ZSocketTCP>& socket = isFirst ? m_sockets.commands : m_sockets.data;
  if (!socket) {
    // Here 0 means not yet: 60 ms after the first connection a pass leaves, at 100 ms the second
    // begins.
    if (!isFirst && m_watch.GetElapsedMilliseconds() < secondPort_ms) return 0;
    socket = std::make_unique<ZSocketTCP>();
    m_watch.Start();
    const std::uint16_t port = isFirst ? controllerCommandPort : controllerDataPort;
    if (const int failed = socket->BeginConnecting(m_registration.ipAddress, port)) return failed;
  }
  bool isConnected = false;
  if (const int failed = socket->FinishConnecting(0, isConnected)) return failed;
  if (!isConnected) return m_watch.GetElapsedMilliseconds() > connect_ms ? Raise(tcpError.timedOut, socket.get()) : 0;
  ++m_connected;
  m_watch.Start();
  return 0;
}
