#pragma once

#include <memory>

#include "ostra/wire/messages/CycleMessages.h"
#include "ostra/wire/settings/CycleSettings.h"

class ZOstraControllerProxy;

// Receives the cycles of one controller in place, and confirms them in batches. Made anew with each initialisation.
class ZOstraControllerObserverCycleData {
 public:
  // The two connections keep no order: a cycle of which the command connection has told may still be on its way.
  static constexpr std::int64_t lateCycle_ms = 1000;

  ZOstraControllerObserverCycleData(ZOstraControllerProxy& proxy, const ZOstraCycleSettings& settings, bool hasCamera);
  ZOstraControllerObserverCycleData(const ZOstraControllerObserverCycleData&) = delete;

  OstraCycle& GetCycle() { return m_cycle; }  // the last one that was read

  bool IsInvalid() const { return m_receiveObject->invalidCycle; }  // the controller has marked that cycle so
  int NextCycle(std::int64_t timeout_ms, bool& read);

 private:
  int Confirm();

  ZOstraControllerProxy& m_proxy;
  OstraCycle m_cycle;
  const std::unique_ptr<ControllerCycleMessage> m_receiveObject;
  const std::uint16_t m_confirmationWindow;
  std::uint16_t m_receivedCount = 0;  // since the last confirmation
};
