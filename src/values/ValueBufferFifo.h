#pragma once

#include <memory>

#include "values/Fifo.h"
#include "values/Value.h"

// A queue of values of one kind, for those who learn the kind only at run time.
class ZValueBufferFifo {
 public:
  virtual ~ZValueBufferFifo() = default;
  virtual ZValueType GetType() const = 0;
  virtual int PushBack(const ZValue* value) = 0;  // copies it; refused when the queue is full or of another kind
  virtual ZValue* Front() = 0;                    // the oldest, until it is popped; null when there is none
  virtual int GetCount() const = 0;
  virtual int PopFront() = 0;
  virtual void Clear() = 0;
};

template <class T>
class ValueBufferFifo final : public ZValueBufferFifo {
 public:
  explicit ValueBufferFifo(int capacity) : m_ring(capacity) {}

  ZValueType GetType() const override { return T::type; }
  int PushBack(const ZValue* value) override { return Log(m_ring.PushBack(ValueAs<T>(value))); }
  T* Front() override { return m_ring.Front(); }
  int GetCount() const override { return m_ring.GetCount(); }
  int PopFront() override { return Log(m_ring.PopFront()); }
  void Clear() override { m_ring.Clear(); }

 private:
  static constexpr int traceId = fifoTraceId + static_cast<int>(T::type);

  int Log(int code) const {
    if (code) LogEvent(EventType::DismissedError, code, traceId, 0, this);
    return code;
  }

  ZFifo<T> m_ring;
};

using ZValueBufferFifo1D = ValueBufferFifo<ZValue1D>;
using ZValueBufferFifo3D = ValueBufferFifo<ZValue3D>;
using ZValueBufferFifo6D = ValueBufferFifo<ZValue6D>;
using ZValueBufferFifoTime = ValueBufferFifo<ZValueTime>;
using ZValueBufferFifoCentroid = ValueBufferFifo<ZValueCentroid>;

std::unique_ptr<ZValueBufferFifo> CreateValueBufferFifo(ZValueType type, int capacity);  // null for an unknown type
