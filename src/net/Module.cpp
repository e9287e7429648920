/*
 * Defines the table that describes the net module: the module it builds on, its error catalogues
 * and the descriptors of its message classes. Nothing here runs; the table only gathers the
 * addresses of objects that are defined elsewhere. A new catalogue or message class has to be
 * entered by hand, and the compiler does not notice one that is left out.
 */
#include "net/Module.h"

#include "net/BasicMessages.h"
#include "net/NetObjectRaw.h"
#include "net/connections/EchoMessages.h"
#include "net/connections/HandshakeMessages.h"
#include "net/ferry/RouterMessages.h"

// The definitions have to say extern as well, as the one in NetObject.cpp does. A const object at
// namespace scope is otherwise private to its source file, and the linker would not find it for
// the table below.
extern const Catalogue socketErrorCatalogue, localSocketCatalogue, socketCatalogue, socketTcpCatalogue,
    socketUdpCatalogue, socketSetCatalogue;
extern const Catalogue netObjectCatalogue, netObjectEthernetCatalogue, netObjectEthernetTcpCatalogue,
    netObjectEthernetUdpCatalogue, netObjectRawCatalogue;
// Declaring a catalogue here does not enter it: it also needs its line in the table.
extern const Catalogue messageCatalogue, configurationNetworkCatalogue, echoMessagesCatalogue,
    messageEventHandlerCatalogue, doubleConnectionAcceptorCatalogue, singleTcpConnectionCatalogue,
    networkStateMachineCatalogue, ferryHelperProxyCatalogue;

// With constinit the compiler refuses an initialiser that would have to run at start-up. The
// address of an object with static storage is a constant even if another source file defines it,
// so the table is complete before any dynamic initialisation and does not depend on the order in
// which source files are initialised. An entry that had to be computed at run time would not
// compile here.
constinit const Module netModule{"net",
                                 {&foundationModule},
                                 {
                                     &socketErrorCatalogue,
                                     &localSocketCatalogue,
                                     &socketCatalogue,
                                     &socketTcpCatalogue,
                                     &socketUdpCatalogue,
                                     &socketSetCatalogue,
                                     &netObjectCatalogue,
                                     &netObjectEthernetCatalogue,
                                     &netObjectEthernetTcpCatalogue,
                                     &netObjectEthernetUdpCatalogue,
                                     &netObjectRawCatalogue,
                                     &messageCatalogue,
                                     &configurationNetworkCatalogue,
                                     &echoMessagesCatalogue,
                                     &messageEventHandlerCatalogue,
                                     &doubleConnectionAcceptorCatalogue,
                                     &singleTcpConnectionCatalogue,
                                     &networkStateMachineCatalogue,
                                     &ferryHelperProxyCatalogue,
                                 },
                                 {
                                     &ZMessage::descriptor,
                                     &ZMessageEmpty::descriptor,
                                     &ZMessageAcknowledgement::descriptor,
                                     &ZMessageString::descriptor,
                                     &ZMessageUnsignedShort::descriptor,
                                     &ZMessageByte::descriptor,
                                     &ZMessageNBytes::descriptor,
                                     &ZMessageUnsignedLong::descriptor,
                                     &ZMessageRaw::descriptor,
                                     &ZMessageRemote2TarnConfig_echoRequest::descriptor,
                                     &ZMessageTarnConfig2Remote_echoReply::descriptor,
                                     &ZMessageRemote2TarnConfig_echoRoute::descriptor,
                                     &ZMessageConnector2Acceptor_manifest::descriptor,
                                     &ZMessageAcceptor2Connector_accept::descriptor,
                                     &ZMessageConnector2Acceptor_token::descriptor,
                                     &ZMessage2RouterGetNetworkStatus::descriptor,
                                     &ZMessageFromRouter_NetworkStatus::descriptor,
                                     &ZMessageFromRouter_acknowledgement::descriptor,
                                     &ZMessage2RouterAddIPAddress::descriptor,
                                     &ZMessage2RouterDeleteIPAddress::descriptor,
                                     &ZMessage2RouterSetLANname::descriptor,
                                     &ZMessageFromRouter_gatewayIPaddress::descriptor,
                                     &ZMessage2RouterUpdateLANnetworkGateway::descriptor,
                                     &ZMessage2RouterDeleteRoutes::descriptor,
                                     &ZMessageFromRouter_Error::descriptor,
                                     &ZMessage2RouterAddIPAddressWithInterface::descriptor,
                                 }};
