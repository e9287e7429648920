/*
 * Provides minimal drivers whose failures a test can switch on. All state changes of a driver,
 * whether from a command, from Configure or from GoBy, are meant to pass through Transit, which
 * hands them to the knobs; these either fail the change or write it into the diary. Input drivers
 * have states of their own and count cycles for each path, while the output, feedback and control
 * drivers share one template.
 */
#pragma once

#include <functional>
#include <set>
#include <string>
#include <utility>

#include "devices/Channels.h"
#include "devices/ControlDevice.h"
#include "devices/FeedbackDevice.h"
#include "devices/InputDevice.h"
#include "devices/OutputDevice.h"
#include "values/Value.h"

// The smallest drivers there are, with knobs for what goes wrong in real ones.

// What the drivers of a test have done, in order: "B Arm".
using Diary = std::vector<std::string>;

// State is InputState or SimpleState, depending on the driver.
template <class State>
struct Knobs {
  // Belongs to the test and must outlive the driver's use of it; several drivers may share one to
  // show their common order. Null means that nothing is written.
  Diary* diary = nullptr;
  // A pair is the state left and the state entered. With {Initialised, Error} only that change
  // fails; Error can still be entered from other states.
  std::set<std::pair<State, State>> broken;  // changes that fail
  bool refusesSettings = false;
  bool cannotDescribe = false;
  int polls = 0, pollResult = 0;

  // A broken change is not written down, so the diary lists only what succeeded.
  int Transit(const std::string& name, State from, State to) {
    if (broken.contains({from, to})) return Raise(1, this);
    if (diary) diary->push_back(name + " " + StateName(to));
    return 0;
  }
};

class InputDriver : public ZInputDevice {
 public:
  explicit InputDriver(std::string identity) : m_identity(std::move(identity)) {}
  std::string GetIdentity() const override { return m_identity; }
  std::string GetClass() const override { return "Driver of a test"; }
  std::string GetDriverVersion() const override { return "1.2.3"; }

  // Lets a test move the driver behind the back of its interface, for example into Error.
  int GoBy(InputState to) { return Change(to); }  // by itself, without a command

  const ZValue* GetChannelValue(int, int) const override { return nullptr; }
  int GetValueDataType(int, int, ZValueType&) const override { return 0; }
  // A path out of range throws, a negative one as well, because it turns into a very large index.
  int CountCycles(int path) const override { return waiting.at(static_cast<std::size_t>(path)); }
  void DropCycles(int path) override { waiting.at(static_cast<std::size_t>(path)) = 0; }
  bool HasBacklog() const override { return backlog > 0; }

  Knobs<InputState> knobs;
  // For each path, the cycles ready for delivery and those already delivered.
  std::array<int, paths> waiting{}, delivered{};
  int backlog = 0;  // cycles of path 0 that are still to be prepared, one in each pass
  std::function<void()> onCycle;
  int deliveryResult = 0;

 protected:
  int GetDescription(std::string& description) override {
    // The description is written in either case; only the result tells whether it counts.
    description = "<Configuration/>";
    return knobs.cannotDescribe ? Raise(1, this) : 0;
  }
  // The settings go in and come out: a driver that refuses them replaces the text by a marked one,
  // which the interface puts back into the section. One that accepts them makes the change to
  // Initialised itself.
  int Configure(std::string& settings) override {
    if (!knobs.refusesSettings) return Change(InputState::Initialised);
    settings = "<Settings><!--bad--></Settings>";
    return Raise(1, this);
  }
  int CreateInputChannel(int, int, ZInputChannel*&) override { return Raise(1, this); }
  int TakeSample() override { return 0; }
  int Poll(InputState) override {
    // Moves one prepared cycle to the unbuffered path. With a backlog of 3, three polls leave 0 in
    // the backlog and 3 more waiting. This happens even when the poll is to report a failure.
    if (backlog > 0) --backlog, ++waiting[UnbufferedPath];
    return ++knobs.polls, knobs.pollResult;
  }
  int DeliverCycle(int path, std::int32_t) override {
    // Expects a valid path with a cycle waiting, as neither is checked here. Both counts are
    // changed before the callback, so that it sees this cycle as delivered and may drop the
    // others.
    --waiting[static_cast<std::size_t>(path)];
    ++delivered[static_cast<std::size_t>(path)];
    if (onCycle) onCycle();
    return deliveryResult;
  }
  int Transit(InputState from, InputState to) override { return knobs.Transit(m_identity, from, to); }

 private:
  const std::string m_identity;
};

// Base is ZOutputDevice or one of the other simple devices.
template <class Base>
class SimpleDriver : public Base {
 public:
  // Whatever follows the identity goes on to the constructor of Base. Base is built first, so the
  // identity does not exist yet while that constructor runs.
  template <class... Arguments>
  explicit SimpleDriver(std::string identity, Arguments&&... arguments)
      : Base(std::forward<Arguments>(arguments)...), m_identity(std::move(identity)) {}
  std::string GetIdentity() const override { return m_identity; }
  std::string GetClass() const override { return "Driver of a test"; }
  std::string GetDriverVersion() const override { return "1.2.3"; }

  // Base depends on the template's argument, so its members are found only through this.
  int GoBy(SimpleState to) { return this->Change(to); }

  Knobs<SimpleState> knobs;

 protected:
  int GetDescription(std::string& description) override {
    description = "<Configuration/>";
    return knobs.cannotDescribe ? Raise(1, this) : 0;
  }
  int Configure(std::string& settings) override {
    if (!knobs.refusesSettings) return this->Change(SimpleState::Initialised);
    settings = "<Settings><!--bad--></Settings>";
    return Raise(1, this);
  }
  // Counts the pass even if it is to fail.
  int Poll(SimpleState) override { return ++knobs.polls, knobs.pollResult; }
  int Transit(SimpleState from, SimpleState to) override { return knobs.Transit(m_identity, from, to); }

 private:
  const std::string m_identity;
};

class OutputDriver : public SimpleDriver<ZOutputDevice> {
 public:
  using SimpleDriver::SimpleDriver;
  // Makes a new channel at each call and gives it to the caller. The number is not checked here,
  // so a test can ask for any channel.
  int GetOutputChannel(int channelNumber, std::unique_ptr<ZOutputChannel>& channel) override {
    channel = std::make_unique<ZOutputChannel>(*this, channelNumber);
    return 0;
  }
  int GetValueDataType(int, ZValueType&) const override { return 0; }
  int SendValue(int, const ZValue*) override { return 0; }
};

class FeedbackDriver : public SimpleDriver<ZFeedbackDevice> {
 public:
  using SimpleDriver::SimpleDriver;
  int GetFeedbackChannel(int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel) override {
    channel = std::make_unique<ZFeedbackChannel>(*this, channelNumber);
    return 0;
  }
  int SendFeedbackMessage(int, const std::string&) override { return 0; }
};

class ControlDriver : public SimpleDriver<ZControlDevice> {
 public:
  using SimpleDriver::SimpleDriver;
  // Accepts the result of any action, so that none counts as undelivered.
  int ActionCallback(const ZAction&, int) override { return 0; }
};
