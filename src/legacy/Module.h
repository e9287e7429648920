#pragma once

#include "foundation/Module.h"

namespace legacy {

extern const Module module;

// Starts a program's module, which uses the one above, and gives the libraries the manners of the older programs.
void StartOlderProgram(const Module& program);

// Once the language is chosen: a translation of the name "ErrorMap.csv" is the file of that language's messages.
void LoadErrorMessages();

}  // namespace legacy
