#pragma once

#include <cstdint>
#include <vector>

#include "net/sockets/SocketSet.h"
#include "values/Fifo.h"

// Whom a trigger driver reports to. Only the answer to OnTrigger counts.
class ZTriggerHandler {
 public:
  virtual ~ZTriggerHandler() = default;
  virtual int OnSwitchOn() = 0;
  virtual int OnSwitchOff() = 0;
  virtual int OnTrigger() = 0;       // a time stamp waits: the handler takes it with Front and PopFront
  virtual int OnTriggerError() = 0;  // the driver cannot read its input
};

// Where the clock and the on/off signal come from, and how they appear on the BNC connectors.
struct TriggerOptions {
  bool useExternalClock = false, useBNCClockOut = false;
  bool useExternalOnOff = false, useBNCOnOffOut = false;
  bool invertBNCClockIn = false, invertBNCOnOffIn = false;
  bool invertBNCClockOut = false, invertBNCOnOffOut = false;
};

// A source of triggers: the ticks of a clock that fall into the window between switching on and switching off. All
// times and periods are in ticks of the performance counter.
class ZTriggerDriver : public ZSocketHandler {
 public:
  using Sockets = std::vector<ZSocket*>;  // on which the driver wants to be woken; they stay its own

  virtual int HandleEvents() = 0;  // on every pass of the core
  virtual int Initialise(const TriggerOptions& options, int queueCapacity, Sockets& sockets) = 0;
  virtual int Disable(Sockets& sockets) = 0;

  virtual int EnableInternalClock(std::uint32_t period, std::uint32_t pulseWidth) = 0;
  virtual int ChangeInternalClockInFrequency(std::uint32_t period, std::uint32_t pulseWidth) = 0;
  virtual int DisableInternalClock() = 0;
  virtual int EnableInternalOnOff() = 0;
  virtual int DisableInternalOnOff() = 0;

  bool IsEmpty() const { return m_triggerQueue.GetCount() == 0; }
  bool IsFull() const { return m_triggerQueue.GetCount() == m_triggerQueue.GetCapacity(); }
  virtual bool IsFinished() const = 0;  // no trigger of the last window is still to come
  int Front(std::uint64_t& timestamp);  // 0 when none waits
  int PopFront();
  virtual int Clear() = 0;  // drops the triggers that wait

 protected:
  explicit ZTriggerDriver(ZTriggerHandler& handler) : m_handler(handler) {}

  ZTriggerHandler& m_handler;
  ZFifo<std::uint64_t> m_triggerQueue{0};
  bool m_postponedError = false;  // in a socket's callback, which cannot report it: the next Front or PopFront does
};
