/*
 * Turns commands for the core, the input and the engines into actions, queues them and reports how
 * they end. Each factory function packs a kind, a queue, a callback device and a lambda into a
 * ZAction. Initiate copies it into the queue, where it is reached through Front, run with Execute
 * and removed with Pop. Execute runs the lambda and leaves the report to Deliver, except for a
 * shutdown. The lambdas hold the core, input or engine by reference, so these must outlive every
 * queued copy.
 */
#include "core/Action.h"

#include <algorithm>

#include "core/ActionErrors.h"
#include "core/IgnoreFault.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

constexpr int queueId = 1101;
constexpr TraceNames names[] = {{1100, "ZAction"},
                                {queueId, "ZActionQueue"},
                                {1110, "ZGlobalAction"},
                                {1111, "ZGlobalActionDisable"},
                                {1112, "ZGlobalActionShutdown"},
                                {1113, "ZGlobalActionEnumerate"},
                                {1114, "ZGlobalActionDescribe"},
                                {1115, "ZGlobalActionInitialise"},
                                {1116, "ZGlobalActionResume"},
                                {1117, "ZGlobalActionKill"},
                                {1120, "ZInputAction"},
                                {1121, "ZInputActionArm"},
                                {1122, "ZInputActionStart"},
                                {1123, "ZInputActionSample"},
                                {1124, "ZInputActionStop"},
                                {1125, "ZInputActionDisarm"},
                                {1130, "ZOutputAction"},
                                {1131, "ZOutputActionStart"},
                                {1132, "ZOutputActionSample"},
                                {1133, "ZOutputActionStop"},
                                {1141, "ZInputActionLaunchFtTool"}};

constexpr EventType initiate{1}, execute{2};  // "Action initiate" and "Action execute"

// Leaves two digits for the codes of one kind: Initialise, 1115, starts at 111500, and 111501 is
// its own too. Execute divides by the same 100.
constexpr int CodeOf(ActionKind kind) { return static_cast<int>(kind) * 100; }

}  // namespace

extern const Catalogue actionCatalogue{actionError, names};

int ZAction::Initiate() const {
  LogEvent(initiate, 0, static_cast<int>(m_kind), 0, this);
  // The queued copy keeps the group id of this moment; a later SetEvaluationGroupId on this action
  // does not reach it.
  return m_theActionQueue->Push(*this) ? Push(actionError.initiating, this) : 0;
}

int ZAction::Execute() const {
  LogEvent(execute, 0, static_cast<int>(m_kind), 0, this);
  if (m_kind == ActionKind::Shutdown) return ExecuteShutdown();
  const int failed = m_command(*this);
  // A code of the action's own passes unchanged, any other failure gets the kind's code on top.
  // For Initialise, 111501 / 100 is 1115 and stays; 110100 / 100 is 1101, so 111500 is pushed.
  const bool isOwnCode = failed / 100 == static_cast<int>(m_kind);
  return Deliver(failed && !isOwnCode ? Push(CodeOf(m_kind), this) : failed);
}

// A callback device hears of success too, and if it refuses the result, Execute fails with the
// kind's code. Without a device a failure is only posted, and the answer is still 0.
int ZAction::Deliver(int result) const {
  if (m_callbackDevice) return m_callbackDevice->ActionCallback(*this, result) ? Push(CodeOf(m_kind), this) : 0;
  if (result) {
    IgnoreFault(result, this);
  }
  return 0;
}

// Always answers this root error: it ends the pass of the core, and tells the server that this is a shutdown.
int ZAction::ExecuteShutdown() const {
  const int killed = m_command(*this);
  // Neither a failed Kill nor a refusing device stops the shutdown: both failures are dismissed,
  // and the root error below is raised in any case.
  if (killed) Dismiss(killed, this);
  if (m_callbackDevice) {
    if (const int refused = m_callbackDevice->ActionCallback(*this, killed)) Dismiss(refused, this);
  }
  return Raise(actionError.shutdownCommanded, this);
}

int ZAction::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZAction", this);
  // Only the address: the queue's Dump calls this one for its front action, so dumping the queue
  // from here would never end.
  inside.Add("m_theActionQueue", AddressText(m_theActionQueue));
  inside.Add("m_callbackDevice", AddressText(m_callbackDevice));
  return 0;
}

ZActionQueue::ZActionQueue() { LogConstruction(queueId, this); }
ZActionQueue::~ZActionQueue() { LogDestruction(queueId, this); }

int ZActionQueue::Push(const ZAction& action) {
  m_actionQueue.push_back(action);
  return 0;
}

int ZActionQueue::Pop() {
  if (m_actionQueue.empty()) return Raise(actionError.emptyQueue, this);
  // Destroys the front action, so Execute must have returned and the pointer from Front must not
  // be used again. Pushing is harmless to that pointer, as a deque leaves its elements in place
  // when it grows at the end.
  m_actionQueue.pop_front();
  return 0;
}

// `from` must not exceed the size. With A W B queued, C X D added from place 3, and W and X having
// to wait, the partition makes the added part C D X, and the rotation brings C D before W: A C D W
// B X. Both steps keep the order within each group. If none of the earlier actions has to wait,
// nothing moves.
void ZActionQueue::PutBefore(const std::function<bool(const ZAction&)>& mustWait, std::size_t from) {
  if (from == m_actionQueue.size()) return;
  const auto added = m_actionQueue.begin() + static_cast<std::ptrdiff_t>(from);
  const auto waiting = std::find_if(m_actionQueue.begin(), added, mustWait);
  if (waiting == added) return;
  std::rotate(waiting, added, std::stable_partition(added, m_actionQueue.end(), std::not_fn(mustWait)));
}

