#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "foundation/Stopwatch.h"
#include "net/Message.h"
#include "net/Socket.h"

// How one end of a channel is set up. Times are milliseconds, sizes are bytes.
struct NetObjectOptions {
  std::string peerAddress{};
  std::uint16_t peerPort = 0;
  std::uint16_t localPort = 0;

  std::size_t sendSize = 65535;     // the longest message that can be sent, its header included,
  std::size_t receiveSize = 65535;  // and received
  bool nonBlocking = true;
  bool noDelay = false;

  std::int64_t connectTimeout_ms = 0;       // for a connection to come about
  std::int64_t wait_ms = 0;                 // for a message, on a blocking object
  std::int64_t remainderTimeout_ms = 2000;  // for the rest of a message that has begun; then the connection is closed
  std::int64_t sendTimeout_ms = 1000;       // for a peer that does not read; then the connection is closed
};

// One end of a channel over which messages travel. What fails while it is constructed leaves it not open.
class ZNetObject {
 public:
  virtual ~ZNetObject();
  ZNetObject(const ZNetObject&) = delete;
  ZNetObject& operator=(const ZNetObject&) = delete;

  virtual int Send(ZMessage& message) = 0;  // numbers the message

  // The next message. On a non-blocking object it returns at once, with null while no whole message is there.
  virtual int Receive(std::unique_ptr<ZMessage>& message) = 0;

  virtual ZSocket* GetSocket() const = 0;
  bool IsOpen() const { return GetSocket() != nullptr; }
  bool IsConnectionLost() const;  // time to delete this object and to make a new one
  void Close();

  // Waits until there is something to read, at most the time given: how to wait for an answer without sleeping.
  int WaitForIncomingData(std::int64_t timeout_ms, bool& ready);
  void SetWaitTime(std::int64_t wait_ms) { m_options.wait_ms = wait_ms; }  // of a blocking Receive

 protected:
  // The codes with which a transport reports what can happen to every one of them.
  struct Codes {
    int noSocketToWait, wait;
    int send, nothingSent, sendTimeout;
    int receive, closedByPeer, remainderTimeout;
  };

  ZNetObject(const NetObjectOptions& options, const Codes& codes);

  NetObjectOptions m_options;
  const Codes& m_codes;
};
