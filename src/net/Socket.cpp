/*
 * Owns one socket handle, sets its options and turns failures into error codes, as a base for the
 * TCP and UDP classes. m_handle is negative while nothing is held, and Close gives it up through
 * ReleaseHandle. A failing system call mostly goes through Fail, which stores the translated errno
 * in m_lastError, where IsConnectionLost later looks. The free functions at the end parse, write
 * and compare dotted IPv4 addresses.
 */
#include "net/Socket.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/SocketSet.h"
#include "platform/Sockets.h"

namespace {

// Codes marked Root go to Raise and those marked Cascade to Push: 4118 is raised alone, while Fail
// pushes 4120 after raising the system's own code.
constexpr ErrorRow errors[] = {
    {4100, Root,
     "ZSocket::AcquireSocketLibrary() Error  \n\t Windows networking is not ready. "
     "(ZSOCKET_ACQUIRESOCKETLIBRARY_NOTREADY)"},
    {4101, Root,
     "ZSocket::AcquireSocketLibrary() Error  \n\t Windows socket library does not support requested version. "
     "(ZSOCKET_ACQUIRESOCKETLIBRARY_NOTSUPPORTED)"},
    {4102, Root,
     "ZSocket::AcquireSocketLibrary() Error  \n\t Windows socket library 1.1 is busy. "
     "(ZSOCKET_ACQUIRESOCKETLIBRARY_INPROGRESS)"},
    {4103, Root,
     "ZSocket::AcquireSocketLibrary() Error  \n\t Windows socket library task limit exceeded. "
     "(ZSOCKET_ACQUIRESOCKETLIBRARY_PROCLIM)"},
    {4104, Root,
     "ZSocket::AcquireSocketLibrary() Error  \n\t Invalid pointer starting Windows socket library. "
     "(ZSOCKET_ACQUIRESOCKETLIBRARY_INVALID)"},
    {4105, Root,
     "ZSocket::AcquireSocketLibrary() Error  \n\t Unrecognised error code starting Windows socket library. "
     "(ZSOCKET_ACQUIRESOCKETLIBRARY_UNKNOWN)"},
    {4106, Root,
     "ZSocket::AcquireSocketLibrary() Error  \n\t Windows socket library reports wrong version. "
     "(ZSOCKET_ACQUIRESOCKETLIBRARY_WRONGVERSION)"},
    {4107, Root,
     "ZSocket::AcquireSocketLibrary() Error  \n\t Failed to ignore SIG_PIPE signals. "
     "(ZSOCKET_ACQUIRESOCKETLIBRARY_IGNORESIGNAL)"},
    {4108, Root, "ZSocket::Close() Error  \n\t (ZSOCKET_CLOSE)"},
    {4109, Cascade, "ZSocket::SetNonBlocking() Error  \n\t (ZSOCKET_SETNONBLOCKING)"},
    {4110, Cascade, "ZSocket::SetMinimumLatency() Error  \n\t (ZSOCKET_SETMINIMUMLATENCY)"},
    {4111, Cascade, "ZSocket::SetBigReceiveBuffer() Error  \n\t (ZSOCKET_SETBIGRECEIVEBUFFER)"},
    {4112, Cascade, "ZSocket::GetHostByName() Error  \n\t (ZSOCKET_GETHOSTBYNAME)"},
    {4113, Root,
     "ZSocket::GetLocalIpAddresses() Error \n\t Failed to enumerate the internet interfaces. "
     "(ZSOCKET_GETLOCALIPADDRESSES_ERRORQUERYINGINTERFACES)"},
    {4114, Root,
     "ZSocket::GetLocalIpAddresses() Error \n\t Failed to get the ip address from the interface. "
     "(ZSOCKET_GETLOCALIPADDRESSES_ERRORQUERYINGADDRESS)"},
    {4115, Root,
     "ZSocket::GetIpAddressOfInterface() Error \n\t Failed to enumerate the internet interfaces. "
     "(ZSOCKET_GETIPADDRESSOFINTERFACE_ERRORQUERYINGINTERFACES)"},
    {4116, Root,
     "ZSocket::GetIpAddresOfInterface() Error \n\t Failed to get the ip address from the interface. "
     "(ZSOCKET_GETIPADDRESSOFINTERFACE_ERRORQUERYINGADDRESS)"},
    {4117, Root,
     "ZSocket::GetIpAddressOfInterface() Error \n\t Failed to retrieve the ip address for the provided interface. "
     "(ZSOCKET_GETIPADDRESSOFINTERFACE_NOADDRESSFOUND)"},
    {4118, Root,
     "ZSocket::IsValidIpAddress() Error \n\t The IP address is not valid. (ZSOCKET_ISVALIDIPADDRESS_INVALID)"},
    {4119, Cascade, "ZSocket::SetKeepAlive() Error  \n\t (ZSOCKET_SETKEEPALIVE)"},
    {4120, Cascade, "ZSocket::SetBlockingMode() Error  \n\t (ZSOCKET_SETBLOCKINGMODE)"},
    {4121, Cascade, "ZSocket::SetBlocking() Error  \n\t (ZSOCKET_SETBLOCKING)"},
    {4122, Cascade, "ZSocket::SetGracefulShutdown() Error  \n\t (ZSOCKET_SETGRACEFULSHUTDOWN)"},
    {4123, Cascade, "ZSocket::SetAbortiveShutdown() Error  \n\t (ZSOCKET_SETABORTIVESHUTDOWN)"},
    {4124, Cascade, "ZSocket::SetLingerOptions() Error  \n\t (ZSOCKET_SETLINGEROPTIONS)"}};

constexpr std::int32_t traceId = 41;
// These values are the method numbers in names below, so both must change together:
// SettingBigReceiveBuffer is 3 in each.
enum Method { SettingBlockingMode = 1, SettingMinimumLatency, SettingBigReceiveBuffer };
constexpr TraceNames names[] = {
    {traceId, "ZSocket", {{1, "SetBlockingMode()"}, {2, "SetMinimumLatency()"}, {3, "SetBigReceiveBuffer()"}}}};

constexpr int bigReceiveBuffer = 131070;
constexpr int keepAliveQuestion_s = 2, keepAlivePatience_s = 60;

}  // namespace