int ZActionQueue::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZActionQueue", this);
  inside.Add("m_actionQueue");
  xml::Cursor queue = inside.Inside();
  queue.Add("size", static_cast<std::int64_t>(m_actionQueue.size()));
  if (const ZAction* front = Front()) {
    queue.Add("front");
    front->Dump(queue);
  }
  return 0;
}

ZAction ZGlobalActionEnumerate(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core,
                               const SharedText& document) {
  // The lambda shares ownership of the text, which must not be null when the command runs. The
  // core gets it as a non-const reference, so it can write its answer there.
  return {ActionKind::Enumerate, queue, callback,
          [&core, document](const ZAction&) { return core.Enumerate(*document); }};
}

ZAction ZGlobalActionDescribe(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core,
                              const SharedText& document) {
  return {ActionKind::Describe, queue, callback,
          [&core, document](const ZAction&) { return core.Describe(*document); }};
}

// The core answers 0 when it went to Error because of the document: for the caller that is a failure.
ZAction ZGlobalActionInitialise(ZActionQueue& queue, ZActionCallback* callback, int flag, ZCoreCommands& core,
                                const SharedText& document) {
  return {ActionKind::Initialise, queue, callback, [&core, document, flag](const ZAction& action) {
            // A failure of the call gets 111500 on top in Execute; the error state alone raises
            // 111501, which Execute leaves as it is.
            if (const int failed = core.InitialiseActivate(*document, flag)) return failed;
            return core.IsInError() ? Raise(actionError.initialisationFailed, &action) : 0;
          }};
}

ZAction ZGlobalActionResume(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core) {
  return {ActionKind::Resume, queue, callback, [&core](const ZAction&) { return core.Resume(); }};
}
ZAction ZGlobalActionDisable(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core) {
  return {ActionKind::Disable, queue, callback, [&core](const ZAction&) { return core.Disable(); }};
}
ZAction ZGlobalActionShutdown(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core) {
  // Calls the same Kill as ZGlobalActionKill. The kind makes the difference: Execute sends
  // Shutdown to ExecuteShutdown, which does not answer 0 even when Kill succeeds.
  return {ActionKind::Shutdown, queue, callback, [&core](const ZAction&) { return core.Kill(); }};
}
ZAction ZGlobalActionKill(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core) {
  return {ActionKind::Kill, queue, callback, [&core](const ZAction&) { return core.Kill(); }};
}

ZAction ZGlobalActionRemoteUpdate(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core,
                                  std::string identity, std::string serialNumber, std::string parameters) {
  // The lambda owns the three texts, because it runs after this function has returned.
  return {ActionKind::RemoteUpdate, queue, callback,
          [&core, identity = std::move(identity), serialNumber = std::move(serialNumber),
           parameters = std::move(parameters)](const ZAction&) {
            return core.StartRemoteUpdate(identity, serialNumber, parameters);
          }};
}

ZAction ZInputActionArm(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input) {
  return {ActionKind::Arm, queue, callback, [&input](const ZAction&) { return input.Arm(); }};
}
ZAction ZInputActionStart(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input) {
  return {ActionKind::Start, queue, callback, [&input](const ZAction&) { return input.Start(); }};
}
ZAction ZInputActionSample(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input) {
  return {ActionKind::Sample, queue, callback, [&input](const ZAction&) { return input.Sample(); }};
}
ZAction ZInputActionStop(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input) {
  return {ActionKind::Stop, queue, callback, [&input](const ZAction&) { return input.Stop(); }};
}
ZAction ZInputActionDisarm(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input) {
  return {ActionKind::Disarm, queue, callback, [&input](const ZAction&) { return input.Disarm(); }};
}

namespace {

ZAction GroupAction(ActionKind kind, GroupCommand command, ZActionQueue& queue, ZActionCallback* callback,
                    ZEngineCommands& engine, std::string groupId) {
  // Reads the group id from the action being executed, which is the queued copy. The local
  // `action` is gone by then, so it must not be captured.
  ZAction action(kind, queue, callback, [&engine, command](const ZAction& executed) {
    return engine.CommandEvaluationGroup(executed.GetEvaluationGroupId(), command);
  });
  action.SetEvaluationGroupId(std::move(groupId));
  return action;
}

}  // namespace

ZAction ZOutputActionStart(ZActionQueue& queue, ZActionCallback* callback, ZEngineCommands& engine,
                           std::string groupId) {
  // Kind and command must match: the kind decides the error code, the command what the engine
  // does.
  return GroupAction(ActionKind::GroupStart, GroupCommand::Start, queue, callback, engine, std::move(groupId));
}
ZAction ZOutputActionSample(ZActionQueue& queue, ZActionCallback* callback, ZEngineCommands& engine,
                            std::string groupId) {
  return GroupAction(ActionKind::GroupSample, GroupCommand::Sample, queue, callback, engine, std::move(groupId));
}
ZAction ZOutputActionStop(ZActionQueue& queue, ZActionCallback* callback, ZEngineCommands& engine,
                          std::string groupId) {
  return GroupAction(ActionKind::GroupStop, GroupCommand::Stop, queue, callback, engine, std::move(groupId));
}
