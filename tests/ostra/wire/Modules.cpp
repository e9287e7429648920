/*
 * Hands StartModules the one module that these tests need.
 */
#include "ostra/wire/Module.h"

void StartTestedModules() { StartModules({&ostraWireModule}); }
