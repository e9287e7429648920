#pragma once

#include <cstdint>

namespace platform {

// Calls the function when the program crashes, whether by a fault, an abort or an exception that nobody caught. Then
// the program ends; its exit code is 128 + the number of the signal. The thread that crashed stands still meanwhile,
// the others go on. The function runs on a thread of its own: its stack is sound, and it can take memory even where the
// heap of the crashed thread is broken or locked. Called once.
void SetCrashHandler(void (*handler)());

// From now on no library can replace the handler: one that tries is answered success, but changes nothing.
void ProtectCrashHandler();

// A thread that has used up its stack can report that only on a second stack. SetCrashHandler provides one for the
// thread that calls it; every other thread calls this when it starts.
void ProvideCrashStack();

// Ends the program when it still runs after that time. 0 lifts the limit.
void LimitLifetime(unsigned seconds);

// Lets other programs look into this one, as a tool that writes its memory to a file has to. Answers the process id.
std::int32_t AllowInspection();

}  // namespace platform
