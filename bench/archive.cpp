#include <benchmark/benchmark.h>
#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <ctime>
#include <limits>

#include "archive/ArchiveXML.h"
#include "archive/LoggerDump.h"

namespace {

// Processor time: how long the disk takes to keep a file for good says nothing about us.
using Time = std::clock_t;
constexpr Time never = std::numeric_limits<Time>::max();

// Writes a settings file of so many values and reads it back.
Time WriteAndRead(int count, bool isNamed) {
  std::vector<std::string> names(count);
  if (isNamed) {
    for (int i = 0; i < count; ++i) names[i] = "Value" + std::to_string(i);
  }
  const std::string path = "archive-bench-" + std::to_string(getpid()) + ".xml";
  const Time start = std::clock();
  ZArchiveXML written(path), read(path);
  int error = written.Open(false);
  for (int i = 0; i < count; ++i) error |= written.WriteObject(names[i], i * 0.25);
  error |= written.Close() | read.Open(true);
  double value = 0;
  for (int i = 0; i < count; ++i) error |= read.ReadObject(names[i], value) | (value != i * 0.25);
  const Time elapsed = std::clock() - start;
  unlink(path.c_str());
  return error ? never : elapsed;
}

// Twice the values may take little more than twice the time.
void TenThousandValues(benchmark::State& state, bool isNamed) {
  // Memory that the larger round gave back to the system would be fetched again each time, that of the smaller not.
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  Time once = never, twice = never;
  for ([[maybe_unused]] auto _ : state) {
    once = std::min(once, WriteAndRead(10000, isNamed));
    twice = std::min(twice, WriteAndRead(20000, isNamed));
  }
  if (twice == never) state.SkipWithError("a value was lost");
  state.counters["ms"] = 1000.0 * static_cast<double>(once) / CLOCKS_PER_SEC;
  state.counters["twice/once"] = static_cast<double>(twice) / static_cast<double>(once);
}

// A dump may take half a second, also while the program crashes.
void LogDump(benchmark::State& state) {
  ZLogger::CreateLogger();
  constexpr int anyClass = 1200, anyPoint = 1;
  for (std::uint32_t i = 0; i < ZLogger::ringSize; ++i) LogTrace(anyClass, anyPoint, &state);
  const std::string path = "log-bench-" + std::to_string(getpid()) + ".log";
  for ([[maybe_unused]] auto _ : state) {
    if (WriteBinary(path, "bench", "")) state.SkipWithError("the log was not written");
    unlink(path.c_str());
  }
}
BENCHMARK(LogDump)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_CAPTURE(TenThousandValues, named, true)->Unit(benchmark::kMillisecond)->MinTime(2);
BENCHMARK_CAPTURE(TenThousandValues, unnamed, false)->Unit(benchmark::kMillisecond)->MinTime(2);
