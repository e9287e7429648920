/*
 * Holds the two root errors of the compensator map: Register raises the first for a signature
 * already taken, GetCompensator the second when it finds none.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct CalibrationLibraryErrors {
  ErrorRow alreadyRegistered{
      109700, Root,
      "ZCalibrationLibrary::Register() Error  \n\t A calibration compensator for this hardware signature is already "
      "registered. (ZCORECALIBRATIONLIBRARY_REGISTER)"};
  ErrorRow notRegistered{
      109701, Root,
      "ZCalibrationLibrary::Register() Error  \n\t No calibration compensator has been registered for this hardware "
      "signature. (ZCORECALIBRATIONLIBRARY_GETCOMPENSATOR)"};
} calibrationLibraryError;
