/*
 * Feeds two streams into one interpolation buffer: aligned camera cycles go straight in, while
 * each trigger is read from the trigger driver, put into the buffer and then checked against the
 * expected rate. The buffer calls back with resampled cycles, which go on to the client. The
 * trigger driver's sockets stand in a shared socket set, so they are erased from it before the
 * driver is given the list again. Initialise needs the clock parameters, since the cycle period is
 * kept in local ticks.
 */
#include "mirel/resampling/ExternalSyncDriver.h"

#include <algorithm>

#include "foundation/Patience.h"
#include "mirel/resampling/ExternalSyncErrors.h"
#include "mirel/trigger/TriggerDriverStub.h"

namespace {

constexpr const auto& error = externalSyncError;
constexpr TraceNames names[] = {{12642, "ZExternalSyncDriver"}};

constexpr int leastCapacity = 1000;  // triggers
constexpr double fading = 0.99;      // of the trigger rate, with each trigger
constexpr double mostTriggersPerCycle = 1.2;

// The buffer is nearly full after the time for which a camera's cycles are awaited.
int CapacityOf(const ExternalSyncSettings& settings) {
  const int heldBack = std::max(settings.triggerLatency, 0);
  // Multiplies before it divides, as 4 / 3 alone would be 1. For 1200 cycles there are 1600
  // places, and IsNearlyFull, which looks at three quarters of them, says yes from 1201 waiting
  // triggers on. Those held back come on top.
  return heldBack + std::max(leastCapacity, Patience::CountCycles(settings.cyclePeriod_us) * 4 / 3);
}

}  // namespace

extern const Catalogue externalSyncDriverCatalogue{externalSyncError, names};

ZExternalSyncDriver::ZExternalSyncDriver(ZExternalSyncDriverClient& client, ZSocketSet& socketSet,
                                         ZInputIODriverInterface* clockObserver)
    : m_client(client),
      m_socketSet(socketSet),
      m_clockObserver(clockObserver),
      m_buffer(std::make_unique<ZInterpolationBuffer>(static_cast<ZInterpolationBufferClient&>(*this), false, 0,
                                                      leastCapacity)),
      m_triggerDriver(std::make_unique<ZTriggerDriverStub>(static_cast<ZTriggerHandler&>(*this))) {}

int ZExternalSyncDriver::Initialise(const ExternalSyncSettings& settings, std::uint32_t cameraPeriod_us,
                                    int cameraCount, const ZValueCycle& templateCycle) {
  EraseSockets();
  if (m_triggerDriver->Initialise(settings.triggers, leastCapacity, m_triggerSockets) || InsertSockets() ||
      AnnounceSources(settings.triggers)) {
    return Push(error.initialising, this);
  }
  if (!m_clock) return Raise(error.notSynced, this);

  m_externalOnOff = settings.triggers.useExternalOnOff;
  // From microseconds to nanoseconds in 32 bits: the product fits up to longestPeriod_us, which is
  // 4294967.
  m_cyclePeriod = m_clock->RemoteDurationToLocal(settings.cyclePeriod_us * 1000);
  m_previousTrigger = 0;
  m_triggerRate = 0;
  // Latency, capacity and interpolator are fixed when a buffer is made, so new settings need a new
  // one. It has no camera queues until its own Initialise.
  m_buffer = std::make_unique<ZInterpolationBuffer>(static_cast<ZInterpolationBufferClient&>(*this), settings.quadratic,
                                                    settings.triggerLatency, CapacityOf(settings));
  m_buffer->Initialise(cameraCount, std::int64_t{cameraPeriod_us} * 1000, templateCycle);
  return 0;
}

int ZExternalSyncDriver::Disable() {
  EraseSockets();
  m_buffer->Clear();
  const bool failed = m_triggerDriver->Disable(m_triggerSockets) || InsertSockets() || AnnounceSources({});
  return failed ? Push(error.disabling, this) : 0;
}

