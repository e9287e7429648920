/*
 * Runs the worker thread with a core and a driver steered by the test, and checks which notices
 * follow one another when the core is created, fails, restarts or is shut down. An Act reaches the
 * core through Puppet, whose Poll calls it on the core's thread. Notices travel back through a
 * locked queue, from which the test takes them one by one. Each test creates its Notices before
 * the worker, so that the queue outlives the worker that posts to it.
 */
#include "apps/tarn/WorkerThread.h"

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>

#include "apps/tarn/Devices.h"
#include "core/HardwareEvent.h"
#include "devices/Drivers.h"
#include "peers/TarnClient.h"

namespace {

using tarn::Notice;

// What the application would hear, in order, but for the faults behind it.
class Notices {
 public:
  tarn::PostNotice Post() {
    return [this](Notice notice) {
      if (notice.kind == Notice::ToleratedFault) return;
      const std::lock_guard lock(m_mutex);
      m_queue.push_back(std::move(notice));
      m_hasArrived.notify_one();
    };
  }
  Notice Next() {
    std::unique_lock lock(m_mutex);
    // The condition also covers a notice that arrived before the wait began. After 20 seconds the
    // test is marked as failed and a notice is made up, so that the caller goes on instead of
    // hanging; the failure counts even where CoreCreated was expected.
    if (!m_hasArrived.wait_for(lock, std::chrono::seconds(20), [this] { return !m_queue.empty(); })) {
      ADD_FAILURE() << "nothing more is said";
      return {Notice::CoreCreated, "none"};
    }
    Notice notice = std::move(m_queue.front());
    m_queue.pop_front();
    return notice;
  }

 private:
  std::mutex m_mutex;
  std::condition_variable m_hasArrived;
  std::deque<Notice> m_queue;
};

using Act = std::function<void(ZActionQueue&, ZCoreCommands&, ZActionCallback*)>;

// Does what the test wants on the core's thread, in each of its passes.
class Puppet : public SimpleDriver<ZControlDevice> {
 public:
  Puppet(const DeviceContext& context, Act act)
      : SimpleDriver("Puppet", context.actionQueue, context.core), m_act(std::move(act)) {}

 protected:
  // The act returns nothing; the comma operator runs it and then gives Poll its result of 0.
  int Poll(SimpleState) override { return m_act(m_theActionQueue, m_theCore, this), 0; }
  int ActionCallback(const ZAction&, int) override { return 7; }  // the core cannot go on

 private:
  const Act m_act;
};

// Its ports open some time after the core is there.
void WaitForServer() {
  // Each round tries a new connection and drops it at once. Running out of time is not reported
  // here, so the check that follows the call has to notice it.
  const ZStopwatch watch;
  while (!peers::Connection(50020).IsOpen() && watch.GetElapsedMilliseconds() < 20000) SleepMilliseconds(1);
}

DeviceMakers WithPuppet(Act act) {
  DeviceMakers makers = tarn::MakeDeviceMakers();
  // The maker keeps its own copy of the act, because it is called again when the worker builds a
  // new core. Whatever the act refers to must therefore outlive the worker.
  makers.control.push_back([=](const DeviceContext& context) { return std::make_unique<Puppet>(context, act); });
  return makers;
}

}  // namespace

TEST(WorkerThread, BuildsACoreThatHasFailedForGoodAnewAndClientsFindItAgain) {
  // Set by the test and read on the core's thread, hence atomic. They stand before the worker
  // because the act holds references to them.
  std::atomic<bool> isToFail = false, isToShowNetwork = false;
  const auto act = [&](ZActionQueue& queue, ZCoreCommands& core, ZActionCallback* callback) {
    // Taking the request back in the same step makes it work once. Otherwise the new core would be
    // disabled in its first pass too.
    if (isToFail.exchange(false)) ZGlobalActionDisable(queue, callback, core).Initiate();
    if (isToShowNetwork.exchange(false))
      PostEvent<ZCoreDeviceHardwareConfigurationChangeEvent>("Z-Network driver", "<Configuration/>");
  };
  Notices notices;
  const tarn::TarnWinWorkerThread worker("Tarn", WithPuppet(act), notices.Post());
  EXPECT_EQ(notices.Next().kind, Notice::CoreCreated);
  WaitForServer();
  // Stays connected to the first core, so that its closed connection can show below that the old
  // server has gone.
  peers::TarnClient before;
  EXPECT_TRUE(before.IsAdmitted());

  isToFail = true;
  EXPECT_EQ(notices.Next().kind, Notice::CoreRestarting);
  EXPECT_EQ(notices.Next().kind, Notice::CoreRestarted);
  EXPECT_TRUE(before.GetCommandConnection().IsClosed());
  WaitForServer();
  EXPECT_TRUE(peers::TarnClient().IsAdmitted());
  isToShowNetwork = true;
  EXPECT_EQ(notices.Next().kind, Notice::NetworkCounts) << "it is watched as the first one was";
}

TEST(WorkerThread, EndsWithItsCoreWhenAClientShutsItDown) {
  const auto shutDown = [](ZActionQueue& queue, ZCoreCommands& core, ZActionCallback* callback) {
    // The shutdown is requested from the first pass on, yet CoreCreated must still be heard before
    // RemoteShutdown.
    ZGlobalActionShutdown(queue, callback, core).Initiate();
  };
  Notices notices;
  const tarn::TarnWinWorkerThread worker("Tarn", WithPuppet(shutDown), notices.Post());
  EXPECT_EQ(notices.Next().kind, Notice::CoreCreated);
  EXPECT_EQ(notices.Next().kind, Notice::RemoteShutdown);
}

TEST(WorkerThread, SaysWhyThereIsNoCore) {
  DeviceMakers makers;
  // The only maker throws while the core is being built. The worker has to catch this and tell it
  // as a notice whose text is the error code.
  makers.control.push_back([](const DeviceContext&) -> std::unique_ptr<ZControlDevice> { throw std::bad_alloc(); });
  Notices notices;
  const tarn::TarnWinWorkerThread worker("Tarn", makers, notices.Post());
  EXPECT_EQ(notices.Next(), (Notice{Notice::CoreCreationFailed, "1240106"}));
}
