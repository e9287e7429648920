/*
 * Hands StartModules a list that holds the tarn module alone.
 */
#include "apps/tarn/Module.h"

void StartTestedModules() { StartModules({&tarnModule}); }
