#include <benchmark/benchmark.h>

#include "mirel/system/MirelMeasurement.h"

namespace {

// Four cameras at 1,000 Hz with diagnostic cycles, resampled at 1,000 triggers a second for 30 s; a client takes all of
// it. Nothing may be lost, and the server, all of its threads together, has to be busy less than half of the time.
void FourCameras(benchmark::State& state) {
  MirelMeasurement measurement({.cameras = {"MRL-1", "MRL-2", "MRL-3", "MRL-4"},
                                .resampling = "quadratic",
                                .cameraPeriod_us = 1000,
                                .triggerPeriod_us = 1000});
  measurement.Start();
  for ([[maybe_unused]] auto _ : state) {
    const ZStopwatch watch;
    const double before = measurement.tarn.GetProcessorSeconds();
    while (measurement.rows[0] < 30000) {
      if (!measurement.Receive())
        return state.SkipWithError(("it has stopped: " + measurement.tarn.GetOutput()).c_str());
    }
    const double seconds = static_cast<double>(watch.GetElapsedMilliseconds()) / 1000;
    state.counters["percent_busy"] = (measurement.tarn.GetProcessorSeconds() - before) / seconds * 100;
  }
  state.counters["diagnostic_rows"] = measurement.rows[-4];
  state.counters["gaps"] = measurement.gaps;
  state.counters["wrong_values"] = measurement.wrongValues;
}
BENCHMARK(FourCameras)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
