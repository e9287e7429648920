#pragma once

#include "devices/DeviceMakers.h"

namespace tarn {

// Every kind of device that this server offers.
DeviceMakers MakeDeviceMakers();

}  // namespace tarn
