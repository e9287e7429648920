/*
 * Implements the socket base over the platform layer, together with the helpers for dotted
 * addresses. When setting an option or waiting fails, Fail() stores the translated system error in
 * m_lastError and raises it with the operation's code on top; IsConnectionLost() later judges by
 * that stored value. Most failed options close the socket as well. Bytes read ahead belong to the
 * current handle: they count as readable at once and are dropped when the handle goes.
 */
#include "net/sockets/Socket.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <utility>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/sockets/SocketBaseErrors.h"
#include "net/sockets/SocketErrors.h"
#include "net/sockets/SocketSet.h"
#include "net/sockets/SocketTCPErrors.h"
#include "platform/network/Sockets.h"

namespace {

constexpr std::int32_t traceId = 41;
enum Trace { SettingBlockingMode = 1, SettingMinimumLatency, SettingBigReceiveBuffer };
constexpr TraceNames names[] = {{traceId,
                                 "ZSocket",
                                 {{SettingBlockingMode, "SetBlockingMode()"},
                                  {SettingMinimumLatency, "SetMinimumLatency()"},
                                  {SettingBigReceiveBuffer, "SetBigReceiveBuffer()"}}}};

constexpr int bigReceiveBuffer = 131070;
constexpr int keepAliveQuestion_s = 1, keepAlivePatience_s = 60;
constexpr std::int64_t quiet_ms = 5;

}  // namespace

// Without extern, a const object at namespace scope would be visible in this file only.
extern const Catalogue socketCatalogue{socketBaseError, names};

ZSocket::~ZSocket() {
  // Leaves the set while the handle is still valid, since Close() turns it into -1.
  if (m_set) m_set->Erase(this);
  Close();
}

int ZSocket::SetHandle(int handle) {
  // Closes the previous handle and drops what was read ahead from it, so the new handle must not
  // be the one already held.
  Close();
  m_handle = handle;
  return 0;
}

int ZSocket::ReleaseHandle() {
  m_ahead.Clear();
  // Leaves -1 behind, so a second Close() cannot hit a number the system has meanwhile given to
  // another socket.
  return std::exchange(m_handle, -1);
}

int ZSocket::Close() {
  const int handle = ReleaseHandle();
  return handle < 0 ? -1 : platform::CloseSocket(handle);
}

int ZSocket::UpdateLastError() { return m_lastError = GetLastSocketError(); }

// Asks nothing of the system. A recorded connectionReset counts as lost, for example, while
// refused or wouldBlock does not.
bool ZSocket::IsConnectionLost() const {
  // timedOut: the operating system reports this for a connection whose peer has not acknowledged anything for long.
  constexpr int lost[] = {socketError.badDescriptor,      socketError.notASocket,      socketError.networkDown,
                          socketError.networkUnreachable, socketError.networkReset,    socketError.connectionAborted,
                          socketError.connectionReset,    socketError.notConnected,    socketError.timedOut,
                          socketError.hostDown,           socketError.hostUnreachable, socketError.brokenPipe};
  return m_handle < 0 || std::find(std::begin(lost), std::end(lost), m_lastError) != std::end(lost);
}

int ZSocket::Fail(int code, std::source_location place) {
  // The place is handed on so that both entries point to the operation that failed, not to this
  // helper.
  Raise(UpdateLastError(), this, {}, place);
  return Push(code, this, {}, place);
}

int ZSocket::FailAndClose(int code, std::source_location place) {
  // Must come before Close(), which may overwrite the errno that Fail() reads. m_lastError
  // outlives the closing.
  Fail(code, place);
  Close();
  return code;
}

int ZSocket::SetBlockingMode(bool blocking) {
  LogTrace(traceId, SettingBlockingMode, this);
  return platform::SetBlocking(m_handle, blocking) < 0 ? FailAndClose(socketBaseError.settingBlockingMode) : 0;
}

// A failure leaves three entries: the system's error, 4120 from SetBlockingMode(), and 4109 on
// top. The socket is closed by then.
int ZSocket::SetNonBlocking() { return SetBlockingMode(false) ? Push(socketBaseError.settingNonBlocking, this) : 0; }
int ZSocket::SetBlocking() { return SetBlockingMode(true) ? Push(socketBaseError.settingBlocking, this) : 0; }

int ZSocket::SetMinimumLatency() {
  LogTrace(traceId, SettingMinimumLatency, this);
  return platform::SetOption(m_handle, platform::SocketOption::NoDelay, 1) < 0
             ? FailAndClose(socketBaseError.settingLatency)
             : 0;
}

int ZSocket::SetBigReceiveBuffer() {
  LogTrace(traceId, SettingBigReceiveBuffer, this);
  // Fail() without closing: the socket remains usable with another buffer size.
  return platform::SetOption(m_handle, platform::SocketOption::ReceiveBuffer, bigReceiveBuffer) < 0
             ? Fail(socketBaseError.settingReceiveBuffer)
             : 0;
}

