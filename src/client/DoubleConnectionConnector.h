#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "foundation/Stopwatch.h"
#include "net/EchoMessages.h"
#include "net/FerryHelperProxy.h"
#include "net/HandshakeMessages.h"
#include "net/NetObjectEthernet.h"

struct ConnectorOptions {
  std::string requestGroup, replyGroup;  // multicast groups in which servers are asked, and answer
  std::uint16_t requestPort = 0;
  std::int64_t openPeriod_ms = 0, scanPeriod_ms = 0;  // the first attempts come after this time, too
  std::int64_t connectTimeout_ms = 0;                 // for the server to accept, once it knows who comes
  NetObjectOptions primary{}, secondary{};            // with the port of each as its peerPort
};

// The client's side of what ZDoubleConnectionAcceptor does: asks who is there, introduces itself to a server that
// answers, and gets its pair of connections. A server that refuses, or fails on the way, is only one of those that may
// answer the next time.
class ZDoubleConnectionConnector {
 public:
  enum State : std::int32_t { IDLE, OPENING, SCANNING, CONNECTINGPRIMARY, CONNECTINGSECONDARY };
  using Connection = std::unique_ptr<ZNetObjectEthernetTCP>;

  explicit ZDoubleConnectionConnector(const ConnectorOptions& options);
  virtual ~ZDoubleConnectionConnector();
  ZDoubleConnectionConnector(const ZDoubleConnectionConnector&) = delete;
  ZDoubleConnectionConnector& operator=(const ZDoubleConnectionConnector&) = delete;

  void Start();
  void Stop();
  int Go();  // one step; it waits only for a server that does not take the connection, a second at most
  State GetState() const { return m_state; }
  const std::string& GetRefusal() const { return m_refusal; }  // since the start, as an error tree; empty for none

 protected:
  // Whether this server is wanted, and how the client then introduces itself.
  virtual int IsSuitable(const std::string& serverAddress, bool& suitable,
                         ZMessageConnector2Acceptor_manifest& manifest) = 0;
  virtual int TransferDoubleConnection(const std::string& serverAddress, Connection primary, Connection secondary) = 0;

 private:
  int Open();
  int Scan();
  int ReceiveReply();
  int ReceiveAccept();
  int OpenUDPSocket();
  int ReactToEvent(const ZMessage& message);
  int OnEchoReply(const ZMessageTarnConfig2Remote_echoReply& reply);
  int OnEchoReplyVersion2(const std::string& ipAddressRemote);
  int ConnectPrimary(const std::string& serverAddress, ZMessageConnector2Acceptor_manifest& manifest);
  int ConnectSecondary(const std::string& serverAddress, std::uint16_t token, Connection& secondary);
  void ChangeState(State state);

  const ConnectorOptions m_options;
  State m_state = IDLE;
  ZStopwatch m_openTimer, m_scanTimer, m_connectTimer;
  ZMessageRemote2TarnConfig_echoRequest m_echoRequest;  // the last one sent: replies quote its number
  std::unique_ptr<ZNetObjectEthernetUDP> m_udpNetObject;
  Connection m_primaryConnection;  // while the server has not accepted
  std::string m_refusal;
  FerryHelperProxy m_routerProxy;
};
