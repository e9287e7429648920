// What the input interface does with its devices when it changes from one state to another.

#include <algorithm>

#include "core/IgnoreFault.h"
#include "devices/interfaces/InputInterface.h"
#include "devices/interfaces/InputInterfaceErrors.h"
#include "devices/interfaces/InterfaceTrace.h"
#include "devices/interfaces/OutputInterface.h"
#include "foundation/Logger.h"

namespace {

constexpr const auto& error = inputInterfaceError;
using enum InputState;

}  // namespace

// Takes every enabled device from one state to the next.
struct ZInputInterface::Drive {
  Work work;
  const PriorityList& order;
  InputState from, to;
  DeviceCommand command;
  int commandFailed, notReached;
};

int ZInputInterface::Leave(InputState from, InputState to) {
  LogTrace(input_trace::id, input_trace::ChangeState, this, static_cast<int>(to));
  switch (Step(from, to)) {
    case Step(Idle, Idle): ForgetFailedSection(); return 0;
    case Step(Idle, Initialised): ForgetFailedSection(); return ReadSection(error.idle.section);
    case Step(Idle, Error): return LeaveIdleForError();

    case Step(Initialised, Idle): return LeaveInitialisedForIdle();
    case Step(Initialised, Ready): return EveryEnabledDevice(Ready) ? 0 : Raise(error.initialised.notReady, this);
    case Step(Initialised, Error): return LeaveInitialisedForError();

    case Step(Ready, Idle): return LeaveReadyForIdle();
    case Step(Ready, Initialised): return ReadSection(error.ready.section);
    case Step(Ready, Armed):
      return DriveDevices({Arming, m_priorityListArm, Ready, Armed, &ZInputDevice::Arm, error.ready.armingDevices,
                           error.ready.notArmed});
    case Step(Ready, Error): return LeaveReadyForError();

    case Step(Armed, Ready):
      return DriveDevices({Disarming, m_priorityListDisarm, Armed, Ready, &ZInputDevice::Disarm,
                           error.armed.disarmingDevices, error.armed.notReady});
    case Step(Armed, Measuring):
      DropLastRun();
      return DriveDevices({Starting, m_priorityListStart, Armed, Measuring, &ZInputDevice::Start,
                           error.armed.startingDevices, error.armed.notMeasuring});
    case Step(Armed, Error): return LeaveArmedForError();

    case Step(Measuring, Armed):
      return DriveDevices({Stopping, m_priorityListStop, Measuring, Armed, &ZInputDevice::Stop,
                           error.measuring.stoppingDevices, error.measuring.notArmed});
    case Step(Measuring, Error): return LeaveMeasuringForError();

    case Step(Error, Idle): return DisableEveryDevice(error.inError.notIdle);
    case Step(Error, Ready): return LeaveErrorForReady();

    case Step(Ready, Ready):
    case Step(Armed, Armed):
    case Step(Measuring, Measuring):
    case Step(Error, Error): return 0;
    default: return Raise(error.illegalTransition, this);
  }
}

// What a run has left would pass for new in the next one. The whole rows have come by now.
void ZInputInterface::DropLastRun() {
  for (const auto& [id, device] : m_deviceIdTagMap) {
    for (const int path : {ZInputDevice::UnbufferedPath, ZInputDevice::BufferedPath}) device->DropCycles(path);
  }
  m_outputs.SendRest();
}

// A device that fails here usually goes to Error by itself and reports success: only the check at the end finds it.
int ZInputInterface::DriveDevices(const Drive& drive) {
  auto work = Begin(drive.work);
  for (const auto& [priority, device] : drive.order) {
    if (device->GetState() != drive.from) continue;
    const int failed = (device->*drive.command)();
    if (!failed) continue;
    if (IsCritical(*device)) return Push(drive.commandFailed, this);
    IgnoreFault(failed, this);
  }
  // Nothing may stay in Error once the interface is Ready.
  const bool reached = drive.to == Ready ? EveryEnabledDevice(Ready) : EveryEnabledDeviceReached(drive.to);
  return reached ? work.Done() : Raise(drive.notReached, this);
}

