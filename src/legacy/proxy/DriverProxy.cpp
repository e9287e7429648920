#include "legacy/proxy/DriverProxy.h"

#include "foundation/Raise.h"
#include "legacy/proxy/DriverProxyErrors.h"
#include "legacy/proxy/Requests.h"

namespace legacy {
namespace {

constexpr std::uint16_t commandPort = 50010, dataPort = 50011;
constexpr std::size_t bufferSize = 40000;
constexpr char thisComputer[] = "127.0.0.1";

constexpr std::int64_t connect_ms = 500;
constexpr std::int64_t betweenConnections_ms = 100, serverIdWait_ms = 5000;
constexpr std::int64_t firstDataWait_ms = 100, longDataWait_ms = 30000, lateCyclePeriods = 50;

}  // namespace

ZOstraDriverProxy::~ZOstraDriverProxy() {
  if (m_commandConnection) Ask<ZMessageDriverProxy2Driver_exit>();
}

int ZOstraDriverProxy::RegisterWithOstraDriver(const std::string& preferredAddress) {
  if (m_search.Begin()) return Push(proxyError.registering, this);
  m_search.WaitUntilOver();
  return FinishRegistration(preferredAddress);
}

int ZOstraDriverProxy::FinishRegistration(const std::string& preferredAddress) {
  m_serverId = 0;
  m_cyclesReceived = 0;
  m_isStreaming = false;  // however the last connection has ended
  if (m_search.Finish(m_driverInfo)) return Push(proxyError.registering, this);
  std::string address;
  if (const int undecided = ChooseDriver(preferredAddress, address)) return undecided;
  if (Connect(address)) return Push(proxyError.registering, this);
  if (const int failed = AwaitServerId()) return failed;
  return Ask<ZMessageDriverProxy2Driver_getDevicesAndStatus>() ? Push(proxyError.registering, this) : 0;
}

int ZOstraDriverProxy::ChooseDriver(const std::string& preferredAddress, std::string& address) {
  const std::vector<std::string>& known = m_search.GetDriverAddresses();
  if (m_onlyConnectToLocalDrivers || known.size() <= 1) {
    address = m_onlyConnectToLocalDrivers ? thisComputer : m_search.GetLastAnswerer();
    return 0;
  }
  if (preferredAddress.empty()) return Raise(proxyError.severalDrivers, this);
  if (std::ranges::find(known, preferredAddress) == known.end()) return Raise(proxyError.preferredDriverMissing, this);
  address = preferredAddress;
  return 0;
}

// Not 0 when it fails; the error tree then says why.
int ZOstraDriverProxy::Connect(const std::string& address) {
  m_commandHandler.reset();
  m_dataConnection.reset();
  m_commandConnection.reset();

  m_commandConnection = std::make_unique<ZNetObjectEthernetTCP>(NetObjectOptions{.peerAddress = address,
                                                                                 .peerPort = commandPort,
                                                                                 .sendSize = bufferSize,
                                                                                 .receiveSize = bufferSize,
                                                                                 .connectTimeout_ms = connect_ms});
  if (!m_commandConnection->IsOpen()) return 1;
  SleepMilliseconds(betweenConnections_ms);
  m_dataConnection = std::make_unique<ZNetObjectEthernetTCP>(NetObjectOptions{.peerAddress = address,
                                                                              .peerPort = dataPort,
                                                                              .sendSize = bufferSize,
                                                                              .nonBlocking = false,
                                                                              .noDelay = true,
                                                                              .connectTimeout_ms = connect_ms});
  if (!m_dataConnection->IsOpen()) return 1;
  SetDataWait(firstDataWait_ms);
  m_commandHandler.emplace(*this, *m_commandConnection);
  return 0;
}

int ZOstraDriverProxy::AwaitServerId() {
  for (const ZStopwatch watch; m_serverId == 0;) {
    const std::int64_t left_ms = serverIdWait_ms - watch.GetElapsedMilliseconds();
    if (left_ms < 0) return Raise(proxyError.noServerId, this);
    if (bool ready = false; m_commandConnection->WaitForIncomingData(left_ms + 1, ready) || ReactToAllPendingEvents()) {
      return Push(proxyError.registering, this);
    }
  }
  return 0;
}

bool ZOstraDriverProxy::IsConnectionLost() const {
  return !m_commandHandler || m_commandConnection->IsConnectionLost() || m_dataConnection->IsConnectionLost();
}

int ZOstraDriverProxy::Initialise() {
  if (ReactToAllPendingEvents()) return Push(proxyError.initialising, this);
  if (!m_cycleSettings) return Raise(proxyError.nothingToInitialise, this);
  if (Ask<ZMessageDriverProxy2Driver_Initialise>()) return Push(proxyError.initialising, this);
  m_isCycleInvalid = m_isDownloadEnabled = false;
  return m_bufferedCycles && m_bufferedCycles->Initialise() ? Push(proxyError.initialising, this) : 0;
}

int ZOstraDriverProxy::StartMeasuring() {
  SetDataWait(longDataWait_ms);
  if (Ask<ZMessageDriverProxy2Driver_startMeasuring>()) return Push(proxyError.startingMeasuring, this);
  m_isDownloadEnabled = false;
  if (m_bufferedCycles) m_bufferedCycles->Reset();
  return 0;
}

int ZOstraDriverProxy::StopMeasuring() {
  if (Ask<ZMessageDriverProxy2Driver_stopMeasuring>() || ReactToAllPendingEvents()) {
    return Push(proxyError.stoppingMeasuring, this);
  }
  m_isStreaming = false;
  return 0;
}

int ZOstraDriverProxy::StartStream() {
  if (m_cycleSettings && !IsBufferedDownload()) {
    const std::int64_t late_ms =
        std::clamp(lateCyclePeriods * m_cycleSettings->cyclePeriod / 1000, firstDataWait_ms, longDataWait_ms);
    SetDataWait(IsInMode(ExchangeMode::StreamLatest) ? 0 : late_ms);
  }
  if (Ask<ZMessageDriverProxy2Driver_startStream>()) return Push(proxyError.startingStream, this);
  m_isStreaming = true;
  return 0;
}

int ZOstraDriverProxy::StopStream() {
  SetDataWait(longDataWait_ms);
  m_isStreaming = false;
  const bool failed = Ask<ZMessageDriverProxy2Driver_stopStream>() || ReactToAllPendingEvents();
  return failed ? Push(proxyError.stoppingStream, this) : 0;
}

int ZOstraDriverProxy::ShutDown(std::uint16_t kind) {
  ZMessageDriverProxy2Driver_shutdown request;
  request.kind = kind;
  request.serverId = m_serverId;
  return Send(request) ? Push(proxyError.shuttingDown, this) : 0;
}

int ZOstraDriverProxy::Resume() {
  if (Ask<ZMessageDriverProxy2Driver_resume>()) return Push(proxyError.resuming, this);
  m_isCycleInvalid = m_isStreaming = false;
  return 0;
}

int ZOstraDriverProxy::RunUnitTests() {
  const bool failed = ReactToAllPendingEvents() || Ask<ZMessageDriverProxy2Driver_RunUnitTests>();
  return failed ? Push(proxyError.runningUnitTests, this) : 0;
}

int ZOstraDriverProxy::GetLastError() {
  return Ask<ZMessageDriverProxy2Driver_getLastError>() ? Push(proxyError.gettingLastError, this) : 0;
}

int ZOstraDriverProxy::EnableBufferedCyclesDownload() {
  m_isDownloadEnabled = !Ask<ZMessageDriverProxy2Driver_enableBufferedCyclesDownload>();
  return m_isDownloadEnabled ? 0 : Push(proxyError.enablingDownload, this);
}

int ZOstraDriverProxy::GetNumberOfBufferedCycles(std::uint32_t& count) {
  if (!m_cycleSettings) return Raise(proxyError.noSettingsToCount, this);
  if (!m_cycleSettings->IsBufferedDataExchange()) return Raise(proxyError.notBuffered, this);
  if (Ask<ZMessageDriverProxy2Driver_RequestNumberOfBufferedCycles>())
    return Push(proxyError.countingBufferedCycles, this);
  count = m_numberOfBufferedCycles;
  return 0;
}

void ZOstraDriverProxy::SetDataWait(std::int64_t wait_ms) {
  m_dataWait_ms = wait_ms;
  if (m_dataConnection) m_dataConnection->SetWaitTime(wait_ms);
}

}  // namespace legacy
