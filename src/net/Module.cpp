#include "net/Module.h"

#include "net/BasicMessages.h"
#include "net/NetObjectRaw.h"

extern const Catalogue socketErrorCatalogue, localSocketCatalogue, socketCatalogue, socketTcpCatalogue,
    socketUdpCatalogue, socketSetCatalogue;
extern const Catalogue netObjectCatalogue, netObjectEthernetCatalogue, netObjectEthernetTcpCatalogue,
    netObjectEthernetUdpCatalogue, netObjectRawCatalogue;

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
                                 }};
