/*
 * Gives callers one object from which to get channels, control devices, compensators, time
 * sequences and actions, without knowing which interface or engine provides them. Channel, control
 * device and compensator requests pass straight on to a part in m_parts, and its answer comes back
 * unchanged. Time sequences and evaluation groups are looked for in engine 0 first. Activation
 * takes two steps: ScheduleActivation collects devices, then ActivateAll activates them and
 * empties the schedule. The single instance lives from Create to Destroy.
 */
#include "devices/InitialisationMediator.h"

#include "core/CalibrationLibrary.h"
#include "devices/interfaces/ControlInterface.h"
#include "devices/interfaces/FeedbackInterface.h"
#include "devices/interfaces/InputInterface.h"
#include "devices/interfaces/OutputInterface.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"

namespace {

constexpr struct {
  ErrorRow activating{100900, Cascade,
                      "ZInitialisationMediator::ActivateAll() Error  \n\t (ZCOREINITIALISATIONMEDIATOR_ACTIVATE)"};
} error;

constexpr int traceId = 1009;
enum Trace { SchedulingActivation = 1, ActivatingAll };
constexpr TraceNames names[] = {{traceId,
                                 "ZInitialisationMediator",
                                 {{SchedulingActivation, "ScheduleActivation()"}, {ActivatingAll, "ActivateAll()"}}}};

std::unique_ptr<ZInitialisationMediator> instance;

}  // namespace

extern const Catalogue initialisationMediatorCatalogue{error, names};

ZInitialisationMediator& ZInitialisationMediator::Create(const Parts& parts) {
  // The new mediator is built before the assignment deletes an earlier one, so a second Create
  // makes references from the first invalid.
  instance = std::make_unique<ZInitialisationMediator>(parts);
  return *instance;
}

// Null before Create and after Destroy, so a caller must check unless it knows that the mediator
// exists.
ZInitialisationMediator* ZInitialisationMediator::GetInstance() { return instance.get(); }
void ZInitialisationMediator::Destroy() { instance.reset(); }

ZInitialisationMediator::ZInitialisationMediator(const Parts& parts) : m_parts(parts) {
  // The name is registered before the construction is logged and removed after the destruction is
  // logged, so both trace lines fall while it is registered.
  ZLogger::RegisterObjectName(this, "the ZInitialisationMediator");
  LogConstruction(traceId, this);
}

ZInitialisationMediator::~ZInitialisationMediator() {
  LogDestruction(traceId, this);
  ZLogger::UnregisterObjectName(this);
}

int ZInitialisationMediator::GetInputChannel(const std::string& deviceId, int path, int channelNumber,
                                             ZInputChannel*& channel) {
  return m_parts.inputInterface.GetInputChannel(deviceId, path, channelNumber, channel);
}

int ZInitialisationMediator::DefineImplicitOutputChannel(const std::string& deviceSignature, int group,
                                                         int channelNumber, ZValueType type) {
  return m_parts.outputInterface.DefineImplicitOutputChannel(deviceSignature, group, channelNumber, type);
}

int ZInitialisationMediator::GetOutputChannel(const std::string& deviceId, int channelNumber,
                                              std::unique_ptr<ZOutputChannel>& channel) {
  return m_parts.outputInterface.GetOutputChannel(deviceId, channelNumber, channel);
}

int ZInitialisationMediator::GetOutputChannelBySignature(const std::string& deviceSignature, int channelNumber,
                                                         std::unique_ptr<ZOutputChannel>& channel) {
  return m_parts.outputInterface.GetOutputChannelBySignature(deviceSignature, channelNumber, channel);
}

int ZInitialisationMediator::GetFeedbackChannel(const std::string& deviceId, int channelNumber,
                                                std::unique_ptr<ZFeedbackChannel>& channel) {
  return m_parts.feedbackInterface.GetFeedbackChannel(deviceId, channelNumber, channel);
}