extern const Catalogue socketCatalogue{errors, names};

ZSocket::~ZSocket() {
  // Erase runs while m_handle still holds the descriptor; after Close it would be -1.
  if (m_set) m_set->Erase(this);
  Close();
}

// Takes ownership of handle and closes the previous one, so the handle already held must not be
// passed in. A negative value leaves the socket closed.
int ZSocket::SetHandle(int handle) {
  Close();
  m_handle = handle;
  return 0;
}

int ZSocket::ReleaseHandle() { return std::exchange(m_handle, -1); }

// m_handle is cleared before the system call, so a second Close, such as the destructor's, returns
// -1 without touching a descriptor number that may have been reused.
int ZSocket::Close() {
  const int handle = ReleaseHandle();
  return handle < 0 ? -1 : platform::CloseSocket(handle);
}

int ZSocket::UpdateLastError() { return m_lastError = GetLastSocketError(); }

// Judges by the last recorded failure without asking the system: 4024 counts as lost, 4031 does
// not. A socket without a handle is lost too.
bool ZSocket::IsConnectionLost() const {
  // 4030 is what this system says of a connection whose peer has not acknowledged anything for minutes.
  constexpr int lost[] = {4001, 4008, 4020, 4021, 4022, 4023, 4024, 4027, 4030, 4033, 4034, 4052};
  return m_handle < 0 || std::find(std::begin(lost), std::end(lost), m_lastError) != std::end(lost);
}

// Raises the system's code first and pushes the caller's after it, so a reset during a TCP receive
// gives 4024 and then 4208.
int ZSocket::Fail(int code, std::source_location place) {
  Raise(UpdateLastError(), this, {}, place);
  return Push(code, this, {}, place);
}

