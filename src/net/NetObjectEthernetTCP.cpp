#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectEthernet.h"

namespace {

constexpr ErrorRow errors[] = {
    {2200, Cascade,
     "ZNetObjectEthernetTCP(): error opening server socket\n \t(ZNETOBJECTETHERNETTCP_ERROR_OPENING_SERVER_SOCKET)"},
    {2201, Cascade,
     "ZNetObjectEthernetTCP(): error opening client socket\n \t(ZNETOBJECTETHERNETTCP_ERROR_OPENING_CLIENT_SOCKET)"},
    {2202, Root,
     "ZNetObjectEthernetTCP::AcceptConnectionToOpenServerSocket(): Error \n "
     "\t(ZNETOBJECTETHERNETTCP_ACCEPTCONNECTIONTOOPENSERVERSOCKET)"},
    {2204, Root,
     "ZNetObjectEthernetTCP::ZNetObjectEthernetTCP(): Error  \n\t Socket is null. "
     "(ZNETOBJECTETHERNETTCP_ZNETOBJECTETHERNETTCP_NOSOCKET)"},
    {2205, Root,
     "ZNetObjectEthernetTCP::ZNetObjectEthernetTCP(): Error  \n\t No local port number specified. "
     "(ZNETOBJECTETHERNETTCP_ZNETOBJECTETHERNETTCP_NOPORTNUMBER)"},
    {2206, Root,
     "ZNetObjectEthernetTCP::WaitForIncomingData(): Error  \n\t Socket is null. "
     "(ZNETOBJECTETHERNETTCP_WAITFORINCOMINGDATA_NOSOCKET)"},
    {2207, Root,
     "ZNetObjectEthernetTCP::Send_interfaceFunction(): Error  \n\t Socket is null. "
     "(ZNETOBJECTETHERNETTCP_SEND_INTERFACEFUNCTION_NOSOCKET)"},
    {2208, Root,
     "ZNetObjectEthernetTCP::Receive_interfaceFunction(): Error  \n\t Socket is null. "
     "(ZNETOBJECTETHERNETTCP_RECEIVE_INTERFACEFUNCTION_NOSOCKET)"}};

constexpr std::int32_t traceId = 22;
enum Method { Sending = 2, Receiving };
constexpr TraceNames names[] = {{traceId,
                                 "ZNetObjectEthernetTCP",
                                 {{1, "AcceptConnectionToOpenServerSocket()"},
                                  {2, "Send_interfaceFunction()"},
                                  {3, "Receive_interfaceFunction()"}}}};

}  // namespace

extern const Catalogue netObjectEthernetTcpCatalogue{errors, names};

ZNetObjectEthernetTCP::ZNetObjectEthernetTCP(const NetObjectOptions& options)
    : ZNetObjectEthernet(options, traceId, 2206), m_socket(std::make_unique<ZSocketTCP>()) {
  if (Open()) m_socket.reset();
}

ZNetObjectEthernetTCP::ZNetObjectEthernetTCP(std::unique_ptr<ZSocketTCP> accepted, const NetObjectOptions& options)
    : ZNetObjectEthernet(options, traceId, 2206), m_socket(std::move(accepted)) {
  if (!m_socket) {
    Raise(2204, this);
  } else if (SetOptions()) {
    Push(2203, this);
    m_socket.reset();
  }
}

int ZNetObjectEthernetTCP::Open() {
  const NetObjectOptions& o = m_options;
  if (!o.peerAddress.empty()) {
    const bool open = !m_socket->OpenClientSocket(o.peerAddress, o.peerPort, o.connectTimeout_ms) && !SetOptions();
    return open ? 0 : Push(2201, this);
  }
  if (o.localPort == 0) return Raise(2205, this);
  const bool open = !m_socket->OpenServerSocketAndConnect(o.localPort, o.connectTimeout_ms) && !SetOptions();
  return open ? 0 : Push(2200, this);
}

int ZNetObjectEthernetTCP::SetOptions() {
  // Also where Receive may wait: it waits for the socket, with a limit, and never in it.
  if (const int failed = m_socket->SetNonBlocking()) return failed;
  return m_options.noDelay ? m_socket->SetMinimumLatency() : 0;
}

int ZNetObjectEthernetTCP::Send_interfaceFunction(std::span<const std::byte> data, std::size_t& sent) {
  LogTrace(traceId, Sending, this, static_cast<std::int32_t>(data.size()));
  return m_socket ? m_socket->Send(data, sent) : Raise(2207, this);
}

int ZNetObjectEthernetTCP::Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) {
  return m_socket ? m_socket->Receive(buffer, received) : Raise(2208, this);
}

int ZNetObjectEthernetTCP::NextFrame(std::optional<Bytes>& frame) {
  for (bool arrived = true; arrived;) {
    if (const auto unread = m_ring.Unread(); unread.size() >= FrameHeader::size) {
      FrameHeader header;
      ByteReader reader(unread);
      reader(header);
      // Where the next frame begins can no longer be told, or this one will never be whole.
      if (header.length < FrameHeader::size) return CloseAndRaise(2107);
      if (header.length > m_options.receiveSize) return CloseAndRaise(2111);
      if (header.length <= unread.size()) {
        frame = Take(header.length);
        return 0;
      }
    }
    if (const int failed = ReadMore(arrived)) return failed;
  }
  return 0;
}
