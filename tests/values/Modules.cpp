/*
 * Starts the values module on behalf of the tests around it.
 */
#include "values/Module.h"

void StartTestedModules() { StartModules({&valuesModule}); }
