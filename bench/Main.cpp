#include <benchmark/benchmark.h>

#include "support/OwnNetwork.h"

// A benchmark defines this to start the modules that it measures, and for whatever else must come first.
[[gnu::weak]] void Prepare() {}

int main(int argumentCount, char** arguments) {
  support::EnterOwnNetwork();
  Prepare();
  benchmark::Initialize(&argumentCount, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
