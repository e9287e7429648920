/*
 * Keeps Plumb connected to the Tarn server and following its current measurement run. Go does one
 * pass: it serves a requested dump or shutdown, then, by state, either tries to connect or handles
 * events and asks for what is due. Results come back through the callbacks given to the two
 * listeners and set m_progress, which decides what later passes ask for. ChangeState moves between
 * Connecting and Connected and resets m_progress. A lost connection leads back to Connecting,
 * while a failure of the state's work on a connection that still stands is returned by Go.
 */
#include "apps/plumb/session/Listener.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "foundation/files/FileHandler.h"
#include "foundation/files/Programs.h"

namespace {

// Each row is pushed on top of a failure that a call has already raised, so they pile up on the
// way out. When ConnectToTarn fails, 60302, 60701 and 60300 are added, then 60700 and 60306 if the
// connection is not disconnected. RegisterNetworkListener shares the row opening, and
// RegisterMeasurementHandle shares joining.
constexpr struct {
  ErrorRow changingState{60300, Cascade, "ZPlumbListener::ChangeState() Error  \n\t (ZPLUMBLISTENER_CHANGESTATE)"};
  ErrorRow closing{60301, Cascade, "ZPlumbListener::CloseConnection() Error  \n\t (ZPLUMBLISTENER_CLOSECONNECTION)"};
  ErrorRow opening{60302, Cascade, "ZPlumbListener::OpenConnection() Error  \n\t (ZPLUMBLISTENER_OPENCONNECTION)"};
  ErrorRow describing{60303, Cascade, "ZPlumbListener::QueueDescribe() Error  \n\t (ZPLUMBLISTENER_QUEUEDESCRIBE)"};
  ErrorRow joining{60305, Cascade, "ZPlumbListener::Go() Error  \n\t (ZPLUMBLISTENER_JOIN)"};
  ErrorRow going{60306, Cascade, "ZPlumbListener::Go() Error  \n\t (ZPLUMBLISTENER_GO)"};
  ErrorRow commanding{60307, Cascade, "ZPlumbListener::ShutDownTarn() Error  \n\t (ZPLUMBLISTENER_SHUTDOWNTARN)"};
  ErrorRow whileConnected{60600, Cascade,
                          "ZPlumbListenerStateConnected::Go() Error  \n\t (ZPLUMBLISTENERSTATECONNECTED_GO)"};
  ErrorRow whileConnecting{60700, Cascade,
                           "ZPlumbListenerStateConnecting::Go() Error  \n\t (ZPLUMBLISTENERSTATECONNECTING_GO)"};
  ErrorRow connecting{60701, Cascade,
                      "ZPlumbListenerStateConnecting::TransitionTo(Connected) Error \n\t "
                      "(ZPLUMBLISTENERSTATECONNECTING_TRANSITIONTOCONNECTED)"};
} error;

constexpr std::int32_t traceId = 603;
enum Trace {
  UnregisteringHandle,
  Closing,
  Opening,
  ShuttingDown,
  Describing,
  RegisteringListener,
  Joining,
  RegisteringHandle,
  ClearingData = 9,
  StoppingToFollow,
  Dumping
};
constexpr TraceNames names[] = {{traceId,
                                 "ZPlumbListener",
                                 {{UnregisteringHandle, "UnRegisterMeasurementHandle()"},
                                  {Closing, "CloseConnection()"},
                                  {Opening, "OpenConnection()"},
                                  {ShuttingDown, "ShutDownTarn()"},
                                  {Describing, "QueueDescribe()"},
                                  {RegisteringListener, "RegisterNetworkListener()"},
                                  {Joining, "QueueJoin()"},
                                  {RegisteringHandle, "RegisterMeasurementHandle()"},
                                  {ClearingData, "ClearMeasurementData()"},
                                  {StoppingToFollow, "StopFollowingMeasurement()"},
                                  {Dumping, "DumpTarnLog()"}},
                                 {{0, "ZPlumbListenerStateConnecting"}, {1, "ZPlumbListenerStateConnected"}}},
                                {605, "ZPlumbListenerState"},
                                {606, "ZPlumbListenerStateConnected"},
                                {607, "ZPlumbListenerStateConnecting"}};

constexpr int applicationIdentifier = 1000, diagnosticIntent = 4;
constexpr std::int64_t period_ms = 1000;

}  // namespace

