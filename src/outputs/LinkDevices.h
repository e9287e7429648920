#pragma once

#include "devices/DeviceMakers.h"

// Adds the devices that link the core to files, other programs, plain text clients and the program around it. They can
// be enabled, and take any settings; none of them has channels yet, so that nobody waits for values that never leave.
//
// The public and the static TCP interface listen on the ports that the server's settings name.
void AddLinkDevices(DeviceMakers& makers);
