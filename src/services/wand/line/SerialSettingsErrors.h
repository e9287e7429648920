/*
 * Holds the error rows that the two settings classes name in their errors member, one pair for
 * each class; the name in brackets tells reading from writing, as the texts begin alike.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct SerialSettingsErrors {
  ErrorRow reading{90700, Cascade, "ZProbeSerialSettings::ReadObject() Error  \n\t (ZPROBESETTINGS_READOBJECT)"};
  ErrorRow writing{90701, Cascade, "ZProbeSerialSettings::ReadObject() Error  \n\t (ZPROBESETTINGS_WRITEOBJECT)"};
  ErrorRow readingProcess{42200, Cascade,
                          "ZProbeProcessSettings::ReadObject() Error  \n\t (ZPROBEPROCESSSETTINGS_READOBJECT)"};
  ErrorRow writingProcess{42201, Cascade,
                          "ZProbeProcessSettings::ReadObject() Error  \n\t (ZPROBEPROCESSSETTINGS_WRITEOBJECT)"};
} serialSettingsError;
