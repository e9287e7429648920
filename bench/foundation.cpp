/*
 * Measures the logger in two ways: what one event costs, in nanoseconds and in readings of the
 * steady clock, and how long it takes to write a full log as text.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <sstream>

#include "foundation/Logger.h"
#include "foundation/LoggerErrors.h"
#include "foundation/Module.h"

namespace {

// The measuring path logs all the time: an event may cost 2.5 readings of the steady clock, one of them its own.
void LoggedEvent(benchmark::State& state) {
  constexpr int repetitions = 1000, anyClass = 1200;
  std::int64_t readings = 0, events = 0;
  for ([[maybe_unused]] auto _ : state) {
    const std::int64_t start = platform::PerformanceCounter();
    for (int i = 0; i < repetitions; ++i) benchmark::DoNotOptimize(std::chrono::steady_clock::now());
    // Ends the first interval and begins the second. Both loops run equally often, so the totals
    // can be divided directly: 50,000 for the events and 20,000 for the readings make 2.5.
    const std::int64_t middle = platform::PerformanceCounter();
    for (int i = 0; i < repetitions; ++i) LogTrace(anyClass, i, &state);
    readings += middle - start;
    events += platform::PerformanceCounter() - middle;
  }
  state.counters["ns/event"] = static_cast<double>(events) / static_cast<double>(state.iterations() * repetitions);
  state.counters["readings/event"] = static_cast<double>(events) / static_cast<double>(readings);
}
BENCHMARK(LoggedEvent);

void FullLogAsText(benchmark::State& state) {
  // As many events as the ring holds, so that the text is that of a full log.
  for (std::uint32_t i = 0; i < ZLogger::ringSize; ++i)
    LogEvent(EventType::RootError, loggerError.noFileName, loggerError.noFileName / 100, 7, &state);
  for ([[maybe_unused]] auto _ : state) {
    std::ostringstream text;
    ZLogger::Get()->WriteEvents(text);
    benchmark::DoNotOptimize(text);
  }
}
BENCHMARK(FullLogAsText)->Unit(benchmark::kMillisecond);

}  // namespace

void Prepare() { StartModules({}); }
