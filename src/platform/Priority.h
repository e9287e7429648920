#pragma once

#include <cstdint>
#include <system_error>

namespace platform {

// Gives the calling thread a processor before all ordinary programs whenever it has something to do. Threads and
// programs that it starts do not inherit that. If it ever works for longer than `longest_ms` without waiting, it
// becomes an ordinary thread again, since nobody could use the machine otherwise. Only one thread of a program may have
// this.
std::error_code RaiseThreadPriority(std::int64_t longest_ms);

}  // namespace platform
