#pragma once

#include <cstddef>
#include <memory>
#include <span>

#include "foundation/ByteStream.h"
#include "protocol/CycleMessage.h"

// Encodes cycles of one output channel group as they come, once for all who receive them, as one message.
class CycleBlock {
 public:
  static bool CanHold(std::span<const ZValueType> channels);  // at least one cycle of them

  void Begin(std::uint16_t measurementHandle, int group, int channels);
  bool Add(std::span<const ZValue* const> cycle);  // false when it does not fit any more: then it is not in the block
  bool IsEmpty() const { return m_header.cycles == 0; }
  std::span<std::byte> Encode();  // for ZNetObjectEthernet::SendEncoded
  void Clear();                   // for the next cycles of the same group

 private:
  static constexpr std::size_t largestFrame = 65535;

  CycleHeader m_header;
  const std::unique_ptr<std::byte[]> m_frame = std::make_unique<std::byte[]>(largestFrame);
  std::size_t m_size = 0;
};
