/*
 * Finds rigid motions between matched columns by condensing both sets into a 3 x 3
 * cross-covariance and taking the nearest rotation from its singular value decomposition. FitFrame
 * and FitRotation share one path and differ in the centres they pass: centroids or the origin.
 * FitFrameMixed centres the points itself, leaves directions as they are, borrows the rotation
 * from FitRotation and adds the translation afterwards.
 */
#include "math/fits/PointFits.h"

#include <algorithm>
#include <cassert>

#include "math/Decompositions.h"
#include "math/fits/Svd3.h"

namespace math {
namespace {

void Report(const Svd3& svd, FltMatrix& singularValues, int* rank, double tolerance) {
  singularValues.resize(3, 1);
  std::copy_n(svd.s, 3, singularValues.data());
  if (rank) *rank = SingularValueRank(Diag(singularValues), tolerance);
}

// The motion between sets that are centred at cA and cB.
bool Fit(const VectorArray& a, const Vector& cA, const VectorArray& b, const Vector& cB, Frame& f,
         FltMatrix& singularValues, int& rank, double tolerance) {
  // Unequal sizes and a covariance that is not finite both leave singularValues untouched, which
  // FitFrameMixed uses to recognise a failure.
  rank = 0;
  if (a.cols() != b.cols()) {
    f = Frame();
    return false;
  }
  FltMatrix h;
  // b goes first, because the frame takes the second set of the covariance to the first.
  CrossCovariance(b, cB, a, cA, h);
  return FrameFromCovariance(cB, cA, h, f, singularValues, &rank, tolerance);
}

}  // namespace

void Covariance(const VectorArray& a, const Vector& c, FltMatrix& m) {
  CrossCovariance(a, c, a, c, m);
  // Without columns m stays zero instead of becoming NaN.
  if (a.cols() > 0) m /= a.cols();
}

void CrossCovariance(const VectorArray& p, const Vector& cP, const VectorArray& q, const Vector& cQ, FltMatrix& h) {
  assert(q.cols() >= p.cols());
  double sums[9] = {};
  const double *a = p.data(), *b = q.data(), *ca = cP.data(), *cb = cQ.data();
  for (int k = 0; k < p.cols(); ++k, a += 4, b += 4) {
    // As factors of 1 or 0 these subtract the centre from points only. The sums are stored by
    // column: p = (1, 0, 0) and q = (0, 2, 0) about the origin add 2 to sums[3], which is row 0,
    // column 1.
    const double isPointA = a[3] != 0, isPointB = b[3] != 0;
    for (int j = 0; j < 3; ++j) {
      const double other = b[j] - isPointB * cb[j];
      for (int i = 0; i < 3; ++i) sums[3 * j + i] += (a[i] - isPointA * ca[i]) * other;
    }
  }
  h.resize(3, 3);
  std::copy_n(sums, 9, h.data());
}

bool FrameFromCovariance(const Vector& cP, const Vector& cQ, const FltMatrix& h, Frame& f, FltMatrix& singularValues,
                         int* rank, double tolerance) {
  Svd3 svd;
  Frame result;
  const bool finite = svd.Decompose(h.data());
  if (finite) {
    double r[9];
    svd.NearestRotation(r);
    for (int c = 0; c < 3; ++c) std::copy_n(r + 3 * c, 3, result.data() + 4 * c);
    // The translation of result is still zero here, so the product only rotates cQ. It must be
    // computed before the next line fills the translation in.
    const Vector t = cP - result * cQ;
    std::copy_n(t.data(), 3, result.data() + 12);
    Report(svd, singularValues, rank, tolerance);
  } else if (rank) {
    *rank = 0;
  }
  f = result;
  return finite;
}

void PrincipalAxesFrame(const Vector& c, const FltMatrix& m, Frame& f, FltMatrix& singularValues, int* rank,
                        double tolerance) {
  Svd3 svd;
  svd.Decompose(m.data());
  // The third axis is the cross product of the first two and not the third column of U, so the
  // frame is right-handed even where U is a reflection.
  const Vector x(svd.u[0], svd.u[1], svd.u[2], 0), y(svd.u[3], svd.u[4], svd.u[5], 0);
  f = Frame(x, y, Cross(x, y), c);
  f(3, 3) = c[3];
  Report(svd, singularValues, rank, tolerance);
}

int FitFrame(const VectorArray& a, const VectorArray& b, Frame& f, FltMatrix* singularValues, double tolerance) {
  FltMatrix values;
  int rank;
  if (!Fit(a, Centroid(a), b, Centroid(b), f, values, rank, tolerance)) return 0;
  if (singularValues) *singularValues = values;
  return rank + 3;
}

int FitRotation(const VectorArray& a, const VectorArray& b, Frame& f, FltMatrix* singularValues, double tolerance) {
  // With both centres at the origin the translation comes out as zero.
  const Vector uncentred(0, 0, 0, 1);
  FltMatrix values;
  int rank;
  Fit(a, uncentred, b, uncentred, f, values, rank, tolerance);
  if (singularValues) *singularValues = values;
  return rank;
}

int FitFrameMixed(const VectorArray& a, const VectorArray& b, Frame& f, FltMatrix* singularValues, double tolerance) {
  Vector cA(0, 0, 0, 1), cB(0, 0, 0, 1);
  int points = 0;
  for (int i = 0; i < std::min(a.cols(), b.cols()); ++i) {
    if (a(3, i) != 1) continue;
    cA += Vector(a, i);
    cB += Vector(b, i);
    ++points;
  }
  if (points > 0) {
    // Division leaves w at 1, so the frame later applies to cA as to a point.
    cA /= points;
    cB /= points;
  }

  VectorArray fromA = a, fromB = b;
  for (int i = 0; i < std::min(a.cols(), b.cols()); ++i) {
    if (a(3, i) != 1) continue;
    fromA.setcolumn(i, Vector(a, i) - cA);
    fromB.setcolumn(i, Vector(b, i) - cB);
  }
  FltMatrix values;
  const int rank = FitRotation(fromA, fromB, f, &values, tolerance);
  if (singularValues) *singularValues = values;
  // Still empty when the sizes differ or the covariance was not finite; f is then the identity and
  // gets no translation.
  if (values.numel() == 0) return 0;
  const Vector t = cB - f * cA;
  std::copy_n(t.data(), 3, f.data() + 12);
  return rank + (points > 0 ? 3 : 0);
}

FltArray FitResiduals(const VectorArray& a, const VectorArray& b, const Frame& f) { return Norm(f * a - b); }

}  // namespace math
