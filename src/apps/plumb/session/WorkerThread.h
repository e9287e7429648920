#pragma once

#include <atomic>
#include <stop_token>
#include <thread>

#include "apps/plumb/session/Listener.h"

namespace plumb {

// Names the file with the messages for errors and alarms. Each thread loads it for itself, or it would get the messages
// of the server, which has none for alarms.
inline constexpr char messageMapConfiguration[] = "../settings/PlumbErrorMap.cfg";

// The one thread on which the session lives, from its construction until the object is destroyed. Destroying it
// waits for the pass under way, which can take more than five seconds. The listener has to last until then.
//
//   PlumbTreeViewDataHolder tree;
//   ZCameraMeasurementDataList records;
//   ZPlumbListener listener({100, "127.0.0.1", "255.255.255.0"}, tree, records, {translate, post});
//   ZPlumbWorkerThread worker(listener);
class ZPlumbWorkerThread {
 public:
  explicit ZPlumbWorkerThread(ZPlumbListener& listener);

  // For any thread; they return at once.
  void RequestStop() { m_stopRequested = true; }  // Notice::WorkerStopped follows
  void ShutDownTarn() { m_listener.RequestTarnShutdown(); }
  void RequestTarnLogDump() { m_listener.RequestTarnLogDump(); }

 private:
  void Entry(const std::stop_token& destruction);

  ZPlumbListener& m_listener;
  std::atomic<bool> m_stopRequested = false;
  std::jthread m_thread;
};

}  // namespace plumb
