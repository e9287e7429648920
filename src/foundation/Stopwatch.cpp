#include "foundation/Stopwatch.h"

#include <chrono>
#include <thread>

void SleepMilliseconds(std::int64_t duration) { std::this_thread::sleep_for(std::chrono::milliseconds(duration)); }
