#pragma once

#include "devices/SharedByCore.h"
#include "probe/devices/Driver.h"

// Adds the control and the feedback device, and returns their driver, which finds probes once it is a client of the
// configuration network.
SharedByCore<ZProbeDriver> AddProbeDevices(DeviceMakers& makers);
