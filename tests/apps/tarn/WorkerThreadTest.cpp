#include "apps/tarn/WorkerThread.h"

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>

#include "core/HardwareEvent.h"
#include "devices/Drivers.h"

namespace {

using tarn::Notice;

// What the application would hear, in order.
class Notices {
 public:
  tarn::PostNotice Post() {
    return [this](Notice notice) {
      const std::lock_guard lock(m_mutex);
      m_queue.push_back(std::move(notice));
      m_hasArrived.notify_one();
    };
  }
  Notice Next() {
    std::unique_lock lock(m_mutex);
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

// Does what the test wants on the core's thread, once.
class Puppet : public SimpleDriver<ZControlDevice> {
 public:
  using Act = std::function<void(ZActionQueue&, ZCoreCommands&, ZActionCallback*)>;

  Puppet(const DeviceContext& context, Act act)
      : SimpleDriver("Puppet", context.actionQueue, context.core), m_act(std::move(act)) {}

 protected:
  int Poll(SimpleState) override {
    if (m_act) std::exchange(m_act, nullptr)(m_theActionQueue, m_theCore, this);
    return 0;
  }
  int ActionCallback(const ZAction&, int) override { return 7; }  // the core cannot go on

 private:
  Act m_act;
};

DeviceMakers Puppets(std::function<Puppet::Act()> nextAct) {
  DeviceMakers makers;
  makers.control.push_back([=](const DeviceContext& context) { return std::make_unique<Puppet>(context, nextAct()); });
  return makers;
}

}  // namespace

TEST(WorkerThread, BuildsACoreThatHasFailedForGoodAnewAndGoesOnWatchingIt) {
  const auto fail = [](ZActionQueue& queue, ZCoreCommands& core, ZActionCallback* callback) {
    ZGlobalActionDisable(queue, callback, core).Initiate();
  };
  const auto showNetwork = [](auto&&...) {
    PostEvent<ZCoreDeviceHardwareConfigurationChangeEvent>("Z-Network driver", "<Configuration/>");
  };
  Notices notices;
  int cores = 0;
  const auto nextAct = [&] { return ++cores == 1 ? Puppet::Act(fail) : Puppet::Act(showNetwork); };
  const tarn::TarnWinWorkerThread worker("Tarn", Puppets(nextAct), notices.Post());
  for (const Notice::Kind kind :
       {Notice::CoreCreated, Notice::CoreRestarting, Notice::CoreRestarted, Notice::NetworkCounts}) {
    ASSERT_EQ(notices.Next().kind, kind);
  }
}

TEST(WorkerThread, EndsWithItsCoreWhenAClientShutsItDown) {
  const auto shutDown = [](ZActionQueue& queue, ZCoreCommands& core, ZActionCallback* callback) {
    ZGlobalActionShutdown(queue, callback, core).Initiate();
  };
  Notices notices;
  const tarn::TarnWinWorkerThread worker("Tarn", Puppets([&] { return shutDown; }), notices.Post());
  EXPECT_EQ(notices.Next().kind, Notice::CoreCreated);
  EXPECT_EQ(notices.Next().kind, Notice::RemoteShutdown);
}

TEST(WorkerThread, SaysWhyThereIsNoCore) {
  const auto throwing = []() -> Puppet::Act { throw std::runtime_error("no memory"); };
  Notices notices;
  const tarn::TarnWinWorkerThread worker("Tarn", Puppets(throwing), notices.Post());
  EXPECT_EQ(notices.Next(), (Notice{Notice::CoreCreationFailed, "1240106"}));
}
