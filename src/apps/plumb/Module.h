#pragma once

#include "foundation/Module.h"

// Holds all that the program is made of.
extern const Module plumbModule;
