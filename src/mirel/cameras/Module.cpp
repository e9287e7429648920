/*
 * Declares the camera part as a constant module entry, with the modules it builds on and the four
 * catalogues it contributes.
 */
#include "mirel/cameras/Module.h"

#include "devices/Module.h"
#include "mirel/wire/Module.h"

extern const Catalogue mirelConfigurationCatalogue, mirelAcceptorCatalogue, cameraConnectionCatalogue,
    mirelDriverCatalogue;

constinit const Module mirelCamerasModule{
    "mirel_cameras",
    {&mirelWireModule, &devicesModule},
    {&mirelConfigurationCatalogue, &mirelAcceptorCatalogue, &cameraConnectionCatalogue, &mirelDriverCatalogue}};
