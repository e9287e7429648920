/*
 * Gives device tests a real core whose surroundings are played by the test itself. The makers
 * passed to the core note the driver and the feedback device; a test then admits and plugs in a
 * service, initialises a document and sends messages. Results come back as Lines, either commands
 * read from a service's connection or events that the Hearer noted. As the test's own thread runs
 * the core, waiting has to go through Until, Next or Commands, which keep it going.
 */
#pragma once

#include <gtest/gtest.h>

#include "acquisition/Core.h"
#include "core/EventNotifier.h"
#include "core/HardwareEvent.h"
#include "devices/SimulatedInputDevice.h"
#include "peers/probe/ProbeService.h"
#include "platform/network/Sockets.h"
#include "probe/Documents.h"
#include "probe/devices/Makers.h"

using peers::ProbeService;
using Lines = std::vector<std::string>;

// What clients would hear, from before the core is built.
struct Hearer : ZCoreEventSubscriber {
  Hearer() { ZCoreEventNotifier::GetInstance().Subscribe(*this, false); }
  ~Hearer() override { ZCoreEventNotifier::GetInstance().Unsubscribe(*this); }
  int OnCoreEvent(const ZCoreEvent& event) override {
    if (const auto* change = dynamic_cast<const ZCoreDeviceHardwareConfigurationChangeEvent*>(&event))
      configurations.push_back(change->GetConfiguration());
    if (const auto* alarm = dynamic_cast<const ZCoreDeviceHardwareAlarmEvent*>(&event)) {
      EXPECT_EQ(alarm->GetDeviceName(), "Probe feedback driver");
      // Serial number and sensor share one place, so a broken LED reads 130805 WPX-1 2,5 and a
      // temperature alarm 130801 1 with a blank at its end.
      alarms.push_back(std::to_string(alarm->GetAlarmCode()) + " " + alarm->GetParameter("SerialNumber") +
                       alarm->GetParameter("Sensor") + " " + alarm->GetParameter("BrokenLeds"));
    }
    if (const auto* fault = dynamic_cast<const ZCoreFaultEvent*>(&event))
      faults.push_back(event.GetClassName() + (" " + fault->GetErrorCodes()));
    return 0;
  }
  Lines configurations, alarms, faults;
};

// A core with the probe's devices, run by the test's thread, which also plays the services and the configuration
// network.
class ProbeRig : public Hearer {
 public:
  ~ProbeRig() override { core.Kill(); }

  int Register(const std::string& serialNumber) {
    ZSystemInfoProbe registration;
    registration.probeSerialNumber = serialNumber;
    registration.ipAddress = "10.1.2.3";
    return driver ? driver->AddProbe(registration) : -1;
  }
  void Admit(ProbeService& service) {
    ASSERT_TRUE(service.Connect());
    ASSERT_EQ(Register(service.GetSerialNumber()), 0);
  }
  void Join(ProbeService& service) {
    Admit(service);
    service.Request(service.GetSerialNumber());
    service.PlugIn();
    ASSERT_EQ(Commands(service).size(), 1u);
  }
  std::string Initialise(std::string document = ProbeDocument()) {  // answers it as it comes back
    EXPECT_EQ(core.InitialiseActivate(document, 0), 0);
    return document;
  }

  // Asks first, and runs the core by one Go between two questions. After 40000 ms the assertion
  // fails, but it leaves just this method: the caller goes on as if the condition held.
  void Until(const std::function<bool()>& condition) {
    for (const ZStopwatch watch; !condition(); core.WaitForEvents(10)) {
      ASSERT_LT(watch.GetElapsedMilliseconds(), 40000);
      ASSERT_EQ(core.Go(), 0);
    }
  }
  std::string Next(ProbeService& service) {  // empty when it is closed
    Until([&] { return platform::WaitUntilReadable(service.GetConnection().GetSocket(), 0) != 0; });
    return service.Receive();
  }
  // All that comes of what has been done so far. Lifeticks are answered at once, commands follow at the end of a pass.
  Lines Commands(ProbeService& service) {
    Lines commands;
    // One round would miss commands: the first lifetick is answered before the pass sends them, so
    // they lie behind that answer and are read while waiting for the second.
    for (int round = 0; round < 2; ++round) {
      service.Send(ProbeService::GetLifetick);
      for (std::string next; (next = Next(service)) != "lifetick"; commands.push_back(next)) {
        if (next.empty()) return commands.push_back("closed"), commands;
      }
    }
    return commands;
  }

  ZProbeDriver* driver = nullptr;
  ZFeedbackDevice* feedback = nullptr;
  // Declared after the two pointers, because the makers write to them: were the core built first,
  // their null initialisers could wipe out what a maker had noted.
  ZCore core{"Tarn for tests", MakeDevices(), {}};

 private:
  DeviceMakers MakeDevices() {
    DeviceMakers makers;
    makers.input.push_back([](const DeviceContext&) { return std::make_unique<TestInputDevice>(); });
    const auto getDriver = AddProbeDevices(makers);
    // The capture copies the former maker before this one replaces it, so make does not call
    // itself. The device goes on to the core, and the rig keeps plain pointers that own nothing.
    makers.feedback[0] = [this, getDriver, make = makers.feedback[0]](const DeviceContext& context) {
      auto device = make(context);
      feedback = device.get();
      driver = getDriver(context).get();
      return device;
    };
    return makers;
  }
};

// With WPX-1 connected and initialised.
struct Probe : testing::Test, ProbeRig {
  void SetUp() override {
    Join(service);
    Initialise();
    ASSERT_EQ(core.GetStateName(), "READY") << testing::PrintToString(faults);
    ASSERT_EQ(Commands(service), Lines{settingsInWords});
  }
  ProbeService service{"WPX-1"};
};
