/*
 * Runs each older program as a process of its own, with or without a simulated driver, and reports
 * the share of a processor that it takes. With a fast stream it also measures how long a click or
 * a key takes to show on the screen. Window manager and driver are created before the program and,
 * as locals, destroyed after it, so they are there for its whole life.
 */
#include <benchmark/benchmark.h>

#include "apps/oriel/program/OrielProgram.h"
#include "foundation/Stopwatch.h"

// What the older programs cost while nothing is measured, and whether they keep up with 100 markers at 1,000 Hz.
namespace {

constexpr peers::DriverSettings fastest{.period_us = 1000, .markers = {0, 0, 0, 100, 0}};

// Divides the processor time used during the sleep by its length: 0.5 s within 5 s gives 10. The
// percentage is of one processor, so several busy threads can exceed 100.
double MeasureLoad_percent(const Program& program, std::int64_t duration_s) {
  const double before = program.GetProcessorSeconds();
  SleepMilliseconds(duration_s * 1000);
  return (program.GetProcessorSeconds() - before) * 100 / static_cast<double>(duration_s);
}

void FollowStream(benchmark::State& state, const Program& program, peers::Driver& driver) {
  state.counters["percent_of_a_processor"] = MeasureLoad_percent(program, 10);
  state.counters["cycles_sent"] = static_cast<double>(driver.CountSentCycles());
  state.counters["cycles_held_back"] = static_cast<double>(driver.CountHeldBackCycles());
}

void ClassicWithoutAStream(benchmark::State& state, bool hasDriver) {
  // Declared outside the condition so that the driver, if there is one, lives until the benchmark
  // ends.
  std::optional<peers::Driver> driver;
  if (hasDriver) driver.emplace();
  const ClassicInstallation installation;
  Program classic(installation.Command());
  // The expected message shows that the program has got as far as it can in this setting. Together
  // with the second of sleep below, it keeps the start out of the measured load.
  if (!classic.Says(hasDriver ? "Connected to Tarn" : "Looking for Tarn"))
    return state.SkipWithError("It does not start.");
  SleepMilliseconds(1000);
  for ([[maybe_unused]] auto _ : state) state.counters["percent_of_a_processor"] = MeasureLoad_percent(classic, 5);
}

// It answers when a click on a tab shows its markers; that includes the time to look at the screen.
void ClassicFollowsAFastStream(benchmark::State& state, Tab tab) {
  const support::WindowManager manager;
  peers::Driver driver({.isMeasuring = true, .settings = fastest});
  const ClassicInstallation installation("<ExpandErrorCodes>1</ExpandErrorCodes>");
  Program classic(installation.Command());
  const auto showsMarkers = [](const support::Screenshot& screen) {
    return !screen.FindSpots(green, cellSize).empty();
  };
  if (!classic.Says("Connected to Tarn")) return state.SkipWithError("It finds no driver.");

  for ([[maybe_unused]] auto _ : state) {
    // Started before the click and read before FollowStream, whose ten seconds would otherwise
    // count as part of the answer.
    const ZStopwatch watch;
    if (!Click(tab) || !support::ScreenShows(showsMarkers)) return state.SkipWithError("It does not answer.");
    state.counters["answer_ms"] = static_cast<double>(watch.GetElapsedMilliseconds());
    FollowStream(state, classic, driver);
  }
}

void OrielWithoutAStream(benchmark::State& state, bool hasDriver) {
  std::optional<peers::Driver> driver;
  if (hasDriver) driver.emplace();
  const OrielInstallation installation;
  Program oriel(installation.Command());
  if (!AwaitCanvas(hasDriver)) return state.SkipWithError("It does not start.");
  for ([[maybe_unused]] auto _ : state) state.counters["percent_of_a_processor"] = MeasureLoad_percent(oriel, 5);
}

// It answers when a key takes the markers to the other side.
void OrielFollowsAFastStream(benchmark::State& state) {
  const support::WindowManager manager;
  peers::Driver driver({.isMeasuring = true, .settings = fastest});
  const OrielInstallation installation;
  Program oriel(installation.Command());
  // A screen without spots is neither left nor right, so markers that merely vanish do not pass
  // for having moved. A first spot at x = 300 counts as left, one at 500 or more as right.
  const auto areLeft = [](bool isLeft) {
    return support::ScreenShows([=](const support::Screenshot& screen) {
      const auto spots = screen.FindSpots(markerGreen, 3);
      return !spots.empty() && (spots[0].x < 500) == isLeft;
    });
  };
  // They must be seen on the left before the key is pressed; otherwise the test for the right side
  // could succeed without it.
  if (!areLeft(true)) return state.SkipWithError("It shows no markers.");

  for ([[maybe_unused]] auto _ : state) {
    const ZStopwatch watch;
    if (!support::PressIn(orielTitle, "Return") || !areLeft(false)) return state.SkipWithError("It does not answer.");
    state.counters["answer_ms"] = static_cast<double>(watch.GetElapsedMilliseconds());
    FollowStream(state, oriel, driver);
  }
}

// A single iteration, since the bodies rely on the state after the start: a second click would go
// to a tab that is already open, and the markers of Oriel are expected to change sides once.
void Once(benchmark::internal::Benchmark* run) { run->Iterations(1)->Unit(benchmark::kMillisecond); }

BENCHMARK_CAPTURE(ClassicWithoutAStream, searching, false)->Apply(Once);
BENCHMARK_CAPTURE(ClassicWithoutAStream, connected, true)->Apply(Once);
BENCHMARK_CAPTURE(ClassicFollowsAFastStream, positions, Tab::Positions)->Apply(Once);
BENCHMARK_CAPTURE(ClassicFollowsAFastStream, quality, Tab::Quality)->Apply(Once);
BENCHMARK_CAPTURE(OrielWithoutAStream, searching, false)->Apply(Once);
BENCHMARK_CAPTURE(OrielWithoutAStream, connected, true)->Apply(Once);
BENCHMARK(OrielFollowsAFastStream)->Apply(Once);

}  // namespace
