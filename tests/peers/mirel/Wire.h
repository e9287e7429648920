#pragma once

#include <cstring>
#include <mutex>
#include <optional>
#include <vector>

#include "peers/Connection.h"
#include "peers/DatagramPort.h"

// What the sync server and the cameras both need.
namespace peers::mirel {

inline constexpr char requestGroup[] = "225.0.0.37", replyGroup[] = "225.0.0.38";
enum Handshake : unsigned { EchoRequest = 1360, EchoReply, Manifest = 1422, Accept, Token };

template <class... Numbers>
std::string Bytes(Numbers... numbers) {
  std::string bytes;
  (bytes.append(reinterpret_cast<const char*>(&numbers), sizeof numbers), ...);
  return bytes;
}

struct Message {
  explicit Message(const std::string& frame);

  unsigned classId = 0;  // 0: it was no frame
  unsigned number = 0, inReplyTo = 0;
  std::string body;

  template <class T = std::uint16_t>
  T Number(std::size_t position) const {
    T value{};
    if (position + sizeof value <= body.size()) std::memcpy(&value, body.data() + position, sizeof value);
    return value;
  }
  std::string Text(std::size_t position) const;
};

// None while nothing has come; one of class 0 when the other side has gone.
std::optional<Message> TakeMessage(Connection& connection);
std::int64_t NumberInElement(const std::string& xml, const std::string& name);  // the first one; 0 when there is none

// What a peer has been told lately, for a test on another thread.
class Diary {
 public:
  void Add(const Message& message);
  std::vector<Message> Get(unsigned classId) const;

 private:
  mutable std::mutex m_lock;
  std::vector<Message> m_messages;
};

}  // namespace peers::mirel
