#pragma once

#include <string>

class ZErrorMap;

// Writes the catalogue of this program's errors into an enciphered archive, from which the diagnostics tools learn the
// texts of codes that they do not know themselves.
int WriteXml(const ZErrorMap& errors, const std::string& path);
