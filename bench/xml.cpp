/*
 * Times settings documents as they are written, parsed and rewritten by name, and the Base64
 * coding of a long text. The document benchmarks run with 2500 to 20000 values and report that
 * number, so that the library can fit their times to a straight line. Write is the work timed in
 * one of them and prepares the input of the other two before their loops.
 */
#include <benchmark/benchmark.h>

#include <string>

#include "xml/Base64.h"
#include "xml/Document.h"

namespace {

// A settings file: every value is looked for by name from the first child on, and appended when it is new.
std::string Write(int values) {
  xml::Document document;
  xml::Cursor at = document.Top();
  at.Add("Settings");
  at.Enter();
  for (int i = 0; i < values; ++i) {
    const std::string name = "value" + std::to_string(i);
    if (!at.Rewind().Find(name)) at.Add(name, i);
  }
  return document.Markup();
}

void WriteByName(benchmark::State& state) {
  for ([[maybe_unused]] auto _ : state) benchmark::DoNotOptimize(Write(static_cast<int>(state.range(0))));
  state.SetComplexityN(state.range(0));
}
BENCHMARK(WriteByName)->RangeMultiplier(2)->Range(2500, 20000)->Complexity(benchmark::oN);

void Parse(benchmark::State& state) {
  const std::string text = Write(static_cast<int>(state.range(0)));
  xml::Document document;
  for ([[maybe_unused]] auto _ : state) benchmark::DoNotOptimize(document.Parse(text));
  state.SetComplexityN(state.range(0));
}
BENCHMARK(Parse)->RangeMultiplier(2)->Range(2500, 20000)->Complexity(benchmark::oN);

void ReadAndRewriteByName(benchmark::State& state) {
  xml::Document document;
  document.Parse(Write(static_cast<int>(state.range(0))));
  xml::Cursor at = document.Top();
  // Next goes from the top to the root element and Enter to its values, among which Rewind then
  // starts each search.
  at.Next();
  at.Enter();
  for ([[maybe_unused]] auto _ : state) {
    for (int i = 0; i < state.range(0); ++i) {
      std::string name = "value" + std::to_string(i);
      // No value is negative, so one that Read leaves untouched cannot pass for a match.
      int value = -1;
      at.Rewind().Read(name, value);
      if (value != i) return state.SkipWithError("a value was not found");
      // Writes back the number just read, so that the next pass finds the same values.
      at.Replace(name, std::to_string(i));
    }
  }
  state.SetComplexityN(state.range(0));
}
BENCHMARK(ReadAndRewriteByName)->RangeMultiplier(2)->Range(2500, 20000)->Complexity(benchmark::oN);

void EncodeLog(benchmark::State& state) {
  // The length is divisible by three, so its Base64 form needs no padding.
  const std::string log(4718592, 'x');
  for ([[maybe_unused]] auto _ : state) benchmark::DoNotOptimize(xml::EncodeBase64(log));
}
BENCHMARK(EncodeLog)->Unit(benchmark::kMillisecond);

void DecodeLog(benchmark::State& state) {
  const std::string text = xml::EncodeBase64(std::string(4718592, 'x'));
  for ([[maybe_unused]] auto _ : state) benchmark::DoNotOptimize(xml::DecodeBase64(text));
}
BENCHMARK(DecodeLog)->Unit(benchmark::kMillisecond);

}  // namespace
