/*
 * Defines what the test program starts: the net module alone.
 */
#include "net/Module.h"

void StartTestedModules() { StartModules({&netModule}); }
