/*
 * Asks the system for the calling thread's id, without keeping it.
 */
#include "platform/Clock.h"

#include <unistd.h>

namespace platform {

std::uint32_t AskThreadId() { return static_cast<std::uint32_t>(gettid()); }

}  // namespace platform
