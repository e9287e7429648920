#pragma once

#include "foundation/Catalogue.h"

#define NO_ISSUER(who, symbol)                    \
  "ZMessage::GenerateEvent(): Error   \n \t " who \
  " is not a valid issuer of this event\n \t "    \
  "(ZMESSAGE_" symbol "_IS_INVALID_SOURCE)"
#define NO_DESTINATION(who, symbol)                 \
  "ZMessage::ReactToEvent(): Error   \n \t " who    \
  " is not a valid destination of this event\n \t " \
  "(ZMESSAGE_" symbol "_IS_INVALID_DESTINATION)"
#define NOT_THE_DESTINATION(who, symbol)                 \
  "ZMessage::ReactToEvent(): Error \n \t the " who       \
  " is not the valid destination of this message \n \t " \
  "(ZMESSAGE_" symbol "_IS_INVALID_DESTINATION)."

// What an endpoint answers to a message that is not in its tables. One list for all programs.
inline constexpr struct MessageErrors {
  ErrorRow notForDriverNetwork{15003, Root, NOT_THE_DESTINATION("OstraDriverNetwork", "OSTRADRIVERNETWORK")};
  ErrorRow notForControllerProxy{15005, Root, NOT_THE_DESTINATION("OstraControllerProxy", "OSTRACONTROLLERPROXY")};
  ErrorRow notForDriverProxy{15006, Root, NOT_THE_DESTINATION("OstraDriverProxy", "OSTRADRIVERPROXY")};
  ErrorRow notForTimingBoard{15008, Root, NOT_THE_DESTINATION("ZTimingBoard", "OSTRATIMINGBOARD")};
  ErrorRow notFromDriverNetwork{15012, Root, NO_ISSUER("the OstraDriverNetwork", "OSTRADRIVERNETWORK")};
  ErrorRow notFromControllerProxy{15014, Root, NO_ISSUER("the OstraControllerProxy", "OSTRACONTROLLERPROXY")};
  ErrorRow notFromDriverProxy{15015, Root, NO_ISSUER("the OstraDriverProxy", "OSTRADRIVERPROXY")};
  ErrorRow notFromTimingBoard{15017, Root, NO_ISSUER("the ZTimingBoard", "OSTRATIMINGBOARD")};
  ErrorRow notFromFerry{15024, Root, NO_ISSUER("the FerryService", "FERRYSERVICE")};
  ErrorRow notForFerry{15025, Root, NOT_THE_DESTINATION("FerryService", "FERRYSERVICE")};
  ErrorRow notFromFerryProxy{15026, Root, NO_ISSUER("the FerryHelperProxy", "FERRYHELPERPROXY")};
  ErrorRow notForFerryProxy{15027, Root, NOT_THE_DESTINATION("FerryHelperProxy", "FERRYHELPERPROXY")};
  ErrorRow notFromConfiguration{15030, Root, NO_ISSUER("the ZTarnConfiguration", "ZTARNCONFIGURATION")};
  ErrorRow notForConfiguration{15031, Root, NO_DESTINATION("the ZTarnConfiguration", "ZTARNCONFIGURATION")};
  ErrorRow notFromClient{15032, Root, NO_ISSUER("a ZTarnConnectionClient", "ZTARNCONNECTIONCLIENT")};
  ErrorRow notForClient{15033, Root, NO_DESTINATION("a ZTarnConnectionClient", "ZTARNCONNECTIONCLIENT")};
  ErrorRow notFromServer{15034, Root, NO_ISSUER("a ZTarnConnectionServer", "ZTARNCONNECTIONSERVER")};
  ErrorRow notForServer{15035, Root, NO_DESTINATION("a ZTarnConnectionServer", "ZTARNCONNECTIONSERVER")};
  ErrorRow notForProbeConnection{15038, Root, NO_DESTINATION("a ZProbeConnection", "ZPROBECONNECTION")};
  ErrorRow notFromProbeConnection{15039, Root, NO_ISSUER("a ZProbeConnection", "ZPROBECONNECTION")};
  ErrorRow notFromSender{15064, Root,
                         "ZMessage::GenerateEvent(): Error \n\t Sender is not a valid issuer of this event\n \t "
                         "(ZMESSAGE_INVALID_SOURCE)"};
  ErrorRow notForRecipient{
      15065, Root,
      "ZMessage::GenerateEvent(): Error \n\t Recipient is not a valid destination of this event\n \t "
      "(ZMESSAGE_INVALID_DESTINATION)"};
} messageError;

#undef NO_ISSUER
#undef NO_DESTINATION
#undef NOT_THE_DESTINATION

// The errors of a message class follow from its class id, unless its own table says otherwise.
constexpr int SendingError(int classId) { return classId * 100; }
constexpr int NoConnectionError(int classId) { return classId * 100 + 1; }
constexpr int ReactionError(int classId) { return classId * 100 + 2; }
