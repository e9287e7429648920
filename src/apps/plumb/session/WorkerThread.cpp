/*
 * Runs the session pass by pass on a thread of its own, with a pause of 10 ms after each. A pass
 * for which Go returns true is followed by Recover.
 */
#include "apps/plumb/session/WorkerThread.h"

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "platform/Crashes.h"

namespace plumb {
namespace {
constexpr std::int64_t pause_ms = 10;
}

ZPlumbWorkerThread::ZPlumbWorkerThread(ZPlumbListener& listener)
    : m_listener(listener), m_thread([this](const std::stop_token& destruction) { Entry(destruction); }) {}

void ZPlumbWorkerThread::Entry(const std::stop_token& destruction) {
  platform::ProvideCrashStack();
  ZLogger::RegisterThreadName("worker thread");
  GetErrorHandler().LoadMessageMap(messageMapConfiguration);
  for (; !m_stopRequested && !destruction.stop_requested(); SleepMilliseconds(pause_ms)) {
    if (m_listener.Go()) m_listener.Recover();
  }
  // Destruction alone ends the loop without this notice; it takes RequestStop to bring it.
  if (m_stopRequested) m_listener.GetFrontend().post({Notice::WorkerStopped});
}

}  // namespace plumb
