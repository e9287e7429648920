/*
 * Moves bytes between a socket and the message layer, for whatever transport a derived class
 * supplies. Outgoing bytes go through SendAll, which first sends what an earlier call left in
 * m_unsent, so the order of the stream is kept. Incoming bytes are gathered in m_ring by ReadMore,
 * which also watches for a message that stops halfway. Time-outs close the connection, because
 * after a partial message the two ends no longer agree where the next one begins.
 */
#include "net/NetObject.h"

#include <algorithm>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectErrors.h"
#include "platform/network/Sockets.h"

namespace {

constexpr TraceNames names[] = {{20, "ZNetObject"}};

// A time-out in sending closes the connection for good, so the peer gets this long to read even if the options allow
// less.
constexpr std::int64_t shortestSendWait_ms = 10;

}  // namespace

extern const Catalogue netObjectCatalogue{netObjectError, names};

// The send buffer is left uninitialised, so its bytes mean nothing until a message is encoded into
// it.
ZNetObject::ZNetObject(const NetObjectOptions& options, const Codes& codes)
    : m_options(options),
      m_ring(options.receiveSize),
      m_codes(codes),
      m_sendBuffer(std::make_unique_for_overwrite<std::byte[]>(options.sendSize)) {
  LogConstruction(codes.traceId, this);
}

ZNetObject::~ZNetObject() { LogDestruction(m_codes.traceId, this); }

bool ZNetObject::IsConnectionLost() const { return !IsOpen() || GetSocket()->IsConnectionLost(); }

void ZNetObject::Close() {
  if (IsOpen()) GetSocket()->Close();
}

int ZNetObject::WaitForIncomingData(std::int64_t timeout_ms, bool& ready) {
  ready = false;
  if (!IsOpen()) return Raise(m_codes.noSocketToWait, this);
  // While the remainder watch runs, the ring holds only part of a message, so its bytes are no
  // reason to skip the wait for the socket.
  ready = !m_ring.IsEmpty() && !m_remainderWatch;  // the next message may have been read together with the last one
  return ready ? 0 : WaitForSocket(timeout_ms, ready);
}

int ZNetObject::WaitForSocket(std::int64_t timeout_ms, bool& ready) {
  return GetSocket()->WaitForIncomingData(timeout_ms, ready) ? Push(m_codes.wait, this) : 0;
}

int ZNetObject::CloseAndRaise(int code) {
  Close();
  return Raise(code, this);
}

// Runs 2, 3, up to 65535, then 1 again: the increment wraps to 0, which is passed over because an
// inReplyTo of 0 is the default of a message that answers nothing.
std::uint16_t ZNetObject::NextSequenceNumber() {
  if (++m_sequenceNumber == 0) m_sequenceNumber = 1;
  return m_sequenceNumber;
}

int ZNetObject::SendAll(std::span<const std::byte> bytes) {
  if (const int failed = SendUnsent()) return failed;
  const ZStopwatch watch;
  const std::int64_t limit_ms = std::max(m_options.sendTimeout_ms, shortestSendWait_ms);
  // The loop is skipped while older bytes are still waiting, since these must not be overtaken.
  for (const std::size_t size = bytes.size(); m_unsent.IsEmpty();) {
    if (const int failed = SendSome(bytes)) {
      if (bytes.size() < size) Close();  // the peer could not make sense of what follows half a message
      return failed;
    }
    if (bytes.empty()) return 0;
    // With room to keep bytes, the rest is stored below instead of waiting for the peer.
    if (m_options.mostUnsent > 0) break;
    // One limit covers the whole message: with 1000 ms and 300 ms used up, the next wait gets 700
    // ms. At 0 the socket is still asked once.
    const std::int64_t left_ms = std::max<std::int64_t>(limit_ms - watch.GetElapsedMilliseconds(), 0);
    if (platform::WaitUntilWritable(GetSocket()->GetHandle(), left_ms) <= 0) return CloseAndRaise(m_codes.sendTimeout);
  }
  // The peer's time starts with the first byte kept, not with each message added behind it.
  if (m_unsent.IsEmpty()) m_sincePeerRead.Start();
  // With mostUnsent at 1000 and 900 bytes kept, another 200 close the connection. Part of this
  // message may have gone out already, so it cannot simply be dropped.
  if (m_unsent.GetSize() + bytes.size() > m_options.mostUnsent) return CloseAndRaise(m_codes.sendTimeout);
  m_unsent.Add(bytes);
  return 0;
}

// Sends as much as the operating system takes now, and leaves the rest in `bytes`.
int ZNetObject::SendSome(std::span<const std::byte>& bytes) {
  while (!bytes.empty()) {
    std::size_t sent = 0;
    const int failed = Send_interfaceFunction(bytes, sent);
    if (failed == ZSocket::wouldBlock) return 0;
    if (failed) return Push(m_codes.send, this);
    if (sent == 0) return CloseAndRaise(m_codes.nothingSent);
    bytes = bytes.subspan(sent);
  }
  return 0;
}

int ZNetObject::SendUnsent() {
  while (!m_unsent.IsEmpty()) {
    auto rest = m_unsent.GetFirstBlock();
    const std::size_t size = rest.size();
    if (const int failed = SendSome(rest)) return failed;
    // Not one byte was taken, so the peer is still not reading; it is given up once this has
    // lasted longer than sendTimeout_ms.
    if (rest.size() == size) {
      const bool hasGone = m_sincePeerRead.GetElapsedMilliseconds() > m_options.sendTimeout_ms;
      return hasGone ? CloseAndRaise(m_codes.sendTimeout) : 0;
    }
    // If 400 of 1000 bytes went out, these 400 are removed and the clock restarts, so a slow peer
    // that keeps reading is not cut off.
    m_unsent.Remove(size - rest.size());
    m_sincePeerRead.Start();
  }
  return 0;
}

int ZNetObject::ReadMore(bool& arrived) {
  arrived = false;
  std::size_t received = 0;
  int failed = Receive_interfaceFunction(m_ring.Room(), received);
  while (failed == ZSocket::wouldBlock && !m_options.nonBlocking) {
    bool ready = false;
    if (WaitForSocket(m_options.wait_ms, ready)) return Push(m_codes.receive, this);
    if (!ready) {
      // A message that has stalled too long is the graver failure and goes before the plain
      // time-out.
      const int late = CheckRemainder();
      return late ? late : Raise(netObjectError.nothingArrived, this);
    }
    failed = Receive_interfaceFunction(m_ring.Room(), received);
  }
  if (failed == ZSocket::wouldBlock) return CheckRemainder();
  if (failed) {
    Close();
    return Push(m_codes.receive, this);
  }
  // A successful read of zero bytes is how a stream socket reports that the peer has closed.
  if (received == 0) return CloseAndRaise(m_codes.closedByPeer);
  m_ring.Add(received);
  // Any new bytes end the gap, so the time limit applies to each pause and not to the whole
  // message.
  m_remainderWatch.reset();
  arrived = true;
  return 0;
}

int ZNetObject::CheckRemainder() {
  if (m_ring.IsEmpty()) return 0;
  // The first call without news only starts the watch; later calls measure from there.
  if (!m_remainderWatch) m_remainderWatch.emplace();
  if (m_remainderWatch->GetElapsedMilliseconds() <= m_options.remainderTimeout_ms) return 0;
  return CloseAndRaise(m_codes.remainderTimeout);
}
