#pragma once

#include "foundation/Module.h"

namespace legacy {

extern const Module module;

// Starts a program's module, which uses the one above, and gives the libraries the manners of the older programs.
void StartOlderProgram(const Module& program);

}  // namespace legacy
