#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "foundation/Stopwatch.h"
#include "net/NetObjectEthernet.h"
#include "net/connections/EchoMessages.h"
#include "net/connections/HandshakeMessages.h"

// How a client comes to a server that it has to find first: it asks a multicast group who is there, introduces itself
// to one that answers, and waits to be accepted. When a server refuses or fails, the connector asks the group again,
// until it succeeds or is stopped.
class ZConnector {
 public:
  enum State : std::int32_t { IDLE, OPENING, SCANNING, CONNECTING, NEGOTIATING };
  using Connection = std::unique_ptr<ZNetObjectEthernetTCP>;

  struct Options {
    std::string requestGroup, replyGroup;  // multicast groups in which servers are asked, and answer
    std::uint16_t requestPort = 0;
    std::int64_t scanPeriod_ms = 0;   // from one question, or failure, to the next question
    std::int64_t negotiation_ms = 0;  // for the server to accept, after the client has introduced itself
    NetObjectOptions connection{};    // with the server's port as its peerPort
  };

  virtual ~ZConnector();
  ZConnector(const ZConnector&) = delete;
  ZConnector& operator=(const ZConnector&) = delete;

  void Start();
  void Stop();
  int Go();  // one step; it waits only for a server that does not take the connection
  State GetState() const { return m_state; }
  const std::string& GetRefusal() const { return m_refusal; }  // since the start, as an error tree; empty for none

 protected:
  // The error codes that each kind of connector uses for the failures that all of them share.
  struct Codes {
    std::int32_t traceId;
    int going, badHandshake, changingState, scanning, openingSocket, connecting;
  };

  ZConnector(Options options, const Codes& codes);

  // Something has answered the last scan. If it is a server that is wanted, this ends with Connect.
  virtual int OnAnswer(const std::string& serverAddress, const ZMessage& answer) = 0;
  virtual int OnAccepted(const std::string& serverAddress, const ZMessageAcceptor2Connector_accept& accept,
                         Connection connection) = 0;

  // These concern the server that has just answered. HasComeOver is explained in ZSocketUDP.
  int SendRoute(const std::string& ownAddress);  // tells it how this client is reached
  int Connect(ZMessageConnector2Acceptor_manifest& manifest);
  const std::string& GetServerAddress() const { return m_udpNetObject->GetSenderAddress(); }
  bool HasComeOver(const std::string& address) const { return m_udpNetObject->GetSocket()->HasComeOver(address); }

 private:
  int Open();
  int Scan();
  int ReceiveReply();
  int ReceiveAccept();
  int SendDatagram(const std::string& address, std::uint16_t port, ZMessage& message);
  void ChangeState(State state);
  void Pause(std::int64_t pause_ms);
  bool IsPauseOver() const { return m_pauseWatch.GetElapsedMilliseconds() >= m_pause_ms; }

  const Options m_options;
  const Codes m_codes;
  State m_state = IDLE;
  ZStopwatch m_pauseWatch, m_negotiationTimer;
  std::int64_t m_pause_ms = 0;                          // before the next attempt
  ZMessageRemote2TarnConfig_echoRequest m_echoRequest;  // the last one sent: replies quote its number
  std::unique_ptr<ZNetObjectEthernetUDP> m_udpNetObject;
  Connection m_connection;  // while the server has not accepted
  std::string m_refusal;
};
