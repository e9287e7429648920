#include "probe/rl/TriggerDriver.h"

#include <algorithm>
#include <bit>
#include <limits>
#include <thread>
#include <utility>

#include "core/EventNotifier.h"
#include "foundation/CommonErrors.h"
#include "probe/rl/TriggerDriverErrors.h"

namespace {

constexpr const auto& error = rlTriggerError;
constexpr TraceNames names[] = {{12640, "ZRLTriggerDriver"}};

enum TimerNumber { InternalOnOff = 2, InternalClock, ExternalOnOff, ExternalClock };

// In nanoseconds, around the instant at which the timer is to switch.
constexpr std::uint64_t shortestNotice = 640000, longestNotice = 2097152;
constexpr std::uint64_t longestLatency = 16000, longestWait = 20000;

// The timer counts half periods in 16 bits, behind a divider. The sums need 64 bits: twice a period of 2.2 s would
// overflow 32.
std::uint64_t Quantised(std::uint64_t period) {
  const std::uint64_t step = 2 * (2 * period / 65536) + 2;
  return 2 * period / step * step / 2;
}

}  // namespace

extern const Catalogue rlTriggerDriverCatalogue{rlTriggerError, names};

ZRLTriggerDriver::ZRLTriggerDriver(ZTriggerHandler& handler, std::string root, Clock clock)
    : ZTriggerDriver(handler), m_root(std::move(root)), m_clock(std::move(clock)) {}

int ZRLTriggerDriver::HandleEvents() {
  return std::exchange(m_postponedError, false) ? Raise(error.failedEarlier, this) : 0;
}

int ZRLTriggerDriver::Initialise(const TriggerOptions& options, int queueCapacity, Sockets& sockets) {
  sockets.clear();
  const bool isNewClock = m_clockTimer.socket.GetHandle() < 0 || options.useExternalClock != m_options.useExternalClock;
  const bool isNewOnOff = m_onOffTimer.socket.GetHandle() < 0 || options.useExternalOnOff != m_options.useExternalOnOff;
  m_options = options;
  if (options.useExternalClock) m_quantisedPeriod = 0;
  if ((isNewClock && Reopen(m_clockTimer, options.useExternalClock ? ExternalClock : InternalClock)) ||
      (isNewOnOff && Reopen(m_onOffTimer, options.useExternalOnOff ? ExternalOnOff : InternalOnOff))) {
    m_clockTimer.socket.Close();
    m_onOffTimer.socket.Close();
    return Push(error.initialising, this);
  }
  m_triggerQueue.SetCapacity(queueCapacity);
  sockets = {&m_clockTimer.socket, &m_onOffTimer.socket};
  return 0;
}

int ZRLTriggerDriver::Reopen(Timer& timer, int number) {
  timer.socket.Close();
  timer.received = 0;
  return timer.socket.Open(m_root + "/dev/misc/mpc52xx-gpt." + std::to_string(number), false);
}

int ZRLTriggerDriver::Disable(Sockets& sockets) {
  TriggerOptions options = m_options;
  options.useExternalClock = options.useExternalOnOff = false;
  return Initialise(options, m_triggerQueue.GetCapacity(), sockets) ? Push(error.disabling, this) : 0;
}

// The device files have no way to take a period or a pulse width: the board is set up by its own means.
int ZRLTriggerDriver::EnableInternalClock(std::uint32_t period, std::uint32_t) {
  if (!m_options.useExternalClock) m_quantisedPeriod = Quantised(period);
  return 0;
}

int ZRLTriggerDriver::ChangeInternalClockInFrequency(std::uint32_t, std::uint32_t) {
  return Push(commonError.notImplemented, this);
}

int ZRLTriggerDriver::DisableInternalClock() {
  m_quantisedPeriod = 0;
  return 0;
}

int ZRLTriggerDriver::EnableInternalOnOff() {
  if (m_options.useExternalOnOff || m_isOnOffActive) return 0;
  return ToggleInternalOnOff() ? Push(error.switchingOn, this) : 0;
}

int ZRLTriggerDriver::DisableInternalOnOff() {
  if (m_options.useExternalOnOff || !m_isOnOffActive) return 0;
  return ToggleInternalOnOff() ? Push(error.switchingOff, this) : 0;
}

int ZRLTriggerDriver::Clear() {
  m_triggerQueue.Clear();
  return 0;
}

