/*
 * Reads streamed cycles from the data connection of a proxy and reports back how many have
 * arrived. NextCycle receives into an object built on m_cycle, then either counts the cycle
 * towards the next confirmation or, if the controller has marked it invalid, starts the count
 * again. Confirmations go out through the proxy's GenerateEvent.
 */
#include "ostra/network/CycleReader.h"

#include <algorithm>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "ostra/network/ControllerProxy.h"
#include "ostra/network/CycleReaderErrors.h"
#include "ostra/wire/messages/ControllerMessageErrors.h"

namespace {

constexpr auto& error = cycleReaderError;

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
  // A period of 1000 us gives 200 cycles, and one of 4000 us gives 50, which is raised to 100. A
  // period of 0 is not divided by, and gives 100 too.
  return std::max<std::uint16_t>(cyclePeriod_us ? static_cast<std::uint16_t>(window_us / cyclePeriod_us) : 0, 100);
}

}  // namespace

// Without extern a const object would be visible in this source file only.
extern const Catalogue cycleReaderCatalogue{error, names};

// The receive object is built on m_cycle, so m_cycle must stay declared before it.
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
  // Nothing came within the time, which is no failure.
  if (!read) return 0;
  m_cycle.Validate();
  if (!m_receiveObject->invalidCycle) return Confirm() ? Push(error.reading, this) : 0;
  LogTrace(traceId, Invalidating, this, m_cycle.GetCycleNumber());
  m_receivedCount = 0;
  m_cycle.GetCycleData()->Invalidate();
  return 0;
}

int ZOstraControllerObserverCycleData::Confirm() {
  // With a window of 200 the limit is 25, so the 26th cycle sends a confirmation of 26.
  if (++m_receivedCount <= m_confirmationWindow / confirmationsPerWindow) return 0;
  if (m_proxy.GenerateEvent(ZMessageApplicationPC2Controller_CycleDataReceived(m_receivedCount))) {
    const bool isPose = m_receiveObject->GetClassId() == ZMessageController2ApplicationPC_Cycle6D::classId;
    return Push(isPose ? controllerMessageError.cycle6D.reacting : controllerMessageError.cycleXYZ.reacting, this);
  }
  // Reset only after a successful send; otherwise the count goes on and the next attempt covers
  // these cycles too.
  m_receivedCount = 0;
  return 0;
}
