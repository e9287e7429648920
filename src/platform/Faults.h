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

  int signal = 0, cause = 0;  // the system's code for it, such as FPE_INTDIV; at most 0 when a program sent it
  std::uint64_t memory = 0;   // that could not be reached
  int lastError = 0;          // of the thread's system calls
  Registers registers{};
  std::array<Call, 100> calls{};  // the innermost first
  std::size_t numberOfCalls = 0;

  bool IsStackOverflow() const;
};

// From now on the thread that crashes leaves this behind for the function of SetCrashHandler.
void KeepFaults();
const Fault& GetFault();

// For the signal handler. It comes here again when the stack that it walks is broken, and goes on where it left off.
void NoteFault(const siginfo_t& info, const void* context);
void AbandonBrokenStack();

}  // namespace platform
