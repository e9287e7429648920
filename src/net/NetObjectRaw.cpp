/*
 * Sends and receives plain text over an accepted TCP socket, where a message has no header and
 * ends at a terminator character or at a fixed length. Send encodes into the send buffer and
 * passes the bytes to SendAll. Receive lets FindEnd search the ring, reads more while there is no
 * end, then takes the text and decodes it into a ZMessageRaw. The two share m_searched, which
 * remembers how far the unread bytes have been searched.
 */
#include "net/NetObjectRaw.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow sending{120700, Cascade, "ZNetObjectRaw::Send() Error \n\t (ZNETOBJECTRAW_SEND)"};
  ErrorRow noMessage{120701, Root,
                     "ZNetObjectRaw::Send() Error \n\t No message to send. (ZNETOBJECTRAW_SEND_NOMESSAGE)"};
  ErrorRow tooLongToSend{
      120702, Root,
      "ZNetObjectRaw::Send(): Error \n \t The encoded message is too long. (ZNETOBJECTRAW_SEND_MESSAGETOOLONG)"};
  ErrorRow nothingSent{120703, Root,
                       "ZNetObjectRaw::Send() Error \n\t Nothing has been sent. (ZNETOBJECTRAW_SEND_NOTHINGSENT)"};
  ErrorRow receiving{120705, Cascade, "ZNetObjectRaw::Receive() Error \n\t (ZNETOBJECTRAW_RECEIVE)"};
  ErrorRow closedByPeer{
      120706, Root,
      "ZNetObjectRaw::Receive() Error \n\t Nothing has been received. (ZNETOBJECTRAW_RECEIVE_NOTHINGRECEIVED)"};
  ErrorRow cannotCreate{120708, Root,
                        "ZNetObjectRaw::Receive() Error \n\t Cannot create received message object. "
                        "(ZNETOBJECTRAW_RECEIVE_CREATEMESSAGE)"};
  ErrorRow remainderTimedOut{
      120709, Root,
      "ZNetObjectRaw::Receive(): Error \n\t Timeout waiting for remainder of message. (ZNETOBJECTRAW_RECEIVE_TIMEOUT)"};
  ErrorRow sendTimedOut{120712, Root,
                        "ZNetObjectRaw::Send(): Error \n\t Timeout sending message. (ZNETOBJECTRAW_SEND_TIMEOUT)"};
  ErrorRow tooLongToReceive{
      120713, Root,
      "ZNetObjectRaw::Receive(): Error \n\t The incoming message is too long. (ZNETOBJECTRAW_RECEIVE_MESSAGETOOLONG)"};
  ErrorRow noSocket{120800, Root,
                    "ZNetObjectRawTCP::ZNetObjectRawTCP() Error \n\t (ZNETOBJECTRAWTCP_ZNETOBJECTRAWTCP)"};
  ErrorRow noSocketToSend{
      120802, Root,
      "ZNetObjectRawTCP::Send_interfaceFunction() Error \n\t (ZNETOBJECTRAWTCP_SEND_INTERFACEFUNCTION_NOSOCKET)"};
  ErrorRow noSocketToReceive{
      120803, Root,
      "ZNetObjectRawTCP::Receive_interfaceFunction() Error \n\t (ZNETOBJECTRAWTCP_RECEIVE_INTERFACEFUNCTION_NOSOCKET)"};
  ErrorRow waiting{120804, Cascade, nullptr};
  ErrorRow noSocketToWait{
      120805, Root,
      "ZNetObjectRawTCP::WaitForIncomingData(): Error \n\t No socket. (ZNETOBJECTRAWTCP_WAITFORINCOMINGDATA_NOSOCKET)"};
  ErrorRow badLength{120900, Root,
                     "ZNetObjectRaw::Encode(): Error \n\t Message length exceeds message string length. "
                     "(ZMESSAGERAW_ENCODE_MESSAGELENGTH)"};
} error;

constexpr std::int32_t traceId = 1207, tcpTraceId = 1208;
enum Trace { Sending = 1, Receiving };
enum TcpTrace { OpeningServerSocket = 1, SendingBytes = 3, ReceivingBytes };
constexpr TraceNames names[] = {{traceId, "ZNetObjectRaw", {{Sending, "Send()"}, {Receiving, "Receive()"}}},
                                {tcpTraceId,
                                 "ZNetObjectRawTCP",
                                 {{OpeningServerSocket, "OpenServerSocket()"},
                                  {SendingBytes, "Send_interfaceFunction()"},
                                  {ReceivingBytes, "Receive_interfaceFunction()"}}}};

}  // namespace

