/*
 * Runs the measuring devices as one group through the states from Idle to Measuring, and fetches
 * their cycles in step. Each command has a row that refuses it, moves to another state or runs the
 * method's own code; a second table judges changes of state that come from the devices. Reading
 * the initialisation section fills the tag map, the priority lists and the master set, on which
 * the later calls work. A measurement needs Initialise, Activate, Arm and Start in that order;
 * Stop and Disarm lead back to Ready.
 */
#include "devices/interfaces/InputInterface.h"

#include <algorithm>

#include "devices/interfaces/InputInterfaceErrors.h"
#include "devices/interfaces/InterfaceTrace.h"
#include "devices/interfaces/OutputInterface.h"
#include "foundation/Logger.h"
#include "xml/Dump.h"

namespace {

constexpr const auto& error = inputInterfaceError;
using enum InputState;
using InputRow = Row<InputState>;
using Rules = InterfaceRules<InputState>;

constexpr Refuse noArm{error.armNotAllowed};
constexpr Refuse noStart{error.startNotAllowed};
constexpr Refuse noSample{error.sampleNotAllowed};
constexpr Refuse noStop{error.stopNotAllowed};
constexpr Refuse noDisarm{error.disarmNotAllowed};
constexpr Refuse noResume{error.resumeNotAllowed};
// Fail instead of Refuse: the error row of Activate is a Cascade row, those of the other refusals
// here are Root rows.
constexpr Fail noActivate{error.activateNotAllowed};
constexpr Refuse noDisable{error.disableNotAllowed};
constexpr Refuse noEnumerate{error.enumerateNotAllowed};
constexpr Refuse noDescribe{error.describeNotAllowed};
constexpr Refuse noInitialise{error.initialiseNotAllowed};

// Commands: what they do in Idle, Initialised, Ready, Armed, Measuring and Error.
constexpr InputRow armRow{noArm, noArm, Go{Armed, error.ready.arming}, noArm, noArm, noArm};
constexpr InputRow startRow{noStart, noStart, noStart, Go{Measuring, error.armed.starting}, noStart, noStart};
// Own leaves the work to the code that Sample() passes along. No target state is named, since
// sampling is not a step from one state to the next.
constexpr InputRow sampleRow{noSample, noSample, Own{}, Own{}, Own{}, noSample};
// Stopping leads to Armed and not to Ready, so the next Start needs no new Arm.
constexpr InputRow stopRow{noStop, noStop, noStop, noStop, Go{Armed, error.measuring.stopping}, noStop};
constexpr InputRow disarmRow{noDisarm, noDisarm, noDisarm, Go{Ready, error.armed.disarming}, noDisarm, noDisarm};
constexpr InputRow resumeRow{noResume, noResume, noResume, noResume, noResume, Own{}};
constexpr InputRow activateRow{noActivate, Go{Ready, error.initialised.activating}, noActivate, noActivate, noActivate,
                               noActivate};
// Armed and Measuring refuse, so the interface has to be stopped and disarmed first. Error has no
// fixed target, because the code in Disable() may have to settle for Error again.
constexpr InputRow disableRow{Go{Idle, error.idle.disabling},
                              Go{Idle, error.initialised.disabling},
                              Go{Idle, error.ready.disabling},
                              noDisable,
                              noDisable,
                              Own{}};
constexpr InputRow enumerateRow{Own{}, noEnumerate, Own{}, Own{}, Own{}, Own{}};
constexpr InputRow describeRow{Own{}, noDescribe, Own{}, Own{}, Own{}, Own{}};
// Ready is allowed as well as Idle, so a new document can replace the current selection without a
// Disable in between.
constexpr InputRow initialiseRow{Own{}, noInitialise, Own{}, noInitialise, noInitialise, noInitialise};

// When a device goes to Error while the interface is working on its devices (arming them, for instance), the interface
// goes on: the check at the end of that work decides what becomes of it. At any other time the interface reacts at
// once.
constexpr StateSet<InputState> any{Idle, Initialised, Ready, Armed, Measuring, Error};
// A row reads: state of the interface, old and new state of the device, work under way, reaction.
// Where a change is listed both with work and with 0, the row with work comes first. Example: the
// interface is Armed and a device goes to Measuring. During Starting this is the wanted result and
// is accepted; with no work under way the device has started by itself, and the reaction is
// Follow. A device that falls to Error outside any work gives Cascade in Idle, Initialised and
// Ready, but Judge in Armed and Measuring.
constexpr Rules::DeviceChange deviceChanges[] = {
    {Idle, Idle, Initialised, Initialising, Reaction::Accept},
    {Idle, Initialised, Idle, Initialising | Failing, Reaction::Accept},
    {Idle, Initialised, Error, Failing, Reaction::Accept},
    {Idle, any, Error, Initialising | Failing, Reaction::Ignore},
    {Idle, any, Error, 0, Reaction::Cascade},

    {Initialised, Initialised, Ready, 0, Reaction::Accept},
    {Initialised, {Initialised, Ready}, Idle, 0, Reaction::Accept},
    {Initialised, any, Error, 0, Reaction::Cascade},

    {Ready, {Idle, Ready}, Initialised, Initialising, Reaction::Accept},
    {Ready, {Ready, Error}, Idle, Initialising | Disabling, Reaction::Accept},
    {Ready, Initialised, Idle, Failing, Reaction::Accept},
    {Ready, Ready, Armed, Arming, Reaction::Accept},
    {Ready, Armed, Ready, Failing, Reaction::Accept},
    {Ready, any, Error, Initialising | Arming | Failing, Reaction::Accept},
    {Ready, any, Error, 0, Reaction::Cascade},

    {Armed, Armed, Ready, Disarming | Failing, Reaction::Accept},
    {Armed, Armed, Measuring, Starting, Reaction::Accept},
    {Armed, Armed, Measuring, 0, Reaction::Follow},
    {Armed, Measuring, Armed, Failing, Reaction::Accept},
    {Armed, any, Error, Starting | Disarming | Failing, Reaction::Accept},
    {Armed, any, Error, 0, Reaction::Judge},

    {Measuring, Measuring, Armed, Stopping | Failing, Reaction::Accept},
    {Measuring, Measuring, Armed, 0, Reaction::Follow},
    {Measuring, Armed, Ready, Failing, Reaction::Accept},
    {Measuring, any, Error, Stopping | Failing, Reaction::Accept},
    {Measuring, any, Error, 0, Reaction::Judge},

    {Error, any, Error, 0, Reaction::Accept},
    {Error, any, Idle, Resuming, Reaction::Accept},
    {Error, any, Ready, Resuming, Reaction::Accept},
};

// The lists of errors go by the order of the states. Initialised has 0 in errorAfterSectionFailed,
// because Initialise is refused there. The list errorAfterDeviceFailed ends with Measuring, while
// refused has an entry for Error too.
constexpr Rules rules{
    .traceId = input_trace::id,
    .className = "ZInputInterface",
    .deviceClassName = "ZInputDevice",
    .stateClassName = "ZInputInterfaceState",
    .ownerName = "m_theInputInterface",
    .stateNamePrefix = "INPUTINTERFACESTATE_",
    .changeFailed = error.changingState,
    .marksLeft = error.workLeft,
    .identityTwice = error.identityTwice,
    .enumerate = enumerateRow,
    .describe = describeRow,
    .initialise = initialiseRow,
    .enumerateFailed = error.enumerating,
    .describeFailed = error.describing,
    .initialiseFailed = error.initialising,
    .errorAfterSectionFailed = {error.idle.initialising, 0, error.ready.initialising},
    .resume = resumeRow,
    .resumed = Ready,
    .resumeFailed = error.inError.resuming,
    .remoteUpdateTrace = input_trace::StartRemoteUpdate,
    .unknownDeviceToUpdate = error.unknownDeviceToUpdate,
    .remoteUpdateFailed = error.updatingRemotely,
    .deviceChanges = deviceChanges,
    .badSender = error.badSender,
    .badEvent = error.badEvent,
    .badTransition = error.badTransition,
    .updateFailed = error.updating,
    .refused = {error.idle.illegalDeviceChange, error.initialised.illegalDeviceChange, error.ready.illegalDeviceChange,
                error.armed.illegalDeviceChange, error.measuring.illegalDeviceChange,
                error.inError.illegalDeviceChange},
    .errorAfterDeviceFailed = {error.idle.followingDevice, error.initialised.followingDevice,
                               error.ready.followingDevice, error.armed.followingDevice,
                               error.measuring.followingDevice},
};

}  // namespace

