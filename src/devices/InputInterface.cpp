#include "devices/InputInterface.h"

#include <algorithm>

#include "foundation/Logger.h"
#include "xml/Dump.h"

namespace {

using enum InputState;
using InputRow = Row<InputState>;
using Rules = InterfaceRules<InputState>;

constexpr int traceId = 1010;

// Commands: what they do in Idle, Initialised, Ready, Armed, Measuring and Error.
constexpr InputRow armRow{Refuse{101500}, Refuse{101500}, Go{Armed, 101802},
                          Refuse{101500}, Refuse{101500}, Refuse{101500}};
constexpr InputRow startRow{Refuse{101501},        Refuse{101501}, Refuse{101501},
                            Go{Measuring, 101901}, Refuse{101501}, Refuse{101501}};
constexpr InputRow sampleRow{Refuse{101502}, Refuse{101502}, Own{}, Own{}, Own{}, Refuse{101502}};
constexpr InputRow stopRow{Refuse{101503}, Refuse{101503},    Refuse{101503},
                           Refuse{101503}, Go{Armed, 102002}, Refuse{101503}};
constexpr InputRow disarmRow{Refuse{101504},    Refuse{101504}, Refuse{101504},
                             Go{Ready, 101902}, Refuse{101504}, Refuse{101504}};
constexpr InputRow resumeRow{Refuse{101505}, Refuse{101505}, Refuse{101505}, Refuse{101505}, Refuse{101505}, Own{}};
constexpr InputRow activateRow{Fail{101509}, Go{Ready, 101701}, Fail{101509}, Fail{101509}, Fail{101509}, Fail{101509}};
constexpr InputRow disableRow{Go{Idle, 101602}, Go{Idle, 101700}, Go{Idle, 101804},
                              Refuse{101510},   Refuse{101510},   Own{}};
constexpr InputRow enumerateRow{Own{}, Refuse{101506}, Own{}, Own{}, Own{}, Own{}};
constexpr InputRow describeRow{Own{}, Refuse{101507}, Own{}, Own{}, Own{}, Own{}};
constexpr InputRow initialiseRow{Own{}, Refuse{101508}, Own{}, Refuse{101508}, Refuse{101508}, Refuse{101508}};

// A fall into Error is part of the interface's own work on its devices, or it is judged: the check at the end of the
// work decides what becomes of the interface.
constexpr StateSet<InputState> any{Idle, Initialised, Ready, Armed, Measuring, Error};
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

constexpr Rules rules{
    .traceId = traceId,
    .className = "ZInputInterface",
    .deviceClassName = "ZInputDevice",
    .stateClassName = "ZInputInterfaceState",
    .ownerName = "m_theInputInterface",
    .stateNamePrefix = "INPUTINTERFACESTATE_",
    .changeFailed = 101008,
    .marksLeft = 101512,
    .identityTwice = 101014,
    .enumerate = enumerateRow,
    .describe = describeRow,
    .initialise = initialiseRow,
    .enumerateFailed = 101001,
    .describeFailed = 101002,
    .initialiseFailed = 101003,
    .errorAfterSectionFailed = {101603, 0, 101816},
    .resume = resumeRow,
    .resumed = Ready,
    .resumeFailed = 102101,
    .deviceChanges = deviceChanges,
    .badSender = 101009,
    .badEvent = 101010,
    .badTransition = 101011,
    .updateFailed = 101012,
    .refused = {101600, 101702, 101800, 101900, 102000, 102100},
    .errorAfterDeviceFailed = {101601, 101703, 101801, 101910, 102004},
};

}  // namespace

ZInputInterface::ZInputInterface(const std::vector<DeviceMaker<ZInputDevice>>& makers, const DeviceContext& context)
    : DeviceInterface(InterfaceKind::Input, rules, 101015) {
  for (const auto& make : makers) Register(make(context));
}

int ZInputInterface::Arm() {
  LogTrace(traceId, 1, this);
  return Command(armRow);
}
int ZInputInterface::Start() {
  LogTrace(traceId, 2, this);
  return Command(startRow);
}
int ZInputInterface::Stop() {
  LogTrace(traceId, 4, this);
  return Command(stopRow);
}
int ZInputInterface::Disarm() {
  LogTrace(traceId, 5, this);
  return Command(disarmRow);
}

int ZInputInterface::Sample() {
  LogTrace(traceId, 3, this);
  return Command(sampleRow, [&] {
    for (const auto& [priority, device] : m_priorityListArm) {
      if (device->GetState() == Error || !device->Sample()) continue;
      return Push(GetCurrent() == Ready ? 101803 : GetCurrent() == Armed ? 101903 : 102001, this);
    }
    return 0;
  });
}

int ZInputInterface::Activate() {
  LogTrace(traceId, 10, this);
  return Command(activateRow) ? Push(101007, this) : 0;
}

