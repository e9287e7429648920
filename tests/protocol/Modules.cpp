/*
 * Has the protocol module started for the tests of messages.
 */
#include "protocol/Module.h"

void StartTestedModules() { StartModules({&protocolModule}); }
