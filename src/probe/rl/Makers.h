#pragma once

#include "devices/SharedByCore.h"
#include "probe/rl/ControllerFeedback.h"

// Adds the two analog output devices and the controller's feedback device. Answers the controller, which also wants to
// hear of the Mirel cameras.
SharedByCore<ZRLControllerFeedback> AddRLDevices(DeviceMakers& makers);
