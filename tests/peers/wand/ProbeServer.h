#pragma once

#include <memory>
#include <string>

#include "peers/Connection.h"
#include "peers/DatagramPort.h"

namespace peers {

// The server as the service of a probe meets it.
class ProbeServer {
 public:
  enum Message : unsigned {
    Error = 429,
    Alarm,
    Temperature,
    Button,
    Tip,
    Disconnected,
    Connected,
    ActivateColours,
    SetColour,
    SetLed,
    SetBeeper,
    SetSettings,
    DumpLog = 442,
    GetLifetick = 447,
    Lifetick,
    ServiceAsksLifetick,
    Request = 455
  };

  ProbeServer();
  ~ProbeServer();

  void StopListening();  // until the next registration has come, as older servers do

  // Answers the next call, takes the connection, and gives this reply to its request. Answers the request.
  std::string Admit(bool protocolOk = true);
  const std::string& GetRegistration() const { return m_registration; }

  void Send(unsigned classId, std::string_view body = {}) { m_service->Send(Frame(classId, body)); }
  std::string Receive(unsigned classId);  // the body of the next one; others are skipped. "none": it did not come
  Connection& GetConnection() { return *m_service; }
  void Close() { m_service.reset(); }

 private:
  std::string ReceiveDatagram(unsigned classId);

  DatagramPort m_group{10000};
  int m_listener;
  std::unique_ptr<Connection> m_service;
  std::string m_registration;
};

}  // namespace peers