void ZExternalSyncDriver::Abort() {
  for (const auto step :
       {&ZTriggerDriver::DisableInternalOnOff, &ZTriggerDriver::DisableInternalClock, &ZTriggerDriver::Clear}) {
    // A failure is dismissed and not returned, so that the later steps and the clearing of the
    // buffer still happen.
    if (const int failed = (*m_triggerDriver.*step)()) Dismiss(failed, this);
  }
  m_buffer->Clear();
}

void ZExternalSyncDriver::EraseSockets() {
  for (const ZSocket* socket : m_triggerSockets) m_socketSet.Erase(socket);
  m_triggerSockets.clear();
}

int ZExternalSyncDriver::InsertSockets() {
  for (ZSocket* socket : m_triggerSockets) {
    // After a failure the list stays whole, so the next EraseSockets also reaches those that were
    // already inserted.
    if (const int failed = m_socketSet.Insert(socket, m_triggerDriver.get())) return failed;
  }
  return 0;
}

int ZExternalSyncDriver::AnnounceSources(const TriggerOptions& options) {
  if (!m_clockObserver) return 0;
  ZInputIODriverInterface& observer = *m_clockObserver;
  if (const int failed = options.useExternalClock ? observer.OnExternalClock() : observer.OnInternalClock())
    return failed;
  return options.useExternalOnOff ? observer.OnExternalOnOff() : observer.OnInternalOnOff();
}

int ZExternalSyncDriver::HandleEvents() { return m_triggerDriver->HandleEvents() ? Push(error.polling, this) : 0; }

int ZExternalSyncDriver::OnAlignedCycle(CycleKind kind, CycleSet cycles) {
  return m_buffer->OnAlignedCycle(kind, cycles) ? Push(error.takingCycles, this) : 0;
}

// The trigger driver must look for new ticks before it is asked whether it is finished: it does not count ticks that it
// has not seen yet. When another device's Stop has lasted for longer than there is room, the newest ones are left out:
// that device has no cycles for them.
int ZExternalSyncDriver::GetAllTriggers() {
  do {
    // In a do loop, continue goes to the condition: after a good pass the driver is asked whether
    // it is finished.
    if (!m_triggerDriver->OnDataAvailable(nullptr) && !m_triggerDriver->HandleEvents()) continue;
    const int failed = Push(error.gettingAllTriggers, this);
    // Only with a full buffer is the failure put down to missing room; otherwise it is returned.
    if (!m_buffer->IsFull()) return failed;
    Dismiss(failed, this);
    if (m_triggerDriver->Clear()) return Push(error.gettingAllTriggers, this);
  } while (!m_triggerDriver->IsFinished());
  return 0;
}

int ZExternalSyncDriver::FinishProcessing() { return m_buffer->FinishProcessing() ? Push(error.finishing, this) : 0; }

int ZExternalSyncDriver::OnTrigger() {
  std::uint64_t trigger = 0;
  // The tick leaves the driver only after the buffer has taken it. Within this call the buffer may
  // already send resampled cycles to the client.
  if (m_triggerDriver->Front(trigger) || m_buffer->OnTrigger(trigger) || m_triggerDriver->PopFront()) {
    return Push(error.takingTrigger, this);
  }
  // Checked last: a trigger that makes the clock count as too fast is already in the buffer.
  return CheckRate(trigger);
}

int ZExternalSyncDriver::CheckRate(std::uint64_t trigger) {
  // Equal times are passed over, as the inverse of their distance would be infinite.
  if (m_previousTrigger != 0 && trigger != m_previousTrigger) {
    // For a steady distance d the sum tends to 100 / d, so 1 - fading turns it into a mean rate.
    // With a cycle period of 1000 ticks and triggers every 500, the mean climbs towards 2 per
    // cycle and passes 1.2 at the 92nd distance. A few short distances alone are thus forgiven.
    m_triggerRate = 1 / static_cast<double>(trigger - m_previousTrigger) + fading * m_triggerRate;
    if (m_triggerRate * (1 - fading) * m_cyclePeriod > mostTriggersPerCycle) {
      // With the sum back at zero, the rate must build up again before the error is raised once
      // more.
      m_triggerRate = 0;
      return Raise(error.clockTooFast, this);
    }
  }
  m_previousTrigger = trigger;
  return 0;
}
