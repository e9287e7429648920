/*
 * Gives the failures of the event handler their codes, kinds and texts in one constant table,
 * whose rows are used where a code is wanted.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct EventHandlerErrors {
  ErrorRow reactingToAll{17000, Cascade,
                         "ZMessageEventHandler::ReactToAllPendingEvents() Error \n\t "
                         "(ZMESSAGEEVENTHANDLER_ERROR_REACTTOALLPENDINGEVENTS)"};
  ErrorRow waitingForReply{17001, Cascade,
                           "ZMessageEventHandler::WaitForReply() Error \n\t (ZMESSAGEEVENTHANDLER_ERROR_WAITFORREPLY)"};
  ErrorRow noReply{17003, Root,
                   "ZMessageEventHandler::WaitForReply() Error \n\t Time waiting for reply exceeds timeout. "
                   "(ZMESSAGEEVENTHANDLER_ERROR_TIMEOUT_WAITING_FOR_REPLY)"};
  ErrorRow reacting{
      17004, Cascade,
      "ZMessageEventHandler::ReactToPendingEvent() Error \n\t (ZMESSAGEEVENTHANDLER_ERROR_REACTTOPENDINGEVENT)"};
  /* No text, because the handler returns this code as nothingPending, a plain answer that is not
     reported as an error. */
  ErrorRow nothingPending{17005, Root, nullptr};
} eventHandlerError;
