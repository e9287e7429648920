/*
 * Gives StartModules the calibration module as the only one to start.
 */
#include "ostra/calibration/Module.h"

void StartTestedModules() { StartModules({&ostraCalibrationModule}); }
