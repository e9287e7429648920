#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>

#include "values/ForValueType.h"

// The most recent values of one kind, newest first. Pushing overwrites the oldest one in place.
class ZCircularValueBuffer {
 public:
  ZCircularValueBuffer() = default;                     // holds nothing, and takes nothing
  ZCircularValueBuffer(ZValueType type, int capacity);  // full of default values, stamped -1, -2, ... by age
  ZCircularValueBuffer(const ZCircularValueBuffer&) = delete;
  ZCircularValueBuffer& operator=(const ZCircularValueBuffer&) = delete;

  int GetCapacity() const { return m_length; }
  ZValueType GetValueDataType() const { return m_type; }

  int PushFront(const ZValue& value) {
    const std::int32_t oldest = (m_circularBufferStart == 0 ? m_length : m_circularBufferStart) - 1;
    const bool isStored = ForValueType<bool>(m_type, [&]<class T>(std::type_identity<T>) {
      const T* known = ValueAs<T>(&value);
      if (known) static_cast<T&>(GetSlot(oldest)) = *known;
      return known != nullptr;
    });
    if (!isStored) return Refuse(value);
    m_circularBufferStart = oldest;
    return 0;
  }

  // 0 is the newest; null for an age that the buffer does not reach. A later push overwrites what was returned.
  ZValue* Get(int age) {
    if (age < 0 || age >= m_length) return nullptr;
    const std::int32_t toTheEnd = m_length - m_circularBufferStart;
    return &GetSlot(age < toTheEnd ? m_circularBufferStart + age : age - toTheEnd);
  }
  const ZValue* Get(int age) const { return const_cast<ZCircularValueBuffer*>(this)->Get(age); }
  const ZValue& GetNewest() const { return GetSlot(m_circularBufferStart); }  // of a buffer that holds something

 private:
  ZValue& GetSlot(std::int32_t index) const {
    return reinterpret_cast<ZValue&>(m_circularBuffer[static_cast<std::size_t>(index) * m_valueSize]);
  }
  int Refuse(const ZValue& value);

  // All values in one piece, whatever their kind. They own nothing that would have to be destroyed.
  std::unique_ptr<std::byte[]> m_circularBuffer;
  std::uint32_t m_valueSize = 0;
  ZValueType m_type{};  // none while the buffer holds nothing
  std::int32_t m_length = 0;
  std::int32_t m_circularBufferStart = 0;
};
