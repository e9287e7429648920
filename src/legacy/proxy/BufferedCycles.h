#pragma once

#include <optional>
#include <vector>

#include "legacy/proxy/Reports.h"

namespace legacy {

class ZOstraDriverProxy;

// Downloads the cycles that the controllers have kept: asks the driver for a block of each, and steps through them.
class ZDriverObserverBufferedCycleData
    : public Registered<ZDriverObserverBufferedCycleData, 358, "ZDriverObserverBufferedCycleData"> {
 public:
  explicit ZDriverObserverBufferedCycleData(ZOstraDriverProxy* proxy = nullptr) : m_proxy(proxy) {}

  int Initialise();
  int GetNextBuffer();
  int NextBufferedCycle();  // into the proxy's records
  void Reset() { m_cyclesLeft.reset(); }

  int SelfTest() override;  // 1 when a block does not come back as it was written

 private:
  int ReceiveBlock(ZMessageDriver2DriverProxy_cycleDataBuffer& block);

  ZOstraDriverProxy* m_proxy;
  std::vector<std::byte> m_receiveArea;
  std::optional<std::uint32_t> m_cyclesLeft;  // in the blocks that are held, if any are
  bool m_isLastBlock = false;
};

}  // namespace legacy
