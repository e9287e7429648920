/*
 * Carries framed messages over one TCP connection, opened here as client or server or handed over
 * already accepted. Each constructor leaves the object either with a socket that is ready for use
 * or with none, and sending and receiving raise an error when there is none. TCP keeps no message
 * borders, so arriving bytes gather in the receive ring, and NextFrame cuts whole frames from it
 * by the length in each header.
 */
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectEthernet.h"
#include "net/NetObjectEthernetErrors.h"

namespace {

// In this file Raise takes Root rows, which begin an error, and Push takes Cascade rows, which go
// on top of a failure from a deeper call.
constexpr struct {
  ErrorRow openingServer{
      2200, Cascade,
      "ZNetObjectEthernetTCP(): error opening server socket\n \t(ZNETOBJECTETHERNETTCP_ERROR_OPENING_SERVER_SOCKET)"};
  ErrorRow openingClient{
      2201, Cascade,
      "ZNetObjectEthernetTCP(): error opening client socket\n \t(ZNETOBJECTETHERNETTCP_ERROR_OPENING_CLIENT_SOCKET)"};
  ErrorRow cannotAccept{2202, Root,
                        "ZNetObjectEthernetTCP::AcceptConnectionToOpenServerSocket(): Error \n "
                        "\t(ZNETOBJECTETHERNETTCP_ACCEPTCONNECTIONTOOPENSERVERSOCKET)"};
  ErrorRow settingOptions{2203, Cascade, nullptr};
  ErrorRow noSocket{2204, Root,
                    "ZNetObjectEthernetTCP::ZNetObjectEthernetTCP(): Error  \n\t Socket is null. "
                    "(ZNETOBJECTETHERNETTCP_ZNETOBJECTETHERNETTCP_NOSOCKET)"};
  ErrorRow noPort{2205, Root,
                  "ZNetObjectEthernetTCP::ZNetObjectEthernetTCP(): Error  \n\t No local port number specified. "
                  "(ZNETOBJECTETHERNETTCP_ZNETOBJECTETHERNETTCP_NOPORTNUMBER)"};
  ErrorRow noSocketToWait{2206, Root,
                          "ZNetObjectEthernetTCP::WaitForIncomingData(): Error  \n\t Socket is null. "
                          "(ZNETOBJECTETHERNETTCP_WAITFORINCOMINGDATA_NOSOCKET)"};
  ErrorRow noSocketToSend{2207, Root,
                          "ZNetObjectEthernetTCP::Send_interfaceFunction(): Error  \n\t Socket is null. "
                          "(ZNETOBJECTETHERNETTCP_SEND_INTERFACEFUNCTION_NOSOCKET)"};
  ErrorRow noSocketToReceive{2208, Root,
                             "ZNetObjectEthernetTCP::Receive_interfaceFunction(): Error  \n\t Socket is null. "
                             "(ZNETOBJECTETHERNETTCP_RECEIVE_INTERFACEFUNCTION_NOSOCKET)"};
} error;

constexpr std::int32_t traceId = 22;
enum Trace { Accepting = 1, Sending, Receiving };
constexpr TraceNames names[] = {{traceId,
                                 "ZNetObjectEthernetTCP",
                                 {{Accepting, "AcceptConnectionToOpenServerSocket()"},
                                  {Sending, "Send_interfaceFunction()"},
                                  {Receiving, "Receive_interfaceFunction()"}}}};

}  // namespace

extern const Catalogue netObjectEthernetTcpCatalogue{error, names};

ZNetObjectEthernetTCP::ZNetObjectEthernetTCP(const NetObjectOptions& options)
    : ZNetObjectEthernet(options, traceId, error.noSocketToWait), m_socket(std::make_unique<ZSocketTCP>()) {
  // A constructor cannot return a code, so an empty m_socket is what shows the failure afterwards.
  if (Open()) m_socket.reset();
}

ZNetObjectEthernetTCP::ZNetObjectEthernetTCP(std::unique_ptr<ZSocketTCP> accepted, const NetObjectOptions& options)
    : ZNetObjectEthernet(options, traceId, error.noSocketToWait), m_socket(std::move(accepted)) {
  if (!m_socket) {
    Raise(error.noSocket, this);
  } else if (SetOptions()) {
    Push(error.settingOptions, this);
    m_socket.reset();
  }
}

int ZNetObjectEthernetTCP::Open() {
  const NetObjectOptions& o = m_options;
  // A peer address makes this a client, and localPort is then not looked at. Without one it is a
  // server, which needs a port: no address and localPort 0 raise noPort before the socket is
  // touched.
  if (!o.peerAddress.empty()) {
    // Both calls return 0 for success, hence the negations. The options are set only once the
    // socket is open, and a failure of either is reported under openingClient.
    const bool open = !m_socket->OpenClientSocket(o.peerAddress, o.peerPort, o.connectTimeout_ms) && !SetOptions();
    return open ? 0 : Push(error.openingClient, this);
  }
  if (o.localPort == 0) return Raise(error.noPort, this);
  const bool open = !m_socket->OpenServerSocketAndConnect(o.localPort, o.connectTimeout_ms) && !SetOptions();
  return open ? 0 : Push(error.openingServer, this);
}

int ZNetObjectEthernetTCP::SetOptions() {
  // The socket never blocks, even if Receive may: Receive then waits, with a time limit, until the socket is readable.
  if (const int failed = m_socket->SetNonBlocking()) return failed;
  return m_options.noDelay ? m_socket->SetMinimumLatency() : 0;
}

int ZNetObjectEthernetTCP::Send_interfaceFunction(std::span<const std::byte> data, std::size_t& sent) {
  LogTrace(traceId, Sending, this, static_cast<std::int32_t>(data.size()));
  return m_socket ? m_socket->Send(data, sent) : Raise(error.noSocketToSend, this);
}

int ZNetObjectEthernetTCP::Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) {
  return m_socket ? m_socket->Receive(buffer, received) : Raise(error.noSocketToReceive, this);
}

// Looks in the ring before it reads, because one read may have brought several frames. When
// nothing more arrives it returns 0 and leaves frame untouched. With receiveSize 1000 and a header
// length of 600, 400 unread bytes lead to ReadMore; once 650 are there, 600 are taken and 50 stay
// for the next call.
int ZNetObjectEthernetTCP::NextFrame(std::optional<Bytes>& frame) {
  for (bool arrived = true; arrived;) {
    if (const auto unread = m_ring.Unread(); unread.size() >= FrameHeader::size) {
      FrameHeader header;
      ByteReader reader(unread);
      reader(header);
      // If the length is too small, nobody can tell where the next frame begins. If it is too large, the frame will
      // never fit into the buffer.
      if (header.length < FrameHeader::size) return CloseAndRaise(ethernetError.badFrame);
      if (header.length > m_options.receiveSize) return CloseAndRaise(ethernetError.closedByPeer);
      // The length counts the header too, so the header is taken along with the rest.
      if (header.length <= unread.size()) {
        frame = m_ring.Take(header.length);
        return 0;
      }
    }
    if (const int failed = ReadMore(arrived)) return failed;
  }
  return 0;
}