extern const Catalogue netObjectRawCatalogue{error, names};

int ZMessageRaw::Encode(ByteWriter& body) const {
  body.Bytes(text.data(), text.size());
  // The writer stays good as long as the text fits into it; Send makes it exactly GetEncodedSize
  // bytes long.
  return body.IsGood() ? 0 : Raise(error.badLength, this);
}

int ZMessageRaw::Decode(ByteReader& body) {
  // The text carries no length, so all that the reader still holds belongs to it. Receive has
  // already cut the bytes to one message.
  text.resize(body.Rest());
  body.Bytes(text.data(), text.size());
  return 0;
}

ZNetObjectRawTCP::ZNetObjectRawTCP(std::unique_ptr<ZSocketTCP> accepted, const MessageEnd& end,
                                   const NetObjectOptions& options)
    : ZNetObject(options, {.traceId = tcpTraceId,
                           .noSocketToWait = error.noSocketToWait,
                           .wait = error.waiting,
                           .send = error.sending,
                           .nothingSent = error.nothingSent,
                           .sendTimeout = error.sendTimedOut,
                           .receive = error.receiving,
                           .closedByPeer = error.closedByPeer,
                           .remainderTimeout = error.remainderTimedOut}),
      m_socket(std::move(accepted)),
      m_fixedLength(end.fixedLength) {
  // The cast keeps the index within 0 to 255. Where char is signed, the byte 0xE9 is -23, which
  // would turn into a huge index and make set throw; after the cast it is 233.
  for (const char terminator : end.terminators) m_terminators.set(static_cast<unsigned char>(terminator));
  if (!m_socket) return;
  int failed = m_socket->SetNonBlocking();
  if (!failed && options.noDelay) failed = m_socket->SetMinimumLatency();
  if (!failed) return;
  // The failure shows only in the missing socket, so whoever constructs this object has to ask
  // IsOpen before using it.
  Dismiss(failed, this);
  m_socket.reset();
}

int ZNetObjectRawTCP::Send(ZMessage& message) {
  LogTrace(traceId, Sending, this, message.GetClassId());
  message.SetSequenceNumber(NextSequenceNumber());
  const std::size_t length = message.GetEncodedSize();
  // Checked before encoding, because first(length) is undefined beyond the end of the buffer.
  if (length > SendBuffer().size()) return Raise(error.tooLongToSend, this);
  ByteWriter text(SendBuffer().first(length));
  return message.Encode(text) ? Push(error.sending, this) : SendAll(SendBuffer().first(length));
}

int ZNetObjectRawTCP::Receive(std::unique_ptr<ZMessage>& message) {
  message.reset();
  // An earlier read may have brought several messages: after "AB\nCD\n" with the terminator \n,
  // the second call finds "CD\n" without reading.
  std::size_t length = FindEnd();
  while (length == 0) {
    // Asked only after FindEnd has found nothing, so a message that exactly fills the limit still
    // passes. A full ring has no room to read into, and the end could never arrive.
    if (m_ring.IsFull()) return CloseAndRaise(error.tooLongToReceive);
    bool arrived = false;
    if (const int failed = ReadMore(arrived)) return failed;
    // This is no failure: message stays null, and the bytes so far wait in the ring for the next
    // call.
    if (!arrived) return 0;
    length = FindEnd();
  }
  LogTrace(traceId, Receiving, this, ZMessageRaw::classId);
  // m_searched counts from the first unread byte, which Take moves on. Left as it was, it would
  // skip the start of the next message and could miss its end.
  m_searched = 0;
  ByteReader text(m_ring.Take(length));
  message = std::make_unique<ZMessageRaw>();
  return message->Decode(text);
}

// The length includes the terminator. With fixedLength 5 and the terminator \n, "AB\nCDEFG" gives
// 3, and the remaining "CDEFG" gives 5. If only "CD" is there, the result is 0 and m_searched
// becomes 2, so the next search begins at the third byte.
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
  return m_socket ? m_socket->Send(data, sent) : Raise(error.noSocketToSend, this);
}

int ZNetObjectRawTCP::Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) {
  if (!m_socket) return Raise(error.noSocketToReceive, this);
  const int failed = m_socket->Receive(buffer, received);
  // wouldBlock means that nothing has arrived; repeated polling would fill the trace with it.
  if (failed != ZSocket::wouldBlock) LogTrace(tcpTraceId, ReceivingBytes, this, static_cast<std::int32_t>(received));
  return failed;
}
