#pragma once

#include <atomic>
#include <cstdint>
#include <string>

#include "apps/plumb/session/MeasurementListener.h"
#include "apps/plumb/session/NetworkListener.h"
#include "client/TarnConnection.h"
#include "foundation/Stopwatch.h"

namespace plumb {

struct SessionSettings {
  int backlogCount = 0;  // how many of the server's past events are wanted with each connection
  std::string hostIpAddress = "127.0.0.1", hostNetMask = "255.255.255.0";  // the subnet in which it is looked for
};

// The session with the server: finds it, has it describe its devices, follows its measurement runs, and begins again
// when it is gone. It never gives up. The tree and the records have to outlive it.
class ZPlumbListener {
 public:
  ZPlumbListener(SessionSettings settings, PlumbTreeViewDataHolder& tree, ZCameraMeasurementDataList& records,
                 Frontend frontend);
  ~ZPlumbListener();

  // One pass. It takes seconds while it looks for the server, or when that does not answer.
  int Go();
  void Recover();  // after a pass that failed

  // For any thread: the next pass does it, if there is a server then.
  void RequestTarnLogDump() { m_dumpTarnLogRequested = true; }
  void RequestTarnShutdown() { m_shutDownTarnRequested = true; }

  const Frontend& GetFrontend() const { return m_frontend; }

 private:
  enum State { Connecting, Connected };

  // Lets something happen at most once a second.
  class Pace {
   public:
    bool TakeTurn();

   private:
    ZStopwatch m_sinceLastTurn;
  };

  struct Progress {  // on one connection
    bool describePending = false, described = false;
    bool following = false, handleRegistered = false;
    bool connectionLost = false;
  };

  int GoConnecting();
  int GoConnected();
  int AskWhatIsDue();
  int ChangeState(State state);
  int Connect();
  int OpenConnection();
  int RegisterNetworkListener();
  void CloseConnection();

  int QueueDescribe();
  void OnDescribeResult(bool success);

  int QueueJoin();
  void OnJoinResult(bool success);
  int RegisterMeasurementHandle();
  void UnRegisterMeasurementHandle();
  void StopFollowingMeasurement();

  int ShutDownTarn();
  int DumpTarnLog();
  int LeaveAfterRequest(int failed);

  const Frontend m_frontend;
  const SessionSettings m_settings;
  ZPlumbNetworkListener m_networkListener;
  ZPlumbMeasurementListener m_measurementListener;
  ZTarnConnection m_connection;
  ZTarnMeasurementHandle m_measurementHandle;

  State m_currentState = Connecting;
  Progress m_progress;
  Pace m_connectTimer, m_verifyTimer, m_describeTimer, m_joinTimer, m_registerTimer;
  int m_lastDumpNumber = 0;
  std::atomic<bool> m_dumpTarnLogRequested = false, m_shutDownTarnRequested = false;
};

}  // namespace plumb
