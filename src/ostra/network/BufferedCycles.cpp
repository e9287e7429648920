#include "ostra/network/BufferedCycles.h"

#include <algorithm>

#include "foundation/Raise.h"
#include "net/NetObjectErrors.h"
#include "ostra/network/ControllerProxy.h"

namespace {

constexpr struct {
  struct {
    ErrorRow updating{11900, Cascade,
                      "ZObserverBufferedCycleData::Update(): Error. \n \t (ZOBSERVERBUFFEREDCYCLEDATA_UPDATE)"};
    ErrorRow sending{11901, Cascade,
                     "ZObserverBufferedCycleData::SendBufferedCycleData(): Error. \n \t "
                     "(ZOBSERVERBUFFEREDCYCLEDATA_SENDBUFFEREDCYCLEDATA)"};
    ErrorRow fetching{
        11903, Cascade,
        "ZObserverBufferedCycleData::GetNextBuffer(): Error. \n \t (ZOBSERVERBUFFEREDCYCLEDATA_GETNEXTBUFFER)"};
    ErrorRow otherClass{11904, Root,
                        "ZObserverBufferedCycleData::GetNextBuffer(): Error. \n \t The ClassID of the received message "
                        "does not correspond\n \t with the classID of the expected message. \n \t "
                        "(ZOBSERVERBUFFEREDCYCLEDATA_GETNEXTBUFFER_RECEIVEDWRONGCYCLEDATA)"};
    ErrorRow fetchingCycle{11905, Cascade,
                           "ZObserverBufferedCycleData::GetNextBufferedCycle(): Error. \n \t "
                           "(ZOBSERVERBUFFEREDCYCLEDATA_GETNEXTBUFFEREDCYCLE)"};
    ErrorRow noElementSize{
        11908, Root,
        "ZObserverBufferedCycleData::Initialise(): Error. \n\t m_encodedSize returned by cycleDataBuffer object = 0. "
        "\n \t (ZOBSERVERBUFFEREDCYCLEDATA_INITIALISE_INVALIDENCODEDSIZE)"};
  } observer;
  struct {
    ErrorRow updating{12800, Cascade, "ZCycleDataBuffer::Update(): Error. \n \t (ZCYCLEDATABUFFER_UPDATE)"};
    ErrorRow fetching{12801, Cascade,
                      "ZCycleDataBuffer::GetNextBuffer(): Error. \n \t (ZCYCLEDATABUFFER_GETNEXTBUFFER)"};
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
  } buffer;
} error;

constexpr std::int32_t observerTraceId = 119, bufferTraceId = 128;
constexpr TraceNames names[] = {{observerTraceId, "ZObserverBufferedCycleData"}, {bufferTraceId, "ZCycleDataBuffer"}};

using Block = ZMessageController2ApplicationPC_cycleDataBuffer;

// With the windows that the settings ask for.
std::size_t SizeOfPixels(int exposures, const ZOstraCameraSettings& settings) {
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

extern const Catalogue bufferedCyclesCatalogue{error, names};

ZCycleDataBuffer::ZCycleDataBuffer(OstraCycle& cycle, const ZOstraCycleSettings& cycleSettings,
                                   const ZOstraCameraSettings& cameraSettings)
    : m_parts{cycle.GetCycleData(), cycle.GetCentroids(), cycle.GetPixels(), cycle.GetTemperatures()},
      m_isRing(cycleSettings.GetDataExchangeModeCode() == ExchangeMode::BufferedRing) {
  std::erase(m_parts, nullptr);
  for (const ZMessage* part : m_parts) {
    m_elementSize += part == cycle.GetPixels() ? SizeOfPixels(cycleSettings.GetTotalStroberPulses(), cameraSettings)
                                               : part->GetEncodedSize();
  }
  if (m_elementSize > Block::largestBlock) m_elementSize = 0;
}

std::size_t ZCycleDataBuffer::GetElementsPerBlock() const {
  return m_elementSize ? Block::largestBlock / m_elementSize : 0;
}

void ZCycleDataBuffer::SetBuffer(std::span<const std::byte> block, bool isLastBlock) {
  m_items.assign(block.begin(), block.end());
  m_position = 0;
  m_isLastBlock = isLastBlock;
}

void ZCycleDataBuffer::CopyBufferedCycles(std::span<std::byte> destination, bool& end) {
  for (end = m_isLastBlock; m_elementSize > 0 && destination.size() >= m_elementSize;
       destination = destination.subspan(m_elementSize)) {
    if (m_isRing && m_position + m_elementSize > m_items.size()) m_position = 0;
    if (m_position + m_elementSize > m_items.size()) {
      std::ranges::fill(destination, std::byte{});
      end = true;
      return;
    }
    std::copy_n(&m_items[m_position], m_elementSize, destination.begin());
    m_position += m_elementSize;
  }
}

int ZCycleDataBuffer::Encode(ByteWriter& element) const {
  const bool failed = std::ranges::any_of(m_parts, [&](const ZMessage* part) { return part->Encode(element); });
  return failed ? Push(error.buffer.encoding, this) : 0;
}

int ZCycleDataBuffer::Decode(ByteReader& element) {
  const bool failed = std::ranges::any_of(m_parts, [&](ZMessage* part) { return part->Decode(element); });
  return failed ? Push(error.buffer.decoding, this) : 0;
}

int ZObserverBufferedCycleData::Initialise() {
  m_receiveArea.assign(m_buffer.GetElementSize() * m_buffer.GetElementsPerBlock(), {});
  return m_receiveArea.empty() ? Raise(error.observer.noElementSize, this) : 0;
}

int ZObserverBufferedCycleData::GetNextBuffer() {
  if (m_proxy.GenerateEvent(ZMessageApplicationPC2Controller_getBufferedCycleData())) {
    return Push(error.observer.fetching, this);
  }
  Block block(m_receiveArea);
  bool arrived = false;
  int failed =
      m_proxy.ReceiveData(block, ZOstraControllerObserverCycleData::lateCycle_ms, error.observer.otherClass, arrived);
  if (!failed && !arrived) failed = Raise(netObjectError.nothingArrived, this);
  if (failed) return failed == error.observer.otherClass ? failed : Push(error.observer.fetching, this);
  m_buffer.SetBuffer(block.GetBlock(), block.isLastBlock);
  return 0;
}
