#pragma once

#include "mirel/wire/NodeInfo.h"
#include "net/connections/DoubleConnectionAcceptor.h"

class ZMirelAcceptorClient {
 public:
  using Connection = ZDoubleConnectionAcceptor::Connection;

  virtual ~ZMirelAcceptorClient() = default;
  // 0 admits the node; after a failure the node is sent the error tree.
  virtual int IsAcceptable(MirelNodeType type, const std::string& version, const ZMirelNodeInfo& node) = 0;
  virtual int AddNode(const ZMirelNodeInfo& node, Connection command, Connection data) = 0;
};

// Where cameras connect: TCP 50030 for commands, 50031 for cycles.
class ZMirelAcceptor : public ZDoubleConnectionAcceptor {
 public:
  explicit ZMirelAcceptor(ZMirelAcceptorClient& client);

 private:
  int CheckAcceptable(std::int32_t admissionValue, const std::string& identity, const std::string& description,
                      std::string& reason) override;
  int TransferDoubleConnection(const std::string& description, Connection command, Connection data) override;

  ZMirelAcceptorClient& m_client;
};
