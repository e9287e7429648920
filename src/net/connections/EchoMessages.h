#pragma once

#include "net/BasicMessages.h"

// How a client finds a server, or a camera its host: it asks the multicast group, learns from the reply under which
// address it was seen, and tells the server to route packets back to there. The texts are XML; an empty one means
// version 1.
int ReadEchoVersion(const std::string& text);  // 0 for a text that names none
struct EchoAddresses {
  std::string remote, config;  // of the one who asked, and of the one who answered; empty where the text names none
};
EchoAddresses ReadEchoAddresses(const std::string& text);

struct ZMessageRemote2TarnConfig_echoRequest
    : Message<ZMessageRemote2TarnConfig_echoRequest, 1360, "ZMessageRemote2TarnConfig_echoRequest", ZMessageString> {
  ZMessageRemote2TarnConfig_echoRequest() : Message("<Request><Version>2</Version></Request>") {}
};

struct ZMessageTarnConfig2Remote_echoReply
    : Message<ZMessageTarnConfig2Remote_echoReply, 1361, "ZMessageTarnConfig2Remote_echoReply", ZMessageString> {
  using Message::Message;
  static std::string Version2(const std::string& remoteAddress) {
    return "<Reply><Version>2</Version><IpAddressRemote>" + remoteAddress + "</IpAddressRemote></Reply>";
  }
};

struct ZMessageRemote2TarnConfig_echoRoute
    : Message<ZMessageRemote2TarnConfig_echoRoute, 1377, "ZMessageRemote2TarnConfig_echoRoute", ZMessageString> {
  using Message::Message;
  static std::string Version2(const std::string& remoteAddress, const std::string& configAddress) {
    return "<Route><Version>2</Version><IpAddressRemote>" + remoteAddress + "</IpAddressRemote><IpAddressConfig>" +
           configAddress + "</IpAddressConfig></Route>";
  }
};
