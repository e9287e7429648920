/*
 * Keeps the devices of one interface, runs its commands over them and decides what a device's
 * change of state means for the interface. Register takes ownership and attaches the interface as
 * an observer; later changes arrive in Update, and React looks them up in the table of rules. The
 * devices live in m_deviceSignatureMap, while the id map and the critical set only point to them
 * and form the current selection. Disabling sets a mark, so that the changes it causes can be
 * matched by rows of their own.
 */
#include "devices/interfaces/DeviceInterface.h"

#include <algorithm>

#include "core/EventNotifier.h"
#include "devices/InputDevice.h"
#include "devices/SimpleDevice.h"
#include "devices/interfaces/InterfaceTrace.h"
#include "foundation/Logger.h"
#include "xml/Dump.h"

namespace {

template <class State>
constexpr std::size_t IndexOf(State state) {
  return static_cast<std::size_t>(state);
}

// "Input", as the root of the interface's documents; their devices are "InputDevice".
std::string SectionName(InterfaceKind kind) {
  const std::string name = InterfaceName(kind);
  // A name without a space comes back whole, since find then gives npos and substr takes
  // everything.
  return name.substr(0, name.find(' '));
}

}  // namespace

// The rules are kept by reference and must outlive the interface.
template <class Device, class State>
DeviceInterface<Device, State>::DeviceInterface(InterfaceKind kind, const Rules& rules, int describeFailed)
    : ZDeviceInterface(kind),
      Machine(rules.changeFailed, rules.marksLeft),
      m_rules(rules),
      m_describeFailed(describeFailed) {
  LogConstruction(static_cast<int>(kind), this);
}

template <class Device, class State>
DeviceInterface<Device, State>::~DeviceInterface() {
  // Each device is detached before the map is cleared, so that it does not notify an interface
  // that is being destroyed.
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    device->Detach(this);
    ZLogger::UnregisterObjectName(device.get());
  }
  m_deviceSignatureMap.clear();
  LogDestruction(static_cast<int>(GetKind()), this);
  ZLogger::UnregisterObjectName(this);
}

template <class Device, class State>
void DeviceInterface<Device, State>::Register(std::unique_ptr<Device> device) {
  Device& made = *device;
  const std::string identity = made.GetIdentity();
  // When the identity is already there, try_emplace does not move from `device`, so the newcomer
  // is destroyed with the parameter and is never attached. The first device stays in use. The
  // error is dismissed because this method has no result to report it with.
  if (!m_deviceSignatureMap.try_emplace(identity, std::move(device)).second) {
    Dismiss(Raise(m_rules.identityTwice, this), this);
    return;
  }
  ZLogger::RegisterObjectName(&made, identity);
  made.Attach(this);
}

// A device that fails does not keep the others from being polled: the command that ends the trouble may come through
// one of them.
template <class Device, class State>
int DeviceInterface<Device, State>::PollDevices() {
  return WithEvery(m_deviceSignatureMap, [](Device& device) { return device.HandleEvents(); });
}

// Searches by the id from the document, so a device that exists but is not selected gives null.
template <class Device, class State>
Device* DeviceInterface<Device, State>::FindEnabled(const std::string& deviceId) const {
  const auto found = m_deviceIdTagMap.find(deviceId);
  return found == m_deviceIdTagMap.end() ? nullptr : found->second;
}

// Searches all devices, whether or not they are enabled.
template <class Device, class State>
Device* DeviceInterface<Device, State>::FindByIdentity(const std::string& identity) const {
  const auto found = m_deviceSignatureMap.find(identity);
  return found == m_deviceSignatureMap.end() ? nullptr : found->second.get();
}

template <class Device, class State>
bool DeviceInterface<Device, State>::IsEnabled(const Device& device) const {
  // The map is keyed by id, so the device has to be sought by its address.
  return std::any_of(m_deviceIdTagMap.begin(), m_deviceIdTagMap.end(),
                     [&](const auto& entry) { return entry.second == &device; });
}

