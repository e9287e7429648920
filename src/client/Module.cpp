#include "client/Module.h"

#include "protocol/Module.h"

extern const Catalogue doubleConnectionConnectorCatalogue, tarnConnectorCatalogue, connectionClientCatalogue,
    tarnConnectionCatalogue;

constinit const Module clientModule{"client",
                                    {&protocolModule},
                                    {&doubleConnectionConnectorCatalogue, &tarnConnectorCatalogue,
                                     &connectionClientCatalogue, &tarnConnectionCatalogue}};
