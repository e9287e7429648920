/*
 * Exchanges frames as UDP datagrams, one frame to a datagram. The constructor opens a non-blocking
 * socket or leaves the object without one, and the methods that use the socket check for it first.
 * Sending goes to the peer in the options, while receiving notes the sender. Datagrams stand
 * alone, so a bad one is dropped and the next is read as usual, whereas an unexpected socket error
 * closes the socket.
 */
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectEthernet.h"
#include "net/NetObjectEthernetErrors.h"
#include "net/sockets/SocketErrors.h"
#include "net/sockets/SocketUDPErrors.h"

namespace {

constexpr struct {
  ErrorRow opening{2300, Cascade,
                   "ZNetObjectEthernetUDP(): error opening socket\n \t(ZNETOBJECTETHERNETUDP_OPENING_SOCKET)"};
  ErrorRow noSocketToSend{2301, Root,
                          "ZNetObjectEthernetUDP::Send_interfaceFunction(): Error  \n\t Socket is null. "
                          "(ZNETOBJECTETHERNETUDP_SEND_INTERFACEFUNCTION_NOSOCKET)"};
  ErrorRow noSocketToReceive{2302, Root,
                             "ZNetObjectEthernetUDP::Receive_interfaceFunction(): Error  \n\t Socket is null. "
                             "(ZNETOBJECTETHERNETUDP_RECEIVE_INTERFACEFUNCTION_NOSOCKET)"};
  ErrorRow joining{
      2303, Cascade,
      "ZNetObjectEthernetUDP::JoinMulticastGroup(): Error \n\t (ZNETOBJECTETHERNETUDP_JOINMULTICASTGROUP)"};
  ErrorRow leaving{
      2304, Cascade,
      "ZNetObjectEthernetUDP::LeaveMulticastGroup(): Error \n\t (ZNETOBJECTETHERNETUDP_LEAVEMULTICASTGROUP)"};
} error;

constexpr std::int32_t traceId = 23;
enum Trace { Sending = 1, Receiving };
constexpr TraceNames names[] = {{traceId,
                                 "ZNetObjectEthernetUDP",
                                 {{Sending, "Send_interfaceFunction()"}, {Receiving, "Receive_interfaceFunction()"}}}};

}  // namespace

extern const Catalogue netObjectEthernetUdpCatalogue{error, names};

ZNetObjectEthernetUDP::ZNetObjectEthernetUDP(const NetObjectOptions& options)
    : ZNetObjectEthernet(options, traceId, error.noSocketToReceive), m_socket(std::make_unique<ZSocketUDP>()) {
  // SetNonBlocking is tried only after Open has succeeded, as || stops at the first failure code.
  if (m_socket->Open(options.localPort, options.localAddress, options.sharesPort) || m_socket->SetNonBlocking()) {
    Push(error.opening, this);
    m_socket.reset();
  }
}

int ZNetObjectEthernetUDP::ConnectToPeer() {
  return IsOpen() ? m_socket->Connect(m_options.peerAddress, m_options.peerPort) : Raise(error.noSocketToSend, this);
}

int ZNetObjectEthernetUDP::JoinMulticastGroup(const std::string& group, const std::string& interface) {
  if (!IsOpen()) return Raise(error.noSocketToSend, this);
  return m_socket->JoinMulticastGroup(group, interface) ? Push(error.joining, this) : 0;
}

int ZNetObjectEthernetUDP::LeaveMulticastGroup(const std::string& group) {
  if (!IsOpen()) return Raise(error.noSocketToSend, this);
  return m_socket->LeaveMulticastGroup(group) ? Push(error.leaving, this) : 0;
}

int ZNetObjectEthernetUDP::Send_interfaceFunction(std::span<const std::byte> data, std::size_t& sent) {
  LogTrace(traceId, Sending, this, static_cast<std::int32_t>(data.size()));
  if (!m_socket) return Raise(error.noSocketToSend, this);
  const int failed = m_socket->Send(data, m_options.peerAddress, m_options.peerPort, sent);
  // Other results, 0 included, go back just as the socket gave them; wouldBlock alone still has to
  // be raised here.
  if (failed != ZSocket::wouldBlock) return failed;
  // The socket has no room for this datagram, so it is lost. Waiting for room would hold up all other peers when one
  // cannot be reached.
  Raise(failed, this);
  return Push(udpError.sending, this);
}

int ZNetObjectEthernetUDP::Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) {
  return m_socket ? m_socket->Receive(buffer, m_senderAddress, m_senderPort, received)
                  : Raise(error.noSocketToReceive, this);
}

int ZNetObjectEthernetUDP::NextFrame(std::optional<Bytes>& frame) {
  if (!IsOpen()) return Raise(error.noSocketToReceive, this);
  std::size_t received = 0;
  // Nothing is added to the ring here, so the datagram never counts as unread and the next Room
  // can hand out the same place again. With an empty ring the room is one whole message.
  const auto buffer = m_ring.Room();
  const int failed = Receive_interfaceFunction(buffer, received);
  if (failed == ZSocket::wouldBlock) return 0;
  // Reading has used up a datagram that is too long, so it counts as one bad frame and not as a
  // broken socket.
  if (failed && m_socket->GetLastError() != socketError.messageTooLong) {
    // A refusal comes from a peer where nobody listens at the moment and says nothing against this
    // socket, which therefore stays open. Both kinds of failure are reported.
    if (m_socket->GetLastError() != socketError.refused) Close();
    return Push(ethernetError.receiving, this);
  }
  frame = buffer.first(received);  // empty if the datagram was too long: the caller drops it as a bad frame
  return 0;
}

// The next datagram begins a frame of its own, so the error is dismissed and 0 lets the caller go
// on.
int ZNetObjectEthernetUDP::OnBadFrame(int code) {
  Dismiss(code, this);
  return 0;
}
