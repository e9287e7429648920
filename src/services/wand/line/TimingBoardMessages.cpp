/*
 * Decodes the replies of a timing board and keeps their contents in the board object. ReactToEvent
 * hands a reply to OnReply, which joins its first two bytes to a code. Codes of refusals raise an
 * error; the known others store the data bytes that follow, and unknown ones are ignored.
 */
#include "services/wand/line/TimingBoardMessages.h"

#include <algorithm>
#include <array>

#include "net/Reactions.h"
#include "services/wand/line/TimingBoardErrors.h"

namespace {

constexpr const auto& error = timingBoardError.message;

// The rows stand in the order of the codes from 3 to 11, so code 5 raises wrongParameterCount.
constexpr int firstRefusal = 3;
constexpr ErrorRow refusals[] = {error.illegalOpcode,  error.illegalParameter,  error.wrongParameterCount,
                                 error.notImplemented, error.busNotOperational, error.cyclesRunning,
                                 error.flashInUse,     error.flashNotWritable,  error.badChecksum};

enum ReplyCode {
  SerialNumber = 0x0104,
  DeviceId = 0x0106,
  CoreVersion = 0x0109,
  ExtensionVersion = 0x0201,
  Byte = 0x021B
};

}  // namespace

int ZTimingBoard::ReactToEvent(const ZMessage& message) {
  static constexpr Reaction<ZTimingBoard> reactions[] = {On<&ZTimingBoard::OnReply>::Or(0)};
  return React(*this, message, reactions, messageError.notForTimingBoard);
}

int ZTimingBoard::OnReply(const ZMessageTimingBoard2Controller_commandWithData& reply) {
  // Filled with zeros, so that a shorter reply reads as 0 where it has no bytes.
  std::array<std::uint8_t, 4> body{};
  std::copy_n(reply.GetBytes().begin(), std::min(reply.GetBytes().size(), body.size()), body.begin());
  const int code = body[1] << 8 | body[0];
  if (code >= firstRefusal && code < firstRefusal + std::ssize(refusals))
    return Raise(refusals[code - firstRefusal], this);

  const std::string number = std::to_string(body[3] << 8 | body[2]);
  const std::string version = std::to_string(body[2]) + '.' + std::to_string(body[3]);
  switch (code) {
    case SerialNumber: info.serialNumber = number; break;
    case DeviceId: info.deviceId = number; break;
    case CoreVersion: info.SetCoreCodeVersion(version); break;
    case ExtensionVersion:
      info.SetExtensionCodeVersion(version);
      // Bytes 2 and 5 give the text 2.5 and the number 25 * 0.1 = 2.5.
      extensionVersion = static_cast<float>((body[2] * 10 + body[3]) * 0.1);
      break;
    case Byte: lastByte = body[2]; break;
    default: break;
  }
  return 0;
}
