#include "platform/EndRequests.h"

#include <csignal>

namespace platform {
namespace {

// Whoever started the program may have had it ignore SIGINT or SIGHUP, as nohup does: they stay ignored. SIGTERM is
// always waited for, because the destructor wakes the waiting thread with it.
sigset_t EndSignals() {
  sigset_t signals;
  sigemptyset(&signals);
  sigaddset(&signals, SIGTERM);
  for (const int signal : {SIGINT, SIGHUP}) {
    struct sigaction current {};
    sigaction(signal, nullptr, &current);
    if (current.sa_handler != SIG_IGN) sigaddset(&signals, signal);
  }
  return signals;
}

}  // namespace

void HoldEndRequests() {
  const sigset_t signals = EndSignals();
  pthread_sigmask(SIG_BLOCK, &signals, nullptr);
  std::signal(SIGPIPE, SIG_IGN);
}

EndRequests::EndRequests(std::function<void()> onRequest)
    : m_thread([onRequest = std::move(onRequest)](const std::stop_token& stop) {
        const sigset_t signals = EndSignals();
        for (int signal = 0; sigwait(&signals, &signal) == 0 && !stop.stop_requested();) onRequest();
      }) {}

EndRequests::~EndRequests() {
  m_thread.request_stop();
  pthread_kill(m_thread.native_handle(), SIGTERM);
}

}  // namespace platform
