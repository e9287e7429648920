#pragma once

#include "net/connections/Connector.h"
#include "net/ferry/FerryHelperProxy.h"

// The client's side of what ZDoubleConnectionAcceptor does: once a server has accepted its first connection, it makes
// the second one.
class ZDoubleConnectionConnector : public ZConnector {
 protected:
  ZDoubleConnectionConnector(Options options, NetObjectOptions secondary);  // peerPort: that of the second one

  // Whether this server is wanted, and how the client then introduces itself.
  virtual int IsSuitable(const std::string& serverAddress, bool& suitable,
                         ZMessageConnector2Acceptor_manifest& manifest) = 0;
  virtual int TransferDoubleConnection(const std::string& serverAddress, Connection primary, Connection secondary) = 0;

 private:
  int OnAnswer(const std::string& serverAddress, const ZMessage& answer) override;
  int OnAccepted(const std::string& serverAddress, const ZMessageAcceptor2Connector_accept& accept,
                 Connection primary) override;
  int OnEchoReply(const ZMessageTarnConfig2Remote_echoReply& reply);
  int OnEchoReplyVersion2(const std::string& ipAddressRemote);

  const NetObjectOptions m_secondaryOptions;
  FerryHelperProxy m_routerProxy;
};
