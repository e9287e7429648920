#pragma once

#include "core/ServerSettings.h"
#include "net/connections/SingleTCPConnection.h"

// A port for one client who sends and reads plain text. Whatever goes wrong there is logged, and costs nobody else
// anything.
class TextPort : public ZSingleTCPConnectionReceivedMessageHandler {
 public:
  int Open(const NetObjectOptions& options, const MessageEnd& end) {
    return m_connection.Activate(options, end, *this);
  }
  void HandleEvents();

  void OnDisconnect(int code) override;

 protected:
  void Send(const std::string& text);

 private:
  ZSingleTCPConnection m_connection;
};

// The port that a setting names; `otherwise` when there is no such setting, or its text is no port.
std::uint16_t GetPort(const ServerSettings& settings, const std::string& name, std::uint16_t otherwise);
