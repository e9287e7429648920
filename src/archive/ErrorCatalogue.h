#pragma once

#include <string>

class ZErrorMap;

// Writes the catalogue of this program's errors into an enciphered archive, from which the diagnostics tools learn the
// texts of codes that they do not know themselves.
int WriteXml(const ZErrorMap& errors, const std::string& path);

// What a program with windows does for its switch -d, into the current folder: its catalogue, and in "ErrorMap.csv" a
// message for each error that starts a failure, for people to reword and translate. Answers the exit code, and prints
// what went wrong.
int WriteErrorFiles(const std::string& catalogueFile);
