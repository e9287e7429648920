#pragma once

#include "net/BasicMessages.h"
#include "ostra/wire/SystemInfo.h"

// Between a controller and its timing board: a code of 16 bits, and up to two bytes. Their number is not sent, so a
// receiver must construct the message with the count that it expects.
template <class T, std::int16_t id, FixedText name>
struct TimingBoardMessage : Registered<T, id, name, ZMessageNBytes> {
  explicit TimingBoardMessage(std::uint16_t code = 0, std::uint16_t count = 0, std::uint8_t first = 0,
                              std::uint8_t second = 0, std::uint16_t inReplyTo = 0)
      : Registered<T, id, name, ZMessageNBytes>(static_cast<std::uint16_t>(2 + count), inReplyTo) {
    this->SetByte(0, static_cast<std::uint8_t>(code));
    this->SetByte(1, static_cast<std::uint8_t>(code >> 8));
    if (count >= 1) this->SetByte(2, first);
    if (count >= 2) this->SetByte(3, second);
  }
};

struct ZMessageController2TimingBoard_Command
    : TimingBoardMessage<ZMessageController2TimingBoard_Command, 320, "ZMessageController2TimingBoard_Command"> {
  explicit ZMessageController2TimingBoard_Command(std::uint16_t opcode = 0, std::uint16_t inReplyTo = 0)
      : TimingBoardMessage(opcode, 0, 0, 0, inReplyTo) {}
};

struct ZMessageController2TimingBoard_CommandWithData
    : TimingBoardMessage<ZMessageController2TimingBoard_CommandWithData, 321,
                         "ZMessageController2TimingBoard_CommandWithData"> {
  using TimingBoardMessage::TimingBoardMessage;
};

struct ZMessageTimingBoard2Controller_commandWithData
    : TimingBoardMessage<ZMessageTimingBoard2Controller_commandWithData, 326,
                         "ZMessageTimingBoard2Controller_commandWithData"> {
  using TimingBoardMessage::TimingBoardMessage;
};

// What the replies of a timing board have told.
struct ZTimingBoard {
  ZSystemInfoTimingBoard info;
  float extensionVersion = 0;
  std::uint8_t lastByte = 0;

  int ReactToEvent(const ZMessage& message);
  int OnReply(const ZMessageTimingBoard2Controller_commandWithData& reply);
};
