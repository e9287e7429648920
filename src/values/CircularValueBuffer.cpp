/*
 * Takes one block of memory for a whole buffer, builds default values of the chosen kind in it,
 * and gives the block back at the end. Pushing is done inline in the class; control comes to
 * Refuse only when a value cannot be stored.
 */
#include "values/CircularValueBuffer.h"

#include <memory>

#include "foundation/CacheLine.h"
#include "foundation/Catalogue.h"

namespace {

constexpr struct {
  ErrorRow pushing{1272000, Cascade, "ZCircularValueBuffer::PushFront() \n\t Error: (ZCIRCULARVALUEBUFFER_PUSHFRONT)"};
} error;
constexpr TraceNames names[] = {{12720, "ZCircularValueBuffer"}};

}  // namespace

extern const Catalogue circularValueBufferCatalogue{error, names};

ZCircularValueBuffer::ZCircularValueBuffer(ZValueType type, int capacity) {
  if (capacity <= 0) return;
  // A type that stands for no kind skips this body, so m_length stays 0 and later pushes are
  // refused.
  ForValueType<void>(type, [&]<class T>(std::type_identity<T>) {
    const auto count = static_cast<std::size_t>(capacity);
    m_newest = m_circularBuffer = static_cast<std::byte*>(TakeCacheLines(count * sizeof(T)));
    m_end = m_newest + count * sizeof(T);
    std::uninitialized_default_construct_n(reinterpret_cast<T*>(m_newest), count);
    m_valueSize = sizeof(T);
    m_type = type;
    m_length = capacity;
  });
  // Get needs the value size and the length, so this runs last. Capacity 3 gives -1, -2, -3.
  for (int age = 0; age < m_length; ++age) Get(age)->SetTimestamp(-(age + 1));
}

ZCircularValueBuffer::~ZCircularValueBuffer() {
  if (m_circularBuffer) GiveCacheLines(m_circularBuffer, static_cast<std::size_t>(m_end - m_circularBuffer));
}

int ZCircularValueBuffer::Refuse(const ZValue& value) {
  if (m_length == 0) return Raise(error.pushing, this);
  Get(0)->Assign(value);  // fails, and raises the error that says what is wrong with the value
  return Push(error.pushing, this);
}
