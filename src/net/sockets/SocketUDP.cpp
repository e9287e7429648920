/*
 * Sends and receives datagrams, and picks the network interfaces that multicasts use. Open must
 * come first, as the other calls work on its handle. Send looks at the destination: a multicast
 * group gets the datagram once through every address of this host, any other destination gets it
 * once. Receive remembers the adapter of the last datagram for HasComeOver. JoinMulticastGroup
 * counts in m_memberships what the current socket has joined, to judge whether a refusal matters.
 */
#include "net/sockets/SocketUDP.h"

#include <algorithm>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/sockets/SocketUDPErrors.h"
#include "platform/network/Routing.h"
#include "platform/network/Sockets.h"

namespace {

constexpr std::int32_t traceId = 43;
enum Trace { Opening = 1 };
constexpr TraceNames names[] = {{traceId, "ZSocketUDP", {{Opening, "Open()"}}}};

}  // namespace

extern const Catalogue socketUdpCatalogue{udpError, names};

int ZSocketUDP::Open(std::uint16_t localPort, const std::string& localAddress, bool sharesPort) {
  LogTrace(traceId, Opening, this);
  if (GetHandle() >= 0) return Raise(udpError.alreadyOpen, this);
  SetHandle(platform::OpenDatagramSocket());
  // Memberships belong to the operating system's socket, so a new one starts without any.
  m_memberships = 0;
  const bool isShared = sharesPort && localPort != 0;  // else "any free port" could be one that is in use
  platform::SocketAddress local{{}, localPort};
  // An empty address skips the conversion and leaves the host in local empty. The options are set
  // before Bind, because ReuseAddress decides there whether a port in use may be taken.
  const bool open = GetHandle() >= 0 && (localAddress.empty() || ToSocketAddress(localAddress, localPort, local)) &&
                    platform::SetOption(GetHandle(), platform::SocketOption::ReuseAddress, isShared) == 0 &&
                    platform::SetOption(GetHandle(), platform::SocketOption::ForeignMulticast, 0) == 0 &&
                    platform::SetOption(GetHandle(), platform::SocketOption::ArrivalAdapter, 1) == 0 &&
                    platform::Bind(GetHandle(), local) == 0;
  return open ? 0 : FailAndClose(udpError.opening);
}

int ZSocketUDP::Connect(const std::string& host, std::uint16_t port) {
  platform::SocketAddress peer;
  return ToSocketAddress(host, port, peer) && platform::Connect(GetHandle(), peer) == 0 ? 0 : Fail(udpError.sending);
}

int ZSocketUDP::Send(std::span<const std::byte> data, const std::string& host, std::uint16_t port, std::size_t& sent) {
  const int failed = IsMulticastAddress(host) ? SendToAllInterfaces(data, host, port, sent)
                                              : SendToCurrentInterface(data, host, port, sent);
  // A full send buffer is passed on without an error row, so that the caller can simply try again.
  return failed && failed != wouldBlock ? Push(udpError.sending, this) : failed;
}

int ZSocketUDP::SendToCurrentInterface(std::span<const std::byte> data, const std::string& host, std::uint16_t port,
                                       std::size_t& sent) {
  sent = 0;
  platform::SocketAddress peer;
  if (!ToSocketAddress(host, port, peer)) return Fail(udpError.sendingToOne);
  auto count = platform::SendTo(GetHandle(), data, peer);
  // A refusal speaks of an earlier datagram; this one has not been sent yet.
  if (count < 0 && IsRefused()) count = platform::SendTo(GetHandle(), data, peer);
  if (count < 0) return IsWouldBlock() ? wouldBlock : Fail(udpError.sendingToOne);
  sent = static_cast<std::size_t>(count);
  return 0;
}

