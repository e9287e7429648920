/*
 * Holds one constant object whose members are error rows, so code that handles messages names an
 * error by member, as the Decode method of the event notification does when it calls Raise.
 */
#pragma once

#include "foundation/Catalogue.h"

// The errors of the messages between clients and server that do not follow from a class id.
inline constexpr struct ProtocolErrors {
  ErrorRow notAnEvent{137202, Root,
                      "ZMessageTarnServer2TarnClient_eventNotification::Decode(): Error. \n\t Member does not resolve "
                      "to event. (ZMESSAGETARNSERVER2TARNCLIENT_EVENTNOTIFICATION_DECODE_NOTEVENT)"};
  ErrorRow cannotCreateEvent{
      137203, Root,
      "ZMessageTarnServer2TarnClient_eventNotification::Decode(): Error. \n\t Cannot instantiate event member. "
      "(ZMESSAGETARNSERVER2TARNCLIENT_EVENTNOTIFICATION_DECODE_INSTANCE)"};
  // Unlike the two rows above, which start an error tree where a bad event is found, this one is
  // marked Cascade.
  ErrorRow reactingToEvent{137204, Cascade,
                           "ZMessageTarnServer2TarnClient_eventNotification::ReactToEvent(): Error. \n\t "
                           "(ZMESSAGETARNSERVER2TARNCLIENT_EVENTNOTIFICATION_REACTTOEVENT)"};
  ErrorRow encodingCycles{
      137303, Cascade,
      "ZMessageTarnServer2TarnClient_cycle::Encode(): Error. \n\t (ZMESSAGETARNSERVER2TARNCLIENT_CYCLE_ENCODE)"};
  ErrorRow decodingCycles{
      137304, Cascade,
      "ZMessageTarnServer2TarnClient_cycle::Decode(): Error. \n\t (ZMESSAGETARNSERVER2TARNCLIENT_CYCLE_DECODE)"};
  // It has no text here. RemoteUpdate::Read raises it for a document that parses but lacks its
  // root element.
  ErrorRow noRemoteUpdate{140403, Root, nullptr};
} protocolError;
