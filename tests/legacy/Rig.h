#pragma once

#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"
#include "legacy/ProxyObserver.h"
#include "peers/legacy/Driver.h"
#include "support/Screen.h"

namespace legacy {

using support::Eventually;

inline std::string Codes() { return GetErrorHandler().GetErrorCodeList(-1); }

// Writes down what the nodes of a tree say, as "104 Port 1-3".
struct Diary : ZAnyObject {
  int Update(ZAnyObject* subject) override {
    lines.push_back(std::to_string(subject->HasChanged()) + " " + static_cast<ZOstraNodeData*>(subject)->GetName());
    return 0;
  }
  std::vector<std::string> Take() { return std::exchange(lines, {}); }
  std::vector<std::string> lines;
};

inline ZOstraCycleSettings CycleSettingsWith(std::array<std::uint16_t, 5> markers, std::uint16_t things = 16 | 4) {
  ZOstraCycleSettings settings;
  settings.pulsesToSendToStroberPort = markers;
  settings.thingsToObserve = things;
  settings.cyclePeriod = 2000;
  return settings;
}

// Marker n stands at (n, the number of the cycle, -2000).
inline void Number(peers::Cycle& cycle) {
  for (double n = 0; peers::Point & marker : cycle.markers) marker = {n++, static_cast<double>(cycle.number), -2000};
}

// A proxy with its tree, registered with a simulated driver.
class ProxyTest : public testing::Test {
 protected:
  void SetUp() override { Register(); }

  // Without the two seconds in which further drivers could answer.
  void Register() {
    ASSERT_EQ(m_proxy.GetSearch().Begin(), 0);
    ASSERT_TRUE(
        Eventually([&] { return m_proxy.GetSearch().IsOver() || !m_proxy.GetSearch().GetLastAnswerer().empty(); }));
    ASSERT_EQ(m_proxy.FinishRegistration(""), 0) << Codes();
  }

  void Initialise(const ZOstraCycleSettings& settings) {
    const ZOstraCameraSettings camera;
    ASSERT_EQ(m_proxy.InitialiseDriver(&settings, &camera), 0) << Codes();
    ASSERT_EQ(m_proxy.Initialise(), 0) << Codes();
  }

  std::string AwaitFailure() {
    return Eventually([&] { return m_proxy.ReactToAllPendingEvents() != 0; }) ? Codes() : "none";
  }

  ZOstraControllerData& Controller(int position = 0) { return *m_root.GetControllers().At(position); }

  std::optional<peers::Driver> m_driver{peers::DriverOptions{.shape = Number}};
  ZOstraNetworkData m_root;
  ZOstraDriverProxy m_proxy{""};
  ZOstraDriverProxyObserver m_observer{m_root, m_proxy};
};

}  // namespace legacy
