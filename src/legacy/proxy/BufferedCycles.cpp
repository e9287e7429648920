/*
 * Hands out recorded cycles one at a time while fetching them from the driver in blocks.
 * NextBufferedCycle counts down the cycles of the current block and calls GetNextBuffer when none
 * are left, which sends one request and receives one block for each controller. The proxy spreads
 * every block to the controllers' buffers, and each step then moves all of these on together.
 * Initialise has to come first, because it sizes the area into which the blocks are received.
 */
#include "legacy/proxy/BufferedCycles.h"

#include <iostream>

#include "foundation/Raise.h"
#include "legacy/proxy/DriverProxy.h"
#include "legacy/proxy/Requests.h"
#include "net/NetObjectEthernetErrors.h"
#include "ostra/wire/messages/CycleMessages.h"

namespace legacy {
namespace {

// Root rows are raised where a failure begins; Cascade rows are pushed on top of an error that a
// deeper call has already recorded.
constexpr struct {
  ErrorRow otherClass{35802, Root,
                      "ZDriverObserverBufferedCycleData::GetNextBuffer(): Error. \n \t The ClassID of the received "
                      "message does not correspond\n \t with the classID of the expected message. \n \t "
                      "(ZDRIVEROBSERVERBUFFEREDCYCLEDATA_GETNEXTBUFFER_RECEIVEDWRONGCYCLEDATA)"};
  ErrorRow nextCycle{35803, Cascade,
                     "ZDriverObserverBufferedCycleData::NextBufferedCycle(): Error. \n \t "
                     "(ZDRIVEROBSERVERBUFFEREDCYCLEDATA_NEXTBUFFEREDCYCLE)"};
  ErrorRow fetching{
      35804, Cascade,
      "ZDriverObserverBufferedCycleData::NextBuffer(): Error. \n \t (ZDRIVEROBSERVERBUFFEREDCYCLEDATA_GETNEXTBUFFER)"};
  ErrorRow allReceived{35805, Root,
                       "ZDriverObserverBufferedCycleData::NextBufferedCycle(): Error. \n \t No more data cycles are "
                       "available. \n \t (ZDRIVEROBSERVERBUFFEREDCYCLEDATA_GETNEXTBUFFEREDCYCLE_ALLCYCLESRECEIVED)"};
  ErrorRow noElementSize{
      35806, Root,
      "ZDriverObserverBufferedCycleData::Initialise(): Error. \n\t m_encodedSize returned by cycleDataBuffer object = "
      "0. \n \t (ZDRIVEROBSERVERBUFFEREDCYCLEDATA_INITIALISE_INVALIDENCODEDSIZE)"};
} error;

using Block = ZMessageDriver2DriverProxy_cycleDataBuffer;
constexpr std::size_t largestBlock = ZMessageController2ApplicationPC_cycleDataBuffer::largestBlock;

// The result is true when something is wrong, the reverse of the argument.
bool ComplainUnless(bool isRight, const char* what) {
  if (isRight) return false;
  std::cout << "ZMessageController2ApplicationPC_cycleDataBuffer::Encode() : Error: \n\t(" << what
            << "-buffer) != ZMessageController2ApplicationPC_cycleDataBuffer::BodyLength()\n";
  return true;
}

}  // namespace

// Without extern, a const object at namespace scope would be visible in this file only.
extern const Catalogue bufferedCyclesCatalogue{error};

int ZDriverObserverBufferedCycleData::Initialise() {
  Reset();
  const std::size_t elementSize = m_proxy->GetMinimumElementSize();
  // Rounded down to whole elements, so that none is cut at the end: an element of 300 bytes in a
  // block of 1000 would give 900. An element size of 0 skips the division, and an element larger
  // than the block also leaves the area empty; both raise the error.
  m_receiveArea.assign(elementSize ? largestBlock / elementSize * elementSize : 0, {});
  return m_receiveArea.empty() ? Raise(error.noElementSize, this) : 0;
}

int ZDriverObserverBufferedCycleData::GetNextBuffer() {
  Reset();
  if (m_proxy->Ask<ZMessageDriverProxy2Driver_getBufferedCycleData>()) return Push(error.fetching, this);
  std::uint32_t cycles = 0;
  for (int i = 0; i < m_proxy->GetNumberOfControllers(); ++i) {
    // All the blocks share one receive area, so each must be passed on by ReceiveBlock before the
    // next one overwrites it.
    Block block(m_receiveArea);
    if (const int failed = ReceiveBlock(block)) return failed;
    // The controllers may deliver different numbers of cycles, and the largest counts: 40 and 38
    // give 40.
    cycles = std::max(cycles, block.numberOfElements);
    m_isLastBlock = block.isLastBlock;
  }
  m_cyclesLeft = cycles;
  return 0;
}

int ZDriverObserverBufferedCycleData::ReceiveBlock(Block& block) {
  const int failed = m_proxy->ReceiveData(block);
  // This code means that a message of another class arrived, which gets a root error of its own.
  // Any other failure already has its cause on record. ReactToEvent runs only for a block that was
  // received.
  if (failed == ethernetError.notPrepared) return Raise(error.otherClass, this);
  return failed || m_proxy->ReactToEvent(block) ? Push(error.fetching, this) : 0;
}

int ZDriverObserverBufferedCycleData::NextBufferedCycle() {
  // A count that is not set differs from 0, so the end is not reached before the first block has
  // been fetched.
  const auto isAtEnd = [this] { return m_cyclesLeft == 0u && m_isLastBlock; };
  if (!isAtEnd() && m_cyclesLeft.value_or(0) == 0 && GetNextBuffer()) return Push(error.nextCycle, this);
  // Asked again, since the block just fetched may be the last one and empty. After a last block of
  // 3 cycles, three calls succeed and the fourth ends here without a request to the driver.
  if (isAtEnd()) return Raise(error.allReceived, this);

  for (int i = 0; ZCycleDataBuffer* const buffer = m_proxy->GetCycleDataBuffer(i); ++i) {
    if (!buffer->NextBufferedCycle()) continue;
    // One buffer has failed while others may have moved on, so the rest of the block is given up.
    Reset();
    return Push(error.nextCycle, this);
  }
  --*m_cyclesLeft;
  return 0;
}

int ZDriverObserverBufferedCycleData::SelfTest() {
  std::array<std::byte, 256> elements{}, bytes{};
  Block block(elements);
  block.numberOfElements = 20;
  block.elementSize = 10;
  // The 20 elements of 10 bytes take 200 of the 256 bytes, which leaves room for the fields in
  // front. The expected end is worked out before Decode rewrites the block.
  const std::byte* const end = bytes.data() + block.GetEncodedSize();

  ByteWriter writer(bytes);
  ByteReader reader(bytes);
  block.Encode(writer);
  block.Decode(reader);
  const bool isWrittenWrong = ComplainUnless(writer.Position() == end, "EncodedObject");
  // The reader is checked before the earlier result is looked at, so both complaints are printed
  // if both ends are wrong.
  return ComplainUnless(reader.Position() == end, "stringToDecode") || isWrittenWrong;
}

}  // namespace legacy
