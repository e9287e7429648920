/*
 * Gives both peers a look for messages that does not wait for one to begin, a simple way to read a
 * number out of XML, and a bounded record of messages.
 */
#include "peers/mirel/Wire.h"

#include <poll.h>

#include <algorithm>
#include <cstdlib>

namespace peers::mirel {

std::optional<ReceivedFrame> TakeMessage(Connection& connection) {
  pollfd readable{connection.GetSocket(), POLLIN, 0};
  // A connection closed by the other side is readable too, so its end gets past this line and is
  // not taken for silence.
  if (poll(&readable, 1, 0) <= 0) return {};
  return ReceivedFrame(ReceiveFrame(connection));
}

std::int64_t NumberInElement(const std::string& xml, const std::string& name) {
  const std::size_t tag = xml.find("<" + name + ">");
  // The 2 skips the angle brackets of the tag; atoll then stops at the first character that is no
  // digit.
  return tag == xml.npos ? 0 : std::atoll(xml.c_str() + tag + name.size() + 2);
}

void Diary::Add(const ReceivedFrame& message) {
  constexpr std::size_t longest = 1000;
  const std::lock_guard guard(m_lock);
  // The oldest message makes room.
  if (m_messages.size() == longest) m_messages.erase(m_messages.begin());
  m_messages.push_back(message);
}

std::vector<ReceivedFrame> Diary::Get(unsigned classId) const {
  const std::lock_guard guard(m_lock);
  std::vector<ReceivedFrame> found;
  std::ranges::copy_if(m_messages, std::back_inserter(found),
                       [&](const ReceivedFrame& one) { return one.classId == classId; });
  return found;
}

}  // namespace peers::mirel
