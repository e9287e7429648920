#pragma once

#include <bitset>

#include "net/BasicMessages.h"
#include "net/NetObject.h"
#include "net/sockets/SocketTCP.h"

// A text that is sent as it stands, with nothing before or behind it.
struct ZMessageRaw : Message<ZMessageRaw, 1209, "ZMessageRaw", ZMessageString> {
  using Message::Message;

  std::size_t GetEncodedSize() const override { return text.size(); }
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;
};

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

 protected:
  int Send_interfaceFunction(std::span<const std::byte> data, std::size_t& sent) override;
  int Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) override;

 private:
  std::size_t FindEnd();  // of the first message, 0 while it is not there

  std::unique_ptr<ZSocketTCP> m_socket;
  std::bitset<256> m_terminators;
  std::size_t m_fixedLength;
  std::size_t m_searched = 0;  // unread bytes that are known to hold no end
};
