#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "core/Commands.h"
#include "xml/Document.h"

class ZAction;
class ZActionQueue;

// The numbers are the trace ids of the actions; their codes are these times 100.
enum class ActionKind : int {
  Disable = 1111,
  Shutdown = 1112,
  Enumerate = 1113,
  Describe = 1114,
  Initialise = 1115,
  Resume = 1116,
  Kill = 1117,
  Arm = 1121,
  Start = 1122,
  Sample = 1123,
  Stop = 1124,
  Disarm = 1125,
  GroupStart = 1131,
  GroupSample = 1132,
  GroupStop = 1133,
  Feedback = 1140,
  RemoteUpdate = 1141
};

// A control device that queues actions and hears how they end.
class ZActionCallback {
 public:
  // `result` is 0 or the action's own code; the error tree describes the failure meanwhile. Answers 0 when it has taken
  // the result.
  virtual int ActionCallback(const ZAction& action, int result) = 0;

 protected:
  ~ZActionCallback() = default;
};

// A command for the core. It waits in a queue until the core has polled all its devices, and is never carried out in
// the middle of that. Initiate puts a copy into the queue; the action itself can be initiated again.
class ZAction {
 public:
  // The command answers 0, the code of what failed below, or a code of the action's own.
  using Command = std::function<int(const ZAction&)>;

  ZAction(ActionKind kind, ZActionQueue& queue, ZActionCallback* callbackDevice, Command command)
      : m_kind(kind), m_theActionQueue(&queue), m_callbackDevice(callbackDevice), m_command(std::move(command)) {}

  ActionKind GetKind() const { return m_kind; }
  const std::string& GetEvaluationGroupId() const { return m_evaluationGroupId; }
  void SetEvaluationGroupId(std::string id) { m_evaluationGroupId = std::move(id); }

  int Initiate() const;
  int Execute() const;  // 0 as soon as the result has been delivered, to the callback device or as an event
  int Dump(xml::Cursor element) const;

 private:
  int Deliver(int result) const;
  int ExecuteShutdown() const;

  ActionKind m_kind;
  ZActionQueue* m_theActionQueue;
  ZActionCallback* m_callbackDevice;
  Command m_command;
  std::string m_evaluationGroupId;
};

class ZActionQueue {
 public:
  ZActionQueue();
  ~ZActionQueue();
  ZActionQueue(const ZActionQueue&) = delete;

  int Push(const ZAction& action);
  const ZAction* Front() const { return m_actionQueue.empty() ? nullptr : &m_actionQueue.front(); }
  int Pop();
  std::size_t GetSize() const { return m_actionQueue.size(); }
  // Those from this place on go before the first one that has to wait, if they need not wait themselves.
  void PutBefore(const std::function<bool(const ZAction&)>& mustWait, std::size_t from);
  bool IsOverloaded() const { return m_actionQueue.size() >= 1000000; }  // new values then cause no more actions
  void Clear() { m_actionQueue.clear(); }
  int Dump(xml::Cursor element) const;

 private:
  std::deque<ZAction> m_actionQueue;
};

// A text that an action and the session that asked for it share: whichever is destroyed first, the other still has its
// text.
using SharedText = std::shared_ptr<std::string>;

// The actions there are. `callback` may be null: a failure is then posted as an ignored fault.
ZAction ZGlobalActionEnumerate(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core,
                               const SharedText& document);
ZAction ZGlobalActionDescribe(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core,
                              const SharedText& document);
ZAction ZGlobalActionInitialise(ZActionQueue& queue, ZActionCallback* callback, int flag, ZCoreCommands& core,
                                const SharedText& document);
ZAction ZGlobalActionResume(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core);
ZAction ZGlobalActionDisable(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core);
ZAction ZGlobalActionShutdown(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core);
ZAction ZGlobalActionKill(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core);
ZAction ZGlobalActionRemoteUpdate(ZActionQueue& queue, ZActionCallback* callback, ZCoreCommands& core,
                                  std::string identity, std::string serialNumber, std::string parameters);

ZAction ZInputActionArm(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input);
ZAction ZInputActionStart(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input);
ZAction ZInputActionSample(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input);
ZAction ZInputActionStop(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input);
ZAction ZInputActionDisarm(ZActionQueue& queue, ZActionCallback* callback, ZInputCommands& input);

ZAction ZOutputActionStart(ZActionQueue& queue, ZActionCallback* callback, ZEngineCommands& engine,
                           std::string groupId);
ZAction ZOutputActionSample(ZActionQueue& queue, ZActionCallback* callback, ZEngineCommands& engine,
                            std::string groupId);
ZAction ZOutputActionStop(ZActionQueue& queue, ZActionCallback* callback, ZEngineCommands& engine, std::string groupId);
