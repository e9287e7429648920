#include "net/Message.h"

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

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
constexpr ErrorRow errors[] = {
    {15003, Root, NOT_THE_DESTINATION("OstraDriverNetwork", "OSTRADRIVERNETWORK")},
    {15005, Root, NOT_THE_DESTINATION("OstraControllerProxy", "OSTRACONTROLLERPROXY")},
    {15006, Root, NOT_THE_DESTINATION("OstraDriverProxy", "OSTRADRIVERPROXY")},
    {15008, Root, NOT_THE_DESTINATION("ZTimingBoard", "OSTRATIMINGBOARD")},
    {15012, Root, NO_ISSUER("the OstraDriverNetwork", "OSTRADRIVERNETWORK")},
    {15014, Root, NO_ISSUER("the OstraControllerProxy", "OSTRACONTROLLERPROXY")},
    {15015, Root, NO_ISSUER("the OstraDriverProxy", "OSTRADRIVERPROXY")},
    {15017, Root, NO_ISSUER("the ZTimingBoard", "OSTRATIMINGBOARD")},
    {15024, Root, NO_ISSUER("the FerryService", "FERRYSERVICE")},
    {15025, Root, NOT_THE_DESTINATION("FerryService", "FERRYSERVICE")},
    {15026, Root, NO_ISSUER("the FerryHelperProxy", "FERRYHELPERPROXY")},
    {15027, Root, NOT_THE_DESTINATION("FerryHelperProxy", "FERRYHELPERPROXY")},
    {15030, Root, NO_ISSUER("the ZTarnConfiguration", "ZTARNCONFIGURATION")},
    {15031, Root, NO_DESTINATION("the ZTarnConfiguration", "ZTARNCONFIGURATION")},
    {15032, Root, NO_ISSUER("a ZTarnConnectionClient", "ZTARNCONNECTIONCLIENT")},
    {15033, Root, NO_DESTINATION("a ZTarnConnectionClient", "ZTARNCONNECTIONCLIENT")},
    {15034, Root, NO_ISSUER("a ZTarnConnectionServer", "ZTARNCONNECTIONSERVER")},
    {15035, Root, NO_DESTINATION("a ZTarnConnectionServer", "ZTARNCONNECTIONSERVER")},
    {15038, Root, NO_DESTINATION("a ZProbeConnection", "ZPROBECONNECTION")},
    {15039, Root, NO_ISSUER("a ZProbeConnection", "ZPROBECONNECTION")},
    {15064, Root,
     "ZMessage::GenerateEvent(): Error \n\t Sender is not a valid issuer of this event\n \t (ZMESSAGE_INVALID_SOURCE)"},
    {15065, Root,
     "ZMessage::GenerateEvent(): Error \n\t Recipient is not a valid destination of this event\n \t "
     "(ZMESSAGE_INVALID_DESTINATION)"}};

}  // namespace

extern const Catalogue messageCatalogue{errors};

int ZMessage::Encode(ByteWriter&) const { return Raise(1, this); }
int ZMessage::Decode(ByteReader&) { return Raise(1, this); }