// The interface keeps a reference to outputs, so that object has to outlive it.
ZInputInterface::ZInputInterface(const std::vector<DeviceMaker<ZInputDevice>>& makers, const DeviceContext& context,
                                 ZOutputInterface& outputs)
    : DeviceInterface(InterfaceKind::Input, rules, error.describingDevices), m_outputs(outputs) {
  for (const auto& make : makers) Register(make(context));
}

// Only the Ready entry of the row holds a Go. In the other five states the call ends with
// armNotAllowed.
int ZInputInterface::Arm() {
  LogTrace(input_trace::id, input_trace::Arm, this);
  return Command(armRow);
}
int ZInputInterface::Start() {
  LogTrace(input_trace::id, input_trace::Start, this);
  return Command(startRow);
}
int ZInputInterface::Stop() {
  LogTrace(input_trace::id, input_trace::Stop, this);
  return Command(stopRow);
}
int ZInputInterface::Disarm() {
  LogTrace(input_trace::id, input_trace::Disarm, this);
  return Command(disarmRow);
}

int ZInputInterface::Sample() {
  LogTrace(input_trace::id, input_trace::Sample, this);
  return Command(sampleRow, [&] {
    // Devices are sampled in the order in which they are armed, lowest number first. The first
    // failure ends the loop, and the devices after it are not sampled.
    for (const auto& [priority, device] : m_priorityListArm) {
      // The state is tested first, so a device in Error is passed over without being asked, and
      // the healthy ones can still be sampled.
      if (device->GetState() == Error || !device->Sample()) continue;
      // The row lets this code run in Ready, Armed and Measuring only, so the last branch stands
      // for Measuring.
      return Push(GetCurrent() == Ready   ? error.ready.sampling
                  : GetCurrent() == Armed ? error.armed.sampling
                                          : error.measuring.sampling,
                  this);
    }
    return 0;
  });
}

