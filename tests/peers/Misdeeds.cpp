#include "peers/Misdeeds.h"

#include <chrono>
#include <thread>

namespace peers {
namespace {

constexpr unsigned textMessage = 153, manifest = 1422, token = 1424;

unsigned ReadU16(const std::string& bytes, std::size_t position) {
  if (position + 2 > bytes.size()) return 0;
  return static_cast<unsigned char>(bytes[position]) + 256u * static_cast<unsigned char>(bytes[position + 1]);
}

}  // namespace

std::vector<Misdeed> FramedMisdeeds() {
  const std::string healthy = Frame(textMessage, Text("hello"));
  std::vector<Misdeed> misdeeds{
      {"silence", ""}, {"half a header", healthy.substr(0, 5)}, {"half a frame", healthy.substr(0, 11)}};
  for (unsigned length = 0; length < 8; ++length) {
    misdeeds.push_back({"a frame of length " + std::to_string(length), U16(length) + healthy.substr(2)});
  }
  for (const unsigned classId : {0u, 10u, 14999u}) {
    misdeeds.push_back({"a frame of class " + std::to_string(classId), Frame(classId, "body")});
  }
  misdeeds.push_back({"a text that claims more than its frame", Frame(textMessage, U16(60000) + "hello")});
  return misdeeds;
}

std::vector<Misdeed> TextMisdeeds() { return {{"silence", ""}, {"half a line", "GET / HTT"}}; }

std::vector<Misdeed> DatagramMisdeeds() {
  const std::string healthy = Frame(textMessage, Text("hello"));
  return {{"an empty datagram", ""},
          {"a datagram of one byte", "x"},
          {"a datagram of 2000 bytes", std::string(2000, 'x')},
          {"a cut frame", healthy.substr(0, 11)},
          {"a frame and more", healthy + "more"},
          {"a frame of no message", Frame(10)}};
}

TwoConnectionClient::TwoConnectionClient(std::uint16_t primaryPort, std::uint16_t secondaryPort,
                                         const HandshakeKnobs& knobs)
    : m_primary(primaryPort) {
  m_primary.Send(Frame(manifest, I32(2) + I32(0) + Text(knobs.identity) + Text(knobs.description) + Text("")));
  m_answer = ReceiveFrame(m_primary);  // two texts, then the token; the first is empty when the client is admitted
  constexpr std::size_t error = 8, reason = error + 2;
  if (m_answer.size() < reason + 2 || ReadU16(m_answer, error) != 0 || knobs.comesNoFurther) return;
  const unsigned given = ReadU16(m_answer, reason + 2 + ReadU16(m_answer, reason));

  m_secondary = std::make_unique<Connection>(secondaryPort, knobs.receiveBuffer);
  std::this_thread::sleep_for(std::chrono::milliseconds(knobs.tokenDelay_ms));
  m_secondary->Send(Frame(token, U16(given + static_cast<unsigned>(knobs.tokenError))));
}

}  // namespace peers
