/*
 * Starts the program's window beside a played server and measures its processor load, its memory
 * growth and the delay until a changed status is on the screen. Watched brings the two together
 * and throws when they do not join. After that a benchmark calls Measure with the list of statuses
 * and takes its figures from outside, through the process or the screen. The waits before the load
 * is measured leave the start out of the figures.
 */
#include <benchmark/benchmark.h>

#include <fstream>

#include "apps/plumb/program/PlayedRun.h"
#include "foundation/Stopwatch.h"

// What Plumb's window costs while it follows 200 markers, and how soon it shows that one of them is lost.
namespace {

enum View { Simple, Positions = 3, Quality = 4 };  // as the profile numbers them
constexpr std::int64_t markersOnPort = 40;

struct Watched {
  explicit Watched(View view) : installation({{"ExpertView", view != Simple}, {"ViewShown", view}}) {
    if (!tarn.Admit(PlayedRun::With({markersOnPort, markersOnPort, markersOnPort, markersOnPort, markersOnPort})) ||
        !tarn.IsJoined()) {
      throw std::runtime_error(plumb.GetOutput());
    }
  }

  // Processor time over elapsed time: 0.35 s in 5 s gives 7. Threads add up, so it can pass 100.
  // The duration must be above 0.
  double MeasureLoad_percent(std::int64_t duration_s) {
    const double before = plumb.GetProcessorSeconds();
    SleepMilliseconds(duration_s * 1000);
    return (plumb.GetProcessorSeconds() - before) * 100 / static_cast<double>(duration_s);
  }

  // The second field of statm is the resident set in pages; reading twice into one variable skips
  // the first. 25,000 pages of 4,096 bytes make 100,000 kB.
  double GetMemory_kB() const {
    double pages = 0;
    std::ifstream("/proc/" + std::to_string(plumb.GetId()) + "/statm") >> pages >> pages;
    return pages * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1024;
  }

  std::vector<int> statuses = std::vector<int>(5 * markersOnPort);
  // Members are built in this order: the command needs the installation, and the played server is
  // there before the program starts. They end in reverse.
  const PlumbInstallation installation;
  PlayedRun tarn;
  Program plumb{installation.Command()};
};

void NothingMoves(benchmark::State& state, View view) {
  Watched run(view);
  run.tarn.Measure(run.statuses);
  SleepMilliseconds(2000);
  for ([[maybe_unused]] auto _ : state) state.counters["percent_of_a_processor"] = run.MeasureLoad_percent(5);
}

void AllMoves(benchmark::State& state, View view) {
  Watched run(view);
  run.tarn.Measure(run.statuses, 37);
  SleepMilliseconds(10000);
  for ([[maybe_unused]] auto _ : state) {
    const double before = run.GetMemory_kB();
    state.counters["percent_of_a_processor"] = run.MeasureLoad_percent(20);
    state.counters["growth_kB"] = run.GetMemory_kB() - before;
  }
}

// With the time that it takes to look at the screen.
void ChangeIsShown(benchmark::State& state, View view) {
  constexpr int outsideVolume = 90;
  Watched run(view);
  std::int64_t longest_ms = 0;
  for (bool isLost = false; [[maybe_unused]] auto _ : state) {
    run.statuses[0] = isLost ? outsideVolume : 0;
    run.tarn.Measure(run.statuses, 37);
    const ZStopwatch watch;
    // Green has to be there in both states, as the other 199 markers stay at 0, so an empty window
    // does not pass. Red has to be there exactly when the marker is lost.
    if (!support::ScreenShows([&](const auto& screen) {
          return !screen.FindSpots(green).empty() && screen.FindSpots(red).empty() != isLost;
        })) {
      return state.SkipWithError("It is not shown.");
    }
    longest_ms = std::max(longest_ms, watch.GetElapsedMilliseconds());
    isLost = !isLost;
  }
  state.counters["longest_ms"] = static_cast<double>(longest_ms);
}

BENCHMARK_CAPTURE(NothingMoves, simple, Simple)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(NothingMoves, positions, Positions)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(NothingMoves, quality, Quality)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AllMoves, simple, Simple)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AllMoves, positions, Positions)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AllMoves, quality, Quality)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ChangeIsShown, simple, Simple)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ChangeIsShown, positions, Positions)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ChangeIsShown, quality, Quality)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
