/*
 * Packs encoded cycles into blocks and takes them out again one by one. An element is the
 * encodings of a cycle's records laid end to end, and its size is fixed at construction, so
 * elements are found by stepping m_position by m_elementSize. SetBuffer has to come first; then
 * either CopyBufferedCycles hands on raw elements or NextBufferedCycle decodes one, and both
 * advance the same position. The records are reached through plain pointers, so the cycle must
 * outlive the buffer and keep the same record objects.
 */
#include "ostra/wire/cycles/CycleDataBuffer.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "ostra/wire/messages/CycleMessages.h"

namespace {

constexpr struct {
  ErrorRow updating{12800, Cascade, "ZCycleDataBuffer::Update(): Error. \n \t (ZCYCLEDATABUFFER_UPDATE)"};
  ErrorRow fetching{12801, Cascade, "ZCycleDataBuffer::GetNextBuffer(): Error. \n \t (ZCYCLEDATABUFFER_GETNEXTBUFFER)"};
  ErrorRow encoding{12802, Cascade, "ZCycleDataBuffer::Encode(): Error. \n \t (ZCYCLEDATABUFFERELEMENT_ENCODE)"};
  ErrorRow decoding{12803, Cascade, "ZCycleDataBuffer::Decode(): Error. \n \t (ZCYCLEDATABUFFERELEMENT_DECODE)"};
  ErrorRow readingCycle{12804, Cascade,
                        "ZCycleDataBuffer::NextBufferedCycle(): Error. \n \t (ZCYCLEDATABUFFER_NEXTBUFFEREDCYCLE)"};
  ErrorRow allRead{
      12805, Root,
      "ZCycleDataBuffer::NextBufferedCycle(): Error. \n \t (ZCYCLEDATABUFFER_NEXTBUFFEREDCYCLE_ALLCYCLESREAD)"};
  ErrorRow noSystemInfo{12806, Root,
                        "ZCycleDataBuffer::Initialise(): Error. \n \t systemInfo call failed. "
                        "(ZCYCLEDATABUFFER_INITIALISE_SYSTEMINFO)"};
  ErrorRow noMoreCycles{12807, Root,
                        "ZCycleDataBuffer::NextBufferedCycle(): Error. \n \t No more buffered data cycles available. "
                        "(ZCYCLEDATABUFFER_NEXTBUFFEREDCYCLE_ENDOFBUFFER)"};
} error;

// Message takes the number and the name of a class as arguments; ZCycleDataBuffer does not derive
// from it, so they are given here.
constexpr TraceNames names[] = {{128, "ZCycleDataBuffer"}};

using Block = ZMessageController2ApplicationPC_cycleDataBuffer;

// With the windows that the settings ask for.
std::size_t SizeOfPixels(int exposures, const ZOstraCameraSettings& settings) {
  // A scratch record is sized, because the windows in the cycle's own pixels need not be those of
  // the settings.
  ZOstraCyclePixel pixels(exposures);
  for (int i = 0; i < pixels.GetNumberOfExposures(); ++i) {
    for (int index = 0; PixelWindow & window : pixels.GetExposure(i).sensors) {
      const ZOstraSensorSettings& sensor = settings.GetSensorSettings(index++);
      window.windowSize = sensor.autoWindowSelection ? PixelWindow::automaticSize : sensor.windowSize;
    }
  }
  return pixels.GetEncodedSize();
}

}  // namespace

extern const Catalogue cycleDataBufferCatalogue{error, names};

