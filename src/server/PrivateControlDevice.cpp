/*
 * Client requests become core actions here, and their results go back to the client that asked.
 * QueueAction initiates an action and remembers the client and request id; ActionCallback later
 * takes the oldest pair and has the server reply. In the other direction, Poll drives the server's
 * event handling, and changes of the core's state and its events are passed on to the server. The
 * actions of a measurement run are prepared when the device is initialised and are gone once it is
 * idle.
 */
#include "server/PrivateControlDevice.h"

#include <algorithm>

#include "devices/InitialisationMediator.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "server/ServerErrors.h"
#include "server/TarnServer.h"

namespace {

constexpr const auto& error = serverError.control;
using enum SimpleState;

constexpr int traceId = 1324;

// Of the faults that a client causes, only so many are posted as events in each period. More would push all other
// events out of the history.
constexpr int faultsPerPeriod = 5;
constexpr std::int64_t faultPeriod_ms = 1000;

}  // namespace

ZPrivateControlDevice::ZPrivateControlDevice(std::shared_ptr<ZTarnServer> server, const DeviceContext& context)
    : ZControlDevice(context.actionQueue, context.core), m_server(std::move(server)) {
  LogConstruction(traceId, this);
  m_server->ConnectAll(*this);
  m_theCore.Attach(this);
  ZCoreEventNotifier::GetInstance().Subscribe(*this, true);
}

ZPrivateControlDevice::~ZPrivateControlDevice() {
  // The core and the notifier are left first, in the reverse order of the constructor, so that
  // neither calls a device that is being destroyed.
  ZCoreEventNotifier::GetInstance().Unsubscribe(*this);
  m_theCore.Detach(this);
  m_server->DisconnectAll();
  LogDestruction(traceId, this);
}

int ZPrivateControlDevice::GetDescription(std::string& description) {
  description = "<Configuration/>";
  return 0;
}

int ZPrivateControlDevice::Configure(std::string&) {
  // Chosen before Change, because afterwards the state no longer tells where the attempt began.
  const int failure = GetState() == Idle ? error.initialisingIdle : error.initialisingRunning;
  return Change(Initialised) ? Push(failure, this) : 0;
}

// Every initialisation of the core begins a measurement run, and ends the one before.
int ZPrivateControlDevice::Transit(SimpleState from, SimpleState to) {
  // Run actions exist only between an initialisation and the next idle state, so an empty map
  // means that there is no run to return to.
  if (from == Error && to == Running && m_runActions.empty()) return Raise(error.notInitialised, this);
  if (to == Idle || to == Initialised) {
    m_server->OnMeasurementRunEnd();
    m_runActions.clear();
  }
  if (to == Initialised) {
    PrepareActions();
    m_server->OnMeasurementRunStart();
  }
  return 0;
}

void ZPrivateControlDevice::PrepareActions() {
  const auto add = [this](const ZAction& action, int path = 0) {
    // emplace keeps an entry that is already there, so Transit has to clear the map first, or
    // actions of the previous run would remain.
    m_runActions.emplace(RunAction(action.GetKind(), path), action);
  };
  ZInitialisationMediator& mediator = *ZInitialisationMediator::GetInstance();
  add(mediator.CreateInputActionArm(this));
  add(mediator.CreateInputActionStart(this));
  add(mediator.CreateInputActionSample(this));
  add(mediator.CreateInputActionStop(this));
  add(mediator.CreateInputActionDisarm(this));
  for (const int path : {0, 1}) {
    for (const auto command : {GroupCommand::Start, GroupCommand::Sample, GroupCommand::Stop}) {
      add(mediator.CreateOutputActionForPath(command, this, path), path);
    }
  }
}

int ZPrivateControlDevice::Poll(SimpleState) {
  // The result stays 0 even when the server fails, so a fault with a client does not become a
  // fault of this device.
  if (m_server->HandleEvents()) Ignore(Push(error.handlingEvents, this));
  return 0;
}