// Also true when there are no devices at all.
template <class Device, class State>
bool DeviceInterface<Device, State>::EveryDevice(StateSet<State> allowed) const {
  return std::all_of(m_deviceSignatureMap.begin(), m_deviceSignatureMap.end(),
                     [&](const auto& entry) { return allowed.Contains(entry.second->GetState()); });
}

template <class Device, class State>
bool DeviceInterface<Device, State>::EveryEnabledDevice(StateSet<State> allowed) const {
  return std::all_of(m_deviceIdTagMap.begin(), m_deviceIdTagMap.end(),
                     [&](const auto& entry) { return allowed.Contains(entry.second->GetState()); });
}

// A device in Error that is not critical counts as having arrived, so it cannot hold up the
// others. If Ready is wanted, one device in Ready and a non-critical one in Error give true; were
// the second critical, the answer would be false. Without enabled devices the answer is true.
template <class Device, class State>
bool DeviceInterface<Device, State>::EveryEnabledDeviceReached(State state) const {
  return std::all_of(m_deviceIdTagMap.begin(), m_deviceIdTagMap.end(), [&](const auto& entry) {
    const Device& device = *entry.second;
    return device.GetState() == state || (device.GetState() == State::Error && !IsCritical(device));
  });
}

// Only the pointers go; the devices themselves stay in m_deviceSignatureMap.
template <class Device, class State>
void DeviceInterface<Device, State>::ClearSelection() {
  m_deviceIdTagMap.clear();
  m_deviceCriticalSet.clear();
}

template <class Device, class State>
std::string DeviceInterface<Device, State>::GetStateName() const {
  return StateName(GetCurrent());
}

template <class Device, class State>
int DeviceInterface<Device, State>::Enumerate(std::string& document) {
  LogTrace(m_rules.traceId, interface_trace::Enumerate, this);
  const int failed = this->Command(m_rules.enumerate, [&] { return CommonEnumerate(document); });
  return failed ? Push(m_rules.enumerateFailed, this) : 0;
}

template <class Device, class State>
int DeviceInterface<Device, State>::CommonEnumerate(std::string& document) const {
  const std::string section = SectionName(GetKind());
  xml::Document list;
  xml::Cursor top = list.Top();
  top.Add(section);
  xml::Cursor inside = top.Inside();
  inside.Add("InterfaceState", GetStateName());
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    inside.Add(section + "Device");
    xml::Cursor part = inside.Inside();
    part.Add("Class", device->GetClass());
    part.Add("Identity", identity);
    part.Add("DeviceState", device->GetStateName());
  }
  document = list.Markup();
  return 0;
}

template <class Device, class State>
int DeviceInterface<Device, State>::Describe(std::string& document) {
  LogTrace(m_rules.traceId, interface_trace::Describe, this);
  const int failed = this->Command(m_rules.describe, [&] { return CommonDescribe(document); });
  return failed ? Push(m_rules.describeFailed, this) : 0;
}

template <class Device, class State>
int DeviceInterface<Device, State>::CommonDescribe(std::string& document) {
  const std::string section = SectionName(GetKind());
  xml::Document list;
  xml::Cursor top = list.Top();
  top.Add(section);
  xml::Cursor inside = top.Inside();
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    inside.Add(section + "Device");
    xml::Cursor part = inside.Inside();
    part.Add("Class", device->GetClass());
    part.Add("Identity", identity);
    part.Add("DriverVersion", device->GetDriverVersion());
    // A device in Error cannot be described. While the interface itself works, such a device gets an empty description,
    // so that the others are still listed.
    const bool isLeftBehind = device->GetState() == State::Error && GetCurrent() != State::Error;
    std::string description = isLeftBehind ? "<Configuration/>" : "";
    if (!isLeftBehind && device->Describe(description)) return Push(m_describeFailed, this);
    part.AddMarkup(description);
  }
  // Reached only when no description has failed, so a failure leaves the caller's document as it
  // was.
  document = list.Markup();
  return 0;
}