// Without extern, a const object at namespace scope could not be reached from other files.
extern const Catalogue plumbListenerCatalogue{error, names};

namespace plumb {

// Gives a turn only after more than 1000 ms. The clock then restarts from now, so missed turns are
// not made up: a gap of 3500 ms brings one turn, not three.
bool ZPlumbListener::Pace::TakeTurn() {
  if (m_sinceLastTurn.GetElapsedMilliseconds() <= period_ms) return false;
  m_sinceLastTurn.Start();
  return true;
}

// The callbacks hold this, so the object has to stay where it was constructed.
ZPlumbListener::ZPlumbListener(SessionSettings settings, PlumbTreeViewDataHolder& tree,
                               ZCameraMeasurementDataList& records, Frontend frontend)
    : m_frontend(std::move(frontend)),
      m_settings(std::move(settings)),
      m_networkListener(tree, m_frontend, [this](bool success) { OnDescribeResult(success); }),
      m_measurementListener(
          records, m_frontend, [this](bool success) { OnJoinResult(success); }, [this] { StopFollowingMeasurement(); }),
      m_connection(applicationIdentifier, "Plumb", "3.0", diagnosticIntent) {
  LogConstruction(traceId, this);
  m_frontend.Log(m_frontend.translate("Looking for Tarn"));
}

ZPlumbListener::~ZPlumbListener() {
  CloseConnection();
  LogDestruction(traceId, this);
}

int ZPlumbListener::Go() {
  // The exchange takes and clears the request in one step, so that one made meanwhile on another
  // thread is kept for the next pass. A failed request is dismissed and does not stop this pass.
  // One that was served leaves the state at Connecting, so GoConnecting runs next.
  if (m_dumpTarnLogRequested.exchange(false)) {
    if (const int failed = DumpTarnLog()) Dismiss(failed, this);
  }
  if (m_shutDownTarnRequested.exchange(false)) {
    if (const int failed = ShutDownTarn()) Dismiss(failed, this);
  }
  const int failed = m_currentState == Connecting ? GoConnecting() : GoConnected();
  // Also runs when the step above has failed, before its error is returned.
  m_networkListener.PublishTree();
  return failed ? Push(error.going, this) : 0;
}

void ZPlumbListener::Recover() {
  m_frontend.Log(
      m_frontend.translate("An unknown error occurred. Plumb will disconnect from Tarn and recover from the error"));
  if (m_currentState == Connecting) CloseConnection();  // an attempt that failed half way has left it open
  ChangeState(Connecting);
}

int ZPlumbListener::GoConnecting() {
  if (!m_connectTimer.TakeTurn()) return 0;
  const int failed = ChangeState(Connected);
  if (!failed) return 0;
  // The state is still Connecting here. If there is no connection, the failure is dismissed,
  // whatever was registered is taken back, and a later turn tries again. If the connection still
  // stands, the cause is another one and the error goes up.
  if (!m_connection.IsDisconnected()) return Push(error.whileConnecting, this);
  Dismiss(failed, this);
  CloseConnection();
  return 0;
}

int ZPlumbListener::GoConnected() {
  // The loss was noted at the end of an earlier pass; ChangeState now closes the connection and
  // clears the flag.
  if (m_progress.connectionLost) return ChangeState(Connecting);
  int failed = m_connection.HandleEvents();
  // Passed on even when handling the events has failed.
  m_measurementListener.OnServerState(m_connection.GetServerState());
  if (!failed) failed = AskWhatIsDue();
  if (!failed) return 0;
  if (!m_connection.IsDisconnected()) return Push(error.whileConnected, this);
  m_progress.connectionLost = true;
  Dismiss(failed, this);
  return 0;
}

// A ping that fails ends the connection. While a request waits, earlier results can arrive and change m_progress.
int ZPlumbListener::AskWhatIsDue() {
  if (m_verifyTimer.TakeTurn()) {
    if (const int failed = m_connection.VerifyConnection()) return failed;
  }
  // TakeTurn stands last in these conditions, so that a turn is used up only when there is
  // something to ask for. A failed result clears describePending and leaves described false, which
  // makes a later turn ask again.
  if (!m_progress.described && !m_progress.describePending && m_describeTimer.TakeTurn()) {
    if (const int failed = QueueDescribe()) return failed;
  }
  if (!m_progress.following && m_joinTimer.TakeTurn()) {
    if (const int failed = QueueJoin()) return failed;
  }
  // Done before the registration below, so that no handlers are registered for a run that has
  // ended. As following is then false, a later turn joins again.
  if (m_progress.following && !m_measurementHandle.IsValid()) StopFollowingMeasurement();  // the run is over
  const bool isToRegister = m_progress.following && !m_progress.handleRegistered && m_registerTimer.TakeTurn();
  return isToRegister ? RegisterMeasurementHandle() : 0;
}

int ZPlumbListener::ChangeState(State state) {
  // Connect runs for this one move only. When it fails, the state is not changed.
  if (m_currentState == Connecting && state == Connected && Connect()) return Push(error.changingState, this);
  // Has to come before the two assignments: CloseConnection reads m_progress to release the
  // handlers of the run, and m_currentState to decide whether to log the disconnection.
  if (m_currentState == Connected && state == Connecting) CloseConnection();
  m_progress = {};
  m_currentState = state;
  LogStateChange(traceId, state, this);
  return 0;
}

int ZPlumbListener::Connect() {
  return OpenConnection() || RegisterNetworkListener() ? Push(error.connecting, this) : 0;
}

int ZPlumbListener::OpenConnection() {
  LogTrace(traceId, Opening, this);
  std::string address;
  if (m_connection.ConnectToTarn({m_settings.hostIpAddress, m_settings.hostNetMask}, &address))
    return Push(error.opening, this);
  m_frontend.Log(m_frontend.translate("Connected to Tarn on ") + address);
  // The state handler is registered later, in RegisterNetworkListener, so the present state is
  // passed on by hand.
  m_networkListener.OnStateChange(m_connection.GetServerState());
  m_networkListener.OnConnected(address);
  return 0;
}

// The handlers come first: the state may change while the subscription waits for its answer.
int ZPlumbListener::RegisterNetworkListener() {
  LogTrace(traceId, RegisteringListener, this);
  // Clamped before the cast, which would wrap: 70000 becomes 65535 and not 4464, and a negative
  // count becomes 0.
  const auto backlog = static_cast<std::uint16_t>(std::clamp(m_settings.backlogCount, 0, 0xFFFF));
  const bool failed = m_connection.RegisterEventNotificationHandler(&m_networkListener) ||
                      m_connection.RegisterStateChangeHandler(&m_networkListener) ||
                      m_connection.SubscribeToNotifications(true, backlog);
  return failed ? Push(error.opening, this) : 0;
}

// Also cleans up after an attempt to connect that got only part of the way, so failures are
// dismissed and the remaining steps still run. The run is let go first, before the connection
// under it is closed.
void ZPlumbListener::CloseConnection() {
  LogTrace(traceId, Closing, this);
  if (m_progress.following) StopFollowingMeasurement();
  if (const int failed = m_connection.UnregisterEventNotificationHandler(&m_networkListener)) Dismiss(failed, this);
  if (const int failed = m_connection.UnregisterStateChangeHandler(&m_networkListener)) Dismiss(failed, this);
  m_connection.DisconnectFromTarn();
  m_connection.SubscribeToNotifications(false);  // else the next connection would ask for the backlog twice
  m_networkListener.OnDisconnected();
  if (m_currentState == Connected) m_frontend.Log(m_frontend.translate("Disconnected from Tarn"));
}

int ZPlumbListener::QueueDescribe() {
  LogTrace(traceId, Describing, this);
  // Set before the call, since a result may arrive during it. Set afterwards, the flag would undo
  // what OnDescribeResult had cleared, and no new description would be asked for.
  m_progress.describePending = true;
  return m_connection.QueueDescribe(&m_networkListener) ? Push(error.describing, this) : 0;
}

void ZPlumbListener::OnDescribeResult(bool success) {
  m_progress.describePending = false;
  m_progress.described = success;
}

// When a row did not fit the records, the connection still has the handle of the run, and would refuse to join again.
int ZPlumbListener::QueueJoin() {
  LogTrace(traceId, Joining, this);
  m_connection.ForgetMeasurementHandle();
  // Success here does not yet mean that a run is followed; OnJoinResult decides that.
  const int failed = m_connection.JoinCurrentMeasurementRun(m_measurementHandle, &m_measurementListener);
  return failed ? Push(error.joining, this) : 0;
}

void ZPlumbListener::OnJoinResult(bool success) {
  if (success) {
    m_progress.following = true;
  } else {
    StopFollowingMeasurement();
  }
}

int ZPlumbListener::RegisterMeasurementHandle() {
  LogTrace(traceId, RegisteringHandle, this);
  for (const int group : cameraGroups) {
    if (m_measurementHandle.SubscribeToOutputChannelGroup(group)) return Push(error.joining, this);
  }
  // Set before the first handler is registered. If a later group fails, StopFollowingMeasurement
  // still unregisters those that succeeded.
  m_progress.handleRegistered = true;
  for (const int group : cameraGroups) {
    if (m_measurementHandle.RegisterCycleHandler(group, &m_measurementListener)) return Push(error.joining, this);
  }
  return 0;
}

// The subscriptions stay: they end with the run.
void ZPlumbListener::UnRegisterMeasurementHandle() {
  LogTrace(traceId, UnregisteringHandle, this);
  // A group that fails does not keep the others from being unregistered.
  for (const int group : cameraGroups) {
    if (const int failed = m_measurementHandle.UnregisterCycleHandler(group, &m_measurementListener))
      Dismiss(failed, this);
  }
}

// Can be called when no run is followed, as after a failed join: it then only clears the data. The
// handlers are unregistered before that, so that they do not fill it again.
void ZPlumbListener::StopFollowingMeasurement() {
  LogTrace(traceId, StoppingToFollow, this);
  if (m_progress.handleRegistered) UnRegisterMeasurementHandle();
  m_progress.following = m_progress.handleRegistered = false;
  LogTrace(traceId, ClearingData, this);
  m_measurementListener.ClearMeasurementData();
}

int ZPlumbListener::ShutDownTarn() {
  LogTrace(traceId, ShuttingDown, this);
  return LeaveAfterRequest(m_connection.QueueShutdown());
}

// The server writes the dump beside its own program. If that is in another folder than Plumb, the earlier dumps cannot
// be seen from here, and only m_lastDumpNumber gives the next one another name.
int ZPlumbListener::DumpTarnLog() {
  LogTrace(traceId, Dumping, this);
  const std::string suffix = ".core";
  std::string name = ResolveProgramPath("./plumb_dump");
  int number = m_lastDumpNumber;
  if (ZFileHandler::GetNextNumberedFileName(name, suffix, 2, number, m_lastDumpNumber + 1)) {
    // The name found ends in the suffix, but DumpCoreLogs is given it without.
    name.resize(name.size() - suffix.size());
  }
  const int failed = m_connection.DumpCoreLogs(name);
  if (failed) return LeaveAfterRequest(failed);
  // Kept only after the request has succeeded, so a failed dump uses up no number.
  m_lastDumpNumber = number;
  return LeaveAfterRequest(m_connection.VerifyConnection());  // its answer shows that the request has been read
}

// A request ends in Connecting even when it succeeds, and GoConnecting then looks for the server
// anew. Only a failure on a connection that still stands leaves the state alone and is returned.
int ZPlumbListener::LeaveAfterRequest(int failed) {
  if (failed && !m_connection.IsDisconnected()) return Push(error.commanding, this);
  if (failed) Dismiss(failed, this);
  return ChangeState(Connecting);
}

}  // namespace plumb
