#pragma once

#include "net/BasicMessages.h"

// How a client gets its pair of connections: it introduces itself on the first one, is accepted there, and proves with
// the token that the second one is also his.

struct ZMessageConnector2Acceptor_manifest
    : Message<ZMessageConnector2Acceptor_manifest, 1422, "ZMessageConnector2Acceptor_manifest", ZMessageEmpty> {
  using Message::Message;
  std::int32_t version = 2, admissionValue = 0;
  std::string identity, description, spare;
  static void Body(auto& m, auto& io) { io(m.version, m.admissionValue, m.identity, m.description, m.spare); }
};

struct ZMessageAcceptor2Connector_accept
    : Message<ZMessageAcceptor2Connector_accept, 1423, "ZMessageAcceptor2Connector_accept", ZMessageEmpty> {
  using Message::Message;
  std::string error;  // the acceptor's error tree; empty when the client is welcome
  std::string reason;
  std::uint16_t token = 0;
  std::string spare;
  static void Body(auto& m, auto& io) { io(m.error, m.reason, m.token, m.spare); }
};

struct ZMessageConnector2Acceptor_token
    : Message<ZMessageConnector2Acceptor_token, 1424, "ZMessageConnector2Acceptor_token", ZMessageUnsignedShort> {
  using Message::Message;
};
