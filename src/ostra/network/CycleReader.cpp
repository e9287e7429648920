#include "ostra/network/CycleReader.h"

#include <algorithm>
#include <limits>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/NetObjectErrors.h"
#include "ostra/network/ControllerProxy.h"
#include "ostra/wire/messages/ControllerMessageErrors.h"

namespace {

constexpr struct {
  ErrorRow updating{
      11500, Cascade,
      "ZOstraControllerObserver_CycleData::Update(): Error. \n \t (ZOSTRACONTROLLEROBSERVERCYCLEDATA_UPDATE)"};
  ErrorRow sending{11501, Cascade,
                   "ZOstraControllerObserver_CycleData::SendCycleData(): Error. \n \t "
                   "(ZOSTRACONTROLLEROBSERVERCYCLEDATA_SENDCYCLEDATA)"};
  ErrorRow reading{
      11502, Root,
      "ZOstraControllerObserver_CycleData::NextCycle(): Error. \n \t (ZOSTRACONTROLLEROBSERVERCYCLEDATA_NEXTCYCLE)"};
  ErrorRow tooSlow{11503, Root,
                   "ZOstraControllerObserver_CycleData::SendCycleData(): Application PC \n \t too slow. \n \t "
                   "(ZOSTRACONTROLLEROBSERVERCYCLEDATA_SENDCYCLEDATA_APPLICATIONPCTOOSLOW)"};
  ErrorRow otherClass{11505, Root,
                      "ZOstraControllerObserver_CycleData::NextCycle(): Wrong cycle data received. \n \t "
                      "(ZOSTRACONTROLLEROBSERVERCYCLEDATA_NEXTCYCLE_RECEIVEDWRONGCYCLEDATA)"};
  ErrorRow stopping{11506, Cascade,
                    "ZOstraControllerObserver_CycleData::StopSendingDataCycles(): Error \n \t "
                    "(ZOSTRACONTROLLEROBSERVERCYCLEDATA_STOPSENDINGDATACYCLES)"};
} error;

constexpr std::int32_t traceId = 115;
enum Trace { Stopping = 1, Reading, Initialising, Invalidating };
constexpr TraceNames names[] = {{traceId,
                                 "ZOstraControllerObserverCycleData",
                                 {{Stopping, "StopSendingDataCycles()"},
                                  {Reading, "NextCycle()"},
                                  {Initialising, "Initialise()"},
                                  {Invalidating, "SetInvalidCycle()"}}}};

constexpr int confirmationsPerWindow = 8;

// The cycles of a fifth of a second, but at least a hundred.
std::uint16_t WindowFor(std::uint32_t cyclePeriod_us) {
  constexpr std::uint32_t window_us = 200000;
  return std::max<std::uint16_t>(cyclePeriod_us ? static_cast<std::uint16_t>(window_us / cyclePeriod_us) : 0, 100);
}

}  // namespace

extern const Catalogue cycleReaderCatalogue{error, names};

ZOstraControllerObserverCycleData::ZOstraControllerObserverCycleData(ZOstraControllerProxy& proxy,
                                                                     const ZOstraCycleSettings& settings,
                                                                     bool hasCamera)
    : m_proxy(proxy),
      m_cycle(settings, hasCamera),
      m_receiveObject(ControllerCycleMessage::For(m_cycle)),
      m_confirmationWindow(WindowFor(settings.cyclePeriod)) {
  LogTrace(traceId, Initialising, this, m_confirmationWindow);
}

int ZOstraControllerObserverCycleData::NextCycle(std::int64_t timeout_ms, bool& read) {
  if (m_proxy.ReceiveData(*m_receiveObject, timeout_ms, error.otherClass, read)) return Push(error.reading, this);
  if (!read) return 0;
  m_cycle.Validate();
  if (!m_receiveObject->invalidCycle) return Confirm() ? Push(error.reading, this) : 0;
  LogTrace(traceId, Invalidating, this, m_cycle.GetCycleNumber());
  m_receivedCount = 0;
  m_cycle.GetCycleData()->Invalidate();
  return 0;
}

int ZOstraControllerObserverCycleData::Confirm() {
  if (++m_receivedCount <= m_confirmationWindow / confirmationsPerWindow) return 0;
  if (m_proxy.GenerateEvent(ZMessageApplicationPC2Controller_CycleDataReceived(m_receivedCount))) {
    const bool isPose = m_receiveObject->GetClassId() == ZMessageController2ApplicationPC_Cycle6D::classId;
    return Push(isPose ? controllerMessageError.cycle6D.reacting : controllerMessageError.cycleXYZ.reacting, this);
  }
  m_receivedCount = 0;
  return 0;
}

int ZOstraControllerObserverCycleData::SkipTo(std::uint16_t lastNumber) {
  const ZStopwatch watch;
  for (int left = std::numeric_limits<std::uint16_t>::max(); m_cycle.GetCycleNumber() != lastNumber; --left) {
    bool read = false;
    if (const int failed = NextCycle(lateCycle_ms - watch.GetElapsedMilliseconds(), read)) return failed;
    // The number of an invalid cycle need not be the one that the controller names.
    if (!read || left == 0) return m_receiveObject->invalidCycle ? 0 : Raise(netObjectError.nothingArrived, this);
  }
  return 0;
}
