#pragma once

#include <array>
#include <initializer_list>
#include <limits>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <string>

#include "core/Commands.h"
#include "core/CoreEvent.h"
#include "core/StateMachine.h"
#include "devices/interfaces/SectionErrors.h"
#include "foundation/ErrorHandler.h"

// When a device's turn comes among those of its interface: the lowest number is first.
struct DevicePriorities {
  static constexpr int last = std::numeric_limits<int>::max();
  int initialise = last, arm = last, start = last, stop = last, disarm = last;
};

// One of the four interfaces of the core. It makes every device of its kind once and keeps them all; its section of the
// initialisation document chooses which take part. A change of a device's state reaches it as an observer, and it
// announces its own changes to the core in the same way.
class ZDeviceInterface : public ZSystemStateSource {
 public:
  explicit ZDeviceInterface(InterfaceKind kind) : m_kind(kind) {}
  InterfaceKind GetKind() const { return m_kind; }

  virtual int Enumerate(std::string& document) = 0;
  virtual int Describe(std::string& document) = 0;
  // Reads the section, which comes back marked where it is wrong. A section that fails takes the interface to Error and
  // answers 0, as the commands below do.
  virtual int Initialise(std::string& section) = 0;
  virtual int Activate() = 0;  // checks the devices that the mediator has activated
  virtual int Disable() = 0;
  virtual int Resume() = 0;

  // On every pass of the core; returns at once. `moreWork` is set when another pass should follow without a wait.
  virtual int HandleEvents(bool& moreWork) = 0;

 private:
  const InterfaceKind m_kind;
};

// Kinds of work in progress.
enum Work : Marks {
  Initialising = 1,
  Disabling = 2,
  Arming = 4,
  Starting = 8,
  Stopping = 16,
  Disarming = 32,
  Failing = 64,
  Resuming = 128
};
inline constexpr const char* workNames[] = {"m_initialising", "m_disabling", "m_arming",  "m_starting",
                                            "m_stopping",     "m_disarming", "m_failing", "m_resuming"};

// A set of states, such as {Ready, Error}.
template <class State>
class StateSet {
 public:
  constexpr StateSet(State state) : StateSet({state}) {}
  constexpr StateSet(std::initializer_list<State> states) {
    for (const State state : states) m_bits |= 1u << static_cast<unsigned>(state);
  }
  constexpr bool Contains(State state) const { return m_bits >> static_cast<unsigned>(state) & 1; }

 private:
  unsigned m_bits = 0;
};

// How an interface reacts when one of its devices changes its state. A change for which it has no rule is refused.
enum class Reaction : std::uint8_t {
  Accept,
  Ignore,   // reported, and the interface carries on
  Cascade,  // the interface follows the device into Error
  Judge,    // Cascade for a critical device, Ignore for any other
  Follow    // the interface starts or stops with a master device, and refuses any other
};

// DeviceInterface serves the input interface and the simple ones. This is all in which these differ there.
template <class State>
struct InterfaceRules {
  template <class Value>
  using ByState = std::array<Value, static_cast<std::size_t>(State::Error) + 1>;

  struct DeviceChange {  // the first row that fits holds
    State in;
    StateSet<State> from;
    State to;
    Marks during;  // only while one of these is in progress; 0: always
    Reaction reaction;
  };

  int traceId;
  const char *className, *deviceClassName, *stateClassName, *ownerName, *stateNamePrefix;  // in dumps

  int changeFailed, marksLeft, identityTwice;
  Row<State> enumerate, describe, initialise;
  int enumerateFailed, describeFailed, initialiseFailed;
  ByState<int> errorAfterSectionFailed;
  Row<State> resume;
  State resumed;
  int resumeFailed;
  int remoteUpdateTrace, unknownDeviceToUpdate, remoteUpdateFailed;

  std::span<const DeviceChange> deviceChanges;
  int badSender, badEvent, badTransition, updateFailed;
  ByState<int> refused, errorAfterDeviceFailed;
};

