#pragma once

#include <optional>
#include <vector>

#include "peers/Connection.h"
#include "peers/ostra/Cycle.h"

namespace peers {

struct DriverRequest {
  unsigned classId = 0, number = 0, inReplyTo = 0;
  std::string body{};
};

// A program that is connected to the simulated driver. Nothing here waits for it.
class DriverClient {
 public:
  explicit DriverClient(Listener commands) : m_commands(commands) {}
  bool HasDataConnection() const { return m_data.has_value(); }
  void AcceptData(Listener data);
  int GetCommandSocket() const { return m_commands.GetSocket(); }

  bool Receive(std::vector<DriverRequest>& requests);  // false when it has gone
  void Report(unsigned classId, std::string_view body = {}, unsigned inReplyTo = 0);
  void SendData(std::string_view frame);
  bool Flush();  // false while something is left that it has no room for

  void SendCycle(const Cycle& cycle, std::size_t controllers);
  bool IsWindowFull() const;
  void Acknowledge(unsigned cycles) { m_unacknowledged -= static_cast<int>(cycles); }
  void StartStream() { m_isStreaming = true; }
  void EndStream();  // tells it up to which cycle it has to read
  bool IsStreaming() const { return m_isStreaming; }
  bool IsBuffered() const;  // then it asks for each cycle, even within a stream

  std::string settings;  // of the cycle and of the camera, as they travel

 private:
  Connection m_commands;
  std::optional<Connection> m_data;
  std::string m_received, m_unsent;
  unsigned m_number = 1;
  bool m_isStreaming = false;
  int m_unacknowledged = 0;
  std::optional<std::uint16_t> m_lastCycle;
};

unsigned U16At(std::string_view bytes, std::size_t offset);  // 0 beyond their end

}  // namespace peers