ZCycleDataBufferElement::ZCycleDataBufferElement(OstraCycle& cycle, const ZOstraCycleSettings& cycleSettings,
                                                 const ZOstraCameraSettings& cameraSettings)
    : m_parts{cycle.GetCycleData(), cycle.GetCentroids(), cycle.GetPixels(), cycle.GetTemperatures()} {
  // The loop below dereferences each part, so absent records have to go first. The order of the
  // rest is the order of the bytes: cycle data, centroids, pixels, temperatures. Nothing in an
  // element says which parts it has, so writer and reader need the same selection.
  std::erase(m_parts, nullptr);
  for (const ZMessage* part : m_parts) {
    // Sizes are taken once, so the records must already have their final number of markers and
    // exposures.
    m_size += part == cycle.GetPixels() ? SizeOfPixels(cycleSettings.GetTotalStroberPulses(), cameraSettings)
                                        : part->GetEncodedSize();
  }
}

int ZCycleDataBufferElement::Encode(ByteWriter& element) const {
  // Stops at the first part that fails, as whatever followed would be out of place.
  const bool failed = std::ranges::any_of(m_parts, [&](const ZMessage* part) { return part->Encode(element); });
  return failed ? Push(error.encoding, this) : 0;
}

int ZCycleDataBufferElement::Decode(ByteReader& element) {
  // Parts decoded before a failure have already changed their records.
  const bool failed = std::ranges::any_of(m_parts, [&](ZMessage* part) { return part->Decode(element); });
  return failed ? Push(error.decoding, this) : 0;
}

ZCycleDataBuffer::ZCycleDataBuffer(OstraCycle& cycle, const ZOstraCycleSettings& cycleSettings,
                                   const ZOstraCameraSettings& cameraSettings)
    : m_element(cycle, cycleSettings, cameraSettings),
      m_elementSize(m_element.GetEncodedSize() > Block::largestBlock ? 0 : m_element.GetEncodedSize()),
      m_isRing(cycleSettings.GetDataExchangeModeCode() == ExchangeMode::BufferedRing) {}

std::size_t ZCycleDataBuffer::GetElementsPerBlock() const {
  // Rounds down: a block of 1000 bytes would hold 3 elements of 300. The test avoids a division by
  // zero.
  return m_elementSize ? Block::largestBlock / m_elementSize : 0;
}

void ZCycleDataBuffer::SetBuffer(std::span<const std::byte> block, bool isLastBlock) {
  // The bytes are copied, so the caller may reuse the block afterwards.
  m_items.assign(block.begin(), block.end());
  m_position = 0;
  m_isLastBlock = isLastBlock;
}

void ZCycleDataBuffer::CopyBufferedCycles(std::span<std::byte> destination, bool& end) {
  // Without the test for 0 the destination would never shrink and the loop would not end. With
  // elements of 100 bytes, 300 stored and room for 450, a ring delivers elements 1, 2, 3 and 1 and
  // leaves the last 50 bytes alone; otherwise three are copied and 150 bytes zeroed.
  for (end = m_isLastBlock; m_elementSize > 0 && destination.size() >= m_elementSize;
       destination = destination.subspan(m_elementSize)) {
    if (m_isRing && m_position + m_elementSize > m_items.size()) m_position = 0;
    // Also reached by a ring that holds less than one element, for which starting again does not
    // help.
    if (m_position + m_elementSize > m_items.size()) {
      std::ranges::fill(destination, std::byte{});
      end = true;
      return;
    }
    std::copy_n(&m_items[m_position], m_elementSize, destination.begin());
    m_position += m_elementSize;
  }
}

int ZCycleDataBuffer::NextBufferedCycle() {
  // A remainder shorter than an element counts as read.
  if (m_elementSize == 0 || m_position + m_elementSize > m_items.size()) return Raise(error.allRead, this);
  const auto item = std::span(m_items).subspan(m_position, m_elementSize);
  // Only the last block is padded with zeros as a mark; in an earlier one such an element is
  // decoded like the others.
  if (m_isLastBlock && std::ranges::count(item, std::byte{}) == std::ssize(item))
    return Raise(error.noMoreCycles, this);
  // Returns before the position moves, so another call tries the same element again.
  if (ByteReader reader(item); m_element.Decode(reader)) return Push(error.readingCycle, this);
  m_position += m_elementSize;
  return 0;
}
