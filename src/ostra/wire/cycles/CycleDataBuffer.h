#pragma once

#include <span>
#include <vector>

#include "ostra/wire/cycles/OstraCycle.h"
#include "ostra/wire/settings/CameraSettings.h"
#include "ostra/wire/settings/CycleSettings.h"

// In the buffered modes a controller keeps its cycles, and hands them over in blocks when it is asked.

// An element of a block is one encoded cycle. It is written from and read into the records of `cycle`.
class ZCycleDataBufferElement {
 public:
  ZCycleDataBufferElement(OstraCycle& cycle, const ZOstraCycleSettings& cycleSettings,
                          const ZOstraCameraSettings& cameraSettings);

  int Encode(ByteWriter& element) const;
  int Decode(ByteReader& element);
  std::size_t GetEncodedSize() const { return m_size; }

 private:
  std::vector<ZMessage*> m_parts;
  std::size_t m_size = 0;
};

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
  // Decodes the next element into the records of the cycle. In the last block, an element of zeros marks the end.
  int NextBufferedCycle();

 private:
  ZCycleDataBufferElement m_element;
  std::size_t m_elementSize;
  bool m_isRing;
  std::vector<std::byte> m_items;
  std::size_t m_position = 0;  // of the next one to hand out, in bytes
  bool m_isLastBlock = false;
};
