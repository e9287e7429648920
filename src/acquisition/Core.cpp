#include "acquisition/Core.h"

#include <algorithm>
#include <cstdio>

#include "acquisition/CoreErrors.h"
#include "acquisition/CoreIdentity.h"
#include "core/EventNotifier.h"
#include "core/IgnoreFault.h"
#include "foundation/BuildTime.h"
#include "foundation/Logger.h"
#include "foundation/Patience.h"
#include "xml/Dump.h"

namespace {

using enum CoreState;

constexpr int actionsPerTurn = 100000;  // after so many the devices are polled again
constexpr int fewActions = 20;          // when these take long, it is no overload
constexpr int enoughQuietPolls = 2;     // in the last one, what the last rows have caused is sent
constexpr std::int64_t longestPass_ms = 1000;

constexpr Refuse noEnumerate{coreError.enumerateNotAllowed};
constexpr Refuse noDescribe{coreError.describeNotAllowed};
constexpr Refuse noInitialiseActivate{coreError.initialiseActivateNotAllowed};
constexpr Refuse noResume{coreError.resumeNotAllowed};
constexpr Refuse noDisable{coreError.disableNotAllowed};

// Commands: what they do in Idle, Initialised, Ready, Armed, Measuring and Error.
using CoreRow = Row<CoreState>;
constexpr CoreRow enumerateRow{Own{}, noEnumerate, Own{}, Own{}, Own{}, Own{}};
constexpr CoreRow describeRow{Own{}, noDescribe, Own{}, Own{}, Own{}, Own{}};
constexpr CoreRow initialiseActivateRow{
    Own{}, noInitialiseActivate, Own{}, noInitialiseActivate, noInitialiseActivate, noInitialiseActivate};
constexpr CoreRow resumeRow{noResume, noResume, noResume, noResume, noResume, Own{}};
constexpr CoreRow disableRow{
    Nothing{}, Go{Idle, coreError.initialised.disabling}, Go{Idle, coreError.ready.disabling}, noDisable,
    noDisable, Go{Idle, coreError.inError.disabling}};

bool LeavesRun(const ZAction& action) {
  return action.GetKind() == ActionKind::Start || action.GetKind() == ActionKind::Disarm;
}

}  // namespace

ZCore::ZCore(std::string applicationName, const DeviceMakers& makers, const ServerSettings& settings)
    : StateMachine(coreError.changingState, coreError.workLeft),
      m_applicationName(std::move(applicationName)),
      m_settings(settings),
      m_theInputInterface(makers.input, m_context, m_theOutputInterface),
      m_theOutputInterface(makers.output, m_context),
      m_theControlInterface(makers.control, m_context),
      m_theFeedbackInterface(makers.feedback, m_context) {
  LogConstruction(core_trace::id, this);
  ZLogger::RegisterEventTypeDescription(1, "Action initiate");
  ZLogger::RegisterEventTypeDescription(2, "Action execute");
  ZLogger::RegisterObjectName(&m_theCalibrationLibrary, "the ZCalibrationLibrary");
  ZLogger::RegisterObjectName(&m_theEngineFunctionLibrary, "the ZEngineFunctionLibrary");
  ZLogger::RegisterObjectName(&m_theActionQueue, "the ZActionQueue");
  ZLogger::RegisterObjectName(&m_theInputInterface, "the ZInputInterface");
  ZLogger::RegisterObjectName(&m_theOutputInterface, "the ZOutputInterface");
  ZLogger::RegisterObjectName(&m_theControlInterface, "the ZControlInterface");
  ZLogger::RegisterObjectName(&m_theFeedbackInterface, "the ZFeedbackInterface");
  ZLogger::RegisterObjectName(&m_engineList[0], "ZEngine for path 0");
  ZLogger::RegisterObjectName(&m_engineList[1], "ZEngine for path 1");
  for (ZDeviceInterface* interface : m_interfaces) interface->Attach(this);
  std::printf("Halden Acquisition Core v%s\nBuild %s\n", coreVersion, GetBuildDate().c_str());
  std::fflush(stdout);
}

