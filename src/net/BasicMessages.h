#pragma once

#include <span>
#include <string>
#include <vector>

#include "net/Message.h"

// The basic kinds of messages. A message of a protocol derives from the one whose body it needs:
//
//   struct ZMessage2RouterSetLANname
//       : Message<ZMessage2RouterSetLANname, 939, "ZMessage2RouterSetLANname", ZMessageString> {
//     using Message::Message;
//   };

struct ZMessageEmpty : Message<ZMessageEmpty, 151, "ZMessageEmpty"> {
  using Message::Message;
  static void Body(auto&, auto&) {}
};

struct ZMessageAcknowledgement : Message<ZMessageAcknowledgement, 152, "ZMessageAcknowledgement", ZMessageEmpty> {
  using Message::Message;
};

struct ZMessageString : Message<ZMessageString, 153, "ZMessageString"> {
  explicit ZMessageString(std::uint16_t inReplyTo = 0) : Message(inReplyTo) {}
  explicit ZMessageString(std::string content, std::uint16_t inReplyTo = 0)
      : Message(inReplyTo), text(std::move(content)) {}

  std::string text;  // bytes of any value
  static void Body(auto& m, auto& io) { io(m.text); }
};

template <class T, std::int16_t id, FixedText name, class Number>
struct NumberMessage : Message<T, id, name> {
  explicit NumberMessage(Number number = 0, std::uint16_t inReplyTo = 0)
      : Message<T, id, name>(inReplyTo), value(number) {}

  Number value;
  static void Body(auto& m, auto& io) { io(m.value); }
};

struct ZMessageUnsignedShort : NumberMessage<ZMessageUnsignedShort, 155, "ZMessageUnsignedShort", std::uint16_t> {
  using NumberMessage::NumberMessage;
};
struct ZMessageByte : NumberMessage<ZMessageByte, 157, "ZMessageByte", std::uint8_t> {
  using NumberMessage::NumberMessage;
};
struct ZMessageUnsignedLong : NumberMessage<ZMessageUnsignedLong, 159, "ZMessageUnsignedLong", std::uint32_t> {
  using NumberMessage::NumberMessage;
};

// Bytes whose number both sides know: it is not sent, so a receiver sets the length before it reads.
class ZMessageNBytes : public Message<ZMessageNBytes, 158, "ZMessageNBytes"> {
 public:
  explicit ZMessageNBytes(std::uint16_t capacity = 1, std::uint16_t inReplyTo = 0)
      : Message(inReplyTo), m_bytes(capacity) {}

  void SetBytes(std::uint16_t position, std::span<const std::uint8_t> bytes);  // leaves the length as it is
  void SetByte(std::uint16_t position, std::uint8_t byte);                     // the length grows to hold it
  void SetLength(std::uint16_t length);
  std::uint16_t GetLength() const { return m_length; }
  std::span<const std::uint8_t> GetBytes() const { return {m_bytes.data(), m_length}; }

  static void Body(auto& m, auto& io) {
    for (std::size_t i = 0; i < m.m_length; ++i) io(m.m_bytes[i]);
  }

 private:
  void Hold(std::size_t count) {
    if (m_bytes.size() < count) m_bytes.resize(count);
  }

  std::vector<std::uint8_t> m_bytes;
  std::uint16_t m_length = 0;
};
