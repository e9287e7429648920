/*
 * Records how and where a thread crashed in one static Fault, which needs no memory to be
 * allocated inside a signal handler. NoteFault stores the signal's details and the registers
 * first, then has the unwinder call NoteCall for one frame after another. If that walk crashes,
 * what was stored before it stays.
 */
#include "platform/Faults.h"

#include <setjmp.h>
#include <ucontext.h>
#include <unwind.h>

#include <atomic>
#include <cerrno>
#include <cstring>

namespace platform {
namespace {

std::atomic<bool> keepsFaults = false;
Fault fault;
sigjmp_buf beforeWalk;
// One for each thread, so a crash elsewhere never jumps into this thread's walk.
thread_local bool isWalking = false;

void CopyRegisters([[maybe_unused]] const ucontext_t& context, [[maybe_unused]] Fault::Registers& to) {
#ifdef __x86_64__
  const auto word = [&](int index) { return static_cast<std::uint64_t>(context.uc_mcontext.gregs[index]); };
  // One word packs four segments of 16 bits: cs, gs, fs and ss, from the lowest up.
  const auto segment = [&](int place) { return static_cast<std::uint16_t>(word(REG_CSGSFS) >> 16 * place); };
  to = {word(REG_RAX), word(REG_RBX),
        word(REG_RCX), word(REG_RDX),
        word(REG_RSI), word(REG_RDI),
        word(REG_RBP), word(REG_RSP),
        word(REG_RIP), word(REG_EFL),
        segment(0),    0,
        segment(3),    0,
        segment(2),    segment(1)};
#endif
}

// The walk begins with the calls of the signal handler itself. They are skipped: the unwinder marks the call that the
// signal has interrupted, and that is the first one noted.
[[gnu::no_sanitize_address]] _Unwind_Reason_Code NoteCall(_Unwind_Context* context, void*) {
  int wasInterrupted = 0;
  const std::uint64_t address = _Unwind_GetIPInfo(context, &wasInterrupted);
  if (fault.numberOfCalls == 0 && !wasInterrupted) return _URC_NO_REASON;
  if (fault.numberOfCalls == 0) fault.registers.ip = address;

  // Counted before its stack is read, so the call stays noted if that reading crashes.
  Fault::Call& call = fault.calls[fault.numberOfCalls++];
  call.address = address;
  // NOLINTNEXTLINE(performance-no-int-to-ptr): the unwinder has addresses as numbers
  const auto* word = reinterpret_cast<const volatile std::uint64_t*>(_Unwind_GetCFA(context));
  // After a stack overflow the innermost call's words may be out of reach, and reading them would
  // end the walk at once.
  if (fault.numberOfCalls > 1 || !fault.IsStackOverflow()) {
    for (std::uint64_t& copy : call.stackWords) copy = *word++;
  }
  return fault.numberOfCalls < fault.calls.size() ? _URC_NO_REASON : _URC_END_OF_STACK;
}

}  // namespace

bool Fault::IsStackOverflow() const {
  constexpr std::uint64_t near = 4096;
  // Unsigned arithmetic tests both sides of sp at once: an address 8 below it gives 4088 < 8192,
  // while one 5000 below wraps round to a huge number.
  return signal == SIGSEGV && cause > 0 && memory + near - registers.sp < 2 * near;
}

void KeepFaults() { keepsFaults = true; }
const Fault& GetFault() { return fault; }

void NoteFault(const siginfo_t& info, const void* context) {
  if (!keepsFaults) return;
  fault.lastError = errno;
  fault.signal = info.si_signo;
  fault.cause = info.si_code;
  fault.memory = reinterpret_cast<std::uint64_t>(info.si_addr);
  CopyRegisters(*static_cast<const ucontext_t*>(context), fault.registers);

  // Answers 0 at first and 1 after the jump back, so a broken walk is not started again.
  if (sigsetjmp(beforeWalk, 0) == 0) {
    isWalking = true;
    _Unwind_Backtrace(NoteCall, nullptr);
  }
  isWalking = false;
}

void AbandonBrokenStack() {
  if (isWalking) siglongjmp(beforeWalk, 1);
}

}  // namespace platform
