#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "legacy/proxy/DriverProxy.h"
#include "legacy/proxy/DriverProxyErrors.h"
#include "legacy/proxy/Requests.h"
#include "net/NetObjectErrors.h"
#include "net/NetObjectEthernetErrors.h"

namespace legacy {
namespace {

constexpr std::uint32_t window_us = 200000;  // how far the driver may run ahead of the acknowledgements
constexpr int acknowledgementsPerWindow = 8;
constexpr std::int64_t longestDrain_ms = 50;  // a driver can send without end: the rest waits for the next pass
constexpr std::int64_t lastCyclesWait_ms = 2000;

}  // namespace

int ZOstraDriverProxy::InitialiseDriver(const ZOstraCycleSettings* cycleSettings,
                                        const ZOstraCameraSettings* cameraSettings) {
  if ((!cycleSettings && !m_cycleSettings) || (!cameraSettings && !m_cameraSettings))
    return Raise(proxyError.noSettings, this);
  if (ReactToAllPendingEvents()) return Push(proxyError.initialisingDriver, this);
  m_isCycleInvalid = false;
  if (cycleSettings) m_cycleSettings = std::make_unique<ZOstraCycleSettings>(*cycleSettings);
  if (cameraSettings) m_cameraSettings = std::make_unique<ZOstraCameraSettings>(*cameraSettings);
  if (const int refused = PrepareRecords()) return refused;

  const std::uint32_t period_us = m_cycleSettings->cyclePeriod;
  m_acknowledgeWindow = std::clamp<std::uint32_t>(period_us ? window_us / period_us : 0, smallestWindow, UINT16_MAX);

  ZMessageDriverProxy2Driver_InitialiseDriver request;
  request.serverId = m_serverId;
  request.cycleSettings = *m_cycleSettings;
  request.cameraSettings = *m_cameraSettings;
  const bool failed = Send(request) || ReactToAllPendingEvents() || PrepareDownload();
  return failed ? Push(proxyError.initialisingDriver, this) : 0;
}

int ZOstraDriverProxy::PrepareRecords() {
  const int markers = m_cycleSettings->GetTotalStroberPulses();
  if (markers == 0) return Raise(proxyError.noMarkers, this);

  m_bufferedCycles.reset();
  m_buffers.clear();
  m_cycles.clear();
  bool hasCamera = false;
  for (const ZSystemInfoController& controller : m_driverInfo.GetControllers()) {
    m_cycles.emplace_back(*m_cycleSettings, controller.GetCamera() != nullptr);
    hasCamera = hasCamera || controller.GetCamera();
  }
  m_cycleMessage.Prepare(m_cycles, markers);
  return hasCamera ? 0 : Raise(proxyError.noCamera, this);
}

int ZOstraDriverProxy::PrepareDownload() {
  if (!m_cycleSettings->IsBufferedDataExchange()) return 0;
  for (OstraCycle& cycle : m_cycles) m_buffers.emplace_back(cycle, *m_cycleSettings, *m_cameraSettings);
  return m_bufferedCycles.emplace(this).Initialise();
}

int ZOstraDriverProxy::NextCycle() {
  if (IsBufferedDownload()) return NextCycleOne() ? Push(proxyError.nextCycle, this) : 0;
  const bool failed = ReactToAllPendingEvents() ||
                      (m_isStreaming && IsInMode(ExchangeMode::StreamLatest) ? NextCycleAll() : NextCycleOne());
  return failed ? Push(proxyError.nextCycle, this) : 0;
}

int ZOstraDriverProxy::NextCycleOne() {
  if (m_isCycleInvalid) return Raise(proxyError.invalidCycle, this);
  if (IsBufferedDownload() && !m_isStreaming) return NextBufferedCycle();

  const bool comesByItself = m_isStreaming && !IsBufferedDownload();
  if ((!comesByItself && Ask<ZMessageDriverProxy2Driver_nextCycle>()) || ReadCycleData()) {
    m_isStreaming = false;
    return Push(proxyError.nextCycleOne, this);
  }
  return m_isCycleInvalid ? Raise(proxyError.invalidCycle, this) : 0;
}

int ZOstraDriverProxy::NextBufferedCycle() {
  if (!m_isDownloadEnabled) return Raise(proxyError.downloadNotEnabled, this);
  return m_bufferedCycles->NextBufferedCycle() || Announce(CycleArrived) ? Push(proxyError.nextCycleOne, this) : 0;
}

int ZOstraDriverProxy::NextCycleAll() {
  if (m_isCycleInvalid) return Raise(proxyError.invalidCycle, this);
  if (!m_isStreaming) return Raise(proxyError.notStreaming, this);
  if (m_cycles.empty()) return Raise(proxyError.noCycleRecord, this);

  // A tenth of a period, so that a caller who asks again and again does not spin.
  if (bool ready = false; m_dataConnection->WaitForIncomingData(m_cycleSettings->cyclePeriod / 10000, ready)) {
    return Push(proxyError.nextCycleAll, this);
  }
  for (const ZStopwatch watch; IsCycleWaiting() && watch.GetElapsedMilliseconds() < longestDrain_ms;) {
    if (!ReadCycleData()) continue;
    if (GetErrorHandler().GetRootError() != netObjectError.nothingArrived) return Push(proxyError.nextCycleAll, this);
    break;  // only a part of it is there yet
  }
  return m_isCycleInvalid ? Raise(proxyError.invalidCycle, this) : 0;
}

int ZOstraDriverProxy::ReadCycleData() {
  const bool failed = ReceiveData(m_cycleMessage) || ReactToEvent(m_cycleMessage) || Announce(CycleArrived);
  return failed ? Push(proxyError.readingCycle, this) : 0;
}

// True also when the connection has failed: the attempt to read then tells why.
bool ZOstraDriverProxy::IsCycleWaiting() const {
  bool ready = false;
  return m_dataConnection &&
         (m_dataConnection->IsConnectionLost() || m_dataConnection->WaitForIncomingData(0, ready) || ready);
}

int ZOstraDriverProxy::ReceiveData(ZMessage& prepared) {
  if (!m_dataConnection) return Raise(proxyError.noHandlerToReact, this);
  ZMessage *const expected[] = {&prepared}, *received = nullptr;
  return m_dataConnection->Receive(expected, received);
}

void ZOstraDriverProxy::SetCycleInvalid(bool isInvalid) {
  m_isCycleInvalid = isInvalid;
  if (isInvalid) m_isStreaming = false;
}

int ZOstraDriverProxy::OnCycleData(const ZMessageDriver2DriverProxy_CycleData& message) {
  SetCycleInvalid(message.IsInvalid());
  if (++m_cyclesReceived <= m_acknowledgeWindow / acknowledgementsPerWindow) return 0;

  ZMessageDriverProxy2Driver_CycleDataReceived acknowledgement;
  acknowledgement.count =
      std::exchange(m_cyclesReceived, 0);  // reset now: GenerateEvent may read more cycles before it sends
  acknowledgement.serverId = m_serverId;
  const int failed = GenerateEvent(acknowledgement);
  if (failed) m_cyclesReceived += acknowledgement.count;
  return failed;
}

// This message can overtake the cycles, which have a connection of their own: they are waited for even within a stream.
// While a cycle is read, a further message of this kind can come: then the newest one tells how far to read.
int ZOstraDriverProxy::OnClearReceiveBuffer(const ZMessageDriver2DriverProxy_clearReceiveBuffer& message) {
  if (std::exchange(m_lastCycle, message.value)) return 0;
  const std::int64_t usualWait_ms = m_dataWait_ms;
  int failed = 0;
  for (const ZStopwatch watch; !failed && !m_cycles.empty() && m_cycles.front().GetCycleNumber() != m_lastCycle;) {
    SetDataWait(std::max<std::int64_t>(lastCyclesWait_ms - watch.GetElapsedMilliseconds(), 0));
    failed = m_dataWait_ms > 0 ? ReadCycleData() : Raise(netObjectError.nothingArrived, this);
  }
  SetDataWait(usualWait_ms);
  m_lastCycle.reset();
  return failed;
}

int ZOstraDriverProxy::OnBlock(const ZMessageDriver2DriverProxy_cycleDataBuffer& message) {
  ZCycleDataBuffer* const buffer = GetCycleDataBuffer(message.controller);
  if (!buffer || message.elementSize != buffer->GetElementSize()) return Raise(ethernetError.badFrame, this);
  buffer->SetBuffer(message.GetBlock(), message.isLastBlock);
  return 0;
}

const OstraCycle& ZOstraDriverProxy::GetCycle(int controller, int camera) const {
  static const OstraCycle none;
  return camera == 0 && controller >= 0 && controller < std::ssize(m_cycles) ? m_cycles[controller] : none;
}

ZCycleDataBuffer* ZOstraDriverProxy::GetCycleDataBuffer(int controller) {
  return controller >= 0 && controller < std::ssize(m_buffers) ? &m_buffers[controller] : nullptr;
}

std::size_t ZOstraDriverProxy::GetMinimumElementSize() const {
  const auto smallest = std::ranges::min_element(m_buffers, {}, &ZCycleDataBuffer::GetElementSize);
  return smallest == m_buffers.end() ? 0 : smallest->GetElementSize();
}

}  // namespace legacy
