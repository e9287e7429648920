#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "legacy/proxy/BufferedCycles.h"
#include "legacy/proxy/DriverSearch.h"
#include "legacy/proxy/Reports.h"
#include "net/MessageEventHandler.h"
#include "ostra/wire/cycles/CycleDataBuffer.h"
#include "ostra/wire/messages/FileTransferMessages.h"

namespace legacy {

// The older programs' link to their camera driver. It sends their commands, keeps what the driver reports, and tells
// its observers. It has no thread: its owner polls it.
//
// While a command waits for its answer, all else that arrives is handled. So an observer must give no command from
// within a notification: what it is looking at could be gone afterwards (see DriverSession).
class ZOstraDriverProxy : public ZAnyObject {
 public:
  enum Change { DevicesChanged = 1, CycleArrived = 2, StatusChanged = 4, DeviceSettingsChanged = 5 };

  explicit ZOstraDriverProxy(std::string settingsFile) : m_settingsFile(std::move(settingsFile)) {}
  ~ZOstraDriverProxy() override;  // tells the driver that it leaves

  // Finding a driver. The preferred address decides among several, unless the settings allow a local one only.
  int RegisterWithOstraDriver(const std::string& preferredAddress);
  // The same without waiting for the search: begin one, and call FinishRegistration when it is over.
  DriverSearch& GetSearch() { return m_search; }
  int FinishRegistration(const std::string& preferredAddress);
  void AddDriverAddress(const std::string& address) { m_search.AddDriverAddress(address); }
  std::vector<std::string> GetDriverAddresses() const { return m_search.GetDriverAddresses(); }
  bool IsConnectionLost() const;

  // Messages.
  int ReactToEvent(const ZMessage& message);
  int GenerateEvent(ZMessage& message);
  int ReactToAllPendingEvents();
  int WaitForReply(std::uint16_t number, std::int64_t timeout_ms);
  int ReceiveData(ZMessage& prepared);  // waits for the next message on the data connection
  template <class Request>
  int Ask() {  // a request that holds nothing but the server id
    Request request(m_serverId);
    return Send(request);
  }
  ZNetObject* GetCommandConnection() const { return m_commandConnection.get(); }
  ZNetObject* GetDataConnection() const { return m_dataConnection.get(); }
  std::uint16_t GetServerId() const { return m_serverId; }
  void SetServerId(std::uint16_t id) { m_serverId = id; }

  // Commands.
  int InitialiseDriver(const ZOstraCycleSettings* cycleSettings,
                       const ZOstraCameraSettings* cameraSettings);  // null: those that the proxy holds
  int Initialise();
  int StartMeasuring();
  int StopMeasuring();
  int StartStream();
  int StopStream();
  int ShutDown(std::uint16_t kind);
  int Resume();
  int RunUnitTests();
  int GetLastError();  // when the driver has one, this fails, and the error tree begins with it
  int EnableBufferedCyclesDownload();
  int GetNumberOfBufferedCycles(std::uint32_t& count);

  // Files, to and from a device.
  int FileTransferPossible(FileTransferCommand command, const std::string& localPath, std::uint32_t* fileSize);
  int FileTransferController(int controller, const FileTransferOrder& order);
  int FileTransferCamera(int controller, int camera, const FileTransferOrder& order);

  // Cycles. Each one that is read is announced.
  int NextCycle();     // one cycle or all that have come, as the data exchange mode says
  int NextCycleOne();  // one of the stream, one on request, or the next one that the controllers have kept
  int NextCycleAll();  // all of a stream that have come
  int ReadCycleData();
  bool IsCycleWaiting() const;
  bool IsStreaming() const { return m_isStreaming; }
  bool IsCycleInvalid() const { return m_isCycleInvalid; }
  void SetCycleInvalid(bool isInvalid);  // an invalid one ends the stream
  bool IsBufferedDownload() const { return m_bufferedCycles.has_value(); }
  std::uint16_t GetAcknowledgeWindow() const { return m_acknowledgeWindow; }
  std::uint16_t GetCyclesReceived() const { return m_cyclesReceived; }  // and not acknowledged yet

  // The records of the last cycle, by the driver's index of the controller. Null for one that InitialiseDriver has not
  // prepared; the next InitialiseDriver replaces them all.
  const ZCycleData* GetCycleRecord(int controller) const { return GetCycle(controller, 0).GetCycleData(); }
  const ZOstraCycleCentroid* GetCentroidCycle(int controller, int camera) const {
    return GetCycle(controller, camera).GetCentroids();
  }
  const ZOstraCyclePixel* GetPixelCycle(int controller, int camera) const {
    return GetCycle(controller, camera).GetPixels();
  }
  const ZOstraCameraTemperature* GetCameraTemperature(int controller, int camera) const {
    return GetCycle(controller, camera).GetTemperatures();
  }
  ZCycleDataBuffer* GetCycleDataBuffer(int controller);
  std::size_t GetMinimumElementSize() const;

