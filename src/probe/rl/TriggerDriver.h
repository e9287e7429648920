#pragma once

#include <array>
#include <functional>
#include <optional>

#include "mirel/trigger/TriggerDriver.h"
#include "platform/Clock.h"
#include "probe/rl/LinuxDriverSocket.h"

// The triggers of the RL controller. Its timers stamp each tick of the clock and each switch of the on/off signal, and
// hand the stamps over through device files, as records of 8 bytes.
class ZRLTriggerDriver : public ZTriggerDriver {
 public:
  using Clock = std::function<std::int64_t()>;

  // The device files are looked for under `root`.
  explicit ZRLTriggerDriver(ZTriggerHandler& handler, std::string root = {},
                            Clock clock = platform::PerformanceCounter);

  int HandleEvents() override;
  int Initialise(const TriggerOptions& options, int queueCapacity, Sockets& sockets) override;
  int Disable(Sockets& sockets) override;

  int EnableInternalClock(std::uint32_t period, std::uint32_t pulseWidth) override;
  int ChangeInternalClockInFrequency(std::uint32_t period, std::uint32_t pulseWidth) override;
  int DisableInternalClock() override;
  // These two wait until the timer has switched: up to one and a half periods of the clock, or a millisecond.
  int EnableInternalOnOff() override;
  int DisableInternalOnOff() override;

  bool IsFinished() const override { return IsEmpty() && (m_options.useExternalOnOff || !m_isOnOffActive); }
  int Clear() override;
  int OnDataAvailable(ZSocket* socket) override;

 private:
  using Record = std::array<std::byte, sizeof(std::uint64_t)>;
  struct Timer {
    ZLinuxDriverSocket socket;
    Record record{};
    std::size_t received = 0;  // bytes of the record; a whole one stays until it has been used
  };

  int Reopen(Timer& timer, int number);
  int ReceiveOnSocket(Timer& timer, std::optional<std::uint64_t>& time);
  int SendOnSocket(Timer& timer, std::uint64_t time);
  bool Receive(Timer& timer, std::optional<std::uint64_t>& time);

  int TakeRecords();
  int QueueTicks(bool& isReadable);
  int TakeSwitches(bool& hasSwitched);
  int PassTicksBefore(std::uint64_t time);

  int ToggleInternalOnOff();
  std::uint64_t ChooseSwitchTime() const;
  std::uint64_t Now() const { return static_cast<std::uint64_t>(m_clock()); }

  const std::string m_root;
  const Clock m_clock;
  TriggerOptions m_options;
  Timer m_clockTimer, m_onOffTimer;
  ZFifo<std::uint64_t> m_clockQueue{1000};  // ticks of which it is not known yet whether the signal was on
  std::uint64_t m_quantisedPeriod = 0;      // with which the internal clock really runs; 0 while it does not
  std::uint64_t m_lastClockTick = 0, m_lastSwitch = 0;
  bool m_isOnOffActive = false;
};
