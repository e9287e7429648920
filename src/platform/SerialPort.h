#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace platform {

struct SerialLine {
  std::int32_t baudRate = 0, dataBits = 0;
  std::int32_t stopBits = 0;  // 0: one, 1: one and a half, 2: two
  std::int32_t parity = 0;    // 0: none, 1: odd, 2: even, 3: mark, 4: space
};

// A serial port that this program has to itself, and that passes every byte as it is. When its device is gone, such as
// a USB adapter that was pulled out, it closes itself, since it would never work again.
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
  // Both answer how many bytes were moved, and give up when none has moved for `patience_ms`.
  std::size_t Read(std::span<std::uint8_t> bytes, std::int64_t patience_ms);
  std::size_t Write(std::span<const std::uint8_t> bytes, std::int64_t patience_ms);

 private:
  bool Moved(std::int64_t result, std::size_t& count);

  int m_file = -1;
};

bool IsLink(const std::string& path);  // also one that leads nowhere

}  // namespace platform
