/*
 * Runs a whole core inside a test, on the test's own thread, against simulated cameras and an
 * optional sync server. The makers handed to the core build its drivers and leave plain pointers
 * to them in the rig, through which a test queues commands and reads what was output. A test
 * drives the core itself: Until alternates Go with a short wait, while core events fill the
 * configuration and fault texts that its conditions look at. Measure goes the usual way of
 * initialise, arm and start, and checks the state in between.
 */
#pragma once

#include <map>

#include "acquisition/CoreRig.h"
#include "core/HardwareEvent.h"
#include "devices/SimulatedInputDevice.h"
#include "mirel/Documents.h"
#include "mirel/device/InputDevice.h"
#include "peers/mirel/Cameras.h"
#include "peers/mirel/SyncServer.h"
#include "peers/mirel/World.h"

namespace sim = peers::mirel;
using Identities = std::vector<sim::CameraIdentity>;

// Stands where the clients' output device does, and keeps all values.
class Recorder : public OutputDriver {
 public:
  Recorder() : OutputDriver("Tarn output driver") {}

  int DefineImplicitOutputChannel(int group, int channel, ZValueType type) override {
    implicit[channel] = {group, type};
    return 0;
  }
  int GetValueDataType(int channel, ZValueType& type) const override {
    using enum ZValueType;
    // A negative channel must have been defined before, since at() throws for an unknown one. Of
    // the others, 0 is the time, odd ones are poses and even ones scalars: 3 is a pose, 4 a
    // scalar.
    type = channel < 0 ? implicit.at(channel).second : channel == 0 ? Time : channel % 2 ? Pose : Scalar;
    return 0;
  }
  int SendValue(int channel, const ZValue* value) override {
    // An empty optional equals no channel. It is reset before the failure is returned, so the
    // refused value is lost but the next one on that channel is kept.
    if (refusesOnce == channel) return refusesOnce.reset(), Raise(1, this);
    values[channel].push_back(value->Clone());
    return 0;
  }

  std::map<int, std::pair<int, ZValueType>> implicit;
  std::map<int, std::vector<std::unique_ptr<ZValue>>> values;
  std::optional<int> refusesOnce;
};

class SlowDevice : public TestInputDevice {
 public:
  explicit SlowDevice(ZSocketSet& sockets) : TestInputDevice(std::chrono::milliseconds(10)), m_sockets(sockets) {}
  int stop_ms = 0;  // how long a Stop takes

 private:
  // Stretches only the step from Measuring to Armed, and reads the sockets ahead all the while.
  // With stop_ms at 0 the loop body does not run.
  int Transit(InputState from, InputState to) override {
    const bool isStop = from == InputState::Measuring && to == InputState::Armed;
    for (const ZStopwatch watch; isStop && watch.GetElapsedMilliseconds() < stop_ms; SleepMilliseconds(10))
      m_sockets.ReadAhead();
    return TestInputDevice::Transit(from, to);
  }

  ZSocketSet& m_sockets;
};

// Writes down what the RL controller would be told.
struct Controller : ZInputIODriverInterface {
  int Note(const std::string& what) { return notes += what + ";", 0; }
  int OnCameraConnected(std::int32_t connector) override { return Note("connected " + std::to_string(connector)); }
  int OnCameraFailed(std::int32_t connector) override { return Note("failed " + std::to_string(connector)); }
  int OnCameraRemoved(std::int32_t connector) override { return Note("removed " + std::to_string(connector)); }
  int OnCamerasReset() override { return Note("reset"); }
  int OnInternalClock() override { return Note("internal clock"); }
  int OnExternalClock() override { return Note("external clock"); }
  int OnInternalOnOff() override { return Note("internal on/off"); }
  int OnExternalOnOff() override { return Note("external on/off"); }
  std::string notes;
};

