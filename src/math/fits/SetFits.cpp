/*
 * Pairs points by distance and fits motions to planar data, axes, frames and groups of camera
 * views. The fits for axes and frames turn their input into columns of directions, take the
 * rotation from FitRotation and work out the translation separately. AlignViews merges the common
 * points of each pair of views first, then repeats two steps until little moves: fit every view
 * but the first to the others, and apply all those fits to points and frames.
 */
#include "math/fits/SetFits.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include "math/Decompositions.h"
#include "math/fits/PointFits.h"

namespace math {
namespace {

double DistanceBetween(const VectorArray& a, int i, const VectorArray& b, int j) {
  return Norm(Vector(a, i) - Vector(b, j));
}

// The turn about z whose 2 x 2 block is nearest to m.
int NearestTurn(const FltMatrix& m, Frame& f, double tolerance) {
  f = Frame();
  FltMatrix u, s, v;
  if (!Svd(m, u, s, v, true)) return 0;
  // The angle that maximises the trace of R^T m, in closed form; the decomposition above serves
  // only the rank. For m with rows (0, -2) and (2, 0) it is atan2(4, 0), a quarter turn.
  f.setscrew(Vector(0, 0, std::atan2(m(1, 0) - m(0, 1), m(0, 0) + m(1, 1))));
  return SingularValueRank(s, tolerance);
}

void Append(VectorArray& a, const VectorArray& b) {
  VectorArray all(a.cols() + b.cols(), 1);
  all.setsubmatrix(0, 0, a);
  all.setsubmatrix(0, a.cols(), b);
  a = std::move(all);
}

// The common points of pairs of views, each pair once.
class Views {
 public:
  // Works on the caller's arrays, which need count * count elements each. Whatever was given for
  // (j, r) is appended to (r, j) with p and q exchanged, since q of the one is in the same view as
  // p of the other. With three views, element 6 goes into element 2.
  Views(std::span<VectorArray> p, std::span<VectorArray> q, std::size_t count) : m_p(p), m_q(q), m_count(count) {
    for (std::size_t r = 0; r < count; ++r) {
      for (std::size_t j = r + 1; j < count; ++j) {
        const std::size_t pair = r * count + j, reverse = j * count + r;
        Append(p[pair], q[reverse]);
        Append(q[pair], p[reverse]);
        // Emptied so that the same points are not held twice.
        p[reverse] = q[reverse] = VectorArray();
      }
    }
  }

  // The points that a view shares with another, in the coordinates of the first.
  VectorArray& Shared(std::size_t view, std::size_t other) {
    // Below the diagonal the roles swap: of three views, Shared(0, 2) is p[2] and Shared(2, 0) is
    // q[2], whose columns correspond. The reference lets AlignViews move the points in place.
    return view <= other ? m_p[view * m_count + other] : m_q[other * m_count + view];
  }

  // The motion that takes a view nearest to all others.
  Frame Fit(std::size_t view) {
    VectorArray own, others;
    for (std::size_t i = 0; i < m_count; ++i) {
      if (i == view) continue;
      // Both arrays grow in the same order of views, which keeps their columns matched.
      Append(own, Shared(view, i));
      Append(others, Shared(i, view));
    }
    Frame f;
    // If the fit fails, f is the identity and the view stays where it is for this pass.
    FitFrame(own, others, f);
    return f;
  }

