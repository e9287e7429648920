#pragma once

#include <string>

// When this program was built, in the compiler's form.
std::string GetBuildDate();   // "Jan  7 2009"
std::string GetBuildTime();   // "12:33:03"
std::string GetBuildStamp();  // both, with a blank between them
