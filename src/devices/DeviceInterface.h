#pragma once

#include <map>
#include <memory>
#include <set>
#include <span>
#include <string>

#include "core/Commands.h"
#include "core/CoreEvent.h"
#include "core/StateMachine.h"

// One of the four interfaces of the core. It makes every device of its kind once and keeps them all; its section of the
// initialisation document chooses which take part. A change of a device's state reaches it as an observer, and it
// announces its own changes to the core in the same way.
class ZDeviceInterface : public ZSystemStateSource {
 public:
  explicit ZDeviceInterface(InterfaceKind kind) : m_kind(kind) {}
  InterfaceKind GetKind() const { return m_kind; }

  virtual int Enumerate(std::string& document) = 0;
  virtual int Describe(std::string& document) = 0;
  // Reads the section; comes back with it, marked where it is wrong. A section that fails takes the interface to Error
  // and answers 0, as all commands below do.
  virtual int Initialise(std::string& section) = 0;
  virtual int Activate() = 0;  // checks the devices that the mediator has activated
  virtual int Disable() = 0;
  virtual int Resume() = 0;

  // On every pass of the core; returns at once. `moreWork` is set when another pass should follow without a wait.
  virtual int HandleEvents(bool& moreWork) = 0;

 private:
  const InterfaceKind m_kind;
};

// What an interface makes of a change in one of its devices.
enum class Reaction : std::uint8_t {
  Refuse,
  Accept,
  Ignore,        // reported, and the interface carries on
  Cascade,       // the interface follows the device into Error
  Judge,         // Cascade for a critical device, Ignore for any other
  FollowMaster,  // the interface starts or stops with a master device, and refuses any other
};

// All that tells the interfaces apart in what they share.
template <class State>
struct InterfaceRules {
  struct Seen {  // the first row that fits holds; no row means Refuse
    State in;
    int from;  // or anyState
    State to;
    Marks needs;  // all of these kinds of work are in progress
    Reaction reaction;
  };
  static constexpr int anyState = -1;

  int traceId;
  Row<State> enumerate, describe, initialise;
  int enumerateFailed, describeFailed, initialiseFailed;
  int badSender, badEvent, badTransition, updateFailed, registerFailed;
  std::span<const Seen> seen;
  std::array<int, static_cast<std::size_t>(State::Error) + 1> refused, cascadeFailed;  // codes by state
};

// What the interfaces have in common. Device is ZInputDevice or ZSimpleDevice, State that of the interface and of its
// devices alike.
template <class Device, class State>
class DeviceInterface : public ZDeviceInterface, protected StateMachine<State, false> {
 public:
  ~DeviceInterface() override;

  int GetState() const final { return static_cast<int>(this->GetCurrent()); }
  std::string GetStateName() const final;
  StateTransition GetStateTransition() const final { return this->Transition(); }
  int Dump(xml::Cursor element) const override;

  int Enumerate(std::string& document) final;
  int Describe(std::string& document) final;
  int Initialise(std::string& section) final;
  int Update(ZAnyObject* sender) final;

 protected:
  using Machine = StateMachine<State, false>;
  using Rules = InterfaceRules<State>;

  DeviceInterface(InterfaceKind kind, const Rules& rules, int changeFailed, int marksLeft);
  void Register(std::unique_ptr<Device> device);

  bool IsCritical(const Device& device) const { return m_deviceCriticalSet.contains(&device); }
  virtual int FollowMaster(Device& device, State to);

  int Announce() final { return ZStateSource::Notify(); }
  void PostFault() final;

  const Rules& m_rules;
  std::string m_initialisationXML;
  std::map<std::string, std::unique_ptr<Device>> m_deviceSignatureMap;  // all devices, by identity
  std::map<std::string, Device*> m_deviceIdTagMap;                      // the enabled ones, by their id in the document
  std::set<const Device*> m_deviceCriticalSet;
};
