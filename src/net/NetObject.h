#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "foundation/Stopwatch.h"
#include "net/Message.h"
#include "net/ReceiveRing.h"
#include "net/UnsentBytes.h"
#include "net/sockets/Socket.h"

// How one end of a channel is set up. Times are milliseconds, sizes are bytes.
struct NetObjectOptions {
  std::string peerAddress{};
  std::uint16_t peerPort = 0;
  std::uint16_t localPort = 0;
  std::string localAddress{};  // this and the next for datagrams: see ZSocketUDP::Open
  bool sharesPort = true;

  std::size_t sendSize = 65535;     // the longest message that can be sent, its header included,
  std::size_t receiveSize = 65535;  // and received
  bool nonBlocking = true;
  bool noDelay = false;

  std::int64_t connectTimeout_ms = 0;       // for a connection to come about
  std::int64_t wait_ms = 0;                 // for a message, on a blocking object
  std::int64_t remainderTimeout_ms = 2000;  // for the rest of a message that has begun; then the connection is closed
  std::int64_t sendTimeout_ms = 1000;       // for a peer that does not read; then the connection is closed
  std::size_t mostUnsent = 0;               // bytes that may wait for him meanwhile; with 0 it is Send that waits
};

// One end of a channel over which messages travel. What fails while it is constructed leaves it not open.
class ZNetObject {
 public:
  virtual ~ZNetObject();
  ZNetObject(const ZNetObject&) = delete;
  ZNetObject& operator=(const ZNetObject&) = delete;

  virtual int Send(ZMessage& message) = 0;  // numbers the message

  // What waits for a peer goes out with the next message, or when its owner, now and then, calls this.
  int SendUnsent();

  // The next message. On a non-blocking object it returns at once, with null while no whole message is there. What
  // `message` holds is dropped: to fill a message that is prepared, see the other form in ZNetObjectEthernet.
  virtual int Receive(std::unique_ptr<ZMessage>& message) = 0;

  virtual ZSocket* GetSocket() const = 0;
  bool IsOpen() const { return GetSocket() != nullptr; }
  bool IsConnectionLost() const;  // time to delete this object and to make a new one
  void Close();

  // Waits until there may be a message, at most the time given: how to wait for an answer without sleeping.
  int WaitForIncomingData(std::int64_t timeout_ms, bool& ready);
  void SetWaitTime(std::int64_t wait_ms) { m_options.wait_ms = wait_ms; }  // of a blocking Receive

 protected:
  // The codes with which a transport reports what can happen to every one of them.
  struct Codes {
    std::int32_t traceId;
    int noSocketToWait, wait;
    int send, nothingSent, sendTimeout;
    int receive, closedByPeer, remainderTimeout;
  };

  ZNetObject(const NetObjectOptions& options, const Codes& codes);

  // One send or receive of the socket.
  virtual int Send_interfaceFunction(std::span<const std::byte> data, std::size_t& sent) = 0;
  virtual int Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) = 0;

  std::span<std::byte> SendBuffer() { return {m_sendBuffer.get(), m_options.sendSize}; }
  std::uint16_t NextSequenceNumber();  // 2 for the first message; never 0
  int SendAll(std::span<const std::byte> bytes);

  // Reads once. When nothing has arrived, the part of a message that is there may wait for its rest until its time is
  // over, across calls.
  int ReadMore(bool& arrived);
  std::span<const std::byte> Take(std::size_t count);  // a whole message; valid until the next read
  int CloseAndRaise(int code);

  NetObjectOptions m_options;
  ReceiveRing m_ring;

 private:
  int WaitForSocket(std::int64_t timeout_ms, bool& ready);
  int CheckRemainder();
  int SendSome(std::span<const std::byte>& bytes);

  const Codes m_codes;
  std::unique_ptr<std::byte[]> m_sendBuffer;
  UnsentBytes m_unsent;
  ZStopwatch m_sincePeerRead;
  std::uint16_t m_sequenceNumber = 1;
  std::optional<ZStopwatch> m_remainderWatch;  // runs while part of a message is all there is
};
