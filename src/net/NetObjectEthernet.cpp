/*
 * Turns messages into frames and back: an 8-byte header, then the encoded body. Both ways of
 * sending check the length, take a sequence number and meet in SendFrame, which writes the header
 * and passes the frame to SendAll. Both forms of Receive run ReceiveInto and differ only in how
 * they find the object for a class id: one creates it, the other searches prepared messages. The
 * transport supplies NextFrame, and decides in OnBadFrame whether a useless frame ends the call.
 */
#include "net/NetObjectEthernet.h"

#include <algorithm>
#include <limits>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectEthernetErrors.h"

namespace {

constexpr std::int32_t traceId = 21;
enum Trace { Sending = 1, Receiving, Waiting };
constexpr TraceNames names[] = {{traceId,
                                 "ZNetObjectEthernet",
                                 {{Sending, "Send()"}, {Receiving, "Receive()"}, {Waiting, "WaitForIncomingData()"}}}};

// How many useless datagrams one Receive passes over, so that a flood of them cannot hold its thread.
constexpr int mostBadFrames = 100;

}  // namespace

extern const Catalogue netObjectEthernetCatalogue{ethernetError, names};

// The derived class brings its own trace id and its code for a missing socket; the other codes are
// the same for both transports. The parameter is not called traceId, as it would hide the constant
// that Send and Receive log with.
ZNetObjectEthernet::ZNetObjectEthernet(const NetObjectOptions& options, std::int32_t traceIdOfKind, int noSocketToWait)
    : ZNetObject(options, {.traceId = traceIdOfKind,
                           .noSocketToWait = noSocketToWait,
                           .wait = ethernetError.waiting,
                           .send = ethernetError.sending,
                           .nothingSent = ethernetError.nothingSent,
                           .sendTimeout = ethernetError.sendTimedOut,
                           .receive = ethernetError.receiving,
                           .closedByPeer = ethernetError.closedByPeer,
                           .remainderTimeout = ethernetError.remainderTimedOut}) {}

int ZNetObjectEthernet::CheckLength(std::size_t frameLength) {
  // The header stores the length in 16 bits, so 65535 is the most it can tell; a longer frame
  // would be announced with a wrapped length.
  if (frameLength > std::numeric_limits<std::uint16_t>::max()) return Raise(ethernetError.tooLongForFrame, this);
  return frameLength > SendBuffer().size() ? Raise(ethernetError.tooLongForBuffer, this) : 0;
}

int ZNetObjectEthernet::SendFrame(std::span<std::byte> frame, FrameHeader header) {
  // The cast loses nothing, because both callers have passed CheckLength.
  header.length = static_cast<std::uint16_t>(frame.size());
  ByteWriter writer(frame);
  writer(header);
  return SendAll(frame);
}

int ZNetObjectEthernet::Send(ZMessage& message) {
  const std::int16_t classId = message.GetClassId();
  LogTrace(traceId, Sending, this, classId);
  const std::size_t length = FrameHeader::size + message.GetEncodedSize();
  // Checked before a number is taken, so a refused message leaves no gap in the sequence.
  if (const int refused = CheckLength(length)) return refused;

  message.SetSequenceNumber(NextSequenceNumber());
  // A body of 12 bytes gives a frame of 20: the body is written from offset 8, and SendFrame fills
  // the first 8 bytes.
  const auto frame = SendBuffer().first(length);
  ByteWriter writer(frame.subspan(FrameHeader::size));
  const int failed = message.Encode(writer);
  if (failed && writer.IsGood()) return Push(ethernetError.sending, this);
  if (writer.Position() != frame.data() + length)
    return Raise(ethernetError.sending, this);  // not the size that GetEncodedSize announced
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
    // Ownership passes to `message` only if the cast succeeded; otherwise `created` still owns the
    // object and deletes it.
    if (message) static_cast<void>(created.release());
    return message.get();
  };
  ZMessage* received = nullptr;
  const int failed = ReceiveInto(create, ethernetError.unknownClass, received);
  // Without this, a message whose decoding failed would reach the caller half filled.
  if (!received) message.reset();
  return failed;
}

int ZNetObjectEthernet::Receive(std::span<ZMessage* const> prepared, ZMessage*& received) {
  const auto find = [&](int classId) {
    // Searched from the back, so of two prepared messages of one class the later is filled. No
    // entry may be null.
    const auto found = std::find_if(prepared.rbegin(), prepared.rend(),
                                    [&](const ZMessage* message) { return message->GetClassId() == classId; });
    return found == prepared.rend() ? nullptr : *found;
  };
  return ReceiveInto(find, ethernetError.notPrepared, received);
}

int ZNetObjectEthernet::ReceiveInto(const std::function<ZMessage*(int classId)>& choose, int nothingChosen,
                                    ZMessage*& received) {
  received = nullptr;
  for (int bad = 0; bad < mostBadFrames; ++bad) {
    std::optional<Bytes> frame;
    if (const int failed = NextFrame(frame)) return failed;
    // No whole frame yet is a success with `received` left null, so callers have to test the
    // pointer as well as the code.
    if (!frame) return 0;

    ByteReader reader(*frame);
    FrameHeader header;
    reader(header);
    LogTrace(traceId, Receiving, this, header.classId);
    int failed = 0;
    if (!reader.IsGood() || header.length != frame->size()) {
      // The order of the checks matters: the class id is used only once the header is known to be
      // readable and its length to match, and an object is chosen only for a class derived from
      // ZMessage.
      failed = Raise(ethernetError.badFrame, this);
    } else if (!ZAnyObject::IsKindOf(header.classId, ZMessage::classId)) {
      failed = Raise(ethernetError.receivedNoMessage, this);
    } else if (ZMessage* message = choose(header.classId); !message) {
      failed = Raise(nothingChosen, this);
    } else if (failed = Decode(*message, header, reader); !failed) {
      // Set only after decoding has succeeded. A prepared message may therefore have been partly
      // overwritten although `received` is null.
      received = message;
      return 0;
    }
    // A transport that answers 0 goes on to the next frame; after 100 bad ones the call ends as if
    // nothing had arrived.
    if (const int reported = OnBadFrame(failed)) return reported;
  }
  return 0;
}

int ZNetObjectEthernet::Decode(ZMessage& message, const FrameHeader& header, ByteReader& body) {
  message.SetSequenceNumber(header.sequenceNumber);
  message.SetInReplyTo(header.inReplyTo);
  const int failed = message.Decode(body);
  // The body has to be used up exactly: reading past its end and leaving bytes over are both a bad
  // frame. The message's own failure is passed on only if the reader is still good.
  if (!body.IsGood() || (!failed && body.Rest() > 0)) return Raise(ethernetError.badFrame, this);
  return failed ? Push(ethernetError.receiving, this) : 0;
}
