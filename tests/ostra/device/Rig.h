#pragma once

#include <map>

#include "client/ClientProgram.h"
#include "ostra/device/Document.h"
#include "peers/ostra/Controllers.h"
#include "support/CameraNetwork.h"

// A client that keeps all that it receives of the groups 0 to -3.
class OstraClient : public ClientProgram {
 public:
  struct Value {
    peers::Point point;  // or a number, and zeros
    int status;
  };
  using Row = std::vector<Value>;

  void OnCycle(int group, CycleValues values) override {
    Row& row = rows[group].emplace_back();
    for (const auto& value : values) {
      row.push_back({{value->GetValue()}, value->GetStatus()});
      if (const auto* point = ValueAs<ZValue3D>(value.get())) std::copy_n(point->data(), 3, row.back().point.data());
    }
  }

  void Connect() {
    for (int attempt = 0; attempt < 10 && tarn.ConnectToTarn(); ++attempt) continue;  // the server is still starting
    ASSERT_EQ(tarn.RegisterEventNotificationHandler(this), 0);
    ASSERT_EQ(tarn.SubscribeToNotifications(true, 2000), 0);
  }
  void OnEventNotification(const ZCoreEvent& event) override {
    ClientProgram::OnEventNotification(event);
    const bool isFault =
        event.IsKindOf(ZCoreInterfaceFaultEvent::classId) || event.IsKindOf(ZCoreCoreFaultEvent::classId);
    if (isFault && !m_firstFault) m_firstFault = dynamic_cast<const ZCoreFaultEvent&>(event).GetErrors().GetRootError();
  }
  // Answers the root of the failure, from which the server has been resumed.
  int Initialise(const std::string& text) {
    m_firstFault = 0;
    if (!ResultOf(tarn.QueueInitialise(text, this))) return 0;
    PollUntil([&] { return m_firstFault != 0; });
    EXPECT_EQ(ResultOf(tarn.QueueResume(this)), 0);
    return m_firstFault;
  }
  void Measure(const std::string& text, std::initializer_list<int> groups = {0, -1, -2, -3}) {
    ASSERT_EQ(Initialise(text), 0);
    ASSERT_EQ(tarn.CreateMeasurementHandle(run), 0);
    for (const int group : groups) {
      ASSERT_EQ(run.RegisterCycleHandler(group, this), 0);
      ASSERT_EQ(run.SubscribeToOutputChannelGroup(group), 0);
    }
    ArmAndStart();
  }
  void ArmAndStart() {
    ASSERT_EQ(ResultOf(run.QueueInputArm(this)), 0);
    ASSERT_EQ(ResultOf(run.QueueInputStart(this)), 0);
    WaitFor(TarnState::Measuring);
  }
  void WaitFor(TarnState state) {
    PollUntil([&] { return tarn.GetServerState() == state; });
  }
  void WaitForRows(std::size_t count, int group = 0) {
    PollUntil([&] { return rows[group].size() >= count; });
  }
  std::ptrdiff_t CountEvents(const std::string& text) const {
    return std::ranges::count_if(events, [&](const std::string& event) { return event.find(text) != event.npos; });
  }

  std::map<int, std::vector<Row>> rows;  // by group

 private:
  int m_firstFault = 0;
};

// Ferry, simulated controllers whose cameras are attached, Tarn, and a client that is connected to it. The programs
// are the installed ones: add_dependencies(test_x Tarn Ferry).
struct OstraRig {
  using Files = std::map<std::string, std::string>;  // of the calibration path, by name

  explicit OstraRig(peers::ControllerOptions options, const Files& calibrations = {{"OSC-SIM01.grd", "NONE"}})
      : controllers(std::move(options)),
        tarn("-C " + Fill(folder, calibrations) + " " + OnDisplay(Installed("bin/Tarn"))) {
    client.Connect();
    client.PollUntil([&] { return controllers.AreAllIn(peers::Controller::Idle); });
  }

  static std::string Fill(const support::TemporaryFolder& folder, const Files& files) {
    for (const auto& [name, text] : files) folder.Write(name, text);
    return folder / "";
  }

  support::CameraNetwork network;
  support::TemporaryFolder folder;
  peers::Controllers controllers;
  Program tarn;
  OstraClient client;
};
