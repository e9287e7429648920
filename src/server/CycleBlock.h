#pragma once

#include <cstddef>
#include <memory>
#include <span>

#include "foundation/ByteStream.h"
#include "protocol/CycleMessage.h"

// Encodes cycles of one output channel group as they come, once for all who receive them, as the body of a message.
class CycleBlock {
 public:
  void Begin(std::uint16_t measurementHandle, int group, int channels);
  bool Add(std::span<const ZValue* const> cycle);  // false when it does not fit any more: then it is not in the block
  bool IsEmpty() const { return m_header.cycles == 0; }
  std::span<const std::byte> Encode();
  void Clear();  // for the next cycles of the same group

 private:
  static constexpr std::size_t largestBody = 65535 - 8;  // what a frame can hold besides its header

  CycleHeader m_header;
  const std::unique_ptr<std::byte[]> m_body = std::make_unique<std::byte[]>(largestBody);
  std::size_t m_size = 0;
};
