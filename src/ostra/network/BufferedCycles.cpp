/*
 * Fetches the cycles kept by a controller, one block per request. Initialise has to come first, as
 * it sizes the receive area that GetNextBuffer uses for each reply. GetNextBuffer asks through the
 * proxy, receives the answer and hands it to the cycle data buffer, where the caller finds the
 * cycles.
 */
#include "ostra/network/BufferedCycles.h"

#include "foundation/Raise.h"
#include "net/NetObjectErrors.h"
#include "ostra/network/ControllerProxy.h"
#include "ostra/wire/messages/CycleMessages.h"

namespace {

constexpr struct {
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
} error;

constexpr std::int32_t traceId = 119;
constexpr TraceNames names[] = {{traceId, "ZObserverBufferedCycleData"}};

using Block = ZMessageController2ApplicationPC_cycleDataBuffer;

}  // namespace

extern const Catalogue bufferedCyclesCatalogue{error, names};

int ZObserverBufferedCycleData::Initialise() {
  // Room for one full block: 40 bytes per element and 25 elements would make 1000 bytes. If either
  // factor is 0 the area stays empty, which is the error below.
  m_receiveArea.assign(m_buffer.GetElementSize() * m_buffer.GetElementsPerBlock(), {});
  return m_receiveArea.empty() ? Raise(error.noElementSize, this) : 0;
}

int ZObserverBufferedCycleData::GetNextBuffer() {
  if (m_proxy.GenerateEvent(ZMessageApplicationPC2Controller_getBufferedCycleData())) {
    return Push(error.fetching, this);
  }
  Block block(m_receiveArea);
  bool arrived = false;
  int failed = m_proxy.ReceiveData(block, ZOstraControllerObserverCycleData::lateCycle_ms, error.otherClass, arrived);
  // Receiving can succeed without a message. That has to become an error here, or SetBuffer would
  // be given a block that was never filled.
  if (!failed && !arrived) failed = Raise(netObjectError.nothingArrived, this);
  // A message of the wrong class already has its own root error from this table, so it's returned
  // as it is; other failures get fetching on top.
  if (failed) return failed == error.otherClass ? failed : Push(error.fetching, this);
  m_buffer.SetBuffer(block.GetBlock(), block.isLastBlock);
  return 0;
}
