/*
 * Freezes the date and time at which this source itself is compiled.
 */
#include "foundation/BuildTime.h"

std::string GetBuildDate() { return __DATE__; }
std::string GetBuildTime() { return __TIME__; }
std::string GetBuildStamp() { return __DATE__ " " __TIME__; }