int ZInputInterface::Activate() {
  LogTrace(input_trace::id, input_trace::Activate, this);
  // A failure gets two rows here: the one from activateRow, and this general one on top.
  return Command(activateRow) ? Push(error.activating, this) : 0;
}

int ZInputInterface::Disable() {
  LogTrace(input_trace::id, input_trace::Disable, this);
  // This code runs only in Error; the other states are settled by disableRow.
  const int refused = Command(disableRow, [&] {
    const int failed = Change(Idle);
    if (!failed) return 0;
    // The failed way to Idle is dismissed and the interface is sent to Error once more. If that
    // works, Disable() returns 0, so a 0 does not prove that Idle was reached.
    Dismiss(failed, this);
    return Change(Error) ? Push(error.inError.disabling, this) : 0;
  });
  return refused ? Push(error.disabling, this) : 0;
}

// A master device has started or stopped by itself: the others do the same.
int ZInputInterface::FollowMaster(ZInputDevice& device, InputState to) {
  // Only a device marked as Master may lead the others. The same change by another device is
  // refused.
  if (!m_deviceMasterSet.contains(&device)) return RefuseChange();
  // The rows are those of Start() and Stop(), so the other devices follow just as they would after
  // a call from outside. A target other than Measuring counts as a stop; the table of device
  // changes has Follow only for Armed to Measuring and back.
  if (to == Measuring) return Command(startRow) ? Push(error.armed.followingMaster, this) : 0;
  return Command(stopRow) ? Push(error.measuring.followingMaster, this) : 0;
}

// Only ever sets moreWork to true, so the caller has to clear it before the call.
int ZInputInterface::HandleEvents(bool& moreWork) {
  if (PollDevices()) return Push(error.polling, this);
  // Tested after polling, because polling can bring changes of state. An interface in Error hands
  // on no cycles.
  if (GetCurrent() == Error) return 0;

  using enum ZInputDevice::Path;
  // Both answers are taken before the first cycle is fetched. A buffered cycle that completes its
  // set while the unbuffered ones are being fetched waits for the next call.
  const bool hasUnbuffered = HasCycles(UnbufferedPath), hasBuffered = HasCycles(BufferedPath);
  if (hasUnbuffered) {
    if (GetCycles(UnbufferedPath)) return Push(error.polling, this);
    // Asks again after the fetch: another call is worthwhile only if all devices have one more
    // cycle and at least one of them is not in Error.
    if (HasCycles(UnbufferedPath) && HasHealthyCycle(UnbufferedPath)) moreWork = true;
  }
  if (hasBuffered && GetCycles(BufferedPath)) return Push(error.polling, this);
  // Diagnostic cycles need no partner from the other devices, so each is fetched and its end
  // announced separately.
  for (const auto& [id, device] : m_deviceIdTagMap) {
    if (device->IsCycleAvailable(DiagnosticPath) && m_outputs.EndAnnouncement(GetCycle(*device, DiagnosticPath)))
      return Push(error.polling, this);
    if (device->HasBacklog()) moreWork = true;
  }
  if (HasHealthyCycle(DiagnosticPath)) moreWork = true;
  return 0;
}

// The test for an empty map is needed because HasCycles() is true when there are no devices.
bool ZInputInterface::IsCycleAvailable() const {
  return !m_deviceIdTagMap.empty() &&
         (HasCycles(ZInputDevice::UnbufferedPath) || HasCycles(ZInputDevice::BufferedPath));
}

// One device without a cycle holds back the whole set: with 2, 1 and 0 cycles waiting on three
// devices the answer is false.
bool ZInputInterface::HasCycles(int path) const {
  return std::all_of(m_deviceIdTagMap.begin(), m_deviceIdTagMap.end(),
                     [path](const auto& entry) { return entry.second->IsCycleAvailable(path); });
}

