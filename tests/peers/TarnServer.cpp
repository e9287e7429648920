/*
 * Plays the server that a client finds by multicast and then joins over two TCP connections. The
 * constructor opens the four sockets at once, so a client can knock before Serve comes to accept
 * it. Serve goes strictly in turn: search, command connection, manifest and answer, then the data
 * connection with the token.
 */
#include "peers/TarnServer.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <thread>

#include "peers/Ports.h"

namespace peers {
namespace {

constexpr unsigned echoReply = 1361, accept = 1423, token = 4711;

// This server waits in its sockets, with a limit.
int OpenPort(int type, const char* address, std::uint16_t port) {
  const int handle = type == SOCK_STREAM ? ListeningSocket(address, port) : BoundSocket(type, address, port);
  const timeval patience{6, 0};
  // Without O_NONBLOCK a read waits, and SO_RCVTIMEO ends it after six seconds, so a silent client
  // cannot hang a test.
  fcntl(handle, F_SETFL, 0);
  setsockopt(handle, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  return handle;
}

std::string ReceiveDatagram(int port, sockaddr_in& sender) {
  std::string bytes(256, '\0');
  socklen_t size = sizeof sender;
  const auto received = recvfrom(port, bytes.data(), bytes.size(), 0, reinterpret_cast<sockaddr*>(&sender), &size);
  bytes.resize(received > 0 ? static_cast<std::size_t>(received) : 0);
  return bytes;
}

}  // namespace

TarnServer::TarnServer(const TarnServerKnobs& knobs)
    : m_knobs(knobs),
      m_group(OpenPort(SOCK_DGRAM, "225.0.0.39", 10002)),
      m_speaker(OpenPort(SOCK_DGRAM, knobs.address.c_str(), 10002)),
      m_commandPort(OpenPort(SOCK_STREAM, "0.0.0.0", 50020)),
      m_dataPort(OpenPort(SOCK_STREAM, "0.0.0.0", 50021)) {
  const in_addr adapter{inet_addr(knobs.address.c_str())};
  const ip_mreq membership{{inet_addr("225.0.0.39")}, adapter};
  setsockopt(m_group, IPPROTO_IP, IP_ADD_MEMBERSHIP, &membership, sizeof membership);
  setsockopt(m_speaker, IPPROTO_IP, IP_MULTICAST_IF, &adapter, sizeof adapter);
  if (!knobs.losesFirstPackets) return;
  listen(m_commandPort, 0);  // room for one who waits: what comes from others is dropped
  listen(m_dataPort, 0);
  // These two take the waiting places until AcceptClient lets them out, so the client's first
  // packet finds no room and has to be sent again.
  m_crowd[0] = std::make_unique<Connection>(50020);
  m_crowd[1] = std::make_unique<Connection>(50021);
}

TarnServer::~TarnServer() {
  for (const int port : {m_group, m_speaker, m_commandPort, m_dataPort}) close(port);
}

void TarnServer::Disconnect() {
  m_command.reset();
  m_data.reset();
}

bool TarnServer::BeFound() {
  sockaddr_in client{};
  if (m_knobs.losesFirstPackets) ReceiveDatagram(m_group, client);
  const std::string request = ReceiveDatagram(m_group, client);
  if (request.size() < 8) return false;
  // Low byte first: 0x34 0x12 gives 52 + 256 * 18 = 4660. The reply repeats the number, which ties
  // it to the question.
  const unsigned number = static_cast<unsigned char>(request[4]) + 256u * static_cast<unsigned char>(request[5]);
  const std::string text =
      "<Reply><Version>2</Version><IpAddressRemote>" + m_knobs.clientAddress + "</IpAddressRemote></Reply>";
  const std::string reply = Frame(echoReply, Text(text), 2, number);
  // Only the address becomes that of the group; the port is still the one that the question came
  // from.
  client.sin_addr.s_addr = inet_addr("225.0.0.40");
  sendto(m_speaker, reply.data(), reply.size(), 0, reinterpret_cast<const sockaddr*>(&client), sizeof client);
  if (m_knobs.address == "127.0.0.1") return true;
  m_route = ReceiveDatagram(m_speaker, client);
  return !m_route.empty();
}

std::unique_ptr<Connection> TarnServer::AcceptClient(int port) const {
  if (m_knobs.losesFirstPackets) {
    std::this_thread::sleep_for(std::chrono::milliseconds(500));  // for the first packet
    Connection other(Listener{port});
  }
  return std::make_unique<Connection>(Listener{port});
}

bool TarnServer::Serve() {
  if (!BeFound()) return false;
  m_command = AcceptClient(m_commandPort);
  m_manifest = ReceiveFrame(*m_command);
  if (!m_command->Send(Frame(accept, Text(m_knobs.refusal) + Text("") + U16(token) + Text("")))) return false;
  // A refusal that was delivered counts as success, but m_data stays null, so GetDataConnection
  // must not be used then.
  if (!m_knobs.refusal.empty()) return true;
  m_data = AcceptClient(m_dataPort);
  return ReceiveFrame(*m_data).ends_with(U16(token));
}

}  // namespace peers
