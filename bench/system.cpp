#include <benchmark/benchmark.h>

#include "foundation/Stopwatch.h"
#include "net/NetObjectEthernet.h"
#include "support/Program.h"

// What the server costs the machine that it runs on, and the people who wait for it.
namespace {

constexpr std::int64_t firstOpening_ms = 3507;  // its ports stay closed for so long

void WaitForPort() {
  const NetObjectOptions options{
      .peerAddress = "127.0.0.1", .peerPort = 50020, .connectTimeout_ms = 10, .wait_ms = 5000};
  while (!ZNetObjectEthernetTCP(options).IsOpen()) SleepMilliseconds(1);
}

// From its start to the first client, above the time that it always waits.
void FirstClient(benchmark::State& state) {
  OnDisplay({});  // there is one before people start the server
  for ([[maybe_unused]] auto _ : state) {
    const ZStopwatch watch;
    TarnProgram tarn;
    WaitForPort();
    state.SetIterationTime(static_cast<double>(watch.GetElapsedMilliseconds() - firstOpening_ms) / 1000);
  }
}
BENCHMARK(FirstClient)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

void Idle(benchmark::State& state) {
  TarnProgram tarn;
  WaitForPort();
  SleepMilliseconds(1000);
  for ([[maybe_unused]] auto _ : state) {
    const double before = tarn.GetProcessorSeconds();
    SleepMilliseconds(10000);
    state.counters["percent_of_a_processor"] = (tarn.GetProcessorSeconds() - before) * 10;
  }
}
BENCHMARK(Idle)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
