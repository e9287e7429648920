#pragma once

#include "devices/InputDevice.h"
#include "engine/EngineBypass.h"
#include "mirel/cameras/Driver.h"
#include "mirel/device/ChannelLayout.h"
#include "mirel/device/DeviceSettings.h"
#include "mirel/resampling/ExternalSyncDriver.h"
#include "mirel/sync/LocalSyncClient.h"
#include "net/connections/NetworkStateMachine.h"

// The Mirel cameras as one input device. In every state it lets itself be found, listens for cameras and follows the
// sync server's clock; while it measures, the cycles go
//
//   cameras -> driver (sets of one number) -> external sync driver (a set for each trigger) -> channels.
//
// The cameras run from Arm on, each time with a new run number: Start and Stop only open and close the window for
// triggers.
class ZMirelInputDevice : public ZInputDevice,
                          private ZMirelAcceptorClient,
                          private ZMirelClockSyncHandler,
                          private ZExternalSyncDriverClient {
 public:
  // The RL controller is optional.
  ZMirelInputDevice(std::shared_ptr<ZInputIODriverInterface> controller, ZSocketSet& socketSet);
  ~ZMirelInputDevice() override;

  std::string GetIdentity() const override { return "Z-Series Mirel driver"; }
  std::string GetClass() const override { return "Input driver for devices on the Corvex Z-Series network"; }
  std::string GetDriverVersion() const override { return "1.0.21"; }

  const ZValue* GetChannelValue(int path, int channelNumber) const override;
  int GetValueDataType(int path, int channelNumber, ZValueType& type) const override;
  int CountCycles(int path) const override { return m_layout.GetPath(path).GetWaitingCycles(); }
  void DropCycles(int path) override { m_layout.GetPath(path).DropCycles(); }
  int Dump(xml::Cursor element) const override;

  static std::uint16_t GetNextMeasurementRun(std::uint16_t last);  // 1 to 65535; `last` is 0 before the first run

 private:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;
  int CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) override;
  int Poll(InputState state) override;
  int TakeSample() override;
  int DeliverCycle(int path, std::int32_t timestamp) override;
  int Transit(InputState from, InputState to) override;

  int IsAcceptable(MirelNodeType type, const std::string& version, const ZMirelNodeInfo& node) override;
  int AddNode(const ZMirelNodeInfo& node, Connection command, Connection data) override;
  int OnConversionParameters(const ZClockConversionParameters& parameters) override;
  int OnSwitchOn() override { return FollowSwitch(InputState::Armed, InputState::Measuring); }
  int OnSwitchOff() override { return FollowSwitch(InputState::Measuring, InputState::Armed); }
  int OnTriggerError() override;
  int OnResampledCycle(CycleKind kind, CycleSet cycles) override;

  bool Takes(const std::string& camera) const;
  bool IsInUse() const { return GetState() != InputState::Idle && GetState() != InputState::Error; }
  int CommonHandleEvents();
  int PollSyncClient();
  void OnHardwareConfigurationChange();
  int FollowSwitch(InputState from, InputState to);

  int CommonInitialise();
  int ApplySettings(xml::Cursor top);
  void ForgetOldRefusals();
  bool AreOnTheirWay(const std::vector<std::string>& identities) const;
  void AwaitCameras(const std::vector<std::string>& identities);
  int FindPositions(const std::vector<std::string>& identities, std::vector<int>& positions) const;
  int InitialiseTriggers(const MirelSettings& settings);
  void ClearSettings();
  int StartNextRun();
  bool ReleaseCameras();
  int LeaveInitialisedForReady();
  int LeaveReadyForArmed();
  int LeaveArmedForReady();
  int LeaveMeasuringForArmed();
  int LeaveForError(InputState from);
  int LeaveErrorForReady();
  int LeaveErrorForIdle();

  const std::shared_ptr<ZInputIODriverInterface> m_controller;  // the drivers below use it until their end
  std::string m_initialisationXML;                              // the client's; after a failure, with marks
  std::string m_synchronisation;
  ZMirelDriver::CameraSettings m_cameraSettings;
  MirelChannelLayout m_layout;
  ZEngineBypass m_privilegedBypass;
  std::uint16_t m_measurementRun = 0;
  std::map<std::string, SteadyTime> m_refusedCameras;  // by serial number: when, in the last seconds
  std::vector<std::string> m_awaitedCameras;           // while the device is in use, only these are taken
  ZClockConversionParameters m_clock;

  ZExternalSyncDriver m_externalSync;
  ZMirelDriver m_driver;
  ZZNetworkStateMachine m_discovery;
  ZMirelAcceptor m_acceptor;
  ZMirelLocalSyncClient m_syncClient;
};
