#include "net/NetObjectRaw.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr ErrorRow errors[] = {
    {120700, Cascade, "ZNetObjectRaw::Send() Error \n\t (ZNETOBJECTRAW_SEND)"},
    {120701, Root, "ZNetObjectRaw::Send() Error \n\t No message to send. (ZNETOBJECTRAW_SEND_NOMESSAGE)"},
    {120702, Root,
     "ZNetObjectRaw::Send(): Error \n \t The encoded message is too long. (ZNETOBJECTRAW_SEND_MESSAGETOOLONG)"},
    {120703, Root, "ZNetObjectRaw::Send() Error \n\t Nothing has been sent. (ZNETOBJECTRAW_SEND_NOTHINGSENT)"},
    {120705, Cascade, "ZNetObjectRaw::Receive() Error \n\t (ZNETOBJECTRAW_RECEIVE)"},
    {120706, Root,
     "ZNetObjectRaw::Receive() Error \n\t Nothing has been received. (ZNETOBJECTRAW_RECEIVE_NOTHINGRECEIVED)"},
    {120708, Root,
     "ZNetObjectRaw::Receive() Error \n\t Cannot create received message object. "
     "(ZNETOBJECTRAW_RECEIVE_CREATEMESSAGE)"},
    {120709, Root,
     "ZNetObjectRaw::Receive(): Error \n\t Timeout waiting for remainder of message. (ZNETOBJECTRAW_RECEIVE_TIMEOUT)"},
    {120712, Root, "ZNetObjectRaw::Send(): Error \n\t Timeout sending message. (ZNETOBJECTRAW_SEND_TIMEOUT)"},
    {120713, Root,
     "ZNetObjectRaw::Receive(): Error \n\t The incoming message is too long. (ZNETOBJECTRAW_RECEIVE_MESSAGETOOLONG)"},
    {120800, Root, "ZNetObjectRawTCP::ZNetObjectRawTCP() Error \n\t (ZNETOBJECTRAWTCP_ZNETOBJECTRAWTCP)"},
    {120802, Root,
     "ZNetObjectRawTCP::Send_interfaceFunction() Error \n\t (ZNETOBJECTRAWTCP_SEND_INTERFACEFUNCTION_NOSOCKET)"},
    {120803, Root,
     "ZNetObjectRawTCP::Receive_interfaceFunction() Error \n\t (ZNETOBJECTRAWTCP_RECEIVE_INTERFACEFUNCTION_NOSOCKET)"},
    {120805, Root,
     "ZNetObjectRawTCP::WaitForIncomingData(): Error \n\t No socket. (ZNETOBJECTRAWTCP_WAITFORINCOMINGDATA_NOSOCKET)"},
    {120900, Root,
     "ZNetObjectRaw::Encode(): Error \n\t Message length exceeds message string length. "
     "(ZMESSAGERAW_ENCODE_MESSAGELENGTH)"}};

constexpr std::int32_t traceId = 1207, tcpTraceId = 1208;
enum Method { Sending = 1, Receiving };
enum TcpMethod { SendingBytes = 3, ReceivingBytes };
constexpr TraceNames names[] = {
    {traceId, "ZNetObjectRaw", {{1, "Send()"}, {2, "Receive()"}}},
    {tcpTraceId,
     "ZNetObjectRawTCP",
     {{1, "OpenServerSocket()"}, {3, "Send_interfaceFunction()"}, {4, "Receive_interfaceFunction()"}}}};

}  // namespace

extern const Catalogue netObjectRawCatalogue{errors, names};

int ZMessageRaw::Encode(ByteWriter& body) const {
  body.Bytes(text.data(), text.size());
  return body.IsGood() ? 0 : Raise(120900, this);
}

int ZMessageRaw::Decode(ByteReader& body) {
  text.resize(body.Rest());
  body.Bytes(text.data(), text.size());
  return 0;
}

ZNetObjectRawTCP::ZNetObjectRawTCP(std::unique_ptr<ZSocketTCP> accepted, const MessageEnd& end,
                                   const NetObjectOptions& options)
    : ZNetObject(options, {.traceId = tcpTraceId,
                           .noSocketToWait = 120805,
                           .wait = 120804,
                           .send = 120700,
                           .nothingSent = 120703,
                           .sendTimeout = 120712,
                           .receive = 120705,
                           .closedByPeer = 120706,
                           .remainderTimeout = 120709}),
      m_socket(std::move(accepted)),
      m_fixedLength(end.fixedLength) {
  for (const char terminator : end.terminators) m_terminators.set(static_cast<unsigned char>(terminator));
  if (!m_socket) return;
  int failed = m_socket->SetNonBlocking();
  if (!failed && options.noDelay) failed = m_socket->SetMinimumLatency();
  if (!failed) return;
  Dismiss(failed, this);
  m_socket.reset();
}

int ZNetObjectRawTCP::Send(ZMessage& message) {
  LogTrace(traceId, Sending, this, message.GetClassId());
  message.SetSequenceNumber(NextSequenceNumber());
  const std::size_t length = message.GetEncodedSize();
  if (length > SendBuffer().size()) return Raise(120702, this);
  ByteWriter text(SendBuffer().first(length));
  return message.Encode(text) ? Push(120700, this) : SendAll(SendBuffer().first(length));
}

int ZNetObjectRawTCP::Receive(std::unique_ptr<ZMessage>& message) {
  message.reset();
  std::size_t length = FindEnd();
  while (length == 0) {
    if (m_ring.IsFull()) return CloseAndRaise(120713);
    bool arrived = false;
    if (const int failed = ReadMore(arrived)) return failed;
    if (!arrived) return 0;
    length = FindEnd();
  }
  LogTrace(traceId, Receiving, this, ZMessageRaw::classId);
  m_searched = 0;
  ByteReader text(Take(length));
  message = std::make_unique<ZMessageRaw>();
  return message->Decode(text);
}

std::size_t ZNetObjectRawTCP::FindEnd() {
  const auto unread = m_ring.Unread();
  const std::size_t longest = m_fixedLength > 0 ? std::min(m_fixedLength, unread.size()) : unread.size();
  while (m_searched < longest) {
    if (m_terminators[std::to_integer<std::size_t>(unread[m_searched++])]) return m_searched;
  }
  return m_fixedLength > 0 && longest == m_fixedLength ? longest : 0;
}

int ZNetObjectRawTCP::Send_interfaceFunction(std::span<const std::byte> data, std::size_t& sent) {
  LogTrace(tcpTraceId, SendingBytes, this, static_cast<std::int32_t>(data.size()));
  return m_socket ? m_socket->Send(data, sent) : Raise(120802, this);
}

int ZNetObjectRawTCP::Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) {
  if (!m_socket) return Raise(120803, this);
  const int failed = m_socket->Receive(buffer, received);
  if (failed != ZSocket::wouldBlock) LogTrace(tcpTraceId, ReceivingBytes, this, static_cast<std::int32_t>(received));
  return failed;
}