ZCore::~ZCore() {
  for (ZDeviceInterface* interface : m_interfaces) interface->Detach(this);
  LogDestruction(core_trace::id, this);
  ZLogger::UnregisterObjectName(this);
}

// When cycles take longer to compute than to measure there is always work left. Go returns after a while all the same,
// so that the program can notice that it is to end.
int ZCore::Go() {
  LogTrace(core_trace::id, core_trace::Go, this);
  const ZStopwatch pass;
  do {
    bool moreWork = false;
    if (HandleEvents(moreWork)) return Push(coreError.polling, this);
    m_hasWorkLeft = moreWork;
    m_quietPolls = moreWork ? 0 : std::min(m_quietPolls + 1, enoughQuietPolls);
    if (ExecuteActions()) return Push(coreError.executingActions, this);
  } while (m_hasWorkLeft && pass.GetElapsedMilliseconds() < longestPass_ms);
  return 0;
}

void ZCore::WaitForEvents(std::int64_t timeout_ms, bool* timedOut) {
  if (const int failed = m_theSocketSet.SelectReadable(m_hasWorkLeft ? 0 : timeout_ms, timedOut)) Dismiss(failed, this);
}

// An interface that cannot be polled takes the core to Error; the others are polled all the same.
int ZCore::HandleEvents(bool& moreWork) {
  constexpr int errorNotReached[] = {coreError.idle.polling, coreError.initialised.polling, coreError.ready.polling,
                                     coreError.armed.polling, coreError.measuring.polling};
  const CoreState asker = GetCurrent();
  for (ZDeviceInterface* interface : m_interfaces) {
    const std::size_t queued = m_theActionQueue.GetSize();
    const int failed = interface->HandleEvents(moreWork);
    if (interface == &m_theInputInterface) PutBeforeWaiting(queued);
    if (!failed) continue;
    for (ZEngine& engine : m_engineList) engine.ResetOperations();  // some may have had a part of a cycle
    if (asker == Error) {
      IgnoreFault(failed, this);
    } else if (const int stuck = FallBack(asker, failed, errorNotReached[static_cast<int>(asker)])) {
      return stuck;
    }
  }
  return 0;
}

// An action that fails stays in the queue. Actions can cause others without end, as when a client's document lets each
// sample cause the next one: hence the limits.
int ZCore::ExecuteActions() {
  const ZStopwatch turn;
  int count = 0;
  while (const ZAction* action = count < actionsPerTurn ? m_theActionQueue.Front() : nullptr) {
    m_hasWorkLeft = true;
    if (IsRunEnding() && LeavesRun(*action)) return 0;
    if (turn.GetElapsedMilliseconds() >= longestPass_ms) break;
    const bool wasArmed = GetCurrent() == Armed;
    const std::size_t queued = m_theActionQueue.GetSize();
    if (const int failed = action->Execute()) return failed;
    m_theActionQueue.Pop();
    if (wasArmed) PutBeforeWaiting(queued - 1);
    ++count;
  }
  if (count == actionsPerTurn || (count > fewActions && m_theActionQueue.Front()))
    PostEvent<ZCoreActionOverloadEvent>();
  return 0;
}

// What a run has left is handed on in the passes after its Stop. In the next run it would pass for new, and after a
// Disarm a new document would drop it: so these wait for it. A server that keeps up needs less time than there is room
// for.
bool ZCore::IsRunEnding() const {
  return GetCurrent() == Armed && m_quietPolls < enoughQuietPolls &&
         GetElapsedMilliseconds(m_lastStop) < Patience::room_ms;
}

// What rows cause after the Stop belongs to their run, and so does what follows from it. What the Stop itself causes
// keeps its place: it may end the evaluation of these rows.
void ZCore::PutBeforeWaiting(std::size_t from) {
  if (IsRunEnding()) m_theActionQueue.PutBefore(LeavesRun, from);
}

int ZCore::Enumerate(std::string& document) {
  LogTrace(core_trace::id, core_trace::Enumerate, this);
  return Command(enumerateRow, [&] { return CommonEnumerate(document); });
}