// Whatever goes wrong between the server and its clients, the measurement goes on.
void ZPrivateControlDevice::Ignore(int failed) {
  if (m_sinceFirstFault.GetElapsedMilliseconds() > faultPeriod_ms) {
    m_sinceFirstFault.Start();
    m_faults = 0;
  }
  // Of eight faults within 400 ms, the first five post an event and the other three are only
  // dismissed. The count starts again with the first fault after the period has passed.
  if (++m_faults <= faultsPerPeriod) PostEvent<ZCoreIgnoredFaultEvent>();
  Dismiss(failed, this);
}

int ZPrivateControlDevice::Update(ZAnyObject*) {
  if (m_server->OnCoreStateChange()) Ignore(Push(error.updating, this));
  return 0;
}

int ZPrivateControlDevice::OnCoreEvent(const ZCoreEvent& event) {
  m_server->OnEventNotification(event);
  return 0;
}

int ZPrivateControlDevice::QueueAction(int clientId, std::uint16_t requestId, const ActionRequest& request) {
  const Request pending(clientId, requestId);
  // Client and request id count together: two clients may use the same request id at the same
  // time, but one client may not reuse an id that still waits for its result.
  if (std::ranges::find(m_pendingRequests, pending) != m_pendingRequests.end())
    return Raise(error.duplicateRequest, this);
  // A refused request must not enter the queue. Its pair would be taken for the result of the next
  // action, and every later reply would go to the wrong request.
  if (const int refused = InitiateAction(request)) return refused;
  m_pendingRequests.push_back(pending);
  return 0;
}

int ZPrivateControlDevice::InitiateAction(const ActionRequest& request) {
  const auto initiate = [this](const ZAction& action) {
    return action.Initiate() ? Raise(error.cannotInitiate, this) : 0;
  };
  ZActionQueue& queue = m_theActionQueue;
  ZCoreCommands& core = m_theCore;
  switch (request.kind) {
    case ActionKind::Enumerate: return initiate(ZGlobalActionEnumerate(queue, this, core, request.document));
    case ActionKind::Describe: return initiate(ZGlobalActionDescribe(queue, this, core, request.document));
    case ActionKind::Initialise: return initiate(ZGlobalActionInitialise(queue, this, 0, core, request.document));
    case ActionKind::Resume: return initiate(ZGlobalActionResume(queue, this, core));
    case ActionKind::Disable: return initiate(ZGlobalActionDisable(queue, this, core));
    case ActionKind::Shutdown: return initiate(ZGlobalActionShutdown(queue, this, core));
    case ActionKind::Kill: return initiate(ZGlobalActionKill(queue, this, core));
    case ActionKind::RemoteUpdate: {
      const auto& [device, serialNumber, parameters] = request.update;
      return initiate(ZGlobalActionRemoteUpdate(queue, this, core, device, serialNumber, parameters));
    }
    default: break;
  }
  // Input actions are stored under path 0 and output actions under paths 0 and 1, so a request
  // with any other path ends as unavailable, like one made without a run.
  const auto found = m_runActions.find({request.kind, request.enginePath});
  if (found == m_runActions.end()) return Raise(error.actionUnavailable, this);
  // A copy takes the group id, so the prepared action stays unchanged for later requests.
  ZAction action = found->second;
  action.SetEvaluationGroupId(request.evaluationGroupId);
  return initiate(action);
}

// The actions report in the order in which they were queued.
int ZPrivateControlDevice::ActionCallback(const ZAction&, int result) {
  // Each callback uses up one pair, so it relies on every initiated action having left one in
  // QueueAction.
  const auto [clientId, requestId] = m_pendingRequests.front();
  m_pendingRequests.pop_front();
  std::string errors;
  // The failure ends here and travels on as text only. For an action that succeeded, the text
  // stays empty.
  if (result) {
    errors = GetErrorHandler().GetErrorString();
    Dismiss(result, this);
  }
  m_server->ReplyToRequest(clientId, requestId, std::move(errors));
  return 0;
}

int ZPrivateControlDevice::EmitMessage(const std::string& text) {
  return AnnounceMessage(text) ? Push(error.emittingMessage, this) : 0;
}

int ZPrivateControlDevice::DoCoreDump(const std::string& name) {
  return m_dumps.Begin(m_theCore, name) ? Push(error.dumping, this) : 0;
}
