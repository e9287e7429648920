/*
 * Opens a serial device in raw mode under an exclusive lock and moves bytes with a time limit.
 * Open ends with a port that is locked and fully configured, or with a closed one. Read and Write
 * wait until the device is ready, try one transfer and hand its result to Moved, which adds to the
 * count or closes the port; a closed port ends their loops.
 */
#include "platform/SerialPort.h"

#include <fcntl.h>
#include <sys/file.h>
#include <termios.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <utility>

#include "platform/network/Sockets.h"

namespace platform {
namespace {

speed_t SpeedOf(std::int32_t baudRate) {
  constexpr std::pair<std::int32_t, speed_t> speeds[] = {
      {110, B110},       {300, B300},       {600, B600},       {1200, B1200},    {2400, B2400},
      {4800, B4800},     {9600, B9600},     {19200, B19200},   {38400, B38400},  {57600, B57600},
      {115200, B115200}, {230400, B230400}, {460800, B460800}, {921600, B921600}};
  for (const auto& [rate, speed] : speeds) {
    if (rate == baudRate) return speed;
  }
  // B0 marks a rate that is not in the table. Configure refuses it, since to the terminal
  // interface it means hanging up.
  return B0;
}

bool Configure(int file, const SerialLine& line) {
  constexpr tcflag_t sizes[] = {CS5, CS6, CS7, CS8};
  constexpr tcflag_t parities[] = {0, PARENB | PARODD, PARENB, PARENB | CMSPAR | PARODD, PARENB | CMSPAR};
  constexpr tcflag_t format = CSIZE | CSTOPB | PARENB | PARODD | CMSPAR;
  const speed_t speed = SpeedOf(line.baudRate);
  // These ranges must hold before the two tables are indexed below.
  const bool isKnown = speed != B0 && line.dataBits >= 5 && line.dataBits <= 8 && line.stopBits >= 0 &&
                       line.stopBits <= 2 && line.parity >= 0 && line.parity <= 4;
  termios settings{};
  if (!isKnown || tcgetattr(file, &settings) != 0) return false;

  // 8 data bits, parity 2 and stopBits 0 give CS8 | PARENB. One and a half stop bits and two share
  // the flag CSTOPB.
  const tcflag_t wanted = sizes[line.dataBits - 5] | parities[line.parity] | (line.stopBits > 0 ? CSTOPB : 0);
  cfmakeraw(&settings);
  // cfmakeraw clears IXON but not these two; with IXOFF the driver would put flow control bytes of
  // its own into the stream.
  settings.c_iflag &= ~static_cast<tcflag_t>(IXOFF | IXANY);
  settings.c_cflag = (settings.c_cflag & ~(format | CRTSCTS)) | wanted | CLOCAL | CREAD;
  cfsetspeed(&settings, speed);
  // tcsetattr reports success even when the port has taken only some of the settings: they are read back.
  return tcsetattr(file, TCSANOW, &settings) == 0 && tcgetattr(file, &settings) == 0 &&
         (settings.c_cflag & format) == wanted && cfgetospeed(&settings) == speed;
}

}  // namespace

bool SerialPort::Open(const std::string& device, const SerialLine& line) {
  Close();
  // O_NONBLOCK keeps open from waiting for a carrier, and O_NOCTTY keeps the port from becoming
  // the program's controlling terminal.
  m_file = open(device.c_str(), O_RDWR | O_NOCTTY | O_NONBLOCK | O_CLOEXEC);
  if (IsOpen() && (flock(m_file, LOCK_EX | LOCK_NB) != 0 || !Configure(m_file, line))) Close();
  return IsOpen();
}

void SerialPort::Close() {
  if (IsOpen()) close(std::exchange(m_file, -1));
}

void SerialPort::DiscardInput() {
  if (IsOpen() && tcflush(m_file, TCIFLUSH) != 0) Close();
}

std::size_t SerialPort::Read(std::span<std::uint8_t> bytes, std::int64_t patience_ms) {
  std::size_t count = 0;
  // The patience starts anew after each transfer: with 100 ms, a byte every 90 ms keeps the loop
  // going until the buffer is full.
  while (IsOpen() && count < bytes.size() && WaitUntilReadable(m_file, patience_ms) > 0) {
    if (!Moved(read(m_file, &bytes[count], bytes.size() - count), count)) break;
  }
  return count;
}

std::size_t SerialPort::Write(std::span<const std::uint8_t> bytes, std::int64_t patience_ms) {
  std::size_t count = 0;
  while (IsOpen() && count < bytes.size() && WaitUntilWritable(m_file, patience_ms) > 0) {
    if (!Moved(write(m_file, &bytes[count], bytes.size() - count), count)) break;
  }
  return count;
}

bool SerialPort::Moved(std::int64_t result, std::size_t& count) {
  if (result > 0) {
    // Must follow the transfer directly, as it reads errno. EAGAIN and EINTR leave the port open,
    // and the caller returns what it has so far.
    count += static_cast<std::size_t>(result);
  } else if (result == 0 || (errno != EAGAIN && errno != EINTR)) {
    Close();
  }
  return result > 0;
}

bool IsLink(const std::string& path) {
  std::error_code error;
  return std::filesystem::is_symlink(path, error);
}

}  // namespace platform
