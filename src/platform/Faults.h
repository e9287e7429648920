#pragma once

#include <array>
#include <csignal>
#include <cstdint>

namespace platform {

// Where a thread was when it crashed.
struct Fault {
  struct Registers {  // of an x86 processor; on another one they stay 0, but for ip
    std::uint64_t ax, bx, cx, dx, si, di, bp, sp, ip, flags;
    std::uint16_t cs, ds, ss, es, fs, gs;
  };
  struct Call {
    std::uint64_t address;
    std::array<std::uint64_t, 4> stackWords;  // on top of its stack
  };

  int signal = 0, cause = 0;  // the system's code, such as FPE_INTDIV; 0 or less when a program sent the signal
  std::uint64_t memory = 0;   // the address that could not be reached
  int lastError = 0;          // errno of the thread
  Registers registers{};
  std::array<Call, 100> calls{};  // the innermost first
  std::size_t numberOfCalls = 0;

  bool IsStackOverflow() const;
};

// From now on a crash is noted in the Fault that GetFault answers, for the function given to SetCrashHandler.
void KeepFaults();
const Fault& GetFault();

// Both are called by the signal handler. NoteFault walks the crashed thread's stack, and crashes in turn where the
// stack is broken. The handler then runs a second time: AbandonBrokenStack jumps back into the first NoteFault, which
// ends its walk and keeps the calls found so far.
void NoteFault(const siginfo_t& info, const void* context);
void AbandonBrokenStack();

}  // namespace platform
