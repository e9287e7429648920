/*
 * Runs the server with simulated camera controllers and a client, and measures lost cycles,
 * processor load, delay, the time for a burst and the loading of grids. Start takes the client
 * from the initialisation to a running measurement; after that, cycles reach Counter as the
 * benchmark polls the client. Counter passes the values on to a function that the benchmark may
 * set, which looks for gaps or takes the delay. LoadGrids needs no client and follows the server's
 * output instead.
 */
#include <atomic>

#include "Measure.h"
#include "client/Module.h"
#include "ostra/calibration/GridMappingFunction.h"
#include "ostra/device/Rig.h"
#include "ostra/device/Timestamp.h"

// Ostra cameras from the wire to a client, through the real programs.
namespace {

// Makes three whole numbers from -1000 to 1000 for each node, with commas between them and a
// semicolon after the third. Node 1 gives -993,-989,-987; at node 200 the remainder wraps and
// gives 400,-801,-401. At least one node is needed, since the last semicolon is replaced by the
// closing bracket.
std::string GridFields(int x, int y, int z) {
  std::string deviations;
  for (int node = 0; node < x * y * z; ++node) {
    for (const int axis : {7, 11, 13})
      deviations += std::to_string(node * axis % 2001 - 1000) + (axis == 13 ? ";" : ",");
  }
  deviations.back() = ']';
  return "(LINEARMAP([60,0,0,-1500; 0,60,0,-1500; 0,0,60,-3200]) " + std::to_string(x) + "," + std::to_string(y) + "," +
         std::to_string(z) + " 0.000001 [" + deviations + ")";
}

// Each has 100,000 nodes.
const OstraRig::Files& EightGrids() {
  static const OstraRig::Files files = [] {
    std::string sealed;
    MakeSealingCodec().Encode(sealed, GridFields(50, 50, 40));
    OstraRig::Files grids;
    // The sealed text is made once and used for all eight; the files differ in name alone.
    for (int camera = 1; camera <= 8; ++camera) grids[peers::CameraSerial(camera) + ".vsg"] = "VSG" + sealed;
    return grids;
  }();
  return files;
}

struct Counter : ZCycleHandler {
  void OnCycle(int, CycleValues values) override {
    ++cycles;
    // Counts values and not cycles: three markers with a status other than 0 in one cycle add 3.
    for (const auto& value : values) bad += value->GetStatus() != 0;
    if (onCycle) onCycle(values);
  }
  std::int64_t cycles = 0, bad = 0;
  std::function<void(CycleValues)> onCycle;
};

void Start(OstraRig& rig, const OstraDocument& document, Counter& counter) {
  OstraClient& client = rig.client;
  client.Initialise(document.Text());
  client.tarn.CreateMeasurementHandle(client.run);
  // Before the subscription and the start, so that the first cycles are counted too.
  client.run.RegisterCycleHandler(0, &counter);
  client.run.SubscribeToOutputChannelGroup(0);
  client.ArmAndStart();
}

// 8 cameras with 32 markers each at 3,333 Hz for 30 s: none may be lost. Also with a filter of 39 coefficients.
void FullRate(benchmark::State& state) {
  constexpr std::int64_t cycles = 100000, period_ns = 291000;  // as the timing clock runs 300 us
  std::atomic<std::int64_t> sent = 0;
  // Counted for one camera of the eight, so that sent grows by 1 for each cycle and can be
  // compared with the client's count.
  OstraRig rig({.count = 8, .shape = [&](int camera, peers::Cycle&) { sent += camera == 1; }}, EightGrids());
  OstraDocument document{.cameras = {1, 2, 3, 4, 5, 6, 7, 8}, .markers = 32, .period_us = 300, .outputSettings = ""};
  if (state.range(0))
    document.filtering =
        "<Passband_Hz>100</Passband_Hz><Stopband_Hz>420</Stopband_Hz><Attenuation_dB>60</Attenuation_dB>";
  Counter counter;
  std::int64_t gaps = 0, last_ns = 0;
  counter.onCycle = [&](CycleValues values) {
    const std::int64_t time_ns = ToNanoseconds(values[0]->GetValue());
    // Rounds the step to whole periods, so that jitter below half a period does not count: 873,500
    // ns plus 145,500 holds three periods, so two cycles are missing.
    if (last_ns) gaps += (time_ns - last_ns + period_ns / 2) / period_ns - 1;
    last_ns = time_ns;
  };
  Start(rig, document, counter);
  for ([[maybe_unused]] auto _ : state) {
    const double before = rig.tarn.GetProcessorSeconds();
    std::int64_t mostBehind = 0;
    const double took = Seconds([&] {
      // The wait also ends when the server no longer measures; the cycles that have not come are
      // then counted as lost.
      while (counter.cycles < cycles && rig.client.tarn.GetServerState() == TarnState::Measuring) {
        mostBehind = std::max(mostBehind, sent - counter.cycles);
        if (rig.client.tarn.HandleEvents()) break;
        SleepMilliseconds(1);
      }
    });
    state.counters["percent_of_a_processor"] = (rig.tarn.GetProcessorSeconds() - before) / took * 100;
    state.counters["most_cycles_behind"] = static_cast<double>(mostBehind);
  }
  state.counters["lost"] = static_cast<double>(gaps + std::max<std::int64_t>(cycles - counter.cycles, 0));
  state.counters["bad_values"] = static_cast<double>(counter.bad);
}
// One iteration, because the count of cycles is not reset: a second would find it complete and end
// at once.
BENCHMARK(FullRate)->ArgName("filtered")->Arg(0)->Arg(1)->Iterations(1)->UseRealTime()->Unit(benchmark::kSecond);

// From the controller's send to a client that does nothing but look, at 1,000 Hz: within 1 ms.
void Latency(benchmark::State& state) {
  // The time of sending travels as the first coordinate of the first marker. The client subtracts
  // it from the same clock in the same unit, so it must come through unchanged.
  const auto stamp = [](int, peers::Cycle& cycle) { cycle.markers[0][0] = platform::PerformanceCounter() / 1e6; };
  OstraRig rig({.shape = stamp});
  std::vector<double> latencies_ms;
  Counter counter;
  counter.onCycle = [&](CycleValues values) {
    latencies_ms.push_back(platform::PerformanceCounter() / 1e6 - ValueAs<ZValue3D>(values[1].get())->data()[0]);
  };
  Start(rig, {.markers = 4, .period_us = 1000, .outputSettings = ""}, counter);
  for ([[maybe_unused]] auto _ : state) {
    // Without a pause, since a sleep between polls would count as delay.
    for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 5000;) rig.client.tarn.HandleEvents();
  }
  if (latencies_ms.empty()) return state.SkipWithError("no cycle");
  state.counters["median_ms"] = Median(latencies_ms);
}
BENCHMARK(Latency)->Iterations(1)->UseRealTime()->Unit(benchmark::kSecond);

