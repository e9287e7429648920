/*
 * Declares the module object through which others name the probe devices.
 */
#pragma once

#include "foundation/Module.h"

extern const Module probeDevicesModule;
