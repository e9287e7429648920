#pragma once

#include <cstdint>
#include <system_error>

namespace platform {

// Gives the calling thread a processor before all ordinary programs whenever it has something to do. What it starts
// does not inherit that. If it ever goes on for longer than this without waiting, it becomes an ordinary thread again,
// since nobody could use the machine otherwise. For one thread of a program.
std::error_code RaiseThreadPriority(std::int64_t longest_ms);

}  // namespace platform
