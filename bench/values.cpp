#include "values/Value.h"

#include "Measure.h"
#include "values/CircularValueBuffer.h"
#include "values/ValueBufferFifo.h"
#include "values/ValueCycle.h"

// What a cycle of 900 values costs on its way, beside a plain copy of its encoded bytes. "allocations" counts those of
// one pass.
namespace {

constexpr int count = 900;

ZValueCycle Points() {
  ZValueCycle cycle;
  for (int i = 0; i < count; ++i) cycle.Add3D().SetVector({1.0 * i, 2, 3});
  return cycle;
}

void MeasurePoints(benchmark::State& state) {
  const ZValueCycle cycle = Points();
  Measure(state, [&] { benchmark::DoNotOptimize(cycle.GetEncodedSize()); });
}
BENCHMARK(MeasurePoints);

void EncodePoints(benchmark::State& state) {
  const ZValueCycle cycle = Points();
  std::vector<std::byte> bytes(cycle.GetEncodedSize());
  Compare(
      state, "times_copy", Copy(bytes.size()),
      [&] {
        ByteWriter out(bytes);
        out(cycle);
        if (!out.IsGood()) state.SkipWithError("the cycle did not fit");
        benchmark::ClobberMemory();
      },
      100);
}
BENCHMARK(EncodePoints);  // at most 4

void DecodePoints(benchmark::State& state) {
  ZValueCycle cycle = Points();
  std::vector<std::byte> bytes(cycle.GetEncodedSize());
  ByteWriter out(bytes);
  out(cycle);
  Measure(state, [&] {
    ByteReader in(bytes);
    in(cycle);
    if (!in.IsGood()) state.SkipWithError("the cycle could not be read");
    benchmark::ClobberMemory();
  });
}
BENCHMARK(DecodePoints);

// As an input device passes values to its channels: each through the queue of its kind.
template <class T>
void Queue(benchmark::State& state) {
  const auto fifo = CreateValueBufferFifo(T::type, count);
  const T value;
  Measure(state, [&] {
    for (int i = 0; i < count; ++i) fifo->PushBack(&value);
    for (int i = 0; i < count; ++i) {
      benchmark::DoNotOptimize(fifo->Front());
      fifo->PopFront();
    }
  });
}
BENCHMARK(Queue<ZValue3D>);
BENCHMARK(Queue<ZValue6D>);

void KeepByAge(benchmark::State& state) {
  ZCircularValueBuffer buffer(ZValueType::Pose, count);
  const ZValue6D value;
  Measure(state, [&] {
    for (int i = 0; i < count; ++i) buffer.PushFront(value);
    benchmark::ClobberMemory();
  });
}
BENCHMARK(KeepByAge);

void CreateQueue(benchmark::State& state) {
  Measure(state, [&] { benchmark::DoNotOptimize(ZValueBufferFifo6D(1000)); });
}
BENCHMARK(CreateQueue);

}  // namespace
