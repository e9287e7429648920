/*
 * Pairs a library operation with its core: transforming points with the same sums written out, and
 * fitting a frame with the decomposition inside it. Random input is prepared first, so that
 * Measure times the work alone.
 */
#include <vector>

#include "Measure.h"
#include "math/RandomVectors.h"
#include "math/Rotation.h"
#include "math/fits/PointFits.h"
#include "math/fits/Svd3.h"

// What a measuring cycle does with vectors and frames, beside the same work by hand. "allocations" counts those of one
// iteration.
namespace {

using namespace math;

constexpr int points = 30;

void FrameTimesPoint(benchmark::State& state) {
  const Frame f = RandomFrame(100);
  std::vector<Vector> from(points, Vector(1, 2, 3)), to(points);
  Measure(state, [&] {
    for (int i = 0; i < points; ++i) to[i] = f * from[i];
    // Makes the compiler assume that the results are read; without it, it could drop the loop.
    benchmark::ClobberMemory();
  });
}
BENCHMARK(FrameTimesPoint);

void TheSameByHand(benchmark::State& state) {
  const Frame frame = RandomFrame(100);
  struct Point {
    double x, y, z, w;
  };
  std::vector<Point> from(points, Point{1, 2, 3, 1}), to(points);
  const double* f = frame.data();
  Measure(state, [&] {
    for (int i = 0; i < points; ++i) {
      const auto [x, y, z, w] = from[i];
      // The frame lies in memory column by column, the translation in elements 12 to 14. For the
      // point (1, 2, 3, 1) the first sum is f[0] + 2 f[4] + 3 f[8] + f[12].
      to[i] = {f[0] * x + f[4] * y + f[8] * z + f[12] * w, f[1] * x + f[5] * y + f[9] * z + f[13] * w,
               f[2] * x + f[6] * y + f[10] * z + f[14] * w, w};
    }
    benchmark::ClobberMemory();
  });
}
BENCHMARK(TheSameByHand);

void FitFrameToPoints(benchmark::State& state) {
  // Since b is a moved by a frame, a fit exists that is exact but for rounding.
  const VectorArray a = 100 * RandomVectorArray(static_cast<int>(state.range(0)), 1), b = RandomFrame(1000) * a;
  Frame f;
  Measure(state, [&] { benchmark::DoNotOptimize(FitFrame(a, b, f)); });
}
BENCHMARK(FitFrameToPoints)->Arg(30)->Arg(9);

void DecompositionInIt(benchmark::State& state) {
  const VectorArray a = 100 * RandomVectorArray(30, 1), b = RandomFrame(1000) * a;
  FltMatrix h;
  // Computed before the timing, from 30 points like the larger fit above, so that the two results
  // can be compared.
  CrossCovariance(b, Centroid(b), a, Centroid(a), h);
  Svd3 svd;
  Measure(state, [&] { benchmark::DoNotOptimize(svd.Decompose(h.data())); });
}
BENCHMARK(DecompositionInIt);

}  // namespace
