#pragma once

#include <span>
#include <vector>

#include "ostra/wire/CameraSettings.h"
#include "ostra/wire/CycleMessages.h"
#include "ostra/wire/CycleSettings.h"

class ZOstraControllerProxy;

// In the buffered modes a controller keeps its cycles, and hands them over in blocks when it is asked. An element of a
// block is one encoded cycle.

// The elements of the last block.
class ZCycleDataBuffer {
 public:
  ZCycleDataBuffer(OstraCycle& cycle, const ZOstraCycleSettings& cycleSettings,
                   const ZOstraCameraSettings& cameraSettings);

  std::size_t GetElementSize() const { return m_elementSize; }  // 0 when a block cannot hold even one
  std::size_t GetElementsPerBlock() const;

  void SetBuffer(std::span<const std::byte> block, bool isLastBlock);
  void Reset() { m_items.clear(); }
  // Fills the destination with elements. When they run out a ring begins again; else the rest is zeroed, and `end` set.
  void CopyBufferedCycles(std::span<std::byte> destination, bool& end);

  // One element, from and into the records of the cycle.
  int Encode(ByteWriter& element) const;
  int Decode(ByteReader& element);

 private:
  std::vector<ZMessage*> m_parts;
  std::size_t m_elementSize = 0;
  bool m_isRing;
  std::vector<std::byte> m_items;
  std::size_t m_position = 0;  // of the next one to hand out, in bytes
  bool m_isLastBlock = false;
};

// Fetches blocks into such a buffer.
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
