/*
 * Declares the messages exchanged with the router service, numbered 934 to 944. Each type hands
 * the Message template itself, its number, its name as text and the type of its content, so most
 * of them need nothing beyond the inherited constructors. The last one carries two texts instead
 * of one ready-made content and therefore describes its own body.
 */
#pragma once

#include "net/BasicMessages.h"

// The conversation with the router service of this machine, on UDP port 22022. Every request is answered by an
// acknowledgement, an address or an error with the request's number; a network status comes before its acknowledgement.

struct ZMessage2RouterGetNetworkStatus
    : Message<ZMessage2RouterGetNetworkStatus, 934, "ZMessage2RouterGetNetworkStatus", ZMessageEmpty> {
  using Message::Message;
};
struct ZMessageFromRouter_NetworkStatus
    : Message<ZMessageFromRouter_NetworkStatus, 935, "ZMessageFromRouter_NetworkStatus", ZMessageByte> {
  using Message::Message;
  static constexpr std::uint8_t up = 1;  // any other value: down
};
struct ZMessageFromRouter_acknowledgement
    : Message<ZMessageFromRouter_acknowledgement, 936, "ZMessageFromRouter_acknowledgement", ZMessageAcknowledgement> {
  using Message::Message;
};
struct ZMessage2RouterAddIPAddress
    : Message<ZMessage2RouterAddIPAddress, 937, "ZMessage2RouterAddIPAddress", ZMessageString> {
  using Message::Message;
};
struct ZMessage2RouterDeleteIPAddress
    : Message<ZMessage2RouterDeleteIPAddress, 938, "ZMessage2RouterDeleteIPAddress", ZMessageString> {
  using Message::Message;
};
struct ZMessage2RouterSetLANname
    : Message<ZMessage2RouterSetLANname, 939, "ZMessage2RouterSetLANname", ZMessageString> {
  using Message::Message;
};
struct ZMessageFromRouter_gatewayIPaddress
    : Message<ZMessageFromRouter_gatewayIPaddress, 940, "ZMessageFromRouter_gatewayIPaddress", ZMessageString> {
  using Message::Message;
};
struct ZMessage2RouterUpdateLANnetworkGateway
    : Message<ZMessage2RouterUpdateLANnetworkGateway, 941, "ZMessage2RouterUpdateLANnetworkGateway", ZMessageEmpty> {
  using Message::Message;
};
struct ZMessage2RouterDeleteRoutes
    : Message<ZMessage2RouterDeleteRoutes, 942, "ZMessage2RouterDeleteRoutes", ZMessageEmpty> {
  using Message::Message;
};
struct ZMessageFromRouter_Error
    : Message<ZMessageFromRouter_Error, 943, "ZMessageFromRouter_Error", ZMessageString> {  // the service's error tree
  using Message::Message;
};
struct ZMessage2RouterAddIPAddressWithInterface : Message<ZMessage2RouterAddIPAddressWithInterface, 944,
                                                          "ZMessage2RouterAddIPAddressWithInterface", ZMessageEmpty> {
  // Has to be spelled out, because the constructor below suppresses the implicit one.
  ZMessage2RouterAddIPAddressWithInterface() = default;
  // Both texts are strings, so the compiler does not notice when a caller swaps them: the
  // destination comes first.
  ZMessage2RouterAddIPAddressWithInterface(std::string to, std::string through)
      : destination(std::move(to)), interface(std::move(through)) {}
  std::string destination, interface;
  // The one description of the fields, for whatever io does with them. io meets them in this
  // order, so exchanging the two changes the message's format for both ends of the conversation.
  static void Body(auto& m, auto& io) { io(m.destination, m.interface); }
};
