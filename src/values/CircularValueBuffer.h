#pragma once

#include <cstddef>
#include <cstdint>

#include "values/ForValueType.h"

// The most recent values of one kind, newest first. Pushing overwrites the oldest one in place.
class ZCircularValueBuffer {
 public:
  ZCircularValueBuffer() = default;                     // holds nothing, and takes nothing
  ZCircularValueBuffer(ZValueType type, int capacity);  // full of default values, stamped -1, -2, ... by age
  ~ZCircularValueBuffer();
  ZCircularValueBuffer(const ZCircularValueBuffer&) = delete;
  ZCircularValueBuffer& operator=(const ZCircularValueBuffer&) = delete;

  int GetCapacity() const { return m_length; }
  ZValueType GetValueDataType() const { return m_type; }

  int PushFront(const ZValue& value) {
    const auto push = [&]<class T>(std::type_identity<T>) { return PushFront<T>(value); };
    return m_length == 0 ? Refuse(value) : ForValueType<int>(m_type, push);
  }

  // 0 is the newest; null for an age that the buffer does not reach. A later push overwrites what was returned.
  ZValue* Get(int age) {
    if (age < 0 || age >= m_length) return nullptr;
    const std::ptrdiff_t distance = age * m_valueSize, toTheEnd = m_end - m_newest;
    return &ValueAt(distance < toTheEnd ? m_newest + distance : m_circularBuffer + (distance - toTheEnd));
  }
  const ZValue* Get(int age) const { return const_cast<ZCircularValueBuffer*>(this)->Get(age); }
  const ZValue& GetNewest() const { return ValueAt(m_newest); }  // only when the capacity is not 0

 protected:
  template <class T>  // only for a buffer whose capacity is not 0 and whose values are of class T
  int PushFront(const ZValue& value) {
    const T* known = ValueAs<T>(&value);
    if (!known) return Refuse(value);
    if (m_newest == m_circularBuffer) m_newest = m_end;
    m_newest -= sizeof(T);
    static_cast<T&>(ValueAt(m_newest)) = *known;
    return 0;
  }

 private:
  static ZValue& ValueAt(std::byte* place) { return reinterpret_cast<ZValue&>(*place); }
  int Refuse(const ZValue& value);

  // One piece of memory that holds all values, each before the next older one. Values own nothing, so their destructors
  // are not called.
  std::byte* m_circularBuffer = nullptr;
  std::byte* m_newest = nullptr;
  std::byte* m_end = nullptr;
  std::ptrdiff_t m_valueSize = 0;
  ZValueType m_type{};  // none while the buffer holds nothing
  std::int32_t m_length = 0;
};
