#pragma once

#include <cstdint>
#include <memory>

#include "values/Value.h"

// The most recent values of one kind, newest first. Pushing overwrites the oldest one in place.
class ZCircularValueBuffer {
 public:
  ZCircularValueBuffer();                               // holds nothing, and takes nothing
  ZCircularValueBuffer(ZValueType type, int capacity);  // full of default values, stamped -1, -2, ... by age
  virtual ~ZCircularValueBuffer();
  ZCircularValueBuffer(const ZCircularValueBuffer&) = delete;
  ZCircularValueBuffer& operator=(const ZCircularValueBuffer&) = delete;

  int GetCapacity() const { return m_length; }
  int PushFront(const ZValue& value);

  // 0 is the newest; null for an age that the buffer does not reach. A later push overwrites what was returned.
  ZValue* Get(int age);
  const ZValue* Get(int age) const { return const_cast<ZCircularValueBuffer*>(this)->Get(age); }

 private:
  struct Slots;
  template <class T>
  struct SlotsOf;

  std::unique_ptr<Slots> m_circularBuffer;
  std::int32_t m_length = 0;
  std::int32_t m_circularBufferStart = 0;
};
