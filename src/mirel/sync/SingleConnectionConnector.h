#pragma once

#include "net/connections/Connector.h"

// Finds a server that is talked to over one connection.
class ZSingleConnectionConnector : public ZConnector {
 protected:
  explicit ZSingleConnectionConnector(Options options);

  // Whether this server is wanted, and how the client then introduces itself.
  virtual int IsSuitable(const std::string& serverAddress, bool& suitable,
                         ZMessageConnector2Acceptor_manifest& manifest) = 0;
  virtual int TransferSingleConnection(Connection connection) = 0;

 private:
  int OnAnswer(const std::string& serverAddress, const ZMessage& answer) override;
  int OnAccepted(const std::string&, const ZMessageAcceptor2Connector_accept&, Connection connection) override {
    return TransferSingleConnection(std::move(connection));
  }
  int OnEchoReply(const ZMessageTarnConfig2Remote_echoReply& reply);
  int AddRoute(const std::string& reply);
};
