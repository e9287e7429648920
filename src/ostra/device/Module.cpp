#include "ostra/device/Module.h"

#include "engine/Module.h"
#include "ostra/calibration/Module.h"
#include "ostra/device/CameraParameters.h"
#include "ostra/network/Module.h"

extern const Catalogue cameraParametersCatalogue, ostraInputDeviceCatalogue, ostraInputDeviceStatesCatalogue,
    subsamplerCatalogue, timestampPacerCatalogue;

constinit const Module ostraDeviceModule{
    "ostra device",
    {&engineModule, &ostraCalibrationModule, &ostraNetworkModule},
    {&cameraParametersCatalogue, &ostraInputDeviceCatalogue, &ostraInputDeviceStatesCatalogue, &subsamplerCatalogue,
     &timestampPacerCatalogue},
    {&ZCameraParamSettings::descriptor}};