template <class Device, class State>
int DeviceInterface<Device, State>::Initialise(std::string& section) {
  LogTrace(m_rules.traceId, interface_trace::Initialise, this);
  const int failed = this->Command(m_rules.initialise, [&] {
    // Taken before Change can move the state, because the error below depends on the state in
    // which the command came.
    const State asker = GetCurrent();
    // The section travels through this member: the work of the change reads and marks it there. It
    // is copied back before the result is looked at, so the caller gets the marks after a failure
    // too.
    m_initialisationXML = section;
    const int unread = this->Change(State::Initialised);
    section = m_initialisationXML;
    return unread ? this->FallBack(asker, unread, m_rules.errorAfterSectionFailed[IndexOf(asker)]) : 0;
  });
  return failed ? Push(m_rules.initialiseFailed, this) : 0;
}

// When the devices cannot work again, the interface goes to Idle and the command succeeds: the caller has to look at
// the state.
template <class Device, class State>
int DeviceInterface<Device, State>::Resume() {
  LogTrace(m_rules.traceId, interface_trace::Resume, this);
  return this->Command(m_rules.resume, [&] {
    const int failed = this->Change(m_rules.resumed);
    if (!failed) return 0;
    Dismiss(failed, this);
    return this->Change(State::Idle) ? Push(m_rules.resumeFailed, this) : 0;
  });
}

template <class Device, class State>
int DeviceInterface<Device, State>::StartRemoteUpdate(const std::string& identity, const std::string& serialNumber,
                                                      const std::string& parameters) {
  LogTrace(m_rules.traceId, m_rules.remoteUpdateTrace, this);
  // The search covers all devices, so the selection does not matter here. Whether the device's
  // state permits an update is left to its own command.
  Device* device = FindByIdentity(identity);
  if (!device) return Raise(m_rules.unknownDeviceToUpdate, this);
  return device->StartRemoteUpdate(serialNumber, parameters) ? Push(m_rules.remoteUpdateFailed, this) : 0;
}

// A device that takes no part can fail too, and all of them have to be Idle in the end.
template <class Device, class State>
int DeviceInterface<Device, State>::DisableSelection(int failed, int notIdle) {
  // The mark covers the whole loop: changes that the devices announce meanwhile come back through
  // Update, where rows with `during` are matched against it.
  auto work = this->Begin(Disabling);
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    // The first failure ends the work with the selection still in place, since it is cleared only
    // after the loop.
    if (device->Disable()) return Push(failed, this);
  }
  ClearSelection();
  return EveryDevice(State::Idle) ? work.Done() : Raise(notIdle, this);
}

// A device that cannot be disabled does not keep the others from being disabled.
template <class Device, class State>
int DeviceInterface<Device, State>::DisableEveryDevice(int notIdle) {
  // Cleared before the loop, unlike in DisableSelection: no device is critical from here on, so a
  // change that React has to judge is ignored instead of cascading.
  ClearSelection();
  auto work = this->Begin(Resuming);
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    if (const int failed = device->Disable()) {
      PostFault();
      Dismiss(failed, this);
    }
  }
  work.Done();
  // The failures above were only reported; the result depends on where the devices have ended up.
  return EveryDevice(State::Idle) ? 0 : Raise(notIdle, this);
}

template <class Device, class State>
int DeviceInterface<Device, State>::Update(ZAnyObject* sender) {
  LogEvent(EventType::Update, 0, m_rules.traceId, 0, this, sender);
  auto* device = dynamic_cast<Device*>(sender);
  if (!device) return Raise(m_rules.badSender, this);
  // The transition is read only while the device is announcing a state, and one without a target
  // is refused before its numbers are turned into states.
  if (!device->IsStateNotification()) return Raise(m_rules.badEvent, this);
  const auto [from, to] = device->GetStateTransition();
  if (to == noTransition.second) return Raise(m_rules.badTransition, this);
  return React(*device, State{from}, State{to}) ? Push(m_rules.updateFailed, this) : 0;
}