// Devices in Error always have a cycle. They do not count here, or the core would never find that all cycles are
// fetched.
bool ZInputInterface::HasHealthyCycle(int path) const {
  return std::any_of(m_deviceIdTagMap.begin(), m_deviceIdTagMap.end(), [path](const auto& entry) {
    return entry.second->GetState() != Error && entry.second->IsCycleAvailable(path);
  });
}

// Takes a cycle from every device, even after a failure with one: a device that kept its cycle would stay one cycle
// behind the others.
int ZInputInterface::GetCycles(int path) {
  // The outputs hear of the end once for the whole set, after the last device, and also receive
  // the failure if there was one.
  return m_outputs.EndAnnouncement(
      WithEvery(m_deviceIdTagMap, [&](ZInputDevice& device) { return GetCycle(device, path); }));
}

// A failure counts only if the device is not in Error. The state is asked after the call, so a
// device that falls to Error during this very fetch is forgiven too and does not stop the healthy
// ones.
int ZInputInterface::GetCycle(ZInputDevice& device, int path) {
  const int failed = device.GetCycle(path);
  if (!failed || device.GetState() != Error) return failed;
  Dismiss(failed, this);
  return 0;
}

// Path and channel number go to the device unchecked, so it is the device that accepts or refuses
// them.
int ZInputInterface::GetInputChannel(const std::string& deviceId, int path, int channelNumber,
                                     ZInputChannel*& channel) {
  LogTrace(input_trace::id, input_trace::GetInputChannel, this);
  ZInputDevice* device = FindEnabled(deviceId);
  if (!device) {
    channel = nullptr;
    return Raise(error.unknownDevice, this);
  }
  return device->GetInputChannel(path, channelNumber, channel) ? Push(error.findingChannel, this) : 0;
}

// Runs before a new section is read. If the lists kept their entries, a device enabled again would
// stand in them twice, and Sample() would sample it twice.
void ZInputInterface::ClearSelection() {
  DeviceInterface::ClearSelection();
  for (auto* list : {&m_priorityListArm, &m_priorityListStart, &m_priorityListStop, &m_priorityListDisarm}) {
    list->clear();
  }
  m_deviceMasterSet.clear();
}

bool ZInputInterface::FindSection(xml::Cursor& section) {
  if (section.Find("Input")) return true;
  // The place of the missing section is marked, and ReadSection() then gives the marked document
  // back.
  section.InsertMissing("Input");
  return false;
}

// Puts the device into all four lists, so each list holds the same devices in its own order. The
// priority for initialising is not used here, as Enable() passes it to the mediator.
void ZInputInterface::Schedule(ZInputDevice& device, const DevicePriorities& priorities) {
  m_priorityListArm.emplace(priorities.arm, &device);
  m_priorityListStart.emplace(priorities.start, &device);
  m_priorityListStop.emplace(priorities.stop, &device);
  m_priorityListDisarm.emplace(priorities.disarm, &device);
}

// A Critical mark counts only for an enabled device, whereas a Master mark is kept for a disabled
// one as well. The cursor comes by value, so searching does not move the caller's.
void ZInputInterface::ReadMarkers(xml::Cursor part, ZInputDevice& device, bool isEnabled) {
  if (isEnabled && part.Find("Critical")) m_deviceCriticalSet.insert(&device);
  if (part.Find("Master")) m_deviceMasterSet.insert(&device);
}

int ZInputInterface::Dump(xml::Cursor element) const {
  DeviceInterface::Dump(element);
  xml::Cursor inside = element.Inside();
  inside.Add("m_deviceMasterSet");
  xml::Cursor list = inside.Inside();
  // The set is ordered by address, so the order in the dump can differ from run to run.
  for (const ZInputDevice* device : m_deviceMasterSet) {
    list.Add("ZInputDevice");
    list.SetAttribute("ptr", AddressText(device));
  }
  const std::pair<const char*, const PriorityList&> priorityLists[] = {{"m_priorityListArm", m_priorityListArm},
                                                                       {"m_priorityListStart", m_priorityListStart},
                                                                       {"m_priorityListDisarm", m_priorityListDisarm},
                                                                       {"m_priorityListStop", m_priorityListStop}};
  for (const auto& [name, devices] : priorityLists) {
    inside.Add(name);
    list = inside.Inside();
    // Devices appear in the order in which they are driven; equal priorities give several entries
    // with the same key.
    for (const auto& [priority, device] : devices) {
      list.Add("ZInputDevice");
      list.SetAttribute("key", priority);
      list.SetAttribute("ptr", AddressText(device));
    }
  }
  return 0;
}
