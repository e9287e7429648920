/*
 * Runs the wand service against a probe server and measures how long a button change takes to
 * arrive there, and what processor time the service uses at rest. Each benchmark sets up its own
 * AtWork before its timed loop.
 */
#include <benchmark/benchmark.h>

#include "foundation/Stopwatch.h"
#include "services/wand/Rig.h"

// What a person with the probe in hand waits for, and what the service costs its computer.
namespace {

using enum peers::ProbeServer::Message;

struct AtWork : WandRig {
  AtWork() {
    Plug();
    Start();
    server.Admit();
  }
  peers::ProbeServer server;
};

// Within 200 ms.
void PressToServer(benchmark::State& state) {
  AtWork wand;
  for (int presses = 0; [[maybe_unused]] auto _ : state) {
    // 7 and 51 share no factor, so the delay takes each value from 0 to 50 ms before one repeats:
    // 0, 7 and on to 49, then 5.
    SleepMilliseconds(presses * 7 % 51);  // anywhere between two ticks
    const ZStopwatch watch;
    wand.probe->Change([&](peers::ProbeState& probe) { probe.buttons = ++presses % 2; });
    if (wand.server.Receive(Button) == "none") state.SkipWithError("no event");
    state.SetIterationTime(static_cast<double>(watch.GetElapsedMilliseconds()) / 1000);
    state.counters["slowest_ms"] =
        std::max<double>(state.counters["slowest_ms"], static_cast<double>(watch.GetElapsedMilliseconds()));
  }
}
BENCHMARK(PressToServer)->UseManualTime()->Iterations(60)->Unit(benchmark::kMillisecond);

// Under 5 %.
void Idle(benchmark::State& state) {
  AtWork wand;
  for ([[maybe_unused]] auto _ : state) {
    const double before = wand.service->GetProcessorSeconds();
    SleepMilliseconds(10000);
    // Seconds used in 10 s, times 10, are percent: 0.5 s gives 5.
    state.counters["percent_of_a_processor"] = (wand.service->GetProcessorSeconds() - before) * 10;
  }
}
BENCHMARK(Idle)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