template <class Device, class State>
int DeviceInterface<Device, State>::React(Device& device, State from, State to) {
  // The first fitting row wins, so a row limited by `during` must stand before a general one for
  // the same change. If no row fits, the change is refused.
  const auto rule = std::ranges::find_if(m_rules.deviceChanges, [&](const auto& change) {
    return change.in == GetCurrent() && change.from.Contains(from) && change.to == to &&
           (!change.during || this->GetMarks() & change.during);
  });
  if (rule == m_rules.deviceChanges.end()) return RefuseChange();

  Reaction reaction = rule->reaction;
  // Judge is settled first, as the lines below handle only definite reactions. A critical device
  // gives Cascade; any other gives Ignore, which posts an event and then answers 0. Accept also
  // answers 0, but posts nothing.
  if (reaction == Reaction::Judge) reaction = IsCritical(device) ? Reaction::Cascade : Reaction::Ignore;
  if (reaction == Reaction::Follow) return FollowMaster(device, to);
  if (reaction == Reaction::Ignore) PostEvent<ZCoreIgnoredDeviceErrorStateEvent>(device.GetIdentity());
  if (reaction != Reaction::Cascade) return 0;

  // Taken before Change moves the state, because it selects the error to report.
  const State asker = GetCurrent();
  PostEvent<ZCoreCascadingDeviceErrorStateEvent>(device.GetIdentity(), GetKind());
  return this->Change(State::Error) ? Push(m_rules.errorAfterDeviceFailed[IndexOf(asker)], this) : 0;
}

template <class Device, class State>
int DeviceInterface<Device, State>::Announce() {
  LogStateChange(m_rules.traceId, GetState(), this);
  return ZStateSource::Notify();
}

template <class Device, class State>
void DeviceInterface<Device, State>::PostFault() {
  PostEvent<ZCoreInterfaceFaultEvent>(GetKind());
}

template <class Device, class State>
int DeviceInterface<Device, State>::Dump(xml::Cursor element) const {
  const auto state = [&](State one) { return std::string(m_rules.stateNamePrefix) + StateName(one); };
  xml::Cursor inside = BeginDump(element, m_rules.className, this);
  inside.Add("ZStateSource");
  ZStateSource::Dump(inside);
  inside.Add("m_initialisationXML");
  inside.SetCData(m_initialisationXML);
  inside.Add("m_currentState", state(GetCurrent()));
  inside.Add("m_previousState", state(this->GetPrevious()));
  this->DumpStates(inside, m_rules.stateClassName, m_rules.ownerName, workNames);

  inside.Add("m_deviceSignatureMap");
  xml::Cursor list = inside.Inside();
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    list.Add(m_rules.deviceClassName);
    list.SetAttribute("key", identity);
    device->Dump(list);
  }
  // This map and the critical set are written as addresses only, since the devices appear in full
  // above.
  inside.Add("m_deviceIdTagMap");
  list = inside.Inside();
  for (const auto& [id, device] : m_deviceIdTagMap) {
    list.Add(m_rules.deviceClassName);
    list.SetAttribute("key", id);
    list.SetAttribute("ptr", AddressText(device));
  }
  inside.Add("m_deviceCriticalSet");
  list = inside.Inside();
  for (const Device* device : m_deviceCriticalSet) {
    list.Add(m_rules.deviceClassName);
    list.SetAttribute("ptr", AddressText(device));
  }
  return 0;
}

// The member definitions stand in this source file, so a further pair of Device and State needs
// its own line here to link.
template class DeviceInterface<ZInputDevice, InputState>;
template class DeviceInterface<ZSimpleDevice, SimpleState>;