// Of 900 cycles: within 2 s.
void Burst(benchmark::State& state) {
  OstraRig rig({.hasClock = false});
  Counter counter;
  Start(rig, {.markers = 32, .outputSettings = ""}, counter);
  for ([[maybe_unused]] auto _ : state) {
    // The turn before left 900 here, which would end the wait at once.
    counter.cycles = 0;
    rig.controllers.SendCycles(900);
    rig.client.PollUntil([&] { return counter.cycles == 900; });
  }
}
BENCHMARK(Burst)->Iterations(5)->UseRealTime()->Unit(benchmark::kMillisecond);

// What eight grids add to the server's start: less than 5 s.
void LoadGrids(benchmark::State& state) {
  const support::TemporaryFolder folder;
  const std::string command = "-C " + OstraRig::Fill(folder, EightGrids()) + " " + OnDisplay(Installed("bin/Tarn"));
  for ([[maybe_unused]] auto _ : state) {
    Program tarn(command);
    tarn.Says("OSC-SIM01...");
    // The time runs from the first camera's line to the last one's, so starting the program itself
    // is left out.
    state.SetIterationTime(Seconds([&] {
      if (!tarn.Says("OSC-SIM08... done.")) state.SkipWithError("not loaded");
    }));
  }
}
BENCHMARK(LoadGrids)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

void Prepare() { StartModules({&clientModule}); }
