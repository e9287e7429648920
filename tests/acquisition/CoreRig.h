/*
 * Sets up a real core with scripted drivers for tests. The makers handed to the core build drivers
 * named A, B and C for each interface and note a plain pointer to each, through which tests upset
 * them. Commands go in by Commander, the control driver: Do initiates an action, runs one cycle of
 * the core and reads the result that came back. The rig also subscribes to core events and keeps
 * their class names.
 */
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "acquisition/Core.h"
#include "core/DocumentNamespaces.h"
#include "core/EventNotifier.h"
#include "devices/Drivers.h"
#include "devices/InitialisationMediator.h"

// Commands the measurement as a client does: through actions, whose results it keeps.
class Commander : public SimpleDriver<ZControlDevice> {
 public:
  // The values index m_actions, so their order has to match the list in Transit.
  enum Command { Arm, Start, Sample, Stop, Disarm };

  using SimpleDriver::SimpleDriver;
  // Throws while there are no actions; IsReady tells. The result arrives later, in ActionCallback.
  void Queue(Command command) { m_actions.at(command).Initiate(); }
  bool IsReady() const { return !m_actions.empty(); }
  ZActionQueue& GetQueue() { return m_theActionQueue; }

  int ActionCallback(const ZAction&, int result) override {
    results.push_back(result);
    return answer;
  }
  std::vector<int> results;
  int answer = 0;

 protected:
  int Transit(SimpleState from, SimpleState to) override {
    // Made before the base class does its part, and made anew at each transition to Initialised.
    // Nothing empties the list, so IsReady stays true once it was.
    if (to == SimpleState::Initialised) {
      auto& mediator = *ZInitialisationMediator::GetInstance();
      m_actions = {mediator.CreateInputActionArm(this), mediator.CreateInputActionStart(this),
                   mediator.CreateInputActionSample(this), mediator.CreateInputActionStop(this),
                   mediator.CreateInputActionDisarm(this)};
    }
    return SimpleDriver::Transit(from, to);
  }

 private:
  std::vector<ZAction> m_actions;
};

inline std::string InitialisationDocument(const std::string& content) {
  // The content is taken as markup and not escaped.
  return std::string("<Initialisation xmlns=\"") + initialisationNamespace + "\">" + content + "</Initialisation>";
}

// Device A is critical and the master, B takes part, C does not.
inline const std::string allSections =
    R"(<Input><InputDevice id="a"><Identity>A</Identity><Settings/><Critical/><Master/></InputDevice>)"
    R"(<InputDevice id="b"><Identity>B</Identity><Settings/></InputDevice></Input>)"
    R"(<Output><OutputDevice id="a"><Identity>A</Identity><Settings><Critical/></Settings></OutputDevice>)"
    R"(<OutputDevice id="b"><Identity>B</Identity><Settings/></OutputDevice></Output>)"
    R"(<Control><ControlDevice id="a"><Identity>A</Identity><Settings/></ControlDevice></Control>)"
    R"(<Feedback><FeedbackDevice id="a"><Identity>A</Identity><Settings/></FeedbackDevice></Feedback>)";

// A core with small drivers, and what its clients hear of it.
class CoreRig : public ZCoreEventSubscriber {
 public:
  // The members, the core among them, exist before this runs, and the destructor unsubscribes
  // before they go.
  CoreRig() { ZCoreEventNotifier::GetInstance().Subscribe(*this, false); }
  ~CoreRig() override { ZCoreEventNotifier::GetInstance().Unsubscribe(*this); }
  int OnCoreEvent(const ZCoreEvent& event) override {
    events.push_back(event.GetClassName());
    // Other events leave the codes of the last fault in place.
    if (const auto* fault = dynamic_cast<const ZCoreFaultEvent*>(&event)) faultCodes = fault->GetErrorCodes();
    return 0;
  }

  int Initialise(std::string text = InitialisationDocument(allSections)) {
    document = std::move(text);
    return core.InitialiseActivate(document, 0);
  }
  int Do(Commander::Command command) {
    // Device A gives the commands, so the core must have been initialised with it once. What is
    // returned is the newest result, so the action has to be answered within this one cycle.
    controls[0]->Queue(command);
    EXPECT_EQ(core.Go(), 0);
    return controls[0]->results.back();
  }

  std::vector<std::string> events;
  std::string faultCodes;  // of the last fault, newest first
  std::string document;

 private:
  template <class Driver, class Base>
  static void AddMakers(std::vector<DeviceMaker<Base>>& makers, std::vector<Driver*>& drivers) {
    for (const char* name : {"A", "B", "C"}) {
      // Holds a reference to the rig's vector, which therefore has to outlive the makers.
      makers.push_back([&drivers, name](const DeviceContext& context) {
        std::unique_ptr<Driver> driver;
        // Only control drivers are built with the action queue and the core.
        if constexpr (std::is_same_v<Base, ZControlDevice>) {
          driver = std::make_unique<Driver>(name, context.actionQueue, context.core);
        } else {
          driver = std::make_unique<Driver>(name);
        }
        // Noted in the order in which makers run, without ownership: that goes to the caller with
        // the return.
        drivers.push_back(driver.get());
        return driver;
      });
    }
  }
  DeviceMakers MakeDrivers() {
    DeviceMakers makers;
    AddMakers(makers.input, inputs);
    AddMakers(makers.output, outputs);
    AddMakers(makers.control, controls);
    AddMakers(makers.feedback, feedbacks);
    return makers;
  }

 public:
  // These stand before the core on purpose: members are destroyed in reverse, so the core and its
  // makers go while the vectors they refer to still exist.
  std::vector<InputDriver*> inputs;
  std::vector<OutputDriver*> outputs;
  std::vector<Commander*> controls;
  std::vector<FeedbackDriver*> feedbacks;
  ZCore core{"Tarn for tests", MakeDrivers(), {}};
};
