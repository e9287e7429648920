/*
 * Holds the code that ReadMore raises when a blocking read gets nothing within its wait time.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct NetObjectErrors {
  ErrorRow nothingArrived{2000, Root,
                          "ZNetObject::WaitForIncomingData(): Error \n\t Timeout waiting for incoming message. "
                          "(ZNETOBJECT_WAITFORINCOMINGDATA_TIMEOUT)"};
} netObjectError;
