/*
 * Holds the numbered error rows, with kind and text, for validating and executing engine
 * functions.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct FunctionErrors {
  ErrorRow validating{108400, Cascade, "ZEngineFunction::Validate() Error  \n\t (ZCOREENGINEFUNCTION_VALIDATE)"};
  ErrorRow notExecutable{108401, Root, "ZEngineFunction::Execute() Error  \n\t (ZCOREENGINEFUNCTION_EXECUTE)"};
} functionError;
