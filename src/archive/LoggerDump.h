#pragma once

#include <string>

#include "foundation/LoggerText.h"

// Writes the whole log into a settings archive, for the diagnostics tools. Answers 0, also without a logger, or an
// error code.
int WriteBinary(const std::string& fileName, const std::string& application, const std::string& build);

// What such a file holds. False when the text is not that of one.
struct LoggerDump {
  std::string application, build;
  LogContents log;
};
bool ReadBinary(const std::string& text, LoggerDump& dump);

// The names stand in the file enciphered. False, with the reason in the error tree, when the keys are missing.
bool EncipherNames(ZLogger::Names& names);
bool DecipherNames(ZLogger::Names& names);
