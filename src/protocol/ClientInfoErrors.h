#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ClientInfoErrors {
  ErrorRow reading{134100, Cascade, "ZTarnClientInfo::ReadObject() Error  \n\t (ZTARNCLIENTINFO_READOBJECT)"};
  ErrorRow writing{134101, Cascade, "ZTarnClientInfo::WriteObject() Error  \n\t (ZTARNCLIENTINFO_WRITEOBJECT)"};
} clientInfoError;