int ZInitialisationMediator::GetControlDevice(const std::string& name, ZControlDevice*& device) {
  return m_parts.controlInterface.GetControlDevice(name, device);
}

int ZInitialisationMediator::GetCompensator(const std::string& hardwareSignature,
                                            ZCalibrationCompensator*& compensator) {
  return m_parts.calibrationLibrary.GetCompensator(hardwareSignature, compensator);
}

int ZInitialisationMediator::GetTimeSequence(const std::string& id, ZTimeSequence*& sequence) {
  // Engine 0 wins when both know the id. Engine 1 is not asked whether it has it, so for an
  // unknown id its GetTimeSequence decides what the caller gets.
  const ZEngineAccess* holder = m_parts.engines[m_parts.engines[0]->HasTimeSequence(id) ? 0 : 1];
  return holder->GetTimeSequence(id, sequence);
}

ZAction ZInitialisationMediator::CreateInputActionArm(ZActionCallback* callback) {
  return ZInputActionArm(m_parts.actionQueue, callback, m_parts.inputInterface);
}
ZAction ZInitialisationMediator::CreateInputActionStart(ZActionCallback* callback) {
  return ZInputActionStart(m_parts.actionQueue, callback, m_parts.inputInterface);
}
ZAction ZInitialisationMediator::CreateInputActionSample(ZActionCallback* callback) {
  return ZInputActionSample(m_parts.actionQueue, callback, m_parts.inputInterface);
}
ZAction ZInitialisationMediator::CreateInputActionStop(ZActionCallback* callback) {
  return ZInputActionStop(m_parts.actionQueue, callback, m_parts.inputInterface);
}
ZAction ZInitialisationMediator::CreateInputActionDisarm(ZActionCallback* callback) {
  return ZInputActionDisarm(m_parts.actionQueue, callback, m_parts.inputInterface);
}

// Returns null when neither engine has the group. The id is moved into the action only after a
// match, since the second pass still needs it: with the group in engine 1, path 0 is skipped and
// path 1 makes the action.
std::unique_ptr<ZAction> ZInitialisationMediator::CreateOutputAction(GroupCommand command, ZActionCallback* callback,
                                                                     std::string groupId) {
  for (int path = 0; path < 2; ++path) {
    if (!m_parts.engines[static_cast<std::size_t>(path)]->HasEvaluationGroup(groupId)) continue;
    auto action = std::make_unique<ZAction>(CreateOutputActionForPath(command, callback, path));
    action->SetEvaluationGroupId(std::move(groupId));
    return action;
  }
  return nullptr;
}

// The action is made without a group id, which CreateOutputAction sets afterwards; whoever calls
// this directly has to do the same for a particular group.
ZAction ZInitialisationMediator::CreateOutputActionForPath(GroupCommand command, ZActionCallback* callback, int path) {
  ZEngineCommands& engine = *m_parts.engines[static_cast<std::size_t>(path)];
  switch (command) {
    case GroupCommand::Start: return ZOutputActionStart(m_parts.actionQueue, callback, engine, {});
    case GroupCommand::Sample: return ZOutputActionSample(m_parts.actionQueue, callback, engine, {});
    // Any command other than Start and Sample gives a stop action.
    default: return ZOutputActionStop(m_parts.actionQueue, callback, engine, {});
  }
}

void ZInitialisationMediator::ScheduleActivation(int priority, ZDevice& device) {
  LogTrace(traceId, SchedulingActivation, this, priority);
  // Only the address is kept, so the device must stay alive until ActivateAll has run.
  m_schedule.emplace(priority, &device);
}

int ZInitialisationMediator::ActivateAll() {
  LogTrace(traceId, ActivatingAll, this);
  for (const auto& [priority, device] : m_schedule) {
    // The first failure ends the run: the devices after it are not activated, and the schedule
    // keeps its entries. The device's own error lies beneath 100900.
    if (device->Activate()) return Push(error.activating, this);
  }
  m_schedule.clear();
  return 0;
}
