#include "peers/mirel/Wire.h"

#include <poll.h>

#include <algorithm>
#include <cstdlib>

namespace peers::mirel {

Message::Message(const std::string& frame) : body(frame) {
  constexpr std::size_t headerSize = 8;
  if (frame.size() < headerSize) return;
  classId = Number(2);
  number = Number(4);
  inReplyTo = Number(6);
  body.erase(0, headerSize);
}

std::string Message::Text(std::size_t position) const {
  return position + 2 <= body.size() ? body.substr(position + 2, Number(position)) : "";
}

std::optional<Message> TakeMessage(Connection& connection) {
  pollfd readable{connection.GetSocket(), POLLIN, 0};
  if (poll(&readable, 1, 0) <= 0) return {};
  return Message(ReceiveFrame(connection));
}

std::int64_t NumberInElement(const std::string& xml, const std::string& name) {
  const std::size_t tag = xml.find("<" + name + ">");
  return tag == xml.npos ? 0 : std::atoll(xml.c_str() + tag + name.size() + 2);
}

void Diary::Add(const Message& message) {
  constexpr std::size_t longest = 1000;
  const std::lock_guard guard(m_lock);
  if (m_messages.size() == longest) m_messages.erase(m_messages.begin());
  m_messages.push_back(message);
}

std::vector<Message> Diary::Get(unsigned classId) const {
  const std::lock_guard guard(m_lock);
  std::vector<Message> found;
  std::ranges::copy_if(m_messages, std::back_inserter(found),
                       [&](const Message& one) { return one.classId == classId; });
  return found;
}

}  // namespace peers::mirel
