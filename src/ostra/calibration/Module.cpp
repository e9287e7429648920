/*
 * Describes the calibration module as constant data that refers to other modules, catalogues and
 * class descriptors.
 */
#include "ostra/calibration/Module.h"

#include "archive/Module.h"
#include "core/CameraGeometry.h"
#include "core/Module.h"
#include "ostra/calibration/GridMappingAlgorithm.h"
#include "values/Module.h"

// These are defined in other source files, which must declare them extern, as const objects are
// otherwise local.
extern const Catalogue calibrationCompensatorsCatalogue, cameraGeometryCatalogue, containerCatalogue,
    gridMappingCatalogue;

constinit const Module ostraCalibrationModule{
    "ostra calibration",
    {&archiveModule, &coreModule, &valuesModule},
    {&calibrationCompensatorsCatalogue, &cameraGeometryCatalogue, &containerCatalogue, &gridMappingCatalogue},
    {&OstraCameraGeometry::descriptor, &ZGridMappingAlgorithm::descriptor}};
