#pragma once

#include <cstdint>
#include <string_view>

namespace platform {

// The process of the first program of this user, other than this one, whose file has that name; else 0. Case does not
// count, nor does ".exe".
std::int32_t FindRunningProgram(std::string_view name);

void AskToEnd(std::int32_t process);  // does not wait

}  // namespace platform
