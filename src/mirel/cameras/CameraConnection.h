#pragma once

#include <memory>
#include <optional>

#include "mirel/wire/CameraMessages.h"
#include "mirel/wire/CycleSet.h"
#include "mirel/wire/NodeInfo.h"
#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "net/sockets/SocketSet.h"

// The states that a camera reports. It may also report other numbers, which have no special meaning for the server.
enum class CameraState : std::uint16_t {
  Idle = 1,
  Ready = 2,
  Error = 4,   // only a resume brings it back
  Unknown = 6  // before the camera's first report, and after it has gone
};

class ZMirelCameraConnectionClient;

// Whom a camera's connection reports to.
class ZMirelCameraListener {
 public:
  virtual ~ZMirelCameraListener() = default;
  virtual int OnResult(ZMirelCameraConnectionClient& camera, std::uint16_t request, int result) = 0;
  virtual int OnCycle(int cameraIndex, CycleKind kind, const ZValueCycle& cycle) = 0;
};

// The server's end of one camera. It is connected from its construction until the camera is lost, and never again.
class ZMirelCameraConnectionClient {
 public:
  using Connection = std::unique_ptr<ZNetObjectEthernetTCP>;

  ZMirelCameraConnectionClient(ZMirelCameraListener& listener, ZMirelCameraNodeInfo nodeInfo, Connection command,
                               Connection data, ZSocketSet& socketSet);

  // These only send the command. The camera's result comes later, and goes to the listener with the same request
  // number.
  int QueueInitialise(const std::string& settings, std::uint16_t request);
  int QueueStart(std::uint32_t measurementRun, std::uint64_t startTime, std::uint16_t request);
  int QueueStop(std::uint16_t request);
  int QueueDisable(std::uint16_t request);
  int QueueResume(std::uint16_t request);
  int QueueShutdown(std::uint16_t request);
  int DumpLogs(const std::string& path, std::uint16_t request);

  // Reads a few cycles and all other messages; sets `more` when cycles may be left. It also fails when the camera has
  // said goodbye or was silent for too long: then the connection is closed, and IsConnected is false.
  int HandleEvents(bool& more);
  void WaitForMessage(std::int64_t timeout_ms);  // on the command connection
  int ReactToEvent(const ZMessage& message);
  int AskForLifetick();  // a connection whose camera has lost its power meanwhile is reset by that
  void Disconnect();

  bool IsConnected() const { return m_command != nullptr; }
  CameraState GetCameraState() const { return m_cameraState; }
  const ZMirelCameraNodeInfo& GetNodeInfo() const { return m_nodeInfo; }
  int GetCameraIndex() const { return m_cameraIndex; }  // -1 until it is given one
  void SetCameraIndex(int index) { m_cameraIndex = index; }
  std::int64_t GetPeerSilence_ms() const;       // see ZSocket; 0 while it is not connected
  bool IsCommandOnItsWay() const;               // the network has just lost one, and repeats it
  bool IsSilent() const { return m_isSilent; }  // nothing has come since SetSilent
  void SetSilent(bool isSilent) { m_isSilent = isSilent; }

 private:
  int Queue(ZMessage&& command);
  int Send(ZMessage&& message);
  int ReactToSomePendingEvents(bool& more);
  int ReactToCycle(const ZMessage& message);
  bool HasFallenSilent() const;
  std::int64_t GetSilence_ms() const;  // of both connections
  void Close();

  int OnDisconnectMessage(const ZMessageMirelCameraServer2MirelCameraClient_disconnect&);
  int OnLifetick(const ZMessageMirelCameraServer2MirelCameraClient_lifetick&) { return 0; }
  int OnGetLifetick(const ZMessageMirelCameraServer2MirelCameraClient_getLifetick& question);
  int OnResultMessage(const ZMessageMirelCameraServer2MirelCameraClient_result& result);
  int OnStateChangeMessage(const ZMessageMirelCameraServer2MirelCameraClient_stateChange& change);
  int OnErrorMessage(const ZMessageMirelCameraServer2MirelCameraClient_error& message);
  int PushCameraErrors(const std::string& errors, int code);

  ZMirelCameraListener& m_listener;
  const ZMirelCameraNodeInfo m_nodeInfo;
  Connection m_command, m_data;
  std::optional<ZMessageEventHandler> m_eventHandler;
  // Reused for every cycle, so that receiving one allocates nothing.
  ZMessageMirelCameraServer2MirelCameraClient_realTimeCycle m_realTimeCycle;
  ZMessageMirelCameraServer2MirelCameraClient_diagnosticCycle m_diagnosticCycle;
  CameraState m_cameraState = CameraState::Unknown;
  int m_cameraIndex = -1;
  bool m_disconnectRequested = false, m_isSilent = false;
  SteadyTime m_lastCycleTime;
  std::optional<SteadyTime> m_lifetickRequested;  // when; empty once the camera has sent a message
};
