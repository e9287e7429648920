#include "net/NetObjectEthernet.h"

#include <algorithm>
#include <limits>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr ErrorRow errors[] = {
    {2100, Root,
     "ZNetObjectEthernet::Receive(): Error \n\t Attempting to receive a nonmessage object. "
     "(ZNETOBJECTETHERNET_ATTEMPT_TO_RECEIVE_NONMESSAGE_OBJECT)"},
    {2101, Root,
     "ZNetObjectEthernet::Send(): Error:  \n\t Attempting to send a non-message object. "
     "(ZNETOBJECTETHERNET_ATTEMPT_TO_SEND_NONMESSAGE_OBJECT)"},
    {2102, Root,
     "ZNetObjectEthernet::Send(): Error \n\t The encoded message exceeds the send buffer size. "
     "(ZNETOBJECTETHERNET_ERROR_MAXIMUM_MESSAGE_LENGTH_EXCEEDED)"},
    {2103, Cascade, "ZNetObjectEthernet::Send(): Error \n\t (ZNETOBJECTETHERNET_ERROR_SEND)"},
    {2104, Root, "ZNetObjectEthernet::Send(): Error \n\t Nothing has been sent (ZNETOBJECTETHERNET_ZERO_BYTES_SENT)"},
    {2105, Cascade, "ZNetObjectEthernet::Receive(): Error \n\t (ZNETOBJECTETHERNET_ERROR_RECEIVE)"},
    {2106, Root,
     "ZNetObjectEthernet::Receive(): Error \n\t Dynamic cast of instantiated object to object of specific classId "
     "failed. (ZNETOBJECTETHERNET_RECEIVE_DYNAMIC_CAST_FAILED)"},
    {2107, Root,
     "ZNetObjectEthernet::Receive(): Error \n\t The bodylength of the received message object is not equal to the "
     "length specified in the message header. (ZNETOBJECTETHERNET_ERROR_BADLY_ENCODED_OBJECT)"},
    {2108, Root,
     "ZNetObjectEthernet::Update(): Error \n\t Dynamic cast of ZAnyObject to ZMessage object failed. "
     "(ZNETOBJECTETHERNET_UPDATE_DYNAMIC_CAST_FAILED)"},
    {2109, Root, "ZNetObjectEthernet::Update(): Error \n\t (ZNETOBJECTETHERNET_ERROR_UPDATE)"},
    {2110, Root,
     "ZNetObjectEthernet::Update(): Error \n\t I was notified by an instance of a class that is not a descendent of "
     "the ZMessage class\n \t(ZNETOBJECTETHERNET_NOTIFIED_BY_NONMESSAGEOBJECT)"},
    {2111, Root,
     "ZNetObjectEthernet::Receive(): Error \n\t Connection closed by peer. (ZNETOBJECTETHERNET_NOTHING_RECEIVED)"},
    {2113, Cascade, "ZNetObjectEthernet::WaitForIncomingData(): Error \n\t (ZNETOBJECTETHERNET_WAITFORINCOMINGDATA)"},
    {2114, Root,
     "ZNetObjectEthernet::Send(): Error \n\t The encoded message is too long. "
     "(ZNETOBJECTETHERNET_ERROR_MESSAGELENGTH_EXCEEDS_USHRT_MAX)"},
    {2115, Root,
     "ZNetObjectEthernet::Receive(): Error \n\t Timeout waiting for remainder of message. "
     "(ZNETOBJECTETHERNET_RECEIVE_TIMEOUT)"},
    {2118, Root,
     "ZNetObjectEthernet::Send(): Error \n\t Timeout waiting for flow control to clear sending of message. "
     "(ZNETOBJECTETHERNET_SEND_TIMEOUT)"},
    {2119, Root,
     "ZNetObjectEthernet::Receive(vector<ZMessage*>): Error \n\t The received object was not pre-allocated\n "
     "\t(ZNETOBJECTETHERNET_RECEIVE_RECEIVED_OBJECT_NOT_PROVIDED)"}};

constexpr std::int32_t traceId = 21;
enum Method { Sending = 1, Receiving };
constexpr TraceNames names[] = {
    {traceId, "ZNetObjectEthernet", {{1, "Send()"}, {2, "Receive()"}, {3, "WaitForIncomingData()"}}}};

// How many useless datagrams one Receive passes over, so that a flood of them cannot hold its thread.
constexpr int mostBadFrames = 100;

}  // namespace

extern const Catalogue netObjectEthernetCatalogue{errors, names};

