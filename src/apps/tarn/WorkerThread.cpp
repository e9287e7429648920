/*
 * Runs the core on a thread of its own, from its creation to its deletion. Entry creates it and
 * then calls Step until a stop is requested or no core is left. Step lets the core work and, when
 * Go reports a failure, either deletes the core for good or has RestartCore replace it. An empty
 * m_core is therefore what ends the loop, after a remote shutdown as well as after a failed
 * restart.
 */
#include "apps/tarn/WorkerThread.h"

#include <condition_variable>
#include <exception>
#include <mutex>

#include "acquisition/Core.h"
#include "core/ActionErrors.h"
#include "core/EventNotifier.h"
#include "foundation/Catalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "gui/content/Journal.h"
#include "platform/Crashes.h"
#include "platform/Priority.h"

namespace {

constexpr int traceId = 12401;
enum Trace { Entering = 1, Creating = 2, Created = 21, Deleting = 3 };
constexpr TraceNames names[] = {{traceId,
                                 "TarnWinWorkerThread",
                                 {{Entering, "Entry()"},
                                  {Creating, "CreateCore()"},
                                  {Created, "CreateCore() -- end"},
                                  {Deleting, "DeleteCore()"}}}};
constexpr struct {
  ErrorRow noLogger{1240100, Root,
                    "TarnWinWorkerThread::Entry() Error  \n\t Failed to create ZLogger instance. "
                    "(TARNWINWORKERTHREAD_WORKER_FAILED)"};
  ErrorRow noEventHandler{
      1240104, Root,
      "TarnWinWorkerThread::Entry() Error  \n\t Failed to create event handler. (TARNWINWORKERTHREAD_EVENTHANDLER)"};
  ErrorRow noCore{
      1240106, Root,
      "TarnWinWorkerThread::CreateCore() Error  \n\t Failed to create ZCore instance. (TARNWINWORKERTHREAD_CORE)"};
} error;

constexpr std::int64_t longestWait_ms = 10, longestTurn_ms = 5000;
constexpr std::int64_t shortestLife_ms = 1000;  // of a core; after a shorter one the next core waits a little

void Pause(const std::stop_token& stop, std::int64_t duration_ms) {
  std::mutex mutex;
  std::unique_lock lock(mutex);
  // The condition is never true, so a stray wake-up does not end the pause; only the time or a
  // stop request does.
  std::condition_variable_any().wait_for(lock, stop, std::chrono::milliseconds(duration_ms), [] { return false; });
}

}  // namespace

// Without extern, a constant at namespace scope could not be seen from other files.
extern const Catalogue workerThreadCatalogue{error, names};

namespace tarn {

// The thread is the last member, so that all it uses exists before Entry begins to run.
TarnWinWorkerThread::TarnWinWorkerThread(std::string applicationName, DeviceMakers makers, PostNotice post)
    : m_applicationName(std::move(applicationName)),
      m_makers(std::move(makers)),
      m_post(std::move(post)),
      m_observer(m_post),
      m_thread([this](const std::stop_token& stop) { Entry(stop); }) {
  LogConstruction(traceId, this);
}

TarnWinWorkerThread::~TarnWinWorkerThread() {
  m_thread.request_stop();
  // Joined here and not left to the member's own destructor, so that the destruction is logged
  // after the thread has ended.
  m_thread.join();
  LogDestruction(traceId, this);
}

void TarnWinWorkerThread::Entry(const std::stop_token& stop) {
  platform::ProvideCrashStack();
  ZLogger::RegisterThreadName("worker thread");
  LogTrace(traceId, Entering, this);
  if (CreateCore()) {
    m_post({Notice::CoreCreationFailed, GetErrorHandler().GetErrorCodeList(-1)});
  } else {
    m_post({Notice::CoreCreated});
    if (const std::error_code refused = platform::RaiseThreadPriority(longestTurn_ms))
      gui::Journal("No real-time priority", refused.message() + ". Values can be late while other programs are busy.");
  }
  while (m_core && !stop.stop_requested()) Step(stop);
  DeleteCore();
}

int TarnWinWorkerThread::CreateCore() {
  LogTrace(traceId, Creating, this);
  // Started before the core is made, so the age includes the time its creation takes.
  m_coreAge.Start();
  try {
    m_core = std::make_unique<ZCore>(m_applicationName, m_makers, GetServerSettings());
  } catch (const std::exception&) {
    return Raise(error.noCore, this);
  }
  ZLogger::RegisterObjectName(m_core.get(), "the ZCore");
  ZCoreEventNotifier::GetInstance().Subscribe(m_observer, true);
  // Cleared only after subscribing: what reaches the observer during Subscribe still counts as
  // coming from the creation.
  m_observer.ClearReplayFlag();
  LogTrace(traceId, Created, this);
  return 0;
}

void TarnWinWorkerThread::Step(const std::stop_token& stop) {
  m_core->WaitForEvents(longestWait_ms);
  if (!m_core->Go()) return;
  // The root error tells a shutdown that a client asked for from a fault.
  if (GetErrorHandler().GetRootError() == actionError.shutdownCommanded) {
    DeleteCore();
    m_post({Notice::RemoteShutdown});
  } else {
    PostEvent<ZCoreFatalFaultEvent>();  // clients hear of it before their connections close
    RestartCore(stop);
  }
}

void TarnWinWorkerThread::RestartCore(const std::stop_token& stop) {
  m_post({Notice::CoreRestarting});
  DeleteCore();
  // After a core that lasted 300 ms the thread waits a full second, after one that lasted 5 s not
  // at all. This keeps a core that fails at once from being recreated without a break.
  if (m_coreAge.GetElapsedMilliseconds() < shortestLife_ms) Pause(stop, shortestLife_ms);
  m_post({CreateCore() ? Notice::CoreRestartFailed : Notice::CoreRestarted});
}

// The devices are brought to rest first, as far as they allow it. With the core, its events and their subscribers are
// forgotten.
void TarnWinWorkerThread::DeleteCore() {
  // Entry calls this after its loop, when Step may have deleted the core already.
  if (!m_core) return;
  LogTrace(traceId, Deleting, this);
  m_core->Kill();
  m_core.reset();
  ZCoreEventNotifier::DestroyInstance();
}

}  // namespace tarn
