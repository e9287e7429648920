/*
 * Sends and receives datagrams, including multicast. Open must come first, as the other calls work
 * on its handle. Send picks the path by the host address: a multicast group goes out once through
 * each of the host's interfaces, anything else goes out once. As in the TCP class, wouldBlock is
 * passed back as a result of its own and not reported as an error.
 */
#include "net/SocketUDP.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "platform/Sockets.h"

namespace {

constexpr ErrorRow errors[] = {
    {4300, Cascade, "ZSocketUDP::Open() Error  \n\t (ZSOCKETUDP_OPEN)"},
    {4301, Root, "ZSocketUDP::Open() Error  \n\t Socket is already open. (ZSOCKETUDP_OPEN_ALREADYOPEN)"},
    {4302, Cascade, "ZSocketUDP::Send() Error  \n\t (ZSOCKETUDP_SEND)"},
    {4303, Cascade, "ZSocketUDP::Receive() Error  \n\t (ZSOCKETUDP_RECEIVE)"},
    {4304, Cascade, "ZSocketUDP::JoinMulticastGroup() Error  \n\t (ZSOCKETUDP_JOINMULTICASTGROUP)"},
    {4305, Root,
     "ZSocketUDP::JoinMulticastGroup() Error  \n\t IP address must be a class D multicast address. "
     "(ZSOCKETUDP_JOINMULTICASTGROUP_INVALIDADDRESS)"},
    {4306, Cascade, "ZSocketUDP::LeaveMulticastGroup() Error  \n\t (ZSOCKETUDP_LEAVEMULTICASTGROUP)"},
    {4307, Root,
     "ZSocketUDP::LeaveMulticastGroup() Error  \n\t IP address must be a class D multicast address. "
     "(ZSOCKETUDP_LEAVEMULTICASTGROUP_INVALIDADDRESS)"},
    {4308, Root,
     "ZSocketUDP::JoinMulticastGroup() Error  \n\t Gateway not found. (ZSOCKETUDP_JOINMULTICASTGROUP_GATEWAY)"},
    {4309, Cascade, "ZSocketUDP::SendToCurrentInterface() Error  \n\t (ZSOCKETUDP_SENDTOCURRENTINTERFACE)"},
    {4310, Cascade, "ZSocketUDP::SendToAllInterfaces() Error  \n\t (ZSOCKETUDP_SENDTOALLINTERFACES)"}};

constexpr std::int32_t traceId = 43;
constexpr TraceNames names[] = {{traceId, "ZSocketUDP", {{1, "Open()"}}}};

}  // namespace

extern const Catalogue socketUdpCatalogue{errors, names};

int ZSocketUDP::Open(std::uint16_t localPort) {
  LogTrace(traceId, 1, this);
  if (GetHandle() >= 0) return Raise(4301, this);
  SetHandle(platform::OpenDatagramSocket());
  // The steps stop at the first failure, whose errno FailAndClose then reports before closing, so
  // Open can be tried again.
  const bool open = GetHandle() >= 0 &&
                    platform::SetOption(GetHandle(), platform::SocketOption::ReuseAddress, 1) == 0 &&
                    platform::SetOption(GetHandle(), platform::SocketOption::ForeignMulticast, 0) == 0 &&
                    platform::Bind(GetHandle(), {{}, localPort}) == 0;
  return open ? 0 : FailAndClose(4300);
}

// A malformed host stops before the system call; ToSocketAddress has then set errno, so Fail has a
// cause to report either way.
int ZSocketUDP::Connect(const std::string& host, std::uint16_t port) {
  platform::SocketAddress peer;
  return ToSocketAddress(host, port, peer) && platform::Connect(GetHandle(), peer) == 0 ? 0 : Fail(4302);
}

int ZSocketUDP::Send(std::span<const std::byte> data, const std::string& host, std::uint16_t port, std::size_t& sent) {
  const int failed = IsMulticastAddress(host) ? SendToAllInterfaces(data, host, port, sent)
                                              : SendToCurrentInterface(data, host, port, sent);
  // wouldBlock has raised no error, so there is nothing to push 4302 onto; it goes back as it is.
  return failed && failed != wouldBlock ? Push(4302, this) : failed;
}

