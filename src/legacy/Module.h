#pragma once

#include "foundation/Module.h"

namespace legacy {

extern const Module module;

// Starts the module of an older program, which has to use the one above, and makes the libraries behave as those
// programs always have.
void StartOlderProgram(const Module& program);

// To be called once the language is chosen: its catalogue translates the name "ErrorMap.csv" into the name of the file
// that holds the messages in that language.
void LoadErrorMessages();

}  // namespace legacy
