/*
 * Plays the sync server on one thread: each pass answers at most one scan, accepts at most one
 * connection and then serves all clients. A client is told the time only once its Manifest has
 * given it a sync id, and from then on about once a second until it hangs up.
 */
#include "peers/mirel/SyncServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <unistd.h>

#include <algorithm>

#include "peers/Ports.h"
#include "peers/mirel/World.h"

namespace peers::mirel {

SyncServer::SyncServer() : m_scans(10008), m_listener(ListeningSocket("0.0.0.0", 50033)) {
  for (const in_addr interface : HostAddresses()) m_scans.Join(requestGroup, interface);
  m_thread = std::jthread([this](const std::stop_token& stop) { Run(stop); });
}

SyncServer::~SyncServer() {
  // Assigning an empty thread asks the old one to stop and joins it, so nothing polls the listener
  // any more when it is closed.
  m_thread = {};
  close(m_listener);
}

void SyncServer::Run(const std::stop_token& stop) {
  while (!stop.stop_requested()) {
    AnswerScan(ReceivedFrame(m_scans.Receive(2)));
    if (pollfd waiting{m_listener, POLLIN, 0}; poll(&waiting, 1, 0) > 0) m_clients.emplace_back(Listener{m_listener});
    // The predicate does the work: it serves each client once in a pass, and those whose
    // connection has ended are dropped.
    m_clients.remove_if([this](Client& client) { return !Serve(client); });
  }
}

// From the address from which it was asked, which only a program of this PC has.
void SyncServer::AnswerScan(const ReceivedFrame& scan) {
  if (scan.classId == 0) return;
  diary.Add(scan);
  const sockaddr_in sender = m_scans.GetSender();
  const auto isSender = [&](in_addr own) { return own.s_addr == sender.sin_addr.s_addr; };
  if (scan.classId != EchoRequest || std::ranges::none_of(HostAddresses(), isSender)) return;
  char address[INET_ADDRSTRLEN];
  inet_ntop(AF_INET, &sender.sin_addr, address, sizeof address);
  const std::string reply =
      std::string("<Reply><Version>2</Version><IpAddressRemote>") + address + "</IpAddressRemote></Reply>";
  m_scans.Send(replyGroup, ntohs(sender.sin_port), Frame(EchoReply, Text(reply), 2, scan.number), sender.sin_addr);
}

bool SyncServer::Serve(Client& client) {
  while (const auto message = TakeMessage(client.connection)) {
    if (message->classId == 0) return false;
    diary.Add(*message);
    if (message->classId == Manifest) {
      client.syncId = static_cast<unsigned>(NumberInElement(message->body, "InstanceHash"));
      client.connection.Send(Frame(Accept, Text("") + Text("") + U16(0) + Text(""), 2, message->number));
    } else if (message->classId == ContinuityRequest && !isMute) {
      client.connection.Send(Frame(ServerReply, Text(""), 2, message->number));
    }
  }
  // Only the presence of a sync id is tested, so an id of 0 counts too. As nextSync begins at 0,
  // the first sync is due at once.
  if (client.syncId && !isMute && LocalTime() >= client.nextSync) SendSync(client);
  return true;
}

void SyncServer::SendSync(Client& client) {
  // The first sync has index 0, after which 1 to 99 repeat: a syncCount of 99 gives 98 % 99 + 1 =
  // 99, and one of 100 gives 1 again.
  const unsigned index = client.syncCount == 0 ? 0 : (client.syncCount - 1) % 99 + 1;
  const std::int64_t now = LocalTime();
  const std::string body =
      U16(*client.syncId + idError) + Packed(now, RemoteTime(now) + timeError_ns, clockRate) + U16(index);
  client.connection.Send(Frame(Sync, body, index + 3));
  ++client.syncCount;
  client.nextSync = now + 1'000'000'000;
}

}  // namespace peers::mirel
