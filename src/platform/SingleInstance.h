#pragma once

#include <string_view>

namespace platform {

// True for the first program that claims this name on this machine. The claim lasts until that program has ended, and
// leaves nothing behind, however it ends.
bool ClaimSingleInstance(std::string_view name);

}  // namespace platform
