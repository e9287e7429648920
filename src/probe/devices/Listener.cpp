#include "probe/devices/Listener.h"

#include <utility>

#include "core/EventNotifier.h"
#include "foundation/Raise.h"
#include "platform/network/Sockets.h"
#include "probe/devices/DriverErrors.h"
#include "probe/wire/Messages.h"

namespace {

constexpr int backlog = 16;
constexpr std::int64_t lookPeriod_ms = 2000;

}  // namespace

void ProbeListener::Open() {
  m_isWanted = true;
  if (m_socket.GetHandle() >= 0 || !m_socket.OpenServerSocket(probeServerPort, backlog)) return;
  const int failed = Push(probeDriverError.openingSockets, this);
  if (!std::exchange(m_hasToldFailure, true)) PostEvent<ZCoreIgnoredFaultEvent>();
  Dismiss(failed, this);
}

// Accepts connections even when no service registers. Otherwise strangers who never register would fill the backlog in
// time, and no service could connect any more.
void ProbeListener::HandleEvents() {
  if (!m_isWanted || m_sinceLastLook.GetElapsedMilliseconds() < lookPeriod_ms) return;
  m_sinceLastLook.Start();
  if (m_socket.GetHandle() < 0) return Open();
  if (const int failed = Accept()) Dismiss(failed, this);
}

int ProbeListener::TakeClient(std::unique_ptr<ZSocketTCP>& client) {
  client.reset();
  if (m_socket.GetHandle() < 0) return 0;  // Open has reported it
  if (const int failed = Accept()) return failed;
  if (m_waiting.empty()) return 0;
  client = std::move(m_waiting.front());
  m_waiting.pop_front();
  return 0;
}

// Those who have gone are forgotten, and the oldest of too many.
int ProbeListener::Accept() {
  for (int i = 0; i <= backlog; ++i) {
    std::unique_ptr<ZSocketTCP> client;
    if (const int failed = m_socket.AcceptConnection(client, 0)) return failed;
    if (!client) break;
    m_waiting.push_back(std::move(client));
  }
  std::erase_if(m_waiting, [](const auto& client) { return platform::HasPeerClosed(client->GetHandle()); });
  while (m_waiting.size() > backlog) m_waiting.pop_front();
  return 0;
}
