/*
 * Holds one client of the simulated driver. Receive cuts the bytes of the command connection into
 * requests and Report answers there, while cycles pass through m_unsent to the data connection as
 * far as it has room. SendCycle raises the count of unacknowledged cycles, Acknowledge lowers it,
 * and IsWindowFull tells the driver when to hold back. There is no lock here; the driver calls
 * under its own.
 */
#include "peers/legacy/DriverClient.h"

#include <netinet/tcp.h>
#include <sys/socket.h>

#include <algorithm>
#include <cerrno>

namespace peers {
namespace {

constexpr unsigned cycleData = 295, clearReceiveBuffer = 296;
constexpr std::size_t headerSize = 8;

}  // namespace

unsigned U16At(std::string_view bytes, std::size_t offset) {
  if (offset + 2 > bytes.size()) return 0;
  return static_cast<unsigned char>(bytes[offset]) + 256u * static_cast<unsigned char>(bytes[offset + 1]);
}

void DriverClient::AcceptData(Listener data) {
  const int yes = 1;
  for (const int socket : {m_commands.GetSocket(), m_data.emplace(data).GetSocket()}) {
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
  }
}

bool DriverClient::Receive(std::vector<DriverRequest>& requests) {
  char bytes[4096];
  const auto count = recv(GetCommandSocket(), bytes, sizeof bytes, MSG_DONTWAIT);
  // A count of 0 means that the client has hung up; EAGAIN only that nothing has come yet.
  if (count <= 0) return count < 0 && errno == EAGAIN;
  m_received.append(bytes, static_cast<std::size_t>(count));
  // The length at the start includes the header: a frame of 10 bytes with 9 received stays until
  // the next call.
  while (m_received.size() >= std::max<std::size_t>(headerSize, U16At(m_received, 0))) {
    const std::size_t length = U16At(m_received, 0);
    // Such a length would make the subtraction below wrap, and 0 would never be erased.
    if (length < headerSize) return false;
    requests.push_back({U16At(m_received, 2), U16At(m_received, 4), U16At(m_received, 6),
                        m_received.substr(headerSize, length - headerSize)});
    m_received.erase(0, length);
  }
  return true;
}

void DriverClient::Report(unsigned classId, std::string_view body, unsigned inReplyTo) {
  // Runs from 1 to 65535 and back to 1, leaving out 0.
  m_number = m_number % 0xFFFF + 1;
  const std::string frame = Frame(classId, body, m_number, inReplyTo);
  // Who has left so many reports unread will not read this one either.
  if (send(GetCommandSocket(), frame.data(), frame.size(), MSG_DONTWAIT | MSG_NOSIGNAL) != std::ssize(frame)) {
    // After a partly sent frame the next could not be told apart. Reading goes on until the client
    // hangs up.
    shutdown(GetCommandSocket(), SHUT_WR);
  }
}

void DriverClient::SendData(std::string_view frame) {
  m_unsent += frame;
  Flush();
}

bool DriverClient::Flush() {
  if (m_unsent.empty() || !m_data) return true;
  const auto sent = send(m_data->GetSocket(), m_unsent.data(), m_unsent.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
  if (sent > 0) m_unsent.erase(0, static_cast<std::size_t>(sent));
  return m_unsent.empty();
}

// Controller n of the list sees all n metres further to the right than the first.
void DriverClient::SendCycle(const Cycle& cycle, std::size_t controllers) {
  const CycleSettings wanted(settings);
  std::string body = std::string(1, cycle.invalid) + U16(controllers) + U16(wanted.things);
  for (std::size_t i = 0; i < controllers; ++i) body += U16(1);
  Cycle seen = cycle;
  // Markers that were not measured are invisible to this client, and surplus ones are cut off.
  seen.markers.resize(wanted.markers, Cycle::invisible);
  for (std::size_t i = 0; i < controllers; ++i) {
    AppendCycleRecord(body, seen, wanted, true);
    AppendCameraRecords(body, seen, wanted);
    for (Point& marker : seen.markers) marker[0] += marker == Cycle::invisible ? 0 : 1000;
  }
  // The length of a frame has 16 bits; a longer one is dropped and does not count towards the
  // window.
  if (body.size() + headerSize > 0xFFFF) return;
  SendData(Frame(cycleData, body));
  ++m_unacknowledged;
  m_lastCycle = cycle.number;
}

bool DriverClient::IsWindowFull() const {
  const std::uint32_t period_us = CycleSettings(settings).period_us;
  // Cycles of 200 ms, but at least 100: a period of 1000 us allows 200, one of 20000 us would give
  // 10 and so allows 100.
  return m_unacknowledged > std::max<std::int64_t>(100, period_us ? 200000 / period_us : 0);
}

bool DriverClient::IsBuffered() const {
  constexpr std::size_t bufferedModes = 44;  // two bytes of the settings
  return U16At(settings, bufferedModes) != 0;
}

void DriverClient::EndStream() {
  if (m_isStreaming && m_lastCycle) Report(clearReceiveBuffer, U16(*m_lastCycle));
  m_isStreaming = false;
  m_lastCycle.reset();
}

}  // namespace peers
