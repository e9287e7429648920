#pragma once

#include <span>

#include "net/sockets/Socket.h"

// Sends and receives datagrams.
class ZSocketUDP : public ZSocket {
 public:
  // Port 0 stands for any free port, an empty address for all addresses of this machine. When several sockets share a
  // port, all receive multicasts, but only the one opened last receives what is sent to this machine alone.
  int Open(std::uint16_t localPort, const std::string& localAddress = {}, bool sharesPort = true);

  // From now on only this peer is heard, and Receive tells when nothing listens there (socketError.refused); a socket
  // that is not connected never learns of that.
  int Connect(const std::string& host, std::uint16_t port);

  // To a multicast group through every interface, to anybody else once. Tunnels and firewalls may refuse multicast: it
  // is enough that one interface has taken the datagram.
  int Send(std::span<const std::byte> data, const std::string& host, std::uint16_t port, std::size_t& sent);
  int SendToCurrentInterface(std::span<const std::byte> data, const std::string& host, std::uint16_t port,
                             std::size_t& sent);
  int SendToAllInterfaces(std::span<const std::byte> data, const std::string& host, std::uint16_t port,
                          std::size_t& sent);
  int SetMulticastInterface(const std::string& address);

  // One datagram, which may be empty. One that is longer than the buffer is gone, and fails with
  // socketError.messageTooLong.
  int Receive(std::span<std::byte> buffer, std::string& sender, std::uint16_t& senderPort, std::size_t& received);

  // The index of the adapter over which the last datagram came, and whether that adapter has the given address. A
  // datagram's sender can be forged, the adapter cannot. What this machine sends to itself comes over loopback, except
  // for multicast: that comes over the adapter through which it was sent.
  int GetArrivalAdapter() const { return m_arrivalAdapter; }
  bool HasComeOver(const std::string& address) const;

  // "" stands for every interface that can. It fails when former interfaces have used up what a socket may join: then
  // only a new socket helps.
  int JoinMulticastGroup(const std::string& group, const std::string& interface);
  int LeaveMulticastGroup(const std::string& group);

 private:
  int m_arrivalAdapter = 0;
  int m_memberships = 0;  // those of adapters that have gone count too
};
