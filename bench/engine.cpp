#include "engine/Engine.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <cstring>
#include <new>
#include <vector>

#include "engine/FunctionLibrary.h"
#include "engine/Module.h"

// What a cycle of 900 values costs that the engine copies, beside a plain copy of their bytes. "allocations" counts
// those of one pass.
namespace {

std::size_t allocations = 0;

}  // namespace

[[gnu::noinline]] void* operator new(std::size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

constexpr int count = 900;

void Measure(benchmark::State& state, auto work) {
  work();
  const std::size_t before = allocations;
  for (auto _ : state) work();
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}

template <class T>
void CopyBytes(benchmark::State& state) {
  const std::vector<T> from(count);
  std::vector<std::byte> to(count * sizeof(T));
  Measure(state, [&] {
    std::memcpy(to.data(), from.data(), to.size());
    benchmark::DoNotOptimize(to.data());
    benchmark::ClobberMemory();
  });
}
BENCHMARK(CopyBytes<ZValue1D>);
BENCHMARK(CopyBytes<ZValue3D>);
BENCHMARK(CopyBytes<ZValue6D>);

// Announces one value, as a channel of a device does.
template <class T>
class Source final : public ZValueSource {
 public:
  ZValueType GetValueDataType() const override { return T::type; }
  const ZValue* GetValue() const override { return &m_value; }

 private:
  T m_value;
};

// A source, the time sequence that keeps its values, and the operation that copies each.
template <class T>
struct Copier {
  explicit Copier(const ZEngineFunction& function) : operation(function, {}) {
    ZTimeSequence::InitialValues initial;
    initial.push_back(std::make_unique<T>());
    sequence = std::make_unique<ZVariableTimeSequence>(std::move(initial), 1);
    sequence->Follow(source);
    operation.Bind({{.sources = {sequence.get()}}});
  }

  Source<T> source;
  std::unique_ptr<ZTimeSequence> sequence;
  ZEngineOperation operation;
};

template <class T>
std::vector<std::unique_ptr<Copier<T>>> MakeCopiers() {
  static ZEngineFunctionLibrary library;
  constexpr const char* names[] = {"", "Copy1D", "Copy3D", "Copy6D"};
  ZEngineFunction* function;
  if (library.GetFunction(names[static_cast<int>(T::type)], function)) std::abort();
  std::vector<std::unique_ptr<Copier<T>>> copiers;
  for (int i = 0; i < count; ++i) copiers.push_back(std::make_unique<Copier<T>>(*function));
  return copiers;
}

// All functions once, with the values that are there.
template <class T>
void Evaluate(benchmark::State& state) {
  const auto copiers = MakeCopiers<T>();
  Measure(state, [&] {
    for (const auto& copier : copiers) {
      if (copier->operation.Execute()) state.SkipWithError("a function failed");
    }
  });
}
BENCHMARK(Evaluate<ZValue1D>);
BENCHMARK(Evaluate<ZValue3D>);
BENCHMARK(Evaluate<ZValue6D>);

// From the announcement of each value to that of its copy.
template <class T>
void Propagate(benchmark::State& state) {
  const auto copiers = MakeCopiers<T>();
  Measure(state, [&] {
    for (const auto& copier : copiers) {
      if (copier->source.Notify()) state.SkipWithError("an operation failed");
    }
  });
}
BENCHMARK(Propagate<ZValue1D>);
BENCHMARK(Propagate<ZValue3D>);
BENCHMARK(Propagate<ZValue6D>);

}  // namespace

int main(int argumentCount, char** arguments) {
  StartModules({&engineModule});
  benchmark::Initialize(&argumentCount, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
