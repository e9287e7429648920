#include <benchmark/benchmark.h>

#include "foundation/Stopwatch.h"
#include "support/CameraNetwork.h"

namespace {

// What the server costs while it watches over eight controllers that send nothing.
void EightIdleControllers(benchmark::State& state) {
  const support::CameraNetwork network;
  Program simulator(Installed("bin/SimulatedController") + " --controllers 8");
  TarnProgram tarn;
  for (const char number : std::string("12345678")) {
    if (!simulator.Says(number + std::string(" is attached"))) return state.SkipWithError("Tarn has not found them");
  }
  SleepMilliseconds(3000);  // until its ports are open too
  for ([[maybe_unused]] auto _ : state) {
    const double before = tarn.GetProcessorSeconds();
    SleepMilliseconds(20000);  // with their life ticks
    state.counters["percent_of_a_processor"] = (tarn.GetProcessorSeconds() - before) * 5;
  }
}
BENCHMARK(EightIdleControllers)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
