#pragma once

#include <netinet/in.h>

#include <cstdint>
#include <string>
#include <string_view>

// Programs at the other end of the wire, made of bare sockets and of what the protocol says: they share nothing with
// the code that they test.
namespace peers {

struct Listener {
  int socket;
};

// A TCP connection to a port, of this host unless another one is named.
class Connection {
 public:
  explicit Connection(std::uint16_t port, int receiveBuffer = 0);  // a small buffer is soon full
  Connection(in_addr host, std::uint16_t port, int receiveBuffer = 0);
  explicit Connection(Listener listener);  // with its next client, who is waited for
  ~Connection();
  Connection(const Connection&) = delete;
  Connection& operator=(const Connection&) = delete;

  bool IsOpen() const { return m_socket >= 0; }
  int GetSocket() const { return m_socket; }
  bool Send(std::string_view bytes);                              // false when the other side has gone
  std::string Receive(std::size_t count, int timeout_ms = 5000);  // fewer when the time is over, or the other side gone
  bool Vanish();                                                  // without a word, as when the power fails
  bool IsClosed(int timeout_ms = 5000);                           // by the other side; waits for it, and skips its data

 private:
  int m_socket;
};

// The cable between that end of a connection and the other: while it is pulled, nothing arrives there, and its machine
// acknowledges nothing.
void PullCable(int socket, bool isPulled);

void SendDatagram(std::uint16_t port, std::string_view bytes);  // to this host

// Numbers, texts and frames as they travel.
std::string U16(unsigned number);
std::string I32(std::int32_t number);
std::string Text(std::string_view text);
std::string Frame(unsigned classId, std::string_view body = {}, unsigned sequenceNumber = 2, unsigned inReplyTo = 0);
std::string ReceiveFrame(Connection& connection, int timeout_ms = 5000);  // with its header

}  // namespace peers
