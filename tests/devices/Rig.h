#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "core/CalibrationLibrary.h"
#include "core/EventNotifier.h"
#include "devices/Drivers.h"
#include "devices/InitialisationMediator.h"
#include "devices/interfaces/ControlInterface.h"
#include "devices/interfaces/FeedbackInterface.h"
#include "devices/interfaces/InputInterface.h"
#include "devices/interfaces/OutputInterface.h"
#include "net/sockets/SocketSet.h"

class ZEngineFunctionLibrary {};  // the mediator only passes it on

// What the devices of a test ask of a core: nothing.
class IdleCore : public ZCoreCommands {
 public:
  StateTransition GetStateTransition() const override { return noTransition; }
  int GetState() const override { return 0; }
  std::string GetStateName() const override { return "IDLE"; }
  int Enumerate(std::string&) override { return 0; }
  int Describe(std::string&) override { return 0; }
  int InitialiseActivate(std::string&, int) override { return 0; }
  int Resume() override { return 0; }
  int Disable() override { return 0; }
  int Kill() override { return 0; }
  int StartRemoteUpdate(const std::string&, const std::string&, const std::string&) override { return 0; }
  bool IsInError() const override { return false; }
};

// An engine that holds one time sequence and one group, or none.
class SmallEngine final : public ZEngineAccess {
 public:
  explicit SmallEngine(std::string id) : m_id(std::move(id)) {}
  bool HasEvaluationGroup(const std::string& id) const override { return id == m_id; }
  int CommandEvaluationGroup(const std::string& id, GroupCommand) override {
    // Records the id without comparing it with m_id, so a test can see commands for groups this
    // engine does not have.
    commanded.push_back(id);
    return 0;
  }
  bool HasTimeSequence(const std::string& id) const override { return id == m_id; }
  // Leaves the pointer as it is, even when it answers 0.
  int GetTimeSequence(const std::string& id, ZTimeSequence*&) const override { return id == m_id ? 0 : Raise(2, this); }

  std::vector<std::string> commanded;

 private:
  const std::string m_id;
};

// Section("Output", "AC") enables the devices A and C, under the ids a and c.
inline std::string Section(const std::string& name, std::string_view identities) {
  std::string text = "<" + name + ">";
  for (const char identity : identities) {
    // Works for capital letters only: B is 66, and adding 32 gives 98, which is b.
    text.append("<").append(name).append("Device id=\"").append(1, static_cast<char>(identity + ('a' - 'A')));
    text.append("\"><Identity>").append(1, identity).append("</Identity><Settings/></").append(name).append("Device>");
  }
  return text + "</" + name + ">";
}

// What an interface writes has line ends that nobody cares about.
inline std::string WithoutLineEnds(std::string text) {
  std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
  return text;
}

// All four interfaces with drivers A, B and C each, as they stand while the core initialises.
class Rig : public ZCoreEventSubscriber {
 public:
  // Runs after the members are built, so events raised while building them are not recorded.
  Rig() { ZCoreEventNotifier::GetInstance().Subscribe(*this, false); }
  ~Rig() override {
    ZCoreEventNotifier::GetInstance().Unsubscribe(*this);
    // The mediator was given references to the interfaces and engines of this Rig, so it must go
    // before they do.
    ZInitialisationMediator::Destroy();
  }

  int OnCoreEvent(const ZCoreEvent& event) override {
    events.push_back(event.GetClassName());
    // Events of other kinds leave the codes of the last fault in place.
    if (const auto* fault = dynamic_cast<const ZCoreFaultEvent*>(&event)) faultCodes = fault->GetErrorCodes();
    return 0;
  }

  std::vector<std::string> events;
  std::string faultCodes;  // of the last fault, newest first
  Diary diary;

 private:
  template <class Base, class Driver, class... Arguments>
  std::vector<DeviceMaker<Base>> Make(std::vector<Driver*>& drivers, Arguments&... arguments) {
    std::vector<DeviceMaker<Base>> makers;
    for (const char* name : {"A", "B", "C"}) {
      // The name is copied because the loop variable ends with its round. The rest is held by
      // reference, so the vector and the arguments must live as long as the makers.
      makers.push_back([&, name](const DeviceContext&) {
        auto driver = std::make_unique<Driver>(name, arguments...);
        driver->knobs.diary = &diary;
        // The interface owns the driver; this pointer only observes it. Index 0, 1 and 2 mean A, B
        // and C as long as the makers run in order.
        drivers.push_back(driver.get());
        return driver;
      });
    }
    return makers;
  }

  IdleCore m_core;
  ZCalibrationLibrary m_calibrationLibrary;
  ZSocketSet m_socketSet;
  ServerSettings m_settings;
  ZEngineFunctionLibrary m_functionLibrary;

 public:
  ZActionQueue queue;
  DeviceContext context{queue, m_core, m_calibrationLibrary, m_socketSet, m_settings};
  // These vectors and the diary must stand before the interfaces, whose construction makes the
  // drivers and fills them.
  std::vector<InputDriver*> inputs;
  std::vector<OutputDriver*> outputs;
  std::vector<ControlDriver*> controls;
  std::vector<FeedbackDriver*> feedbacks;
  // The output interface is constructed only after this one, so the constructor may bind it but
  // not use it.
  ZInputInterface input{Make<ZInputDevice>(inputs), context, output};
  ZOutputInterface output{Make<ZOutputDevice>(outputs), context};
  ZControlInterface control{Make<ZControlDevice>(controls, queue, m_core), context};
  ZFeedbackInterface feedback{Make<ZFeedbackDevice>(feedbacks), context};
  SmallEngine engine0{"first"}, engine1{"second"};

  ZInitialisationMediator& NewMediator() {
    return ZInitialisationMediator::Create({m_core,
                                            queue,
                                            m_functionLibrary,
                                            m_calibrationLibrary,
                                            input,
                                            output,
                                            control,
                                            feedback,
                                            {&engine0, &engine1}});
  }

  // As the core does it; answers the state.
  template <class Interface>
  int Initialise(Interface& interface, std::string section) {
    // Made first, so that the devices initialised next are activated through this mediator and not
    // through one from an earlier call.
    ZInitialisationMediator& mediator = NewMediator();
    interface.Initialise(section);
    // A refused or failed Initialise ends here with the state it left, for example 3 when the
    // input interface was ARMED.
    if (interface.GetStateName() != "INITIALISED") return interface.GetState();
    // Devices before the interface. If all goes well the answer is 2, which is READY for the input
    // interface and RUNNING for the output interface.
    mediator.ActivateAll();
    interface.Activate();
    return interface.GetState();
  }
};
