#pragma once

#include "devices/DeviceMakers.h"

// Lets clients find the core on the network, command it and receive what it measures: adds the devices "Tarn control
// driver", "Tarn output driver" and "Tarn feedback driver". Their server runs as long as they do.
void AddServerDevices(DeviceMakers& makers);
