/*
 * Makes the legacy proxy's module description available to code that assembles modules.
 */
#pragma once

#include "foundation/Module.h"

namespace legacy {
extern const Module proxyModule;
}
