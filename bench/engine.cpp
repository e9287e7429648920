#include "engine/Engine.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <cstdlib>
#include <cstring>
#include <new>
#include <vector>

#include "engine/FunctionLibrary.h"
#include "engine/Module.h"
#include "math/Decompositions.h"
#include "math/PointFits.h"
#include "math/Svd3.h"

// What a cycle of 900 values costs that the engine copies, beside a plain copy of their bytes; and what the pose of a
// body costs, beside the decompositions in it. "allocations" counts those of one pass.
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

// A body of 9 markers, 1.6 m away, measured with errors of a few tenths.
constexpr int markers = 9;
math::VectorArray Model() {
  constexpr double places[markers][3] = {{0, 0, 0},   {50, 0, 0},    {0, 80, 5},   {-30, 20, 15}, {20, -40, 25},
                                         {70, 30, 9}, {-60, -50, 2}, {10, 90, 30}, {-80, 60, 12}};
  math::VectorArray model(markers, 1);
  for (int i = 0; i < markers; ++i) model.setcolumn(i, math::Vector(places[i][0], places[i][1], places[i][2]));
  return model;
}
math::VectorArray Positions() {
  const math::Frame pose({-0.36, -0.48, 0.8}, {-0.8, 0.6, 0}, {-0.48, -0.64, -0.6}, {100, -50, 1600});
  math::VectorArray positions = pose * Model();
  for (int i = 0; i < markers; ++i) positions(i % 3, i) += 0.3 * std::sin(i);
  return positions;
}

// A function that finds its pose, with the operands that it needs.
class PoseFinder {
 public:
  PoseFinder(const char* name, std::vector<double> parameters) : m_parameters(std::move(parameters)) {
    m_operands.push_back({.sources = {Add(ZValue1D())}});
    for (const math::VectorArray& points : {Positions(), Model()}) {
      OperandReference& list = m_operands.emplace_back();
      list.isList = true;
      for (int i = 0; i < markers; ++i) {
        ZValue3D value;
        value.SetVector(math::Vector(points, i));
        value.SetStatus(0);
        list.sources.push_back(Add(value));
      }
    }
    ZEngineFunction* function;
    if (m_library.GetFunction(name, function)) std::abort();
    if (function->Validate(m_parameters, m_operands) != engine::Verdict::Accepted) std::abort();
    m_function = function->Bind(m_parameters, m_operands);
  }

  void Run() { m_function->Compute(); }
  bool HasFound() const { return m_function->GetResult().GetStatus() == 0; }

 private:
  ZTimeSequence* Add(const ZValue& value) {
    ZTimeSequence::InitialValues values;
    values.push_back(value.Clone());
    m_sequences.push_back(std::make_unique<ZConstantTimeSequence>(values));
    return m_sequences.back().get();
  }

  ZEngineFunctionLibrary m_library;
  std::vector<std::unique_ptr<ZTimeSequence>> m_sequences;
  std::vector<double> m_parameters;
  std::vector<OperandReference> m_operands;
  std::unique_ptr<engine::BoundFunction> m_function;
};

void FindPose(benchmark::State& state, const char* name, int parametersOfMarkers) {
  std::vector<double> parameters{markers, 0.01, 100, 10};
  for (int i = 0; i < parametersOfMarkers; ++i) parameters.insert(parameters.end(), {0.1, 0.9, 0, 0, 1});
  PoseFinder finder(name, parameters);
  Measure(state, [&] { finder.Run(); });
  if (!finder.HasFound()) state.SkipWithError("no pose was found");
}
BENCHMARK_CAPTURE(FindPose, RegisterPose, "RegisterPose", 0);
BENCHMARK_CAPTURE(FindPose, FindProbePose, "FindProbePose", markers);
BENCHMARK_CAPTURE(FindPose, FindProbePose2, "FindProbePose2", 0);

// The first two are little else than one of these, and two.
void DecomposeCovariance(benchmark::State& state) {
  const math::VectorArray model = Model(), positions = Positions();
  math::FltMatrix covariance;
  math::CrossCovariance(model, Centroid(model), positions, Centroid(positions), covariance);
  math::Svd3 svd;
  Measure(state, [&] { benchmark::DoNotOptimize(svd.Decompose(covariance.data())); });
}
BENCHMARK(DecomposeCovariance);

// The third is one, and one of these.
void DecomposeLeastSquares(benchmark::State& state) {
  math::FltMatrix equations(3 * markers, 6), u, v(6, 6);
  for (int i = 0; i < equations.numel(); ++i) equations[i] = std::sin(i * i);
  double values[6];
  Measure(state, [&] {
    u = equations;
    benchmark::DoNotOptimize(math::svd_decomposition(u, values, v));
  });
}
BENCHMARK(DecomposeLeastSquares);

}  // namespace

int main(int argumentCount, char** arguments) {
  StartModules({&engineModule});
  benchmark::Initialize(&argumentCount, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
