#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <source_location>
#include <string>
#include <vector>

#include "foundation/Stopwatch.h"
#include "net/WaitingBytes.h"
#include "net/sockets/SocketErrors.h"

class ZSocketSet;
namespace platform {
struct SocketAddress;
}

// Base of all sockets: one handle, and the last thing that went wrong with it. Operations answer 0 or the code of their
// failure; the system's own error stands below it in the error tree, as a row of socketError. All times are
// milliseconds, addresses are dotted texts ("10.0.0.1").
class ZSocket {
 public:
  static constexpr int wouldBlock = socketError.wouldBlock;  // not a failure: nothing recorded, try again later

  ZSocket() = default;
  virtual ~ZSocket();  // closes it, and takes it out of its socket set
  ZSocket(const ZSocket&) = delete;
  ZSocket& operator=(const ZSocket&) = delete;

  int GetHandle() const { return m_handle; }  // -1 while closed
  int SetHandle(int handle);                  // takes over an open one
  int ReleaseHandle();                        // gives it away, and counts as closed
  int Close();                                // -1 when it was closed
  int GetLastError() const { return m_lastError; }
  int UpdateLastError();          // remembers and answers the system's last error on this thread
  bool IsConnectionLost() const;  // closed, or failed in a way that only a new socket can mend

  int SetBlockingMode(bool blocking);
  int SetBlocking();
  int SetNonBlocking();
  int SetMinimumLatency();
  int SetBigReceiveBuffer();
  int SetKeepAlive();  // a peer whose machine has gone without a word counts as lost after a minute
  // For how long the peer's machine has said nothing. With keep-alive, one that can be reached answers every second,
  // whatever its programs do.
  std::int64_t GetPeerSilence_ms() const;
  bool HasPeerReceived() const;  // whether its machine has all that was sent
  int SetLingerOptions(bool on, std::uint16_t seconds);
  int SetGracefulShutdown();
  int SetAbortiveShutdown(std::uint16_t seconds);

  // Waits until there is something to read, at most the time given; a negative one has no end.
  int WaitForIncomingData(std::int64_t timeout_ms, bool& ready);

  // For those who look in each pass, and nearly always in vain: when nobody has come, and no datagram, they need not
  // ask the system again for a few milliseconds, unless a wait has found something.
  void SetQuiet() { m_quietSince.emplace(); }
  bool IsQuiet() const;

  virtual void ReadAhead() {}  // see ZSocketSet
  bool HasReadAhead() const { return !m_ahead.IsEmpty(); }

  // Appends the addresses of all interfaces that are up; loopback only where there is nothing else.
  static int GetHostIpAddresses(std::vector<std::string>& addresses);
  static bool IsValidIpAddress(const std::string& text);  // of four numbers

 protected:
  // Record the system's last error with this operation's code on top.
  int Fail(int code, std::source_location place = std::source_location::current());
  int FailAndClose(int code, std::source_location place = std::source_location::current());

  // False for a text that is no address: names are not looked up.
  static bool ToSocketAddress(const std::string& host, std::uint16_t port, platform::SocketAddress& address);

  WaitingBytes m_ahead;  // what was read ahead, and is to be received first

 private:
  friend class ZSocketSet;

  int m_handle = -1;
  int m_lastError = 0;
  std::optional<SteadyTime> m_quietSince;
  ZSocketSet* m_set = nullptr;
};

int SocketErrorToOstraError(int systemError);
int GetLastSocketError();  // of the calling thread
bool IsWouldBlock();
bool IsRefused();

// Up to four numbers between dots, read as leniently as possible; what is missing is 0.
std::array<std::uint8_t, 4> ParseDottedAddress(const std::string& text);
std::string ToDottedAddress(const std::array<std::uint8_t, 4>& address);
bool IsMulticastAddress(const std::string& text);
// Whether the other address is a neighbour of `address`; "127.0.0.1" stands for every address of this host.
bool IsInSameSubnet(const std::string& address, const std::string& mask, const std::string& other);
