/*
 * Produces triggers from the performance counter alone, without a thread or timer. The time of a
 * tick is calculated from the start of the clock, so a late HandleEvents catches up on what it
 * missed. A tick inside both the clock's span and the on/off window is queued and then announced
 * to the handler. Nothing but HandleEvents queues triggers, so it has to be called regularly.
 */
#include "mirel/trigger/TriggerDriverStub.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "platform/Clock.h"

namespace {

constexpr struct {
  ErrorRow externalTriggering{1264100, Root,
                              "ZTriggerDriverStub::Initialise() \n\t External triggering not supported in stub "
                              "(ZTRIGGERDRIVERSTUB_INITIALISE_NOT_SUPPORTED)"};
  ErrorRow initialising{1264103, Cascade, nullptr};
  ErrorRow disabling{1264104, Cascade, "ZTriggerDriverStub::Disable() Error: \n\t (ZTRIGGERDRIVERSTUB_DISABLE)"};
  ErrorRow changingFrequency{1264105, Cascade,
                             "ZTriggerDriverStub::ChangeInternalClockInFrequency() Error: \n\t "
                             "(ZTRIGGERDRIVERSTUB_CHANGEINTERNALCLOCKINFREQUENCY)"};
  ErrorRow polling{1264106, Cascade,
                   "ZTriggerDriverStub::HandleEvents() Error: \n\t (ZTRIGGERDRIVERSTUB_HANDLEEVENTS)"};
} error;

constexpr TraceNames names[] = {{12641, "ZTriggerDriverStub"}};

std::uint64_t Now() { return static_cast<std::uint64_t>(platform::PerformanceCounter()); }

}  // namespace

extern const Catalogue triggerDriverStubCatalogue{error, names};

void ZTriggerDriverStub::Span::Open() { *this = {Now(), never}; }

// The minimum keeps the first closing time: a span closed at 500 and again at 900 still ends at
// 500, and one that was never opened keeps its end of 0.
void ZTriggerDriverStub::Span::Close() { end = std::min(end, Now()); }

int ZTriggerDriverStub::Initialise(const TriggerOptions& options, int queueCapacity, Sockets& sockets) {
  if (options.useExternalClock || options.useExternalOnOff) return Raise(error.externalTriggering, this);
  m_triggerQueue.SetCapacity(queueCapacity);
  // Clear comes last because it skips the ticks up to the clock's end, which closing the clock has
  // just fixed. The handler gets OnSwitchOff here even if the window was not open.
  if (DisableInternalOnOff() || DisableInternalClock() || Clear()) return Push(error.initialising, this);
  sockets.clear();
  return 0;
}

int ZTriggerDriverStub::Disable(Sockets& sockets) {
  // Default options name no external source, so they pass the check in Initialise.
  return Initialise({}, m_triggerQueue.GetCapacity(), sockets) ? Push(error.disabling, this) : 0;
}

int ZTriggerDriverStub::EnableInternalClock(std::uint32_t period, std::uint32_t) {
  m_clock.Open();
  m_period = period;
  // Ticks are counted from m_clock.begin, which has just moved, so the count has to restart with
  // it.
  m_lastTick = 0;
  return 0;
}

int ZTriggerDriverStub::ChangeInternalClockInFrequency(std::uint32_t period, std::uint32_t pulseWidth) {
  return DisableInternalClock() || EnableInternalClock(period, pulseWidth) ? Push(error.changingFrequency, this) : 0;
}

int ZTriggerDriverStub::DisableInternalClock() {
  m_clock.Close();
  return 0;
}

int ZTriggerDriverStub::EnableInternalOnOff() {
  m_window.Open();
  m_handler.OnSwitchOn();
  return 0;
}

int ZTriggerDriverStub::DisableInternalOnOff() {
  m_window.Close();
  m_handler.OnSwitchOff();
  return 0;
}

std::uint64_t ZTriggerDriverStub::GetNewestTick() const {
  // A clock begun at 1000 with period 300 gives (1950 - 1000) / 300 = 3 at time 1950; tick 3 fell
  // at 1900. Once the clock is closed, its end stops the count. The test for 0 avoids a division
  // by zero before the clock was first enabled.
  return m_period == 0 ? 0 : (std::min(Now(), m_clock.end) - m_clock.begin) / m_period;
}

int ZTriggerDriverStub::HandleEvents() {
  for (const std::uint64_t newest = GetNewestTick(); m_lastTick < newest;) {
    const std::uint64_t time = m_clock.begin + (m_lastTick + 1) * m_period;
    const bool isTrigger = m_window.Contains(time) && m_clock.Contains(time);
    // If the queue refuses the time, m_lastTick has not moved yet, so the next call tries the same
    // tick again.
    if (isTrigger && m_triggerQueue.PushBack(time)) return Push(error.polling, this);
    // Counted before the handler is told, so that a failing OnTrigger does not get the same tick
    // queued twice.
    ++m_lastTick;
    if (isTrigger && m_handler.OnTrigger()) return Push(error.polling, this);
  }
  return 0;
}

// Also drops the ticks that are already due, but that HandleEvents has not put into the queue yet.
int ZTriggerDriverStub::Clear() {
  m_triggerQueue.Clear();
  m_lastTick = GetNewestTick();
  return 0;
}
