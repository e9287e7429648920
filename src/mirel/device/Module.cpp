/*
 * Defines the constant that ties the device module to the three modules it names and to its
 * catalogue.
 */
#include "mirel/device/Module.h"

#include "engine/Module.h"
#include "mirel/cameras/Module.h"
#include "mirel/resampling/Module.h"

extern const Catalogue mirelInputDeviceCatalogue;

constinit const Module mirelDeviceModule{
    "mirel_device", {&mirelCamerasModule, &mirelResamplingModule, &engineModule}, {&mirelInputDeviceCatalogue}};
