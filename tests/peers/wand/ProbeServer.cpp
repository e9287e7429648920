/*
 * Plays the server towards the service of a probe. Admit goes through the whole meeting in order:
 * it answers a call by datagram, takes the registration, accepts the connection and replies to the
 * first request on it. Send, Receive and GetConnection use that connection, so they need an Admit
 * before them.
 */
#include "peers/wand/ProbeServer.h"

#include <poll.h>
#include <unistd.h>

#include <stdexcept>
#include <thread>

#include "peers/Fields.h"
#include "peers/Ports.h"

namespace peers {
namespace {

constexpr int patience_ms = 20000;
constexpr std::size_t headerSize = ReceivedFrame::headerSize;
constexpr unsigned registration = 443, call = 445, answerToCall = 446, reply = 454;

}  // namespace

ProbeServer::ProbeServer() : m_listener(ListeningSocket("0.0.0.0", 50012)) { m_group.Join("225.0.0.37"); }

ProbeServer::~ProbeServer() { close(m_listener); }

// The -1 tells Admit to open the port again.
void ProbeServer::StopListening() {
  close(m_listener);
  m_listener = -1;
}

// Skips datagrams of other classes, and the patience starts anew after each. A frame shorter than
// a header, the empty one of a time-out included, counts as silence and throws.
std::string ProbeServer::ReceiveDatagram(unsigned classId) {
  for (;;) {
    const std::string frame = m_group.Receive(patience_ms);
    if (frame.size() < headerSize) throw std::runtime_error("the service is silent");
    if (NumberAt(frame, 2) == classId) return frame;
  }
}

std::string ProbeServer::Admit(bool protocolOk) {
  while (!m_group.Receive(0).empty()) continue;  // the sockets of old calls are closed
  // The answer carries the call's own number, found at offset 4, as the reply to the request does
  // below.
  m_group.Answer(Frame(answerToCall, {}, 2, NumberAt(ReceiveDatagram(call), 4)));
  m_registration = ReceiveDatagram(registration).substr(headerSize);
  if (m_listener < 0) {
    // For this long after its registration the service finds the port closed.
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    m_listener = ListeningSocket("0.0.0.0", 50012);
  }
  if (pollfd waiting{m_listener, POLLIN, 0}; poll(&waiting, 1, patience_ms) <= 0)
    throw std::runtime_error("the service does not connect");
  m_service = std::make_unique<Connection>(Listener{m_listener});
  const std::string request = ReceiveFrame(*m_service, patience_ms);
  const std::string text = std::string("<Probe><SerialNumberOk>1</SerialNumberOk><ProtocolOk>") +
                           (protocolOk ? '1' : '0') + "</ProtocolOk></Probe>";
  m_service->Send(Frame(reply, Text(text), 2, NumberAt(request, 4)));
  return request.substr(headerSize);
}

std::string ProbeServer::Receive(unsigned classId) {
  for (;;) {
    const std::string frame = ReceiveFrame(*m_service, patience_ms);
    if (frame.size() < headerSize) return "none";
    if (NumberAt(frame, 2) == classId) return frame.substr(headerSize);
  }
}

}  // namespace peers
