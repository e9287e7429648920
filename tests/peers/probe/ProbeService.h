#pragma once

#include <optional>
#include <string>

#include "peers/Connection.h"
#include "peers/DatagramPort.h"

namespace peers {

// The service of a hand-held probe. Join does all that it takes; a test can take the steps one by one, or leave some
// out.
class ProbeService {
 public:
  enum Message : unsigned {
    Error = 429,
    Alarm,
    Temperature,
    Button,
    NewTip,
    ProbeDisconnected,
    ProbeConnected,
    Lifetick = 448,
    GetLifetick,
    RequestConnection = 455
  };
  enum ButtonEvent : unsigned { ShortPressed, ShortReleased, LongPressed, LongReleased };

  explicit ProbeService(std::string serialNumber) : m_serialNumber(std::move(serialNumber)) {}

  bool Join();        // one attempt
  bool FindServer();  // asks once through each interface
  bool Connect();     // to this host, unless a server was found elsewhere
  void Register();
  unsigned Request(const std::string& serialNumber, int protocol = 1);  // answers the number of the message
  void PlugIn(int tip = 3);

  unsigned Send(unsigned classId, std::string_view body = {});
  void SendButton(unsigned button, unsigned event) { Send(Button, U16(button) + U16(event)); }
  void SendTemperature(unsigned sensor, int reading) {
    Send(Temperature, U16(sensor) + U16(static_cast<std::uint16_t>(reading)));
  }
  void SendAlarm(const std::string& condition, const std::string& furtherElements = {});

  // The server's next message in words, such as "LED 1: active 5000, off 200, on 300"; empty when none came.
  std::string Receive(int timeout_ms = 10000);

  const std::string& GetSerialNumber() const { return m_serialNumber; }
  Connection& GetConnection() { return *m_connection; }
  bool answersLifeticks = true;

 private:
  void SendToGroup(const std::string& frame);

  const std::string m_serialNumber;
  DatagramPort m_configuration{0};
  in_addr m_interface{htonl(INADDR_LOOPBACK)}, m_server{htonl(INADDR_LOOPBACK)};
  std::optional<Connection> m_connection;
  unsigned m_number = 1;
};

}  // namespace peers