// What the interfaces have in common. Device is ZInputDevice or ZSimpleDevice, State that of the interface and of its
// devices alike.
template <class Device, class State>
class DeviceInterface : public ZDeviceInterface, protected StateMachine<State, false> {
 public:
  ~DeviceInterface() override;

  int GetState() const final { return static_cast<int>(GetCurrent()); }
  std::string GetStateName() const final;
  StateTransition GetStateTransition() const final { return this->Transition(); }
  int Dump(xml::Cursor element) const override;

  int Enumerate(std::string& document) final;
  int Describe(std::string& document) final;
  int Initialise(std::string& section) final;
  int Resume() final;
  int StartRemoteUpdate(const std::string& identity, const std::string& serialNumber, const std::string& parameters);
  int Update(ZAnyObject* sender) final;

 protected:
  using Machine = StateMachine<State, false>;
  using Machine::GetCurrent;
  using Rules = InterfaceRules<State>;

  DeviceInterface(InterfaceKind kind, const Rules& rules, int describeFailed);
  void Register(std::unique_ptr<Device> device);
  int PollDevices();  // all of them; answers the first failure
  // Does the work with all devices of a map, also after it has failed with one, and answers the first failure.
  static int WithEvery(const auto& devices, auto work) {
    int failed = 0;
    ZErrorTree errors;
    for (const auto& [name, device] : devices) {
      const int code = work(*device);
      if (!code || failed) continue;
      failed = code;
      errors = GetErrorHandler().GetErrors();
    }
    if (failed) GetErrorHandler().SetErrors(errors);
    return failed;
  }

  // Null when there is none.
  Device* FindEnabled(const std::string& deviceId) const;
  Device* FindByIdentity(const std::string& identity) const;
  bool IsEnabled(const Device& device) const;
  bool IsCritical(const Device& device) const { return m_deviceCriticalSet.contains(&device); }
  bool EveryDevice(StateSet<State> allowed) const;
  bool EveryEnabledDevice(StateSet<State> allowed) const;
  bool EveryEnabledDeviceReached(State state) const;  // or has failed without being critical
  virtual void ClearSelection();

  // The work of the changes to Idle: DisableEveryDevice when the interface leaves Error, DisableSelection otherwise.
  int DisableSelection(int failed, int notIdle);
  int DisableEveryDevice(int notIdle);

  // The work of the changes to Initialised: enables and initialises the devices that the section lists, disables all
  // others, and schedules the activation.
  int ReadSection(const SectionErrors& error);
  virtual bool FindSection(xml::Cursor& section) = 0;  // marks what is wrong
  virtual void Schedule(Device& /*device*/, const DevicePriorities&) {}
  virtual void ReadMarkers(xml::Cursor part, Device& device, bool isEnabled) = 0;  // `part` is on Settings or Disable

  int RefuseChange() { return Raise(m_rules.refused[static_cast<std::size_t>(GetCurrent())], this); }
  virtual int FollowMaster(Device& /*device*/, State /*to*/) { return RefuseChange(); }
  int Announce() final;
  void PostFault() final;

  std::map<std::string, std::unique_ptr<Device>> m_deviceSignatureMap;  // all devices, by identity
  std::map<std::string, Device*> m_deviceIdTagMap;                      // the enabled ones, by their id in the document
  std::set<const Device*> m_deviceCriticalSet;

 private:
  int CommonEnumerate(std::string& document) const;
  int CommonDescribe(std::string& document);
  int React(Device& device, State from, State to);

  int ReadDevice(xml::Cursor& element, const SectionErrors& error);
  int Enable(xml::Cursor& element, xml::Cursor& settings, Device& device, const DevicePriorities& priorities,
             const SectionErrors& error);
  int FinishSection(const SectionErrors& error);

  const Rules& m_rules;
  const int m_describeFailed;
  std::string m_initialisationXML;
};
