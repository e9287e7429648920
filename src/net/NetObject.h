#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "foundation/Stopwatch.h"
#include "net/Message.h"
#include "net/ReceiveRing.h"
#include "net/WaitingBytes.h"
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

  std::int64_t connectTimeout_ms = 0;  // for a connection to come about
  std::int64_t wait_ms = 0;            // for a message, on a blocking object
  // The longest gap within a message; then the connection is closed. Nothing waits for the rest, so a peer may take its
  // time: TCP repeats what an outage of some seconds has cost only seconds after its end.
  std::int64_t remainderTimeout_ms = 10000;
  std::int64_t sendTimeout_ms = 1000;  // for a peer that does not read; then the connection is closed
  std::size_t mostUnsent = 0;          // bytes kept for such a peer meanwhile; with 0, Send waits for him
};

// One end of a channel over which messages travel. When the construction fails, IsOpen answers false.
class ZNetObject {
 public:
  virtual ~ZNetObject();
  ZNetObject(const ZNetObject&) = delete;
  ZNetObject& operator=(const ZNetObject&) = delete;

  virtual int Send(ZMessage& message) = 0;  // numbers the message

  // Sends the bytes that the peer could not take at once (see mostUnsent). Send does this too; the owner calls it now
  // and then, so that these bytes do not have to wait for the next message.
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
  // The error codes that each transport uses for the failures that all of them share.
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

  // Reads once. When part of a message is there and nothing more arrives for remainderTimeout_ms, counted across calls,
  // this fails and closes the connection.
  int ReadMore(bool& arrived);
  int CloseAndRaise(int code);

  NetObjectOptions m_options;
  ReceiveRing m_ring;

 private:
  int WaitForSocket(std::int64_t timeout_ms, bool& ready);
  int CheckRemainder();
  int SendSome(std::span<const std::byte>& bytes);

  const Codes m_codes;
  std::unique_ptr<std::byte[]> m_sendBuffer;
  WaitingBytes m_unsent;
  ZStopwatch m_sincePeerRead;
  std::uint16_t m_sequenceNumber = 1;
  std::optional<ZStopwatch> m_remainderWatch;  // runs while part of a message is all there is, and no more arrives
};
