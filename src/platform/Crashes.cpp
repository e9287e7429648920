/*
 * Turns the first crash signal into a call of the program's handler on a separate thread. The
 * signal handler notes the fault, wakes the waiting thread through a semaphore and then sleeps for
 * good, so the crashed thread never runs on. The program's own sigaction and signal guard this:
 * once protection is on, they leave the actions of crash signals alone. SetCrashHandler therefore
 * has to come before ProtectCrashHandler.
 */
#include "platform/Crashes.h"

#include <dlfcn.h>
#include <semaphore.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <csignal>
#include <memory>
#include <thread>

#include "platform/Faults.h"

namespace platform {
namespace {

constexpr int crashSignals[] = {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT};
constexpr std::size_t crashStackSize = 64 * 1024;

sem_t crashed;
std::atomic<int> crashSignal = 0;  // the first one
std::atomic<bool> isProtected = false;

void ReportCrash(int signal, siginfo_t* info, void* context) {
  // Does not return when this thread crashed during its own stack walk.
  AbandonBrokenStack();
  // A thread that crashes after the first one notes nothing and just sleeps.
  if (int none = 0; crashSignal.compare_exchange_strong(none, signal)) {
    NoteFault(*info, context);
    sem_post(&crashed);
  }
  while (true) pause();
}

void WaitForCrash(void (*handler)()) {
  while (sem_wait(&crashed) != 0) {
  }
  handler();
  // Skips destructors and exit functions, which might wait for something the crashed thread holds.
  // SIGSEGV, 11, gives 139.
  _exit(128 + crashSignal);
}

class CrashStack {
 public:
  CrashStack() {
    const stack_t stack{m_memory.get(), 0, crashStackSize};
    sigaltstack(&stack, &m_previous);
  }
  // Runs before m_memory is freed, so the system never keeps a stack that is gone.
  ~CrashStack() { sigaltstack(&m_previous, nullptr); }

 private:
  std::unique_ptr<char[]> m_memory{new char[crashStackSize]};
  stack_t m_previous;
};

}  // namespace

void SetCrashHandler(void (*handler)()) {
  sem_init(&crashed, 0, 0);
  sigset_t all, previous;
  sigfillset(&all);
  pthread_sigmask(SIG_BLOCK, &all, &previous);  // the new thread takes no signal away from the program
  std::thread(WaitForCrash, handler).detach();
  pthread_sigmask(SIG_SETMASK, &previous, nullptr);

  ProvideCrashStack();
  struct sigaction action {};
  action.sa_sigaction = ReportCrash;
  // SA_NODEFER lets a second fault inside the handler enter it again, which AbandonBrokenStack
  // relies on.
  action.sa_flags = SA_ONSTACK | SA_SIGINFO | SA_NODEFER;
  for (const int signal : crashSignals) sigaction(signal, &action, nullptr);
}

void ProtectCrashHandler() { isProtected = true; }

void ProvideCrashStack() { thread_local const CrashStack stack; }

void LimitLifetime(unsigned seconds) {
  sigset_t alarms;
  sigemptyset(&alarms);
  sigaddset(&alarms, SIGALRM);
  // While SIGALRM is blocked, the alarm would stay pending and end nothing.
  pthread_sigmask(SIG_UNBLOCK, &alarms, nullptr);
  signal(SIGALRM, SIG_DFL);
  alarm(seconds);
}

std::int32_t AllowInspection() {
  prctl(PR_SET_PTRACER, PR_SET_PTRACER_ANY);
  return getpid();
}

}  // namespace platform

// The whole program, its libraries included, calls these two instead of the system's own, so that no library can take a
// crash signal away from ReportCrash.
extern "C" int sigaction(int number, const struct sigaction* action, struct sigaction* previous) noexcept {
  using Function = int (*)(int, const struct sigaction*, struct sigaction*);
  static const auto original = reinterpret_cast<Function>(dlsym(RTLD_NEXT, "sigaction"));
  const bool isCrash = std::ranges::find(platform::crashSignals, number) != std::end(platform::crashSignals);
  // With nullptr the system only reports the current action, so the caller gets success and
  // nothing changes.
  return original(number, platform::isProtected && isCrash ? nullptr : action, previous);
}

extern "C" sighandler_t signal(int number, sighandler_t handler) noexcept {
  struct sigaction action {
  }, previous{};
  action.sa_handler = handler;
  action.sa_flags = SA_RESTART;
  return sigaction(number, &action, &previous) == 0 ? previous.sa_handler : SIG_ERR;
}
