#include "engine/Engine.h"

#include <cmath>
#include <cstdlib>
#include <vector>

#include "Measure.h"
#include "engine/FunctionLibrary.h"
#include "engine/Module.h"
#include "math/Decompositions.h"
#include "math/fits/PointFits.h"
#include "math/fits/Svd3.h"

// What a cycle of 900 values costs that the engine copies, beside a plain copy of their bytes; and what the pose of a
// body costs, beside the decompositions in it. "allocations" counts those of one pass.
namespace {

constexpr int count = 900;

// Announces one of the values that lie side by side in a device, as a channel does.
template <class T>
class Source final : public ZValueSource {
 public:
  explicit Source(const T& value) : m_value(value) {}
  ZValueType GetValueDataType() const override { return T::type; }
  int Notify() override { return Announce(&m_value); }

 private:
  const T& m_value;
};

// A source, the time sequence that keeps its values, and the operation that copies each.
template <class T>
struct Copier {
  Copier(const ZEngineFunction& function, const T& value)
      : source(value), operation(std::make_unique<ZEngineOperation>(function, std::vector<double>())) {
    ZTimeSequence::InitialValues initial;
    initial.push_back(std::make_unique<T>());
    sequence = CreateVariableTimeSequence(std::move(initial), 1);
    sequence->Follow(source);
    operation->Bind({{.sources = {sequence.get()}}});
  }

  Source<T> source;
  std::unique_ptr<ZTimeSequence> sequence;
  std::unique_ptr<ZEngineOperation> operation;
};

// From the announcement of each value to that of its copy.
template <class T>
void CopyValues(benchmark::State& state) {
  ZEngineFunctionLibrary library;
  constexpr const char* names[] = {"", "Copy1D", "Copy3D", "Copy6D"};
  ZEngineFunction* function;
  if (library.GetFunction(names[static_cast<int>(T::type)], function)) std::abort();
  const std::vector<T> values(count);
  std::vector<std::unique_ptr<Copier<T>>> copiers;
  copiers.reserve(count);
  for (const T& value : values) copiers.push_back(std::make_unique<Copier<T>>(*function, value));
  Compare(
      state, "times_copy", Copy(count * sizeof(T)),
      [&] {
        for (const auto& copier : copiers) {
          if (copier->source.Notify()) state.SkipWithError("an operation failed");
        }
      },
      10);
}
BENCHMARK(CopyValues<ZValue1D>);  // at most 30
BENCHMARK(CopyValues<ZValue3D>);
BENCHMARK(CopyValues<ZValue6D>);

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

// What little else these functions are than one decomposition, or two: at most 3 times that.
void FindPose(benchmark::State& state, const char* name, int parametersOfMarkers, int decompositions) {
  std::vector<double> parameters{markers, 0.01, 100, 10};
  for (int i = 0; i < parametersOfMarkers; ++i) parameters.insert(parameters.end(), {0.1, 0.9, 0, 0, 1});
  PoseFinder finder(name, parameters);
  const math::VectorArray model = Model(), positions = Positions();
  math::FltMatrix covariance;
  math::CrossCovariance(model, Centroid(model), positions, Centroid(positions), covariance);
  math::Svd3 svd;
  Compare(
      state, "times_decompositions",
      [&] {
        for (int i = 0; i < decompositions; ++i) benchmark::DoNotOptimize(svd.Decompose(covariance.data()));
      },
      [&] { finder.Run(); }, 100);
  if (!finder.HasFound()) state.SkipWithError("no pose was found");
}
BENCHMARK_CAPTURE(FindPose, RegisterPose, "RegisterPose", 0, 1);
BENCHMARK_CAPTURE(FindPose, FindProbePose, "FindProbePose", markers, 2);

// The least squares that this one solves beside a decomposition are larger than it.
void FindProbePose2(benchmark::State& state) {
  PoseFinder finder("FindProbePose2", {markers, 0.01, 100, 10});
  math::FltMatrix equations(3 * markers, 6), u, v(6, 6);
  for (int i = 0; i < equations.numel(); ++i) equations[i] = std::sin(i * i);
  double values[6];
  Compare(
      state, "times_decomposition",
      [&] {
        u = equations;
        benchmark::DoNotOptimize(math::svd_decomposition(u, values, v));
      },
      [&] { finder.Run(); }, 100);
  if (!finder.HasFound()) state.SkipWithError("no pose was found");
}
BENCHMARK(FindProbePose2);

}  // namespace

void Prepare() { StartModules({&engineModule}); }
