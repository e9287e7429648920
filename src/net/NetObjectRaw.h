#pragma once

#include "net/NetObject.h"
#include "net/SocketTCP.h"

// Where a text message ends in the stream: behind the first of these characters, or after so many bytes, whichever
// comes first. The characters stand as they are, without delimiters around them.
struct MessageEnd {
  std::string terminators{};
  std::size_t fixedLength = 0;  // 0 for none
};

// Plain text without frames, for peers that know nothing of messages: Send takes and Receive makes a ZMessageRaw.
class ZNetObjectRawTCP : public ZNetObject {
 public:
  ZNetObjectRawTCP(std::unique_ptr<ZSocketTCP> accepted, const MessageEnd& end, const NetObjectOptions& options);

  int Send(ZMessage& message) override;
  int Receive(std::unique_ptr<ZMessage>& message) override;
  ZSocketTCP* GetSocket() const override { return m_socket.get(); }

 private:
  std::unique_ptr<ZSocketTCP> m_socket;
};
