#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>

#include "archive/ArchiveXML.h"

namespace {

using Clock = std::chrono::steady_clock;

// Writes a settings file of so many values and reads it back.
Clock::duration WriteAndRead(int count, bool isNamed) {
  std::vector<std::string> names(count);
  if (isNamed) {
    for (int i = 0; i < count; ++i) names[i] = "Value" + std::to_string(i);
  }
  const std::string path = "archive-bench-" + std::to_string(getpid()) + ".xml";
  const Clock::time_point start = Clock::now();
  ZArchiveXML written(path), read(path);
  int error = written.Open(false);
  for (int i = 0; i < count; ++i) error |= written.WriteObject(names[i], i * 0.25);
  error |= written.Close() | read.Open(true);
  double value = 0;
  for (int i = 0; i < count; ++i) error |= read.ReadObject(names[i], value) | (value != i * 0.25);
  const Clock::duration elapsed = Clock::now() - start;
  unlink(path.c_str());
  return error ? Clock::duration::max() : elapsed;
}

// Twice the values may take little more than twice the time.
void TenThousandValues(benchmark::State& state, bool isNamed) {
  Clock::duration once = Clock::duration::max(), twice = once;
  for (auto _ : state) {
    once = std::min(once, WriteAndRead(10000, isNamed));
    twice = std::min(twice, WriteAndRead(20000, isNamed));
  }
  if (twice == Clock::duration::max()) state.SkipWithError("a value was lost");
  state.counters["ms"] = std::chrono::duration<double, std::milli>(once).count();
  state.counters["twice/once"] = static_cast<double>(twice.count()) / static_cast<double>(once.count());
}

}  // namespace

BENCHMARK_CAPTURE(TenThousandValues, named, true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(TenThousandValues, unnamed, false)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