inline bool Contains(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

// A core with the Mirel device, run by the test's thread, and peers on threads of their own.
class MirelRig : public ZCoreEventSubscriber {
 public:
  explicit MirelRig(const Identities& identities = {{0}}, bool withSyncServer = true) : cameras(identities) {
    // Must come before the wait below, because the configuration that Lists searches arrives
    // through OnCoreEvent.
    ZCoreEventNotifier::GetInstance().Subscribe(*this, false);
    if (withSyncServer) syncServer.emplace();
    Until([&] { return std::ranges::all_of(identities, [&](const auto& one) { return Lists(one.serialNumber); }); });
  }
  ~MirelRig() override {
    // The core is stopped while the rig still listens, so that events raised by the stop find a
    // complete subscriber.
    core.Kill();
    ZCoreEventNotifier::GetInstance().Unsubscribe(*this);
  }

  int OnCoreEvent(const ZCoreEvent& event) override {
    if (const auto* change = dynamic_cast<const ZCoreDeviceHardwareConfigurationChangeEvent*>(&event))
      configuration = change->GetConfiguration();
    // Adds one line per fault, the class name before the codes, such as "ZCoreIgnoredFaultEvent
    // 220003"; tests compare this text or its beginning.
    if (const auto* fault = dynamic_cast<const ZCoreFaultEvent*>(&event))
      faults += event.GetClassName() + (" " + fault->GetErrorCodes()) + "\n";
    return 0;
  }
  // The brackets make it match a whole element text, so that "MRL-1" is not found in "MRL-10".
  bool Lists(const std::string& camera) const { return Contains(configuration, ">" + camera + "<"); }

  void Until(const std::function<bool()>& condition) {
    for (const ZStopwatch watch; !condition(); core.WaitForEvents(10)) {
      // A failed assertion leaves only this function, not the test: the caller goes on after 30
      // seconds with the condition unmet.
      ASSERT_LT(watch.GetElapsedMilliseconds(), 30000) << core.GetStateName() << "\n" << faults;
      ASSERT_EQ(core.Go(), 0);
    }
  }
  void AwaitRows(std::size_t more) {
    // The goal is fixed once, when the lambda is made: with 5 rows present and 3 more asked for,
    // it waits for 8.
    Until([&, wanted = Rows() + more] { return Rows() >= wanted; });
  }
  std::size_t Rows() { return recorder->values[0].size(); }

  std::string Initialise(std::string document) {  // answers it as it comes back
    EXPECT_EQ(core.InitialiseActivate(document, 0), 0);
    return document;
  }
  void Do(std::initializer_list<Commander::Command> commands) {
    // All commands are queued before the single Go, which is expected to carry out the whole
    // sequence.
    for (const auto command : commands) commander->Queue(command);
    EXPECT_EQ(core.Go(), 0);
  }
  void Measure(const MirelSetup& setup) {
    Initialise(setup.Document());
    ASSERT_EQ(core.GetStateName(), "READY") << faults;
    Do({Commander::Arm, Commander::Start});
    ASSERT_EQ(core.GetStateName(), "MEASURING") << faults;
  }

  std::optional<sim::SyncServer> syncServer;
  sim::Cameras cameras;
  const std::shared_ptr<Controller> controller = std::make_shared<Controller>();
  std::string configuration, faults;
  ZMirelInputDevice* device = nullptr;
  SlowDevice* slowDevice = nullptr;
  Recorder* recorder = nullptr;
  Commander* commander = nullptr;
  // Stays the last member: the pointers its makers write to need their null values first, and it
  // is destroyed before the controller, the cameras and the server.
  ZCore core{"Tarn for tests", MakeDevices(), {}};

 private:
  template <class T>
  static std::unique_ptr<T> Remember(std::unique_ptr<T> made, T*& place) {
    // Ownership moves on to the core, so the pointer kept here is valid only as long as the core
    // keeps the object.
    place = made.get();
    return made;
  }
  DeviceMakers MakeDevices() {
    using Context = const DeviceContext&;
    DeviceMakers makers;
    makers.input.push_back([this](Context context) {
      return Remember(std::make_unique<ZMirelInputDevice>(controller, context.socketSet), device);
    });
    makers.input.push_back(
        [this](Context context) { return Remember(std::make_unique<SlowDevice>(context.socketSet), slowDevice); });
    makers.output.push_back([this](Context) { return Remember(std::make_unique<Recorder>(), recorder); });
    makers.control.push_back([this](Context context) {
      return Remember(std::make_unique<Commander>("Tarn control driver", context.actionQueue, context.core), commander);
    });
    return makers;
  }
};