// Fail has to come before Close, because closing may change errno and hide the cause.
int ZSocket::FailAndClose(int code, std::source_location place) {
  Fail(code, place);
  Close();
  return code;
}

int ZSocket::SetBlockingMode(bool blocking) {
  LogTrace(traceId, SettingBlockingMode, this);
  return platform::SetBlocking(m_handle, blocking) < 0 ? FailAndClose(4120) : 0;
}

int ZSocket::SetNonBlocking() { return SetBlockingMode(false) ? Push(4109, this) : 0; }
int ZSocket::SetBlocking() { return SetBlockingMode(true) ? Push(4121, this) : 0; }

int ZSocket::SetMinimumLatency() {
  LogTrace(traceId, SettingMinimumLatency, this);
  return platform::SetOption(m_handle, platform::SocketOption::NoDelay, 1) < 0 ? FailAndClose(4110) : 0;
}

// Unlike the other option setters here, a failure leaves the socket open, since Fail does not
// close.
int ZSocket::SetBigReceiveBuffer() {
  LogTrace(traceId, SettingBigReceiveBuffer, this);
  return platform::SetOption(m_handle, platform::SocketOption::ReceiveBuffer, bigReceiveBuffer) < 0 ? Fail(4111) : 0;
}

int ZSocket::SetKeepAlive() {
  return platform::SetKeepAlive(m_handle, keepAliveQuestion_s, keepAlivePatience_s) < 0 ? FailAndClose(4119) : 0;
}

int ZSocket::SetLingerOptions(bool on, std::uint16_t seconds) {
  return platform::SetLinger(m_handle, on, seconds) < 0 ? FailAndClose(4124) : 0;
}

int ZSocket::SetGracefulShutdown() { return SetLingerOptions(false, 0) ? Push(4122, this) : 0; }
int ZSocket::SetAbortiveShutdown(std::uint16_t seconds) {
  return SetLingerOptions(true, seconds) ? Push(4123, this) : 0;
}

// A timeout returns 0 with ready false, so callers must look at both.
int ZSocket::WaitForIncomingData(std::int64_t timeout_ms, bool& ready) {
  const int readable = platform::WaitUntilReadable(m_handle, timeout_ms);
  ready = readable > 0;
  return readable < 0 ? Fail(4209) : 0;
}

// Appends to addresses without clearing it. No socket object is involved, so the system's code is
// raised directly and no m_lastError changes.
int ZSocket::GetHostIpAddresses(std::vector<std::string>& addresses) {
  std::vector<platform::HostAddress> hosts;
  if (platform::ListHostAddresses(hosts) < 0) {
    Raise(GetLastSocketError());
    return Push(4112);
  }
  for (const platform::HostAddress& host : hosts) addresses.push_back(ToDottedAddress(host));
  return 0;
}

int ZSocket::IsValidIpAddress(const std::string& text) {
  return ToDottedAddress(ParseDottedAddress(text)) == text ? 0 : Raise(4118);
}

bool ZSocket::ToSocketAddress(const std::string& host, std::uint16_t port, platform::SocketAddress& address) {
  address = {ParseDottedAddress(host), port};
  if (ToDottedAddress(address.host) == host) return true;
  // Callers answer false with Fail, which reads errno; setting it here makes the cause 4009 and
  // not a leftover of some earlier call.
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
    number = static_cast<std::uint8_t>(std::strtoll(text.c_str() + start, nullptr, 10));
    start = text.find('.', start);
    if (start++ == std::string::npos) break;
  }
  return address;
}

bool IsMulticastAddress(const std::string& text) {
  const auto first = std::strtoll(text.c_str(), nullptr, 10);
  return first >= 224 && first <= 239;
}

// The loopback address stands for this host, so the host's own addresses are tried instead and one
// match is enough. If they cannot be listed, the answer is false.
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
