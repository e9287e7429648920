/*
 * Defines the error rows of the root object class, for an unknown class number and a failed
 * notification.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ObjectErrors {
  ErrorRow unknownClass{1000, Root,
                        "ZAnyObject::IsKindOf() Error \n\t Illegal class ID: there is no class with this ID. "
                        "(ZANYOBJECT_ILLEGAL_CLASS_ID)"};
  ErrorRow notifying{1001, Cascade, "ZAnyObject::Notify() Error \n\t (ZANYOBJECT_ERROR_NOTIFY)"};
} objectError;