int ZCore::Describe(std::string& document) {
  LogTrace(core_trace::id, core_trace::Describe, this);
  return Command(describeRow, [&] { return CommonDescribe(document); });
}

int ZCore::InitialiseActivate(std::string& document, int /*flag*/) {
  LogTrace(core_trace::id, core_trace::InitialiseActivate, this);
  return Command(initialiseActivateRow, [&] {
    const CoreState asker = GetCurrent();
    const int failed = CommonInitialiseActivate(document);
    return failed ? FallBack(asker, failed,
                             asker == Idle ? coreError.idle.initialisingAndActivating
                                           : coreError.ready.initialisingAndActivating)
                  : 0;
  });
}

// If the core cannot go back to Ready it goes to Idle. That is no failure: the caller sees it from the state.
int ZCore::Resume() {
  LogTrace(core_trace::id, core_trace::Resume, this);
  return Command(resumeRow, [&] {
    const int failed = Change(Ready);
    if (!failed) return 0;
    Dismiss(failed, this);
    return ChangeOrError(Idle, coreError.inError.resuming);
  });
}

int ZCore::Disable() {
  LogTrace(core_trace::id, core_trace::Disable, this);
  return Command(disableRow);
}

// From Measuring to Idle it takes three steps, and one more for each failure. Their number is limited, so that a device
// that fails every time cannot keep the program from ending.
int ZCore::Kill() {
  LogTrace(core_trace::id, core_trace::Kill, this);
  for (int steps = 0; steps < 8 && GetCurrent() != Idle; ++steps) {
    const StateTransition before{GetState(), m_theInputInterface.GetState()};
    const bool wasInError = IsInError();
    const int failed = TakeStepToIdle();
    if (wasInError && IsInError()) return 0;
    if (!failed) continue;
    IgnoreFault(failed, this);
    if (before == StateTransition{GetState(), m_theInputInterface.GetState()}) return 0;
  }
  return 0;
}

int ZCore::TakeStepToIdle() {
  switch (GetCurrent()) {
    case Measuring: return m_theInputInterface.Stop();
    case Armed: return m_theInputInterface.Disarm();
    case Error: return Resume();
    default: return Disable();
  }
}

int ZCore::StartRemoteUpdate(const std::string& identity, const std::string& serialNumber,
                             const std::string& parameters) {
  return m_theInputInterface.StartRemoteUpdate(identity, serialNumber, parameters);
}

int ZCore::Dump(xml::Cursor element) const {
  const auto state = [](CoreState one) { return std::string("CORESTATE_") + StateName(one); };
  xml::Cursor inside = BeginDump(element, "ZCore", this);
  inside.Add("Application", m_applicationName);
  inside.Add("SoftwareVersion", coreVersion);
  inside.Add("SoftwareBuildDate", GetBuildDate());
  inside.Add("SoftwareBuildTime", GetBuildTime());
  const auto add = [&](const char* name, const auto& part) {
    inside.Add(name);
    part.Dump(inside);
  };
  inside.Add("ZSystemStateSource");
  ZStateSource::Dump(inside);
  add("m_theCalibrationLibrary", m_theCalibrationLibrary);
  add("m_theEngineFunctionLibrary", m_theEngineFunctionLibrary);
  add("m_theActionQueue", m_theActionQueue);
  add("m_theInputInterface", m_theInputInterface);
  add("m_theOutputInterface", m_theOutputInterface);
  add("m_theControlInterface", m_theControlInterface);
  add("m_theFeedbackInterface", m_theFeedbackInterface);
  inside.Add("m_engineList");
  xml::Cursor engines = inside.Inside();
  for (const ZEngine& engine : m_engineList) {
    engines.Add("ZEngine");
    engine.Dump(engines);
  }
  inside.Add("m_currentState", state(GetCurrent()));
  inside.Add("m_previousState", state(GetPrevious()));
  DumpStates(inside, "ZCoreState", "m_theCore", workNames);
  inside.Add("m_initialisationXML");
  inside.SetCData(m_initialisationXML);
  add("ZCoreEventNotifier", ZCoreEventNotifier::GetInstance());
  return 0;
}
