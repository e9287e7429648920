/*
 * Names the queues for tracing and picks the queue class that fits a kind known only at run time.
 */
#include "values/Fifo.h"

#include "values/FifoErrors.h"
#include "values/ForValueType.h"
#include "values/ValueBufferFifo.h"

namespace {

// The ids after the first must equal fifoTraceId plus the number of the kind, because
// ValueBufferFifo logs under that sum.
constexpr TraceNames names[] = {{fifoTraceId, "ZFifo"},          {12701, "ZValueBufferFifo1D"},
                                {12702, "ZValueBufferFifo3D"},   {12703, "ZValueBufferFifo6D"},
                                {12704, "ZValueBufferFifoTime"}, {12705, "ZValueBufferFifoCentroid"}};

}  // namespace

extern const Catalogue fifoCatalogue{fifoError, names};

std::unique_ptr<ZValueBufferFifo> CreateValueBufferFifo(ZValueType type, int capacity) {
  return ForValueType<std::unique_ptr<ZValueBufferFifo>>(
      type, [=]<class T>(std::type_identity<T>) { return std::make_unique<ValueBufferFifo<T>>(capacity); });
}
