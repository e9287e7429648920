#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace platform {

struct SerialLine {
  std::int32_t baudRate = 0, dataBits = 0;
  std::int32_t stopBits = 0;  // one, one and a half, two
  std::int32_t parity = 0;    // none, odd, even, mark, space
};

// A serial port that this program has to itself, and that passes every byte as it is. One that hangs up, as a USB
// adapter does that is pulled, never works again: it closes itself.
class SerialPort {
 public:
  SerialPort() = default;
  ~SerialPort() { Close(); }
  SerialPort(const SerialPort&) = delete;
  SerialPort& operator=(const SerialPort&) = delete;

  bool Open(const std::string& device, const SerialLine& line);  // false also when it cannot be set like that
  void Close();
  bool IsOpen() const { return m_file >= 0; }

  void DiscardInput();
  // Each answers the bytes that it has moved, and gives up when nothing moves for so long.
  std::size_t Read(std::span<std::uint8_t> bytes, std::int64_t patience_ms);
  std::size_t Write(std::span<const std::uint8_t> bytes, std::int64_t patience_ms);

 private:
  bool Moved(std::int64_t result, std::size_t& count);

  int m_file = -1;
};

bool IsLink(const std::string& path);  // also one that leads nowhere

}  // namespace platform
