/*
 * Opens a device file and keeps its handle in the ZSocket base, where a negative handle means
 * closed. Open() has to succeed before Send() or Receive(), which otherwise raise an error without
 * touching the device. Both make a single attempt and report the bytes moved through their last
 * parameter, so a caller with a record of fixed size has to loop.
 */
#include "probe/rl/LinuxDriverSocket.h"

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "platform/DeviceFiles.h"

namespace {

constexpr struct {
  ErrorRow closedToSend{
      4800, Root,
      "ZLinuxDriverSocket::Send() \n\t Error: Not connected to device (ZLINUXDRIVERSOCKET_SEND_NOTCONNECTED)"};
  ErrorRow closedToReceive{
      4801, Root,
      "ZLinuxDriverSocket::Receive() \n\t Error: Not connected to device (ZLINUXDRIVERSOCKET_RECEIVE_NOTCONNECTED)"};
  ErrorRow closedToControl{
      4802, Root,
      "ZLinuxDriverSocket::Ioctl() \n\t Error: Not connected to device (ZLINUXDRIVERSOCKET_IOCTL_NOTCONNECTED)"};
  ErrorRow opening{4803, Cascade, "ZLinuxDriverSocket::Open() \n\t (ZLINUXDRIVERSOCKET_OPEN)"};
  ErrorRow closing{4804, Cascade, "ZLinuxDriverSocket::Close() \n\t (ZLINUXDRIVERSOCKET_CLOSE)"};
  ErrorRow sending{4805, Cascade, "ZLinuxDriverSocket::Send() \n\t (ZLINUXDRIVERSOCKET_SEND)"};
  ErrorRow receiving{4806, Cascade, "ZLinuxDriverSocket::Receive() \n\t (ZLINUXDRIVERSOCKET_RECEIVE)"};
  ErrorRow controlling{4807, Cascade, "ZLinuxDriverSocket::Ioctl() \n\t (ZLINUXDRIVERSOCKET_IOCTL)"};
  ErrorRow alreadyOpen{
      4808, Root,
      "ZLinuxDriverSocket::Open() \n\t Error: Already connected to device (ZLINUXDRIVERSOCKET_OPEN_ALREADYCONNECTED)"};
} error;

constexpr TraceNames names[] = {{48, "ZLinuxDriverSocket"}};

}  // namespace

extern const Catalogue linuxDriverSocketCatalogue{error, names};

int ZLinuxDriverSocket::Open(const std::string& path, bool readOnly) {
  // Replacing an open handle would lose the only record of it here, so the caller must close
  // first.
  if (GetHandle() >= 0) return Raise(error.alreadyOpen, this);
  const int handle = platform::OpenDeviceFile(path, readOnly);
  return handle < 0 ? Fail(error.opening) : SetHandle(handle);
}

int ZLinuxDriverSocket::Send(std::span<const std::byte> data, std::size_t& sent) {
  // Set before anything can fail, so that the caller never reads a stale count.
  sent = 0;
  if (GetHandle() < 0) return Raise(error.closedToSend, this);
  const std::int64_t count = platform::WriteDeviceFile(GetHandle(), data);
  // Any negative count is a failure here; only Receive() makes an exception for a call that would
  // block.
  if (count < 0) return Fail(error.sending);
  sent = static_cast<std::size_t>(count);
  return 0;
}

int ZLinuxDriverSocket::Receive(std::span<std::byte> buffer, std::size_t& received) {
  received = 0;
  if (GetHandle() < 0) return Raise(error.closedToReceive, this);
  const std::int64_t count = platform::ReadDeviceFile(GetHandle(), buffer);
  // Nothing waiting is no failure: the result is 0 and so is `received`. The trigger driver relies
  // on this to keep a half-read record until more bytes arrive.
  if (count < 0) return IsWouldBlock() ? 0 : Fail(error.receiving);
  received = static_cast<std::size_t>(count);
  return 0;
}
