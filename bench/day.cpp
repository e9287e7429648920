/*
 * Keeps the programs of a WorkingDay busy and reports how much memory and how many open files each
 * has gained between the second and the tenth minute, with the cycles and gaps that the client
 * counted.
 */
#include <benchmark/benchmark.h>

#include "client/Module.h"
#include "foundation/Stopwatch.h"
#include "system/day/WorkingDay.h"

// All programs of a workshop for ten minutes: no cycle is lost, and nothing grows after the first two.
namespace {

struct Size {
  double memory_kB = 0, files = 0;
};

// Counts the entries of the process's fd directory, one for each open descriptor, and takes the
// number after "RssAnon:" from its status. The memory stays 0 if that word is not found.
Size SizeOf(const Program& program) {
  const std::string process = "/proc/" + std::to_string(program.GetId());
  Size size{.files = static_cast<double>(std::ranges::distance(std::filesystem::directory_iterator(process + "/fd")))};
  std::ifstream status(process + "/status");
  for (std::string word; status >> word;) {
    if (word == "RssAnon:") status >> size.memory_kB;
  }
  return size;
}

bool Work(WorkingDay& day, int minutes) {
  // Touches the day without a pause until the time is over, and gives up at the first failure.
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < minutes * 60000;) {
    if (!day.Touch()) return false;
  }
  return true;
}

void TenMinutes(benchmark::State& state) {
  WorkingDay day;
  for ([[maybe_unused]] auto _ : state) {
    if (!day.client.MeasureAnew() || !Work(day, 2)) return state.SkipWithError(day.GetOutputs().c_str());
    std::array<Size, WorkingDay::programs> settled;
    for (int name = 0; name < WorkingDay::programs; ++name) settled[name] = SizeOf(day.Get(WorkingDay::Name(name)));
    if (!Work(day, 8)) return state.SkipWithError(day.GetOutputs().c_str());
    for (int name = 0; name < WorkingDay::programs; ++name) {
      const Size size = SizeOf(day.Get(WorkingDay::Name(name)));
      state.counters[WorkingDay::names[name] + std::string("_more_kB")] = size.memory_kB - settled[name].memory_kB;
      // Only growth is added: if one program gains three files and another closes three, the sum
      // is 3 and not 0.
      state.counters["more_files"] += std::max(size.files - settled[name].files, 0.0);
    }
    state.counters["cycles"] = static_cast<double>(day.client.cycles);
    state.counters["gaps"] = static_cast<double>(day.client.gaps);
  }
}
BENCHMARK(TenMinutes)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace

void Prepare() { StartModules({&clientModule}); }
