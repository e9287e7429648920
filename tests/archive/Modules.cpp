/*
 * Hands StartModules the archive module, the one module started here.
 */
#include "archive/Module.h"

void StartTestedModules() { StartModules({&archiveModule}); }
