#pragma once

#include <memory>
#include <vector>

#include "devices/DeviceMakers.h"
#include "net/connections/NetworkStateMachine.h"
#include "ostra/calibration/CalibrationCompensators.h"
#include "ostra/device/CycleConverter.h"
#include "ostra/device/DeviceOptions.h"
#include "ostra/device/HardwareReports.h"

// The Ostra cameras as an input device: it keeps their network open, gives them a client's settings, and delivers their
// cycles on path 0 (see OstraChannels).
class ZOstraInputDevice : public ZInputDevice {
 public:
  // Cameras and controllers are not the only ones that register on this network: the further clients take the others,
  // such as probes.
  using NetworkClients = std::vector<std::shared_ptr<ZOstraDriverNetworkClient>>;

  explicit ZOstraInputDevice(const DeviceContext& context, NetworkClients furtherClients = {});
  ~ZOstraInputDevice() override;

  std::string GetIdentity() const override { return "Z-Network driver"; }
  std::string GetClass() const override { return "Input driver for devices on the Halden network"; }
  std::string GetDriverVersion() const override { return "1.0.29 : " + m_driver.GetSystemInfo().softwareVersion; }

  const ZValue* GetChannelValue(int path, int channelNumber) const override;
  int GetValueDataType(int path, int channelNumber, ZValueType& type) const override;
  int CountCycles(int path) const override;
  void DropCycles(int path) override;
  bool HasBacklog() const override;

  int Update(ZAnyObject* sender) override;
  int Dump(xml::Cursor element) const override;

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;
  int CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) override;
  int Poll(InputState state) override;
  int TakeSample() override;
  int DeliverCycle(int path, std::int32_t timestamp) override;
  int UpdateRemotely(const std::string& serialNumber, const std::string& parameters) override;
  int Transit(InputState from, InputState to) override;

 private:
  std::unique_ptr<ZNetworkConnection> MakeNetwork();
  int CommonInitialise();
  int ReadSettings(OstraDeviceSettings& settings);
  void ClearSettings();
  std::string CommonDescribe();
  int CommonHandleEvents();
  int CommonHandleCycleData();
  bool IsHeldUp() const;

  // In OstraInputDeviceStates.cpp.
  int HandleDriverTransition();
  int ExpectDriver(OstraState state, int code) const;
  int ActivateDriver();
  int StartDriver();
  int StopDriver();
  int ResumeToReady();
  int ResumeToIdle();

  const OstraDeviceOptions m_options;
  const NetworkClients m_furtherClients;
  ZOstraDriver m_driver;
  ZZNetworkStateMachine m_networkStateMachine;
  OstraHardwareReports m_reports{m_driver};
  ZTimestampPacer m_timeStampPacer;
  ZTrivialCalibrationCompensator m_trivialCompensator;

  std::string m_initialisationXML;                   // being read, or marked where it was wrong
  std::unique_ptr<OstraCycleConverter> m_converter;  // with the settings; null while there are none
  bool m_driverHasSettings = false;                  // the settings of m_converter
  SteadyTime m_backlogSince;                         // when none was waiting in the driver last
  std::int64_t m_takenSince = 0;                     // how many sets of cycles it has given since then
  ZEngineBypass m_privilegedBypass{*this, 0, "Tarn output driver"};
};
