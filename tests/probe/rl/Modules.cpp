/*
 * Starts the probe RL module, the one these tests need.
 */
#include "probe/rl/Module.h"

void StartTestedModules() { StartModules({&probeRLModule}); }
