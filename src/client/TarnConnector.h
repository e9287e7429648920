#pragma once

#include <string>

#include "client/DoubleConnectionConnector.h"
#include "protocol/ClientInfo.h"

// Chooses the server, and gets the connections to it.
class ZTarnConnectorClient {
 public:
  virtual ~ZTarnConnectorClient() = default;
  virtual bool IsSuitable(const std::string& serverAddress) = 0;
  virtual int OnConnectionEstablished(const std::string& serverAddress,
                                      ZDoubleConnectionConnector::Connection commandConnection,
                                      ZDoubleConnectionConnector::Connection dataConnection) = 0;
};

// Finds the acquisition servers of the network and connects to one of them.
class ZTarnConnector : public ZDoubleConnectionConnector {
 public:
  ZTarnConnector(ZTarnConnectorClient& client, ZTarnClientInfo clientInfo);

 protected:
  int IsSuitable(const std::string& serverAddress, bool& suitable,
                 ZMessageConnector2Acceptor_manifest& manifest) override;
  int TransferDoubleConnection(const std::string& serverAddress, Connection primary, Connection secondary) override;

 private:
  ZTarnConnectorClient& m_client;
  ZTarnClientInfo m_clientInfo;
};