int ZSocketUDP::SendToAllInterfaces(std::span<const std::byte> data, const std::string& host, std::uint16_t port,
                                    std::size_t& sent) {
  sent = 0;
  std::vector<std::string> interfaces;
  if (GetHostIpAddresses(interfaces)) return Push(udpError.sendingToAll, this);
  int failed = 0;
  for (const std::string& interface : interfaces) {
    std::size_t count = 0;
    // This setting outlasts the loop: a later SendToCurrentInterface to a group uses the last
    // interface that was set here.
    failed = SetMulticastInterface(interface);
    if (!failed) failed = SendToCurrentInterface(data, host, port, count);
    if (failed && failed != wouldBlock) Dismiss(failed, this);
    // The largest count is kept, not the sum. If three interfaces take 0, 100 and 0 bytes of a
    // datagram of 100, sent is 100 and the call succeeds.
    sent = std::max(sent, count);
  }
  if (sent > 0 || interfaces.empty()) return 0;
  return failed == wouldBlock ? failed : Push(udpError.sendingToAll, this);
}

int ZSocketUDP::SetMulticastInterface(const std::string& address) {
  return platform::SetMulticastInterface(GetHandle(), ParseDottedAddress(address)) < 0 ? Fail(udpError.joining) : 0;
}

int ZSocketUDP::Receive(std::span<std::byte> buffer, std::string& sender, std::uint16_t& senderPort,
                        std::size_t& received) {
  platform::SocketAddress from;
  int adapter = 0;
  const auto count = platform::ReceiveFrom(GetHandle(), buffer, from, &adapter);
  // Since an empty datagram also gives 0, the result must tell it from a failure. Sender, port and
  // adapter keep their former values when the call fails.
  received = count > 0 ? static_cast<std::size_t>(count) : 0;
  if (count < 0) return IsWouldBlock() ? wouldBlock : Fail(udpError.receiving);
  sender = ToDottedAddress(from.host);
  senderPort = from.port;
  m_arrivalAdapter = adapter;
  return 0;
}

// The adapters are listed anew for each call, since addresses may change while the socket is open.
// An adapter that is no longer there gives false.
bool ZSocketUDP::HasComeOver(const std::string& address) const {
  std::vector<platform::NetworkAdapter> adapters;
  platform::ListNetworkAdapters(adapters);
  const auto adapter = std::ranges::find(adapters, m_arrivalAdapter, &platform::NetworkAdapter::index);
  return adapter != adapters.end() && std::ranges::count(adapter->addresses, ParseDottedAddress(address)) > 0;
}

// Joins the group on the given interface, or on every address of the host. A failed listing or an
// unknown interface closes the socket; a refused join leaves it open. A host without addresses
// gives 0 for an empty interface, with nothing joined.
int ZSocketUDP::JoinMulticastGroup(const std::string& group, const std::string& interface) {
  if (!IsMulticastAddress(group)) return Raise(udpError.noGroupToJoin, this);
  std::vector<std::string> addresses;
  if (GetHostIpAddresses(addresses)) {
    Close();
    return Push(udpError.joining, this);
  }
  bool found = interface.empty();
  int joined = 0, failed = 0;
  for (const std::string& address : addresses) {
    if (!interface.empty() && address != interface) continue;
    found = true;
    const int result = platform::JoinGroup(GetHandle(), ParseDottedAddress(group), ParseDottedAddress(address));
    if (result < 0) {
      failed = Fail(udpError.joining);
    } else {
      ++joined;
      // A positive result counts as joined but adds no membership, so repeating the call does not
      // raise the number for the same interfaces.
      if (result == 0) ++m_memberships;
    }
  }
  if (!found) {
    Close();
    return Raise(udpError.noGateway, this);
  }
  // A refusal is forgiven if another interface has joined and no older membership is left over.
  // Two joined and one refused on a new socket: 2 > 2 is false, so 0. Later, one of the two is
  // gone and its successor is refused: joined is 1, memberships are 2, and the failure is
  // returned.
  if (!failed || joined == 0 || m_memberships > joined) return failed;
  Dismiss(failed, this);
  return 0;
}

int ZSocketUDP::LeaveMulticastGroup(const std::string& group) {
  // Checked before anything else, so a wrong address touches no membership.
  if (!IsMulticastAddress(group)) return Raise(udpError.noGroupToLeave, this);
  std::vector<std::string> addresses;
  if (GetHostIpAddresses(addresses)) return Push(udpError.leaving, this);
  for (const std::string& address : addresses) {
    if (platform::LeaveGroup(GetHandle(), ParseDottedAddress(group), ParseDottedAddress(address)) < 0)
      return Fail(udpError.leaving);
  }
  return 0;
}
