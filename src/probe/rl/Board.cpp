/*
 * Gives the I/O drivers their shared knowledge of the board: its identity, read once from flash,
 * and a check that its settings are of usable size.
 */
#include "probe/rl/Board.h"

#include <array>

#include "foundation/Logger.h"
#include "probe/rl/LinuxDriverSocket.h"

namespace {

// No controller has so many; a file that says so must not take the server's memory.
constexpr std::uint64_t mostChannels = 65536;

// Reads 18 bytes and keeps the last 14. A failed open, a failed read or a short one gives the
// fallback.
std::string ReadIdentity(const std::string& root, const char* otherwise) {
  constexpr std::size_t start = 4, length = 14;
  std::array<char, start + length> bytes;
  std::size_t count = 0;
  ZLinuxDriverSocket flash;
  if (flash.Open(root + "/dev/mtd/1ro", true) || flash.Receive(std::as_writable_bytes(std::span(bytes)), count))
    return otherwise;
  return count == bytes.size() ? std::string(&bytes[start], length) : otherwise;
}

}  // namespace

RLBoard::RLBoard(const std::string& root, TracePoints trace)
    : m_settings(root), m_identity(ReadIdentity(root, unknownIdentity)), m_trace(trace) {
  LogConstruction(trace.id, this);
}

bool RLBoard::IsOk() const {
  // The connectors need their own check: with 0 channels on each, any number of them would pass as
  // a small total, yet ZRLIODriver allocates an entry for each.
  return m_settings.analogConnectors <= mostChannels && m_settings.GetTotalChannels() <= mostChannels;
}

int RLBoard::SetBeeper(bool isOn) {
  LogTrace(m_trace.id, m_trace.beeper, this, isOn);
  return 0;
}

int RLBoard::SetLed(int, int) {
  LogTrace(m_trace.id, m_trace.led, this);
  return 0;
}

int RLBoard::BlinkLed(int, int, int, double, double) {
  LogTrace(m_trace.id, m_trace.blinking, this);
  return 0;
}
