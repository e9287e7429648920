/*
 * Runs Plumb's session inside the benchmark, against a played server or, for the restart, the real
 * one. It measures how far the session falls behind the rows and how long it takes to join or
 * connect again. Progress is read from two sides: the requests that the played server has
 * received, and the notices that the session has given. What was heard earlier would also satisfy
 * a wait, so Forget comes before the step whose effect is awaited.
 */
#include <benchmark/benchmark.h>

#include "apps/plumb/session/Module.h"
#include "apps/plumb/session/Watcher.h"
#include "peers/TarnClient.h"
#include "peers/tarn/PlayedTarn.h"
#include "support/Program.h"

// Whether Plumb keeps up with the server, and how soon it is back when something has gone wrong.
namespace {

using namespace peers;
using namespace peers::texts;
using enum plumb::MeasurementCode;

constexpr std::size_t cameras = 8, markersOfCamera = 50, markers = cameras * markersOfCamera, replayed = 100;

std::string Run() {
  std::string settings;
  for (std::size_t i = 0; i < cameras; ++i)
    settings += CameraSettings(std::to_string(i), {0, 0, markersOfCamera, 0, 0});
  return Initialisation(OstraInput(settings));
}

// With each of them a controller comes or goes.
std::string Replay() {
  std::string notifications;
  for (std::size_t i = 0; i < replayed; ++i) {
    std::string controllers;
    // The last controller is missing from messages with an odd number, so the lists have 8, 7, 8,
    // 7 entries and each differs from the one before.
    for (std::size_t n = 0; n < cameras - i % 2; ++n)
      controllers += Controller(std::to_string(n), "10.0.0." + std::to_string(n), Camera(std::to_string(n)));
    notifications += ConfigurationChange(ostraDriver, controllers);
  }
  return notifications;
}

struct FollowedRun {
  FollowedRun() { Admit(); }
  void Admit() {
    // The request for group -6 is the last of a join, so its arrival shows that the join is
    // complete.
    isFollowed = tarn.Admit({.run = Run()}) && Eventually([&] { return tarn.GetRequests().ends_with("group -6"); });
  }

  PlayedTarn tarn;
  RunningSession plumb;
  bool isFollowed = false;
};

// Ten rows a second, and a replay once a second; a view takes its copy after each row.
void FourHundredMarkers(benchmark::State& state) {
  FollowedRun run;
  const std::vector positions(markers, PointValue(1, 2, 3)), sensors(markers * 9, ScalarValue(100));
  const std::string replay = Replay();
  std::int64_t mostBehind_ms = 0;
  for (std::ptrdiff_t row = 0; [[maybe_unused]] auto _ : state) {
    run.plumb.Forget();
    const ZStopwatch watch;
    const bool hasReplay = row++ % 10 == 0;
    if (hasReplay) run.tarn.Send(replay);
    // The sensors go first, so that the notice about the positions comes after both rows.
    run.tarn.SendRow(-2, sensors);
    run.tarn.SendRow(-1, positions);
    // A replay is through when its 200 log lines have come, two for each notification.
    if (!run.plumb.Hears(PositionsUpdated) || (hasReplay && !run.plumb.Hears(plumb::Notice::LogLine, 2 * replayed)))
      return state.SkipWithError("The run is not followed.");
    benchmark::DoNotOptimize(run.plumb.records.GetCopy());
    mostBehind_ms = std::max(mostBehind_ms, watch.GetElapsedMilliseconds());
    // Fills the turn up to 100 ms: after 30 ms it waits 70. A late turn waits 0, and the next one
    // is not shortened for it.
    SleepMilliseconds(std::max<std::int64_t>(100 - watch.GetElapsedMilliseconds(), 0));
  }
  state.counters["most_behind_ms"] = static_cast<double>(mostBehind_ms);
}
BENCHMARK(FourHundredMarkers)->Iterations(50)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

// Both right after the run was joined, when the next attempt is farthest away.
void FollowingAgain(benchmark::State& state) {
  FollowedRun run;
  for ([[maybe_unused]] auto _ : state) {
    ZStopwatch watch;
    // A row without values does not fit the 400 markers, so the session joins again. The -6 at the
    // head of the expected text belongs to the first join and shows that a whole new one has
    // followed it.
    run.tarn.SendRow(-1, {});
    run.isFollowed &= Eventually(
        [&] { return run.tarn.GetRequests().ends_with("-6, join, group -2, group -1, group -4, group -6"); });
    state.counters["after_a_misfit_ms"] = static_cast<double>(watch.GetElapsedMilliseconds());
    if (!run.isFollowed) break;
    watch.Start();
    // The frame stops after 11 bytes. Admit then waits until the session has joined anew.
    run.tarn.SendData(Frame(Cycle, "a frame that is cut").substr(0, 11));
    run.Admit();
    state.counters["after_a_cut_frame_ms"] = static_cast<double>(watch.GetElapsedMilliseconds());
  }
  if (!run.isFollowed) state.SkipWithError("The run is not followed.");
}
BENCHMARK(FollowingAgain)->Iterations(1)->Unit(benchmark::kSecond);

// From the new start of a server that was ended.
void BackAfterARestart(benchmark::State& state) {
  const std::string connected = "Connected to Tarn on 127.0.0.1";
  std::optional<TarnProgram> tarn(std::in_place);
  RunningSession plumb;
  for ([[maybe_unused]] auto _ : state) {
    plumb.Hears(connected);
    tarn->End();
    // Otherwise the line from the earlier connection would meet the wait below.
    plumb.Forget();
    // Started before the server, so its own start is part of the time.
    const ZStopwatch watch;
    tarn.emplace();
    if (!plumb.Hears(connected)) return state.SkipWithError("The server is not found.");
    state.SetIterationTime(static_cast<double>(watch.GetElapsedMilliseconds()) / 1000);
  }
}
BENCHMARK(BackAfterARestart)->UseManualTime()->Iterations(2)->Unit(benchmark::kSecond);

}  // namespace

void Prepare() { StartModules({&plumbSessionModule}); }
