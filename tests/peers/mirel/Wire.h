#pragma once

#include <mutex>
#include <optional>
#include <vector>

#include "peers/Connection.h"
#include "peers/DatagramPort.h"
#include "peers/Fields.h"

// What the sync server and the cameras both need.
namespace peers::mirel {

inline constexpr char requestGroup[] = "225.0.0.37", replyGroup[] = "225.0.0.38";
enum Handshake : unsigned { EchoRequest = 1360, EchoReply, Manifest = 1422, Accept, Token };

// None while nothing has come; one of class 0 when the other side has gone.
std::optional<ReceivedFrame> TakeMessage(Connection& connection);
std::int64_t NumberInElement(const std::string& xml, const std::string& name);  // the first one; 0 when there is none

// What a peer has been told lately, for a test on another thread.
class Diary {
 public:
  void Add(const ReceivedFrame& message);
  std::vector<ReceivedFrame> Get(unsigned classId) const;

 private:
  mutable std::mutex m_lock;
  std::vector<ReceivedFrame> m_messages;
};

}  // namespace peers::mirel
