#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstddef>
#include <cstring>
#include <vector>

#include "foundation/CacheLine.h"
#include "math/Allocations.h"

inline double Seconds(auto&& work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

inline double Median(std::vector<double> numbers) {
  std::ranges::nth_element(numbers, numbers.begin() + static_cast<std::ptrdiff_t>(numbers.size() / 2));
  return numbers[numbers.size() / 2];
}

// Copies bytes that are not read again. They begin at cache lines: anywhere else a copy can take twice as long.
class Copy {
 public:
  explicit Copy(std::size_t size) : m_size(size), m_from(size / cacheLine + 1), m_to(m_from.size()) {}
  void operator()() {
    std::memcpy(m_to.data(), m_from.data(), m_size);
    benchmark::DoNotOptimize(m_to.data());
    benchmark::ClobberMemory();
  }

 private:
  struct alignas(cacheLine) Line {
    std::byte bytes[cacheLine];
  };
  std::size_t m_size;
  std::vector<Line> m_from, m_to;
};

// Times the work. "allocations" counts those of one run, after the first.
void Measure(benchmark::State& state, auto work) {
  work();
  const int before = Allocations();
  for (auto _ : state) work();
  state.counters["allocations"] = benchmark::Counter(Allocations() - before, benchmark::Counter::kAvgIterations);
}

// The same, beside what it is judged by: `ratio` is how many times as long the work takes. Both are taken in turn,
// again and again, so that a busy machine slows both.
void Compare(benchmark::State& state, const char* ratio, auto reference, auto work, int repetitions = 1) {
  const auto repeat = [=](auto& one) {
    return Seconds([&] {
      for (int i = 0; i < repetitions; ++i) one();
    });
  };
  std::vector<double> ratios;
  int allocations = 0;
  reference();
  work();
  for (auto _ : state) {
    const double least = repeat(reference);
    const int before = Allocations();
    const double took = repeat(work);
    allocations += Allocations() - before;
    ratios.push_back(took / least);
  }
  state.counters["allocations"] = allocations;
  state.counters[ratio] = Median(ratios);
}
