/*
 * Gives engine tests a whole set of devices without hardware. Surroundings owns the core, the
 * queue, the interfaces and two engines, and hands its interfaces makers that build the drivers
 * defined here. A test feeds values in through Camera, changes the core through CoreState, runs
 * waiting actions with RunActions, and reads what came out of Recorder and Lamp. The interfaces
 * own the drivers; the test gets plain pointers to them.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/CalibrationLibrary.h"
#include "devices/Drivers.h"
#include "devices/InitialisationMediator.h"
#include "devices/interfaces/ControlInterface.h"
#include "devices/interfaces/FeedbackInterface.h"
#include "devices/interfaces/InputInterface.h"
#include "devices/interfaces/OutputInterface.h"
#include "engine/Engine.h"
#include "engine/EventMapper.h"
#include "engine/FunctionLibrary.h"
#include "net/sockets/SocketSet.h"

// Channel n of each device takes or delivers values of this kind.
inline ZValueType TypeOfChannel(int number) {
  constexpr ZValueType types[] = {ZValueType::Scalar, ZValueType::Point, ZValueType::Pose, ZValueType::Time};
  // The kinds repeat after four channels: 0, 4 and 8 are scalars, 5 is a point.
  return types[number % 4];
}

// Announces what a test hands it.
class Camera : public InputDriver {
 public:
  using InputDriver::InputDriver;
  ~Camera() override {
    // The camera gives back the channels it created and kept in CreateInputChannel.
    for (ZInputChannel* channel : m_channels) channel->Release();
  }

  int Publish(int channelNumber, const ZValue& value) {
    // Only the address is kept. Observers fetch the value through GetChannelValue while Notify
    // runs, so it must live until Publish returns.
    m_value = &value;
    // Several channels may carry the same number, for instance on different paths. All of them are
    // notified, up to the first that fails.
    for (ZInputChannel* channel : m_channels) {
      if (channel->GetChannelNumber() != channelNumber) continue;
      if (const int failed = channel->Notify()) return failed;
    }
    return 0;
  }
  // The shortcut for scalars. Its status 0 marks the value as good, and the value lives only for
  // the duration of this call.
  int Publish(int channelNumber, double number) {
    ZValue1D value;
    value.SetValue(number);
    value.SetStatus(0);
    return Publish(channelNumber, value);
  }

  const ZValue* GetChannelValue(int, int) const override { return m_value; }
  int GetValueDataType(int, int channelNumber, ZValueType& type) const override {
    type = TypeOfChannel(channelNumber);
    return 0;
  }

 protected:
  int CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) override {
    // Numbers from 1000 on let a test provoke a failure in creating a channel.
    if (channelNumber >= 1000) return Raise(1, this);
    channel = ZInputChannel::Create(*this, path, channelNumber);
    m_channels.push_back(channel);
    return 0;
  }

 private:
  const ZValue* m_value = nullptr;
  std::vector<ZInputChannel*> m_channels;
};

// Remembers what it is sent: the channel, and the value as a number.
class Recorder : public OutputDriver {
 public:
  using OutputDriver::OutputDriver;
  int GetValueDataType(int channelNumber, ZValueType& type) const override {
    type = TypeOfChannel(channelNumber);
    return 0;
  }
  int DefineImplicitOutputChannel(int group, int channelNumber, ZValueType type) override {
    // With the default of 0 it is group 0 that is refused, until a test chooses another.
    if (group == refusedGroup) return Raise(1, this);
    defined.push_back({group, channelNumber, static_cast<int>(type)});
    return 0;
  }
  int SendValue(int channelNumber, const ZValue* value) override {
    // A full recorder fails before it notes anything, so sent holds only the values that were
    // accepted.
    if (isFull) return Raise(1, this);
    sent.emplace_back(channelNumber, value->GetValue());
    return 0;
  }

  std::vector<std::pair<int, double>> sent;
  std::vector<std::array<int, 3>> defined;
  bool isFull = false;
  int refusedGroup = 0;
};

class Lamp : public FeedbackDriver {
 public:
  using FeedbackDriver::FeedbackDriver;
  int SendFeedbackMessage(int channelNumber, const std::string& message) override {
    messages.push_back(std::to_string(channelNumber) + " " + message);
    return 0;
  }
  std::vector<std::string> messages;
};

class Console : public ControlDriver {
 public:
  using ControlDriver::ControlDriver;
  int Say(std::string message) { return AnnounceMessage(std::move(message)); }
};

// Changes its state when a test says so.
class CoreState : public ZCoreCommands {
 public:
  // The transition is stored before the observers are told, because they ask for it in turn. After
  // Change(1, 2) GetState answers 2.
  int Change(int from, int to) {
    m_transition = {from, to};
    return Notify();
  }
  StateTransition GetStateTransition() const override { return m_transition; }
  int GetState() const override { return m_transition.second; }
  std::string GetStateName() const override { return {}; }
  int Enumerate(std::string&) override { return 0; }
  int Describe(std::string&) override { return 0; }
  int InitialiseActivate(std::string&, int) override { return 0; }
  int Resume() override { return 0; }
  int Disable() override { return 0; }
  int Kill() override { return 0; }
  int StartRemoteUpdate(const std::string&, const std::string&, const std::string&) override { return 0; }
  bool IsInError() const override { return false; }

 private:
  StateTransition m_transition = noTransition;
};

// What the engines find in a core that initialises: one device of each kind, initialised as "camera", "recorder",
// "lamp" and "console".
class Surroundings {
 public:
  Surroundings();
  // The mediator was given references to the members, so it must go first. This body runs before
  // any member is destroyed.
  ~Surroundings() { ZInitialisationMediator::Destroy(); }

  int RunActions();  // all that wait; answers how many

  CoreState core;
  ZActionQueue queue;

 private:
  template <class Base, class Driver, class... Arguments>
  std::vector<DeviceMaker<Base>> Make(Driver*& driver, const char* name, Arguments&... arguments) {
    // The maker runs after Make has returned. It therefore copies name, a parameter, and refers
    // only to the driver pointer and arguments, which belong to the caller.
    return {[&, name](const DeviceContext&) {
      auto made = std::make_unique<Driver>(name, arguments...);
      // The pointer is taken before ownership moves to the interface. It is valid only as long as
      // the interface keeps the driver.
      driver = made.get();
      return made;
    }};
  }

  ZCalibrationLibrary m_calibrationLibrary;
  ZSocketSet m_socketSet;
  ServerSettings m_settings;
  // Refers to the members above it, so it has to stay below them.
  DeviceContext m_context{queue, core, m_calibrationLibrary, m_socketSet, m_settings};

 public:
  // These stand before the interfaces, so that their null initialisers run first and cannot wipe
  // out a pointer that a maker has set.
  Camera* camera = nullptr;
  Recorder* recorder = nullptr;
  Lamp* lamp = nullptr;
  Console* console = nullptr;
  ZInputInterface input{Make<ZInputDevice>(camera, "Camera"), m_context, output};
  ZOutputInterface output{Make<ZOutputDevice>(recorder, "Recorder"), m_context};
  ZFeedbackInterface feedback{Make<ZFeedbackDevice>(lamp, "Lamp"), m_context};
  ZControlInterface control{Make<ZControlDevice>(console, "Console", queue, core), m_context};
  ZEngineFunctionLibrary functionLibrary;
  ZEngine unbuffered{0, output}, buffered{1, output};
  ZEventMapper eventMapper;
};
