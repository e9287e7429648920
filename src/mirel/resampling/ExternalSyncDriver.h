#pragma once

#include <memory>

#include "mirel/resampling/ExternalSyncSettings.h"
#include "mirel/resampling/InterpolationBuffer.h"
#include "mirel/sync/ClockConversion.h"
#include "mirel/trigger/IODriverInterfaces.h"

class ZExternalSyncDriverClient {
 public:
  virtual ~ZExternalSyncDriverClient() = default;
  // These two are called only for an external on/off signal: the internal one is switched by the client itself.
  virtual int OnSwitchOn() = 0;
  virtual int OnSwitchOff() = 0;
  virtual int OnTriggerError() = 0;
  virtual int OnResampledCycle(CycleKind kind, CycleSet cycles) = 0;
};

// Brings the cameras' cycles and the triggers together: its client gets one set of real-time cycles for each trigger.
class ZExternalSyncDriver : public ZMirelDriverClient, private ZTriggerHandler, private ZInterpolationBufferClient {
 public:
  ZExternalSyncDriver(ZExternalSyncDriverClient& client, ZSocketSet& socketSet, ZInputIODriverInterface* clockObserver);

  // The parameters stay the caller's, who keeps them up to date; null while there are none.
  void SetClockSyncer(const ZClockConversionParameters* parameters) { m_clock = parameters; }
  int Initialise(const ExternalSyncSettings& settings, std::uint32_t cameraPeriod_us, int cameraCount,
                 const ZValueCycle& templateCycle);
  int HandleEvents();
  bool IsNearlyFull() const { return m_buffer->IsNearlyFull(); }             // of triggers that wait for cycles
  int GetTriggerCapacity() const { return m_buffer->GetTriggerCapacity(); }  // all may get theirs at once
  int OnAlignedCycle(CycleKind kind, CycleSet cycles) override;

  // Each measurement calls these in this order.
  int EnableInternalClock() { return m_triggerDriver->EnableInternalClock(m_cyclePeriod, m_cyclePeriod / 2); }
  int EnableInternalOnOff() { return m_triggerDriver->EnableInternalOnOff(); }
  int DisableInternalOnOff() { return m_triggerDriver->DisableInternalOnOff(); }
  int GetAllTriggers();
  int FinishProcessing();
  int Disable();

  // After a failure: no more triggers come, and what waits is dropped.
  void Abort();

 private:
  int OnSwitchOn() override { return m_externalOnOff ? m_client.OnSwitchOn() : 0; }
  int OnSwitchOff() override { return m_externalOnOff ? m_client.OnSwitchOff() : 0; }
  int OnTrigger() override;
  int OnTriggerError() override { return m_client.OnTriggerError(); }
  int OnResampledCycle(CycleKind kind, CycleSet cycles) override { return m_client.OnResampledCycle(kind, cycles); }
  std::uint64_t GetCameraTime(std::uint64_t localTime) override {
    return m_clock ? m_clock->LocalToRemote(localTime) : 0;
  }

  void EraseSockets();
  int InsertSockets();
  int AnnounceSources(const TriggerOptions& options);
  int CheckRate(std::uint64_t trigger);

  ZExternalSyncDriverClient& m_client;
  ZSocketSet& m_socketSet;
  ZInputIODriverInterface* const m_clockObserver;
  const ZClockConversionParameters* m_clock = nullptr;
  std::unique_ptr<ZInterpolationBuffer> m_buffer;  // never null
  const std::unique_ptr<ZTriggerDriver> m_triggerDriver;
  ZTriggerDriver::Sockets m_triggerSockets;
  bool m_externalOnOff = false;
  std::uint32_t m_cyclePeriod = 0;      // in local ticks
  std::uint64_t m_previousTrigger = 0;  // 0: none
  double m_triggerRate = 0;             // a fading sum of the inverse times between triggers
};
