#pragma once

#include <string>

#include "foundation/Logger.h"

// Writes the whole log into a settings archive, for the diagnostics tools. Answers 0, also without a logger, or an
// error code.
int WriteBinary(const std::string& fileName, const std::string& application, const std::string& build);

// The names stand in the file enciphered. False, with the reason in the error tree, when the keys are missing.
bool EncipherNames(ZLogger::Names& names);
bool DecipherNames(ZLogger::Names& names);