int ZRLTriggerDriver::ToggleInternalOnOff() {
  const bool wasActive = m_isOnOffActive;
  OnDataAvailable(nullptr);
  const std::uint64_t time = ChooseSwitchTime();
  while (Now() + longestNotice < time) std::this_thread::yield();
  if (SendOnSocket(m_onOffTimer, time)) return Push(error.toggling, this);

  // The timer is read once more after the time is over. If only this thread was held up, the timer has switched in
  // time, and must not be blamed.
  for (bool isOver = false; m_isOnOffActive == wasActive && !isOver; OnDataAvailable(nullptr))
    isOver = Now() >= time + longestWait;
  if (m_isOnOffActive == wasActive) return Raise(error.notToggled, this);
  return m_lastSwitch < time || m_lastSwitch > time + longestLatency ? Raise(error.toggledOutOfTime, this) : 0;
}

// Halfway between two ticks of the clock, so that for each tick it is certain whether the signal was on.
std::uint64_t ZRLTriggerDriver::ChooseSwitchTime() const {
  const std::uint64_t period = m_quantisedPeriod, earliest = Now() + std::max(period, shortestNotice);
  if (period == 0 || m_lastClockTick > earliest) return earliest;
  return m_lastClockTick + (earliest - m_lastClockTick) / period * period + period / 2;
}

int ZRLTriggerDriver::OnDataAvailable(ZSocket*) {
  if (const int failed = TakeRecords()) {
    m_postponedError = true;
    PostEvent<ZCoreComponentFaultEvent>("RL Trigger driver");
    Dismiss(failed, this);
  }
  return 0;
}

int ZRLTriggerDriver::TakeRecords() {
  bool isReadable = true, hasSwitched = false;
  do {
    if (const int failed = QueueTicks(isReadable)) return failed;
    if (!isReadable) return 0;
    if (const int failed = TakeSwitches(hasSwitched)) return failed;
    if (const int failed = PassTicksBefore(std::numeric_limits<std::uint64_t>::max())) return failed;
  } while (hasSwitched && !m_isOnOffActive);
  return 0;
}

int ZRLTriggerDriver::QueueTicks(bool& isReadable) {
  for (std::optional<std::uint64_t> time; (isReadable = Receive(m_clockTimer, time)) && time;) {
    m_clockTimer.received = 0;
    const std::uint64_t tick = *time - m_quantisedPeriod;
    if (const int failed = m_clockQueue.PushBack(tick)) return failed;
    if (!m_options.useExternalClock && !m_options.useExternalOnOff) m_lastClockTick = tick;
  }
  return 0;
}

// A record of the on/off timer only says that the signal has changed, not whether it is on now. So none may be lost to
// a failure: from then on, this driver would take on for off.
int ZRLTriggerDriver::TakeSwitches(bool& hasSwitched) {
  hasSwitched = false;
  for (std::optional<std::uint64_t> time; Receive(m_onOffTimer, time) && time;) {
    if (const int failed = PassTicksBefore(*time)) return failed;
    m_onOffTimer.received = 0;
    m_lastSwitch = *time;
    m_isOnOffActive = !m_isOnOffActive;
    m_isOnOffActive ? m_handler.OnSwitchOn() : m_handler.OnSwitchOff();
    hasSwitched = true;
  }
  return 0;
}

int ZRLTriggerDriver::PassTicksBefore(std::uint64_t time) {
  while (m_clockQueue.Front() && *m_clockQueue.Front() < time) {
    if (const int failed = m_isOnOffActive ? m_triggerQueue.PushBack(m_clockQueue.Front()) : 0) return failed;
    m_clockQueue.PopFront();  // before the handler can fail: no tick is a trigger twice
    if (const int failed = m_isOnOffActive ? m_handler.OnTrigger() : 0) return failed;
  }
  return 0;
}

// False when the timer cannot be read; the handler has been told so then.
bool ZRLTriggerDriver::Receive(Timer& timer, std::optional<std::uint64_t>& time) {
  const int failed = ReceiveOnSocket(timer, time);
  if (!failed) return true;
  m_handler.OnTriggerError();
  Dismiss(failed, this);
  return false;
}

int ZRLTriggerDriver::ReceiveOnSocket(Timer& timer, std::optional<std::uint64_t>& time) {
  time.reset();
  while (timer.received < timer.record.size()) {
    std::size_t count = 0;
    if (timer.socket.Receive(std::span(timer.record).subspan(timer.received), count))
      return Push(error.receiving, this);
    if (count == 0) return 0;
    timer.received += count;
  }
  time = std::bit_cast<std::uint64_t>(timer.record);
  return 0;
}

int ZRLTriggerDriver::SendOnSocket(Timer& timer, std::uint64_t time) {
  const auto record = std::bit_cast<Record>(time);
  for (std::size_t done = 0, count = 0; done < record.size(); done += count) {
    if (timer.socket.Send(std::span(record).subspan(done), count)) return Push(error.sending, this);
    if (count == 0) return Raise(error.sending, this);
  }
  return 0;
}
