/*
 * Runs a client against the installed server while simulated controllers send it cycles, and turns
 * what arrives into text for comparison. Each marker carries its cycle and controller number as
 * coordinates; TextOf reads them back, so a row shows which measurements were put together. Count
 * needs the controllers that Play makes.
 */
#include "NetworkRig.h"

#include <cmath>

namespace {

std::string TextOf(const OstraClient::Row& row) {
  constexpr int invisible = 22222;
  std::string number, senders;
  for (const auto& [position, status] : std::span(row).subspan(1)) {
    const std::string its = std::to_string(std::lround(position[0]));
    // Cameras that agree give one number, as in "7:1,2"; cycles 7 and 8 in one row give "7 and
    // 8:1,2". With nothing visible the number stays empty, as in ":-,-".
    if (status < invisible && its != number) number += (number.empty() ? "" : " and ") + its;
    senders += (senders.empty() ? "" : ",") + (status < invisible ? std::to_string(std::lround(position[1])) : "-");
  }
  return number + ":" + senders;
}

}  // namespace

std::vector<std::string> Rows(int first, int count, const std::string& senders) {
  std::vector<std::string> rows;
  // The number wraps after 65535: Rows(65535, 2, "1") gives 65535:1 and 0:1.
  for (int i = 0; i < count; ++i) rows.push_back(std::to_string((first + i) % 65536) + ":" + senders);
  return rows;
}

void CameraNetworkTest::SetUp() {
  ASSERT_TRUE(server.Says("Initialisation complete.")) << server.GetOutput();
  Connect();
}

void CameraNetworkTest::Play(peers::ControllerOptions options) {
  options.hasClock = false;
  // The caller's shape is captured before this one replaces it, and runs last, so it can still
  // change the marker set here.
  options.shape = [further = options.shape](int controller, peers::Cycle& cycle) {
    cycle.markers[0] = {static_cast<double>(cycle.number), static_cast<double>(controller), -2000};
    if (further) further(controller, cycle);
  };
  controllers.emplace(options);
  PollUntil([&] { return controllers->AreAllIn(peers::Controller::Idle); });
}

void CameraNetworkTest::Measure(std::vector<int> cameras) {
  OstraClient::Measure(OstraDocument{.cameras = std::move(cameras), .markers = 1}.Text(), {0});
}

void CameraNetworkTest::Start() {
  ASSERT_EQ(ResultOf(run.QueueInputStart(this)), 0);
  WaitFor(TarnState::Measuring);
}

void CameraNetworkTest::Stop() {
  ASSERT_EQ(ResultOf(run.QueueInputStop(this)), 0);
  WaitFor(TarnState::Armed);
}

void CameraNetworkTest::Disable() {
  ASSERT_EQ(ResultOf(run.QueueInputDisarm(this)), 0);
  ASSERT_EQ(ResultOf(tarn.QueueDisable(this)), 0);
}

std::vector<std::string> CameraNetworkTest::Count(int cycles, std::size_t expected) {
  // Cleared before the cycles go out, so that no row of this count is lost.
  rows.clear();
  controllers->SendCycles(cycles);
  WaitForRows(expected);
  std::vector<std::string> texts;
  std::ranges::transform(rows[0], std::back_inserter(texts), TextOf);
  return texts;
}

std::string CameraNetworkTest::Describe() {
  EXPECT_EQ(ResultOf(tarn.QueueDescribe(this)), 0);
  return document;
}

void CameraNetworkTest::OnEventNotification(const ZCoreEvent& event) {
  OstraClient::OnEventNotification(event);
  constexpr char noMirelClock[] = "220003";  // the other line of cameras is not played here
  const auto* const fault = dynamic_cast<const ZCoreIgnoredFaultEvent*>(&event);
  if (fault && fault->GetErrorCodes() != noMirelClock) faults.push_back(fault->GetErrorCodes());
}