 private:
  std::span<VectorArray> m_p, m_q;
  std::size_t m_count;
};

}  // namespace

bool MatchInOrder(const VectorArray& points, const VectorArray& reference, FltArray& indices, double maxDistance) {
  indices.resize(reference.cols());
  int found = 0;
  for (int j = 0; j < points.cols() && found < reference.cols(); ++j) {
    // found is both the count and the next reference to match, so a point serves once and the
    // indices ascend. With references at 0 and 10, points at 0, 5 and 10 and a maxDistance of 1,
    // the indices are 0 and 2.
    if (DistanceBetween(points, j, reference, found) < maxDistance) indices[found++] = j;
  }
  if (found == reference.cols()) return true;
  indices = FltArray(found > 0 ? indices.subarray(0, found - 1) : FltArray());
  return false;
}

void NearestIndices(const VectorArray& points, const VectorArray& targets, FltArray& indices) {
  indices.resize(points.cols() > 0 ? targets.cols() : 0);
  for (int i = 0; i < indices.numel(); ++i) {
    double nearest = std::numeric_limits<double>::infinity();
    // Remains 0 when no distance is finite, for instance for a target that contains NaN.
    indices[i] = 0;
    for (int j = 0; j < points.cols(); ++j) {
      const double distance = DistanceBetween(points, j, targets, i);
      if (distance >= nearest || std::isnan(distance)) continue;
      nearest = distance;
      indices[i] = j;
    }
  }
}

int FitRotation2D(const FltMatrix& a, const FltMatrix& b, Frame& f, double tolerance) {
  f = Frame();
  // Tested before the submatrices are taken, whose last column would otherwise be -1.
  if (a.cols() != b.cols() || a.cols() == 0) return 0;
  return NearestTurn(b.submatrix(0, 1, 0, b.cols() - 1) * Transpose(a.submatrix(0, 1, 0, a.cols() - 1)), f, tolerance);
}

int FitRotation2DBlock(const FltMatrix& a, const FltMatrix& b, Frame& f, double tolerance) {
  // R stands on the right in a R = b, so the matrix to approach is a^T b and not b a^T as for
  // columns.
  return NearestTurn(Transpose(a.submatrix(0, 1, 0, 1)) * b.submatrix(0, 1, 0, 1), f, tolerance);
}

int FitAxisSets(const TAxisSet& a, const TAxisSet& b, Frame& f, double tolerance) {
  f = Frame();
  if (a.count() != b.count()) return 0;
  Vector centreA, centreB;
  const bool meet = Intersection(a, centreA);
  Intersection(b, centreB);
  const auto directions = [](const TAxisSet& axes, const Vector& centre) {
    double farthest = 0;
    // The largest distance from the origin sets the scale of the rounding error: at 1000, offsets
    // from the centre up to 1e-6 count as none.
    for (int i = 0; i < axes.count(); ++i) farthest = std::max(farthest, Norm(axes(i).point()));
    // Each axis gives two columns, its direction and the unit vector from the centre to its point.
    // Scaling to length 1 keeps distant points from outweighing the directions.
    VectorArray all(2 * axes.count(), 0);
    for (int i = 0; i < axes.count(); ++i) {
      const Vector outwards = axes(i).point() - centre;
      const double length = Norm(outwards);
      all.setcolumn(2 * i, axes(i).direction());
      // An axis may be given by the very point where all of them meet: what rounding leaves then is no direction.
      all.setcolumn(2 * i + 1, length <= 1e-9 * farthest ? 0 * outwards : outwards / length);
    }
    return all;
  };
  FltMatrix values;
  const int rank = FitRotation(directions(a, centreA), directions(b, centreB), f, &values, tolerance);
  if (values.numel() == 0) return 0;
  f = Frame(f.rotation(), centreB - f * centreA);
  return rank + meet;
}

int FitFrameSets(const FrameSet& a, const FrameSet& b, Frame& f, double tolerance) {
  f = Frame();
  if (a.count() != b.count()) return 0;
  const auto axes = [](const FrameSet& frames) {
    VectorArray all(3 * frames.count(), 0);
    // Three columns a frame, one for each of its axes: i = 7 is axis 1 of frame 2.
    for (int i = 0; i < 3 * frames.count(); ++i) all.setcolumn(i, Vector(frames(i / 3), i % 3));
    return all;
  };
  FltMatrix values;
  const int rank = FitRotation(axes(a), axes(b), f, &values, tolerance);
  if (values.numel() == 0) return 0;
  VectorArray shifts(a.count(), 1);
  for (int i = 0; i < a.count(); ++i) shifts.setcolumn(i, b(i).origin() - f * a(i).origin());
  // Once the rotation is fixed, the best translation is the mean of what each pair of origins asks
  // for.
  f = Frame(f.rotation(), Centroid(shifts));
  return rank + 3;
}

bool AlignViews(std::span<VectorArray> p, std::span<VectorArray> q, std::span<Frame> frames) {
  const std::size_t count = frames.size();
  Views views(p, q, count);
  std::vector<Frame> fits(count);
  // Each pass moves every view to where the others were before it: many views in a row take thousands of passes.
  double largestMove = 1;
  for (int pass = 0; pass < 10'000 && largestMove > 1e-9; ++pass) {
    largestMove = 0;
    for (std::size_t v = 1; v < count; ++v) {
      fits[v] = views.Fit(v);
      largestMove = std::max(largestMove, FltMatrix().minus(fits[v], Frame()).norm());
    }
    for (std::size_t v = 1; v < count; ++v) {
      // The new fit goes on the left because it was found from points that earlier passes had
      // already moved.
      frames[v] = fits[v] * frames[v];
      for (std::size_t i = 0; i < count; ++i) views.Shared(v, i) = fits[v] * views.Shared(v, i);
    }
  }
  return true;
}

}  // namespace math