int ZInputInterface::Disable() {
  LogTrace(traceId, 11, this);
  const int refused = Command(disableRow, [&] {
    const int failed = Change(Idle);
    if (!failed) return 0;
    Dismiss(failed, this);
    return Change(Error) ? Push(102102, this) : 0;
  });
  return refused ? Push(101006, this) : 0;
}

// A master device has started or stopped by itself: the others do the same.
int ZInputInterface::FollowMaster(ZInputDevice& device, InputState to) {
  if (!m_deviceMasterSet.contains(&device)) return RefuseChange();
  if (to == Measuring) return Command(startRow) ? Push(101909, this) : 0;
  return Command(stopRow) ? Push(102003, this) : 0;
}

int ZInputInterface::HandleEvents(bool& moreWork) {
  if (PollDevices()) return Push(101013, this);
  if (GetCurrent() == Error) return 0;

  const bool hasCycles0 = HasCycles(0), hasCycles1 = HasCycles(1);
  if (hasCycles0) {
    if (GetCycles(0)) return Push(101013, this);
    if (HasCycles(0) && HasHealthyCycle(0)) moreWork = true;
  }
  if (hasCycles1 && GetCycles(1)) return Push(101013, this);
  for (const auto& [id, device] : m_deviceIdTagMap) {
    if (device->IsCycleAvailable(2) && GetCycle(*device, 2)) return Push(101013, this);
  }
  return 0;
}

bool ZInputInterface::IsCycleAvailable() const { return !m_deviceIdTagMap.empty() && (HasCycles(0) || HasCycles(1)); }

bool ZInputInterface::HasCycles(int path) const {
  return std::all_of(m_deviceIdTagMap.begin(), m_deviceIdTagMap.end(),
                     [path](const auto& entry) { return entry.second->IsCycleAvailable(path); });
}

// Devices in Error have a cycle whenever they are asked: waiting for the end of those would take for ever.
bool ZInputInterface::HasHealthyCycle(int path) const {
  return std::any_of(m_deviceIdTagMap.begin(), m_deviceIdTagMap.end(), [path](const auto& entry) {
    return entry.second->GetState() != Error && entry.second->IsCycleAvailable(path);
  });
}

int ZInputInterface::GetCycles(int path) {
  for (const auto& [id, device] : m_deviceIdTagMap) {
    if (const int failed = GetCycle(*device, path)) return failed;
  }
  return 0;
}

int ZInputInterface::GetCycle(ZInputDevice& device, int path) {
  const int failed = device.GetCycle(path);
  if (!failed || device.GetState() != Error) return failed;
  Dismiss(failed, this);
  return 0;
}

int ZInputInterface::GetInputChannel(const std::string& deviceId, int path, int channelNumber,
                                     ZInputChannel*& channel) {
  LogTrace(traceId, 12, this);
  ZInputDevice* device = FindEnabled(deviceId);
  if (!device) {
    channel = nullptr;
    return Raise(101004, this);
  }
  return device->GetInputChannel(path, channelNumber, channel) ? Push(101005, this) : 0;
}

int ZInputInterface::StartRemoteUpdate(const std::string& identity, const std::string& serialNumber,
                                       const std::string& parameters) {
  LogTrace(traceId, 16, this);
  ZInputDevice* device = FindByIdentity(identity);
  if (!device) return Raise(101016, this);
  return device->StartRemoteUpdate(serialNumber, parameters) ? Push(101017, this) : 0;
}

void ZInputInterface::ClearSelection() {
  DeviceInterface::ClearSelection();
  for (auto* list : {&m_priorityListArm, &m_priorityListStart, &m_priorityListStop, &m_priorityListDisarm}) {
    list->clear();
  }
  m_deviceMasterSet.clear();
}

bool ZInputInterface::FindSection(xml::Cursor& section) {
  if (section.Find("Input")) return true;
  section.InsertMissing("Input");
  return false;
}

void ZInputInterface::Schedule(ZInputDevice& device, const Priorities& priorities) {
  m_priorityListArm.emplace(priorities[1], &device);
  m_priorityListStart.emplace(priorities[2], &device);
  m_priorityListStop.emplace(priorities[3], &device);
  m_priorityListDisarm.emplace(priorities[4], &device);
}

void ZInputInterface::ReadMarkers(xml::Cursor part, ZInputDevice& device, bool isEnabled) {
  if (isEnabled && part.Find("Critical")) m_deviceCriticalSet.insert(&device);
  if (part.Find("Master")) m_deviceMasterSet.insert(&device);
}

int ZInputInterface::Dump(xml::Cursor element) const {
  DeviceInterface::Dump(element);
  xml::Cursor inside = element.Inside();
  inside.Add("m_deviceMasterSet");
  xml::Cursor list = inside.Inside();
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
    for (const auto& [priority, device] : devices) {
      list.Add("ZInputDevice");
      list.SetAttribute("key", priority);
      list.SetAttribute("ptr", AddressText(device));
    }
  }
  return 0;
}
