#include "values/CircularValueBuffer.h"

#include <vector>

#include "foundation/Catalogue.h"
#include "values/ForValueType.h"

namespace {

constexpr ErrorRow errors[] = {
    {1272000, Cascade, "ZCircularValueBuffer::PushFront() \n\t Error: (ZCIRCULARVALUEBUFFER_PUSHFRONT)"}};
constexpr TraceNames names[] = {{12720, "ZCircularValueBuffer"}};

}  // namespace

extern const Catalogue circularValueBufferCatalogue{errors, names};

// One piece of memory, whatever the kind of its values.
struct ZCircularValueBuffer::Slots {
  virtual ~Slots() = default;
  virtual ZValue& operator[](int index) = 0;
};

template <class T>
struct ZCircularValueBuffer::SlotsOf : Slots {
  explicit SlotsOf(int count) : values(static_cast<std::size_t>(count)) {}
  ZValue& operator[](int index) override { return values[static_cast<std::size_t>(index)]; }

  std::vector<T> values;
};

ZCircularValueBuffer::ZCircularValueBuffer() = default;
ZCircularValueBuffer::ZCircularValueBuffer(ZValueType type, int capacity)
    : m_circularBuffer(ForValueType<std::unique_ptr<Slots>>(
          type, [=]<class T>(std::type_identity<T>) { return std::make_unique<SlotsOf<T>>(std::max(capacity, 0)); })),
      m_length(m_circularBuffer ? std::max(capacity, 0) : 0) {
  for (int age = 0; age < m_length; ++age) Get(age)->SetTimestamp(-(age + 1));
}

ZCircularValueBuffer::~ZCircularValueBuffer() = default;

ZValue* ZCircularValueBuffer::Get(int age) {
  if (age < 0 || age >= m_length) return nullptr;
  return &(*m_circularBuffer)[static_cast<int>((std::int64_t{m_circularBufferStart} + age) % m_length)];
}

int ZCircularValueBuffer::PushFront(const ZValue& value) {
  if (m_length == 0) return Raise(1272000, this);
  if (Get(m_length - 1)->Assign(value)) return Push(1272000, this);
  m_circularBufferStart = (m_circularBufferStart + m_length - 1) % m_length;
  return 0;
}
