/*
 * Holds the error rows for echo requests, replies and routes in one place, because two sources
 * need them: EchoMessages.cpp enters them in its catalogue, and the responder reports them when a
 * reaction or a reply fails.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct EchoErrors {
  ErrorRow reactingToRequest{136000, Cascade,
                             "ZMessageRemote2TarnConfig_echoRequest::ReactToEvent(): Error. \n \t "
                             "(ZMESSAGETARNCLIENT2TARNCONFIG_ECHOREQUEST_REACTTOEVENT)"};
  /* Pushed with the reply as its object, before the responder adds its own code for the version it
     was answering. */
  ErrorRow sendingReply{136100, Cascade,
                        "ZMessageTarnConfig2Remote_echoReply::GenerateEvent(): Error. \n \t "
                        "(ZMESSAGETARNCONFIG2TARNCLIENT_ECHOREPLY_GENERATEEVENT)"};
  ErrorRow noConnection{136101, Root,
                        "ZMessageTarnConfig2Remote_echoReply::GenerateEvent(): Error. \n\t No connection. "
                        "(ZMESSAGETARNCONFIG2TARNCLIENT_ECHOREPLY_GENERATEEVENT_NOCONNECTION)"};
  ErrorRow reactingToRoute{137700, Cascade,
                           "ZMessageRemote2TarnConfig_echoRoute::ReactToEvent(): Error. \n \t "
                           "(ZMESSAGEREMOTE2TARNCONFIG_ECHOROUTE_REACTTOEVENT)"};
} echoError;
