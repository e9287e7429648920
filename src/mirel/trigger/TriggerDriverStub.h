#pragma once

#include <limits>

#include "mirel/trigger/TriggerDriver.h"

// Triggers without hardware: the internal clock and the internal on/off switch, computed from the performance counter.
// However late it is polled, it delivers every tick, with its exact time.
class ZTriggerDriverStub : public ZTriggerDriver {
 public:
  explicit ZTriggerDriverStub(ZTriggerHandler& handler) : ZTriggerDriver(handler) {}

  int OnDataAvailable(ZSocket*) override { return 0; }
  int HandleEvents() override;
  int Initialise(const TriggerOptions& options, int queueCapacity, Sockets& sockets) override;
  int Disable(Sockets& sockets) override;

  int EnableInternalClock(std::uint32_t period, std::uint32_t pulseWidth) override;
  int ChangeInternalClockInFrequency(std::uint32_t period, std::uint32_t pulseWidth) override;
  int DisableInternalClock() override;
  int EnableInternalOnOff() override;
  int DisableInternalOnOff() override;

  bool IsFinished() const override { return IsEmpty() && !m_window.IsOpen(); }
  int Clear() override;

 private:
  // The time between two moments; the moments themselves do not belong to it.
  struct Span {
    static constexpr std::uint64_t never = std::numeric_limits<std::uint64_t>::max();
    std::uint64_t begin = 0, end = 0;

    bool IsOpen() const { return end == never; }
    bool Contains(std::uint64_t time) const { return begin < time && time < end; }
    void Open();
    void Close();
  };

  std::uint64_t GetNewestTick() const;

  Span m_clock, m_window;        // tick i falls at m_clock.begin + i * m_period
  std::uint64_t m_period = 0;    // 0: there are no ticks
  std::uint64_t m_lastTick = 0;  // the newest tick that was queued or passed over
};
