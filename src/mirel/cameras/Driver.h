#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "devices/InputDevice.h"
#include "foundation/Patience.h"
#include "mirel/cameras/Acceptor.h"
#include "mirel/cameras/CameraConnection.h"
#include "mirel/trigger/IODriverInterfaces.h"
#include "values/AlignmentBuffer.h"

// Talks to the cameras as a group: it admits them, commands all of them at once, and hands their cycles on in sets with
// the same cycle number. It has no states of its own: the state of its device decides what a failure means, and whether
// cycles are wanted.
class ZMirelDriver : public ZMirelAcceptorClient, private ZMirelCameraListener {
 public:
  using CameraSettings = std::map<std::string, std::string>;  // "RLCamera" elements, by serial number

  // `onChange` is called whenever a camera has come or gone. The RL controller is optional.
  ZMirelDriver(ZInputDevice& device, std::function<void()> onChange, ZInputIODriverInterface* controller,
               ZSocketSet& socketSet, ZMirelDriverClient& client);
  ~ZMirelDriver() override;

  int IsAcceptable(MirelNodeType type, const std::string& version, const ZMirelNodeInfo& node) override;
  int AddNode(const ZMirelNodeInfo& node, ZMirelAcceptorClient::Connection command,
              ZMirelAcceptorClient::Connection data) override;

  // Each waits for the results of the cameras: four seconds for one that can be reached.
  int Initialise(const std::string& synchronisation, const CameraSettings& settings);
  int Start(std::uint16_t run);
  int Stop();
  int Disable();
  int Resume();

  void BeginPass() { m_patience.Renew(); }  // the commands between two passes share a time
  int HandleEvents();
  int LeaveOutSilentCameras();            // so that the other cameras' cycles wait for theirs no longer
  int HandOnLastCycles();                 // of a run that is over, also where a camera lacks them
  void DumpLog() const;                   // has each camera write its log
  void IgnoreCycles() { m_run = noRun; }  // until the next Start

  std::vector<std::string> GetSerialNumbers() const;                       // in the order of the cycles in a set
  std::string GetHardwareConfiguration() const;                            // a "Camera" element for each
  bool HasConfigurationChanged() const { return m_configurationChanged; }  // since Initialise or the last Forget
  void ForgetConfigurationChange() { m_configurationChanged = false; }
  bool VerifyCameraStates(CameraState expected) const;
  int VerifyCameraConnectorSync() const;

 private:
  using Camera = ZMirelCameraConnectionClient;
  using Buffer = ZAlignmentBuffer<ZValueCycle>;
  static constexpr std::uint16_t noRun = 0;

  // The cycles of one kind. The buffer has a group for each camera, with the camera's index.
  struct Path {
    Buffer buffer;
    std::vector<ZValueCycle> alignedSet{};
  };

  int OnResult(Camera& camera, std::uint16_t request, int result) override;
  int OnCycle(int cameraIndex, CycleKind kind, const ZValueCycle& cycle) override;

  int Command(const std::function<bool(Camera&)>& isAddressed, const std::function<int(Camera&)>& queue, int code);
  int CommandWorking(const std::function<int(Camera&)>& queue, int code);
  int WaitForAllReplies();
  bool IsLate(Camera& camera, bool isSpared);
  int PollCameras(bool& more);
  int OnCameraFailure(Camera& camera, int failed);
  void LeaveOut(const Camera& camera);
  int LeaveOutAsSilent(const std::function<bool(Camera&)>& isSilent, int reason);
  bool IsHeldUp() const;
  bool WantsCycles() const;
  int HandOnSets(CycleKind kind);
  int MakeRoomFor(const std::string& serialNumber);
  void RemoveDisconnectedNodes();
  void OnHardwareConfigurationChange();
  bool IsDeviceIn(std::initializer_list<InputState> states) const;
  std::optional<Path>& PathOf(CycleKind kind) { return kind == CycleKind::RealTime ? m_realTime : m_diagnostic; }

  ZInputDevice& m_device;
  const std::function<void()> m_onChange;
  ZInputIODriverInterface* const m_controller;
  ZSocketSet& m_socketSet;
  ZMirelDriverClient& m_client;

  Patience m_patience;
  std::vector<std::unique_ptr<Camera>> m_cameras;  // in the order in which they came
  bool m_configurationChanged = false;
  std::uint16_t m_request = 1;  // the number of the last command
  // The cameras that have not yet answered that command, and since when each could have done so.
  std::map<Camera*, SteadyTime> m_awaited;
  std::uint16_t m_run = noRun;                   // cycles of any other run are dropped
  std::optional<Path> m_realTime, m_diagnostic;  // from a successful Initialise on
  std::int32_t m_newestCycle = 0;                // the number of the last real-time one, from whichever camera
  std::set<int> m_leftOut;                       // the groups that take no part in this run
};