ZNetObjectEthernet::ZNetObjectEthernet(const NetObjectOptions& options, std::int32_t traceIdOfKind, int noSocketToWait)
    : ZNetObject(options, {.traceId = traceIdOfKind,
                           .noSocketToWait = noSocketToWait,
                           .wait = 2113,
                           .send = 2103,
                           .nothingSent = 2104,
                           .sendTimeout = 2118,
                           .receive = 2105,
                           .closedByPeer = 2111,
                           .remainderTimeout = 2115}) {}

int ZNetObjectEthernet::CheckLength(std::size_t frameLength) {
  if (frameLength > std::numeric_limits<std::uint16_t>::max()) return Raise(2114, this);
  return frameLength > SendBuffer().size() ? Raise(2102, this) : 0;
}

int ZNetObjectEthernet::SendFrame(std::span<std::byte> frame, FrameHeader header) {
  header.length = static_cast<std::uint16_t>(frame.size());
  ByteWriter writer(frame);
  writer(header);
  return SendAll(frame);
}

int ZNetObjectEthernet::Send(ZMessage& message) {
  const std::int16_t classId = message.GetClassId();
  LogTrace(traceId, Sending, this, classId);
  const std::size_t length = FrameHeader::size + message.GetEncodedSize();
  if (const int refused = CheckLength(length)) return refused;

  message.SetSequenceNumber(NextSequenceNumber());
  const auto frame = SendBuffer().first(length);
  ByteWriter writer(frame.subspan(FrameHeader::size));
  const int failed = message.Encode(writer);
  if (failed && writer.IsGood()) return Push(2103, this);
  if (writer.Position() != frame.data() + length) return Raise(2103, this);  // not the size that it announced
  return SendFrame(frame,
                   {0, static_cast<std::uint16_t>(classId), message.GetSequenceNumber(), message.GetInReplyTo()});
}

int ZNetObjectEthernet::SendEncoded(std::int16_t classId, std::span<std::byte> frame, std::uint16_t inReplyTo) {
  LogTrace(traceId, Sending, this, classId);
  if (const int refused = CheckLength(frame.size())) return refused;
  return SendFrame(frame, {0, static_cast<std::uint16_t>(classId), NextSequenceNumber(), inReplyTo});
}

int ZNetObjectEthernet::Receive(std::unique_ptr<ZMessage>& message) {
  const auto create = [&](int classId) {
    auto created = ZAnyObject::CreateObject(classId);
    message.reset(dynamic_cast<ZMessage*>(created.get()));
    if (message) static_cast<void>(created.release());
    return message.get();
  };
  ZMessage* received = nullptr;
  const int failed = ReceiveInto(create, 2106, received);
  if (!received) message.reset();
  return failed;
}

int ZNetObjectEthernet::Receive(std::span<ZMessage* const> prepared, ZMessage*& received) {
  const auto find = [&](int classId) {
    const auto found = std::find_if(prepared.rbegin(), prepared.rend(),
                                    [&](const ZMessage* message) { return message->GetClassId() == classId; });
    return found == prepared.rend() ? nullptr : *found;
  };
  return ReceiveInto(find, 2119, received);
}

int ZNetObjectEthernet::ReceiveInto(const std::function<ZMessage*(int classId)>& choose, int nothingChosen,
                                    ZMessage*& received) {
  received = nullptr;
  for (int bad = 0; bad < mostBadFrames; ++bad) {
    std::optional<Bytes> frame;
    if (const int failed = NextFrame(frame)) return failed;
    if (!frame) return 0;

    ByteReader reader(*frame);
    FrameHeader header;
    reader(header);
    LogTrace(traceId, Receiving, this, header.classId);
    int failed = 0;
    if (!reader.IsGood() || header.length != frame->size()) {
      failed = Raise(2107, this);
    } else if (!ZAnyObject::IsKindOf(header.classId, ZMessage::classId)) {
      failed = Raise(2100, this);
    } else if (ZMessage* message = choose(header.classId); !message) {
      failed = Raise(nothingChosen, this);
    } else if (!(failed = Decode(*message, header, reader))) {
      received = message;
      return 0;
    }
    if (const int reported = OnBadFrame(failed)) return reported;
  }
  return 0;
}

int ZNetObjectEthernet::Decode(ZMessage& message, const FrameHeader& header, ByteReader& body) {
  message.SetSequenceNumber(header.sequenceNumber);
  message.SetInReplyTo(header.inReplyTo);
  const int failed = message.Decode(body);
  if (!body.IsGood() || (!failed && body.Rest() > 0)) return Raise(2107, this);
  return failed ? Push(2105, this) : 0;
}