int ZSocketUDP::SendToCurrentInterface(std::span<const std::byte> data, const std::string& host, std::uint16_t port,
                                       std::size_t& sent) {
  sent = 0;
  platform::SocketAddress peer;
  if (!ToSocketAddress(host, port, peer)) return Fail(4309);
  auto count = platform::SendTo(GetHandle(), data, peer);
  // A refusal speaks of an earlier datagram; this one has not been sent yet.
  if (count < 0 && IsRefused()) count = platform::SendTo(GetHandle(), data, peer);
  if (count < 0) return IsWouldBlock() ? wouldBlock : Fail(4309);
  sent = static_cast<std::size_t>(count);
  return 0;
}

// Succeeds if at least one interface took data, so one dead interface does not stop the others.
// The socket is left set to the last interface tried.
int ZSocketUDP::SendToAllInterfaces(std::span<const std::byte> data, const std::string& host, std::uint16_t port,
                                    std::size_t& sent) {
  sent = 0;
  std::vector<std::string> interfaces;
  if (GetHostIpAddresses(interfaces)) return Push(4310, this);
  int failed = 0;
  for (const std::string& interface : interfaces) {
    std::size_t count = 0;
    failed = SetMulticastInterface(interface);
    if (!failed) failed = SendToCurrentInterface(data, host, port, count);
    // The error is dismissed at once because a later interface may still succeed; wouldBlock left
    // none to dismiss.
    if (failed && failed != wouldBlock) Dismiss(failed, this);
    // The largest count, not the sum: 100 bytes sent through three interfaces report 100, as the
    // caller offered them once.
    sent = std::max(sent, count);
  }
  if (sent > 0 || interfaces.empty()) return 0;
  // With nothing sent, the last interface's result decides between wouldBlock and 4310.
  return failed == wouldBlock ? failed : Push(4310, this);
}

int ZSocketUDP::SetMulticastInterface(const std::string& address) {
  return platform::SetMulticastInterface(GetHandle(), ParseDottedAddress(address)) < 0 ? Fail(4304) : 0;
}

// sender and senderPort are written only when a datagram arrived. Result 0 with received 0 is an
// empty datagram, not the end of a connection.
int ZSocketUDP::Receive(std::span<std::byte> buffer, std::string& sender, std::uint16_t& senderPort,
                        std::size_t& received) {
  platform::SocketAddress from;
  const auto count = platform::ReceiveFrom(GetHandle(), buffer, from);
  received = count > 0 ? static_cast<std::size_t>(count) : 0;
  if (count < 0) return IsWouldBlock() ? wouldBlock : Fail(4303);
  sender = ToDottedAddress(from.host);
  senderPort = from.port;
  return 0;
}

// Joins on each of the host's addresses, or on the one equal to interface if that is given. A
// group outside 224 to 239 leaves the socket open, while an unknown interface closes it.
int ZSocketUDP::JoinMulticastGroup(const std::string& group, const std::string& interface) {
  if (!IsMulticastAddress(group)) return Raise(4305, this);
  std::vector<std::string> addresses;
  if (GetHostIpAddresses(addresses)) {
    Close();
    return Push(4304, this);
  }
  // An empty interface means no particular one is wanted, so found starts true and 4308 cannot
  // arise.
  bool found = interface.empty(), joined = false;
  int failed = 0;
  for (const std::string& address : addresses) {
    if (!interface.empty() && address != interface) continue;
    found = true;
    if (platform::JoinGroup(GetHandle(), ParseDottedAddress(group), ParseDottedAddress(address)) == 0) {
      joined = true;
    } else {
      failed = Fail(4304);
    }
  }
  if (!found) {
    Close();
    return Raise(4308, this);
  }
  // One successful join is enough, so a failure on another address is dismissed and 0 returned.
  if (failed && joined) Dismiss(failed, this);
  return joined ? 0 : failed;
}

// Stricter than joining: the first address that cannot leave ends the loop with 4306, and the
// addresses after it are not tried.
int ZSocketUDP::LeaveMulticastGroup(const std::string& group) {
  if (!IsMulticastAddress(group)) return Raise(4307, this);
  std::vector<std::string> addresses;
  if (GetHostIpAddresses(addresses)) return Push(4306, this);
  for (const std::string& address : addresses) {
    if (platform::LeaveGroup(GetHandle(), ParseDottedAddress(group), ParseDottedAddress(address)) < 0)
      return Fail(4306);
  }
  return 0;
}