int ZSocket::SetKeepAlive() {
  return platform::SetKeepAlive(m_handle, keepAliveQuestion_s, keepAlivePatience_s) < 0
             ? FailAndClose(socketBaseError.settingKeepAlive)
             : 0;
}

std::int64_t ZSocket::GetPeerSilence_ms() const { return platform::GetPeerSilence_ms(m_handle); }

bool ZSocket::HasPeerReceived() const { return platform::HasPeerReceived(m_handle); }

int ZSocket::SetLingerOptions(bool on, std::uint16_t seconds) {
  return platform::SetLinger(m_handle, on, seconds) < 0 ? FailAndClose(socketBaseError.settingLinger) : 0;
}

int ZSocket::SetGracefulShutdown() {
  return SetLingerOptions(false, 0) ? Push(socketBaseError.settingGracefulShutdown, this) : 0;
}
int ZSocket::SetAbortiveShutdown(std::uint16_t seconds) {
  return SetLingerOptions(true, seconds) ? Push(socketBaseError.settingAbortiveShutdown, this) : 0;
}

int ZSocket::WaitForIncomingData(std::int64_t timeout_ms, bool& ready) {
  // Bytes read ahead have already left the system's buffer. Asking the system alone could wait for
  // data that is here.
  const int readable = HasReadAhead() ? 1 : platform::WaitUntilReadable(m_handle, timeout_ms);
  // 0 means that the time ran out: not ready, but no failure either.
  ready = readable > 0;
  if (ready) m_quietSince.reset();
  return readable < 0 ? Fail(tcpError.waiting) : 0;
}

// A mark set 4 ms ago still counts, one set 5 ms ago does not; without a mark the socket is not
// quiet.
bool ZSocket::IsQuiet() const { return m_quietSince && GetElapsedMilliseconds(*m_quietSince) < quiet_ms; }

int ZSocket::GetHostIpAddresses(std::vector<std::string>& addresses) {
  std::vector<platform::HostAddress> hosts;
  if (platform::ListHostAddresses(hosts) < 0) {
    // A static method has no m_lastError to update, so Fail() cannot be used.
    Raise(GetLastSocketError());
    return Push(socketBaseError.findingHost);
  }
  for (const platform::HostAddress& host : hosts) addresses.push_back(ToDottedAddress(host));
  return 0;
}

bool ZSocket::IsValidIpAddress(const std::string& text) {
  platform::HostAddress address;
  return platform::ReadHostAddress(text, address);
}

bool ZSocket::ToSocketAddress(const std::string& host, std::uint16_t port, platform::SocketAddress& address) {
  address.port = port;
  if (platform::ReadHostAddress(host, address.host)) return true;
  // No system call has failed here, so errno is set by hand; a Fail() that follows then reports
  // noDestination.
  errno = EDESTADDRREQ;
  return false;
}

std::string ToDottedAddress(const std::array<std::uint8_t, 4>& address) {
  std::string text;
  for (const std::uint8_t number : address) text.append(text.empty() ? "" : ".").append(std::to_string(number));
  return text;
}

std::array<std::uint8_t, 4> ParseDottedAddress(const std::string& text) {
  std::array<std::uint8_t, 4> address{};
  std::size_t start = 0;
  for (std::uint8_t& number : address) {
    // Reading stops at the first character that is no digit and gives 0 where there is none. The
    // cast keeps the low eight bits: 256 becomes 0.
    number = static_cast<std::uint8_t>(std::strtoll(text.c_str() + start, nullptr, 10));
    start = text.find('.', start);
    // Tests the position found, then steps over the dot. "10.1" ends here in the second round and
    // gives 10.1.0.0.
    if (start++ == std::string::npos) break;
  }
  return address;
}

bool IsMulticastAddress(const std::string& text) {
  const auto first = std::strtoll(text.c_str(), nullptr, 10);
  // The IPv4 multicast range. An empty text reads as 0 and is outside it.
  return first >= 224 && first <= 239;
}

bool IsInSameSubnet(const std::string& address, const std::string& mask, const std::string& other) {
  std::vector<std::string> candidates;
  if (address != "127.0.0.1") {
    candidates.push_back(address);
  } else if (ZSocket::GetHostIpAddresses(candidates)) {
    return false;
  }
  const auto masked = [bits = ParseDottedAddress(mask)](const std::string& text) {
    auto bytes = ParseDottedAddress(text);
    for (std::size_t i = 0; i < bytes.size(); ++i) bytes[i] &= bits[i];
    return bytes;
  };
  return std::any_of(candidates.begin(), candidates.end(),
                     [&](const std::string& candidate) { return masked(candidate) == masked(other); });
}