  // What the driver has reported.
  const ZSystemInfoDriver& GetSystemInfo() const { return m_driverInfo; }
  int GetNumberOfControllers() const { return static_cast<int>(m_driverInfo.GetControllers().size()); }
  OstraState GetControllerState(int controller) const { return GetStates(controller).controller; }
  OstraState GetCameraState(int controller, int camera) const;
  const ZOstraCycleSettings& GetDeviceCycleSettings() const { return m_deviceCycleSettings; }
  const ZOstraCameraSettings& GetDeviceCameraSettings() const { return m_deviceCameraSettings; }
  std::uint32_t GetBufferSize() const { return m_bufferSize; }

  // What this program sends to the driver; null until it is loaded or given. An empty name means the proxy's own file.
  ZOstraCycleSettings* GetCycleSettings() const { return m_cycleSettings.get(); }
  ZOstraCameraSettings* GetCameraSettings() const { return m_cameraSettings.get(); }
  int SetDefaultSettings(const std::string& file);
  int SaveSettings(const std::string& file);
  int LoadSettings(const std::string& file);  // a failure leaves the defaults
  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

 private:
  static constexpr std::uint16_t smallestWindow = 100;

  int ChooseDriver(const std::string& preferredAddress, std::string& address);
  int Connect(const std::string& address);
  int AwaitServerId();

  int Send(ZMessage& request);
  int Announce(Change change);
  int UpdateDeviceSettings(const ZMessageDriver2DriverProxy_deviceSettings& message);
  int UpdateConnectedDevices(const ZMessageDriver2DriverProxy_ConnectedDevices& message);
  int UpdateStatus(const ZMessageDriver2DriverProxy_Status& message);
  int OnError(const ZMessageDriver2DriverProxy_Error& message);
  int OnServerId(const ZMessageDriver2DriverProxy_serverID& message);
  int OnAcknowledgement(const ZMessageDriver2DriverProxy_acknowledgement&) { return 0; }
  int SetBufferSize(const ZMessageDriver2DriverProxy_bufferSize& message);
  int SetNumberOfBufferedCycles(const ZMessageDriver2DriverProxy_numberOfBufferedCycles& message);
  int OnCycleData(const ZMessageDriver2DriverProxy_CycleData& message);
  int OnClearReceiveBuffer(const ZMessageDriver2DriverProxy_clearReceiveBuffer& message);
  int OnBlock(const ZMessageDriver2DriverProxy_cycleDataBuffer& message);
  DeviceStates GetStates(int controller) const;

  bool IsInMode(ExchangeMode mode) const {
    return m_cycleSettings && m_cycleSettings->GetDataExchangeModeCode() == mode;
  }
  void SetDataWait(std::int64_t wait_ms);
  int PrepareRecords();
  int PrepareDownload();
  int NextBufferedCycle();
  const OstraCycle& GetCycle(int controller, int camera) const;

  void UseDefaultSettings();
  int WriteSettingsFile(const std::string& file);

  DriverSearch m_search;
  std::unique_ptr<ZNetObjectEthernetTCP> m_commandConnection, m_dataConnection;
  std::optional<ZMessageEventHandler> m_commandHandler;  // while both connections are there
  std::int64_t m_dataWait_ms = 0;
  std::uint16_t m_serverId = 0;

  std::string m_settingsFile;
  std::unique_ptr<ZOstraCycleSettings> m_cycleSettings;
  std::unique_ptr<ZOstraCameraSettings> m_cameraSettings;
  std::uint16_t m_onlyConnectToLocalDrivers = 1;

  ZSystemInfoDriver m_driverInfo;
  std::vector<DeviceStates> m_states;
  ZOstraCycleSettings m_deviceCycleSettings;
  ZOstraCameraSettings m_deviceCameraSettings;
  std::uint32_t m_bufferSize = 0, m_numberOfBufferedCycles = 0;

  std::vector<OstraCycle> m_cycles;
  ZMessageDriver2DriverProxy_CycleData m_cycleMessage;
  std::uint16_t m_cyclesReceived = 0, m_acknowledgeWindow = smallestWindow;
  bool m_isStreaming = false, m_isCycleInvalid = false;
  std::optional<std::uint16_t> m_lastCycle;  // the last one of an ended stream, until it has been read

  std::vector<ZCycleDataBuffer> m_buffers;
  std::optional<ZDriverObserverBufferedCycleData> m_bufferedCycles;  // in the buffered modes
  bool m_isDownloadEnabled = false;
};

}  // namespace legacy
