#include <benchmark/benchmark.h>

#include "foundation/Stopwatch.h"
#include "net/Module.h"
#include "net/ferry/FerryHelperProxy.h"
#include "support/CameraNetwork.h"

namespace {

// The server waits 150 ms for it.
void GatewayUpdate(benchmark::State& state) {
  const support::CameraNetwork network;
  FerryHelperProxy proxy;
  for ([[maybe_unused]] auto _ : state) {
    if (proxy.UpdateLANnetworkGateway(150)) state.SkipWithError("no answer in time");
  }
}
BENCHMARK(GatewayUpdate)->UseRealTime()->Unit(benchmark::kMillisecond);

// Right after its start, with a whole wait before it: under a second.
void Stop(benchmark::State& state) {
  for ([[maybe_unused]] auto _ : state) {
    support::FerryProgram ferry;
    const ZStopwatch watch;
    if (ferry.End() != 0) state.SkipWithError("no orderly end");
    state.SetIterationTime(static_cast<double>(watch.GetElapsedMilliseconds()) / 1000);
  }
}
BENCHMARK(Stop)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace

void Prepare() { StartModules({&netModule}); }
