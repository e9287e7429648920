#include "values/Fifo.h"

#include "foundation/Catalogue.h"
#include "values/ForValueType.h"
#include "values/ValueBufferFifo.h"

namespace {

constexpr ErrorRow errors[] = {
    {1270000, Root, "ZFifo::PushBack() \n\t Error: Buffer overflow (ZFIFO_PUSHBACK_OVERFLOW)"},
    {1270001, Root,
     "ZFifo::PushBack() \n\t Error: Illegal argument: Null-pointer (ZFIFO_PUSHBACK_ILLEGALARGUMENT_NULL)"},
    {1270002, Root, "ZFifo::PopFront() \n\t Error: Empty Fifo (ZFIFO_POPFRONT_EMPTY)"}};
constexpr TraceNames names[] = {{12700, "ZFifo"},
                                {12701, "ZValueBufferFifo1D"},
                                {12702, "ZValueBufferFifo3D"},
                                {12703, "ZValueBufferFifo6D"},
                                {12704, "ZValueBufferFifoTime"},
                                {12705, "ZValueBufferFifoCentroid"}};

}  // namespace

extern const Catalogue fifoCatalogue{errors, names};

std::unique_ptr<ZValueBufferFifo> CreateValueBufferFifo(ZValueType type, int capacity) {
  return ForValueType<std::unique_ptr<ZValueBufferFifo>>(
      type, [=]<class T>(std::type_identity<T>) { return std::make_unique<ValueBufferFifo<T>>(capacity); });
}
