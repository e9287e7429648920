#pragma once

#include <memory>
#include <stop_token>
#include <string>
#include <thread>

#include "apps/tarn/Notice.h"
#include "apps/tarn/Observer.h"
#include "devices/DeviceMakers.h"
#include "foundation/Stopwatch.h"

class ZCore;

namespace tarn {

// The one thread on which the acquisition lives. It starts with this object, and the destructor waits for its end. A
// core that fails for good is replaced by a new one. When a client shuts the core down, the thread ends by itself.
class TarnWinWorkerThread {
 public:
  TarnWinWorkerThread(std::string applicationName, DeviceMakers makers, PostNotice post);
  ~TarnWinWorkerThread();
  TarnWinWorkerThread(const TarnWinWorkerThread&) = delete;
  TarnWinWorkerThread& operator=(const TarnWinWorkerThread&) = delete;

 private:
  void Entry(const std::stop_token& stop);
  int CreateCore();
  void Step(const std::stop_token& stop);
  void RestartCore(const std::stop_token& stop);
  void DeleteCore();

  const std::string m_applicationName;
  const DeviceMakers m_makers;
  const PostNotice m_post;
  std::unique_ptr<ZCore> m_core;
  ZStopwatch m_coreAge;
  TarnWinObserver m_observer;
  std::jthread m_thread;
};

}  // namespace tarn