// Walks a copy: a device that fails may take the interface to Error meanwhile, which can empty the list.
void ZInputInterface::Quietly(const PriorityList& order, InputState in, DeviceCommand command) {
  for (const auto& [priority, device] : PriorityList(order)) {
    if (device->GetState() != in) continue;
    if (const int failed = (device->*command)()) Dismiss(failed, this);
  }
}

void ZInputInterface::ForgetFailedSection() {
  if (const auto undo = Undoing(Initialising)) {
    Quietly(m_priorityListArm, Initialised, &ZInputDevice::Disable);
    ClearSelection();
  }
}

int ZInputInterface::LeaveIdleForError() {
  auto work = Begin(Failing);
  if (const auto undo = Undoing(Initialising)) Quietly(m_priorityListArm, Initialised, &ZInputDevice::Disable);
  return EveryEnabledDevice({Idle, Error}) ? work.Done() : Raise(error.idle.notAtRest, this);
}

int ZInputInterface::LeaveInitialisedForIdle() {
  for (const auto& [priority, device] : PriorityList(m_priorityListArm)) {
    if (device->GetState() != Error && device->Disable()) return Push(error.initialised.disablingDevices, this);
  }
  ClearSelection();
  return EveryDevice(Idle) ? 0 : Raise(error.initialised.notIdle, this);
}

int ZInputInterface::LeaveInitialisedForError() {
  auto work = Begin(Failing);
  Quietly(m_priorityListArm, Initialised, &ZInputDevice::Disable);
  ClearSelection();
  return work.Done();
}

// A device that is not enabled may have failed during a measurement, which went on. It is disabled here, since all
// devices have to end in Idle.
int ZInputInterface::LeaveReadyForIdle() {
  auto work = Begin(Disabling);
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    if (device->GetState() == Error && device->Disable()) return Push(error.ready.disablingDevices, this);
  }
  work.Done();
  return DisableSelection(error.ready.disablingDevices, error.ready.notIdle);
}

int ZInputInterface::LeaveReadyForError() {
  auto work = Begin(Failing);
  if (const auto undo = Undoing(Arming)) Quietly(m_priorityListDisarm, Armed, &ZInputDevice::Disarm);
  if (const auto undo = Undoing(Initialising)) Quietly(m_priorityListArm, Initialised, &ZInputDevice::Disable);
  Clear(Disabling);
  return EveryDevice({Idle, Ready, Error}) ? work.Done() : Raise(error.ready.notAtRest, this);
}

// Devices may be measuring although the interface is not: a device that is no master may have started by itself.
int ZInputInterface::LeaveArmedForError() {
  auto work = Begin(Failing);
  Quietly(m_priorityListStop, Measuring, &ZInputDevice::Stop);
  Quietly(m_priorityListDisarm, Armed, &ZInputDevice::Disarm);
  Clear(Starting | Disarming);
  work.Done();
  return EveryEnabledDevice({Ready, Error}) ? 0 : Raise(error.armed.notAtRest, this);
}

int ZInputInterface::LeaveMeasuringForError() {
  auto work = Begin(Failing);
  Clear(Stopping);
  Quietly(m_priorityListStop, Measuring, &ZInputDevice::Stop);
  Quietly(m_priorityListDisarm, Armed, &ZInputDevice::Disarm);
  return EveryEnabledDevice({Ready, Error}) ? work.Done() : Raise(error.measuring.notAtRest, this);
}

// A device in Error that is not enabled is disabled, not resumed: it must not keep the others from becoming Ready.
int ZInputInterface::LeaveErrorForReady() {
  auto work = Begin(Resuming);
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    if (device->GetState() != Error) continue;
    if (IsEnabled(*device) ? device->Resume() : device->Disable()) return Push(error.inError.resumingDevices, this);
  }
  work.Done();
  const auto isInOrder = [&](const auto& entry) {
    return entry.second->GetState() == (IsEnabled(*entry.second) ? Ready : Idle);
  };
  return std::ranges::all_of(m_deviceSignatureMap, isInOrder) ? 0 : Raise(error.inError.notReady, this);
}
