#pragma once

#include <vector>

#include "ostra/wire/cycles/CycleDataBuffer.h"

class ZOstraControllerProxy;

// Fetches the blocks of cycles that a controller has kept.
class ZObserverBufferedCycleData {
 public:
  ZObserverBufferedCycleData(ZOstraControllerProxy& proxy, ZCycleDataBuffer buffer)
      : m_proxy(proxy), m_buffer(std::move(buffer)) {}

  int Initialise();
  int GetNextBuffer();  // a failure leaves the last block
  ZCycleDataBuffer& GetCycleDataBuffer() { return m_buffer; }

 private:
  ZOstraControllerProxy& m_proxy;
  ZCycleDataBuffer m_buffer;
  std::vector<std::byte> m_receiveArea;
};
