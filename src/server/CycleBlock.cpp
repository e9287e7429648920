/*
 * Cycles are encoded straight into one fixed buffer, behind a gap kept for the two headers. The
 * cycle header goes into that gap only in Encode, when the number of cycles is known. Begin has to
 * come before the first Add, since it sets the gap.
 */
#include "server/CycleBlock.h"

#include "net/NetObjectEthernet.h"

namespace {

std::size_t SizeWithoutCycles() {
  ByteMeasure header;
  header(CycleHeader());
  return FrameHeader::size + header.Size();
}

}  // namespace

bool CycleBlock::CanHold(std::span<const ZValueType> channels) {
  std::size_t size = SizeWithoutCycles();
  for (const ZValueType type : channels) size += GetEncodedValueSize(CycleHeader().format, type);
  return size <= largestFrame;
}

void CycleBlock::Begin(std::uint16_t measurementHandle, int group, int channels) {
  m_header = {.measurementHandle = measurementHandle, .group = group, .channels = static_cast<std::uint16_t>(channels)};
  Clear();
}

void CycleBlock::Clear() {
  m_header.cycles = 0;
  m_size = SizeWithoutCycles();
}

bool CycleBlock::Add(std::span<const ZValue* const> cycle) {
  ByteWriter writer({m_frame.get() + m_size, largestFrame - m_size});
  for (const ZValue* value : cycle) EncodeValue(m_header.format, *value, writer);
  // The size and the count move only after a whole cycle went in, so the remains of a failed
  // attempt lie beyond m_size and are not sent.
  if (!writer.IsGood()) return false;
  m_size = static_cast<std::size_t>(writer.Position() - m_frame.get());
  ++m_header.cycles;
  return true;
}

std::span<std::byte> CycleBlock::Encode() {
  const std::span<std::byte> frame(m_frame.get(), m_size);
  ByteWriter writer(frame.subspan(FrameHeader::size));
  writer(m_header);
  return frame;
}
