#pragma once

#include <string>

// Why the last of the socket functions has failed, in the numbers and words that people know from the older programs.
namespace legacy {

void ZSocketErrorText();  // records the system's last error
void RecordUnknownHost();

int ZLastSocketErrorCode();  // 0 for one that has no number
const std::string& ZLastSocketErrorText();

}  // namespace legacy
