/*
 * Declares the content's module, so that a program can list it among its own.
 */
#pragma once

#include "foundation/Module.h"

namespace classic {
extern const Module contentModule;
}
