/*
 * Derives ranks, inverses and least-squares solutions from the singular values of a matrix.
 * Decomposition runs the core on a matrix that is at least as tall as wide, sorts the values and
 * swaps the factors back for a wide input. Truncate then sets small values to exactly zero, and
 * Divided leaves those out, which keeps rounding errors from being blown up by a tiny divisor.
 * Truncation therefore has to come before back substitution. The SingularValue functions work
 * instead on the diagonal matrix s that Svd delivers.
 */
#include "math/Decompositions.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "math/Elements.h"
#include "math/FltArray.h"
#include "math/Numeric.h"

namespace math {
namespace {

// Multiplied by the largest singular value and a number of rows: 5 as the largest value with 4
// rows gives a tolerance of 2e-9.
constexpr double relativeTolerance = 1e-10;

// a = u diag(w) v^T with as many values as a has rows or columns, whichever are fewer.
struct Decomposition {
  // The core needs at least as many rows as columns.
  explicit Decomposition(const FltMatrix& a)
      : u(a.rows() < a.cols() ? Transpose(a) : a), v(u.cols(), u.cols()), w(u.cols()) {
    converged = svd_decomposition(u, w.data(), v);
    svd_sort(u, w.data(), v);
    // The transpose was decomposed, and transposing u diag(w) v^T exchanges the two factors.
    if (a.rows() < a.cols()) swap(u, v);
  }

  int Truncate(double tolerance) {
    int rank;
    // The taller factor has one column for each value, and its rows are the larger dimension of a.
    // For a 3 x 5 matrix that is v, 5 x 3: three values, default tolerance scaled by 5.
    svd_truncate(u.rows() < v.rows() ? v : u, w.data(), rank, tolerance);
    return rank;
  }

  // u has to be declared before v and w, because their initializers read its column count.
  FltMatrix u, v;
  FltArray w;
  bool converged;
};

// Adds columns until there are as many as rows, each of length 1 and orthogonal to all before it.
void Complete(FltMatrix& q) {
  const int n = q.rows(), given = q.cols();
  if (given == n) return;
  FltMatrix all = Zeros(n, n);
  all.setsubmatrix(0, 0, q);
  FltArray spanned(n);  // how much of each axis the columns cover, squared
  for (int r = 0; r < n; ++r) spanned[r] = Square(all.submatrix(r, r, 0, given - 1).norm());

  for (int c = given; c < n; ++c) {
    int axis;
    // The c columns so far cover c in total over n axes, so the least covered axis has at most
    // c/n. At least 1/n of its squared length therefore survives the projection, and the division
    // by length below stays well away from zero.
    spanned.min(axis);
    all(axis, c) = 1;
    // A view into the matrix: AddScaled changes column c itself.
    const auto x = elements::Column(all, c);
    for (int pass = 0; pass < 2; ++pass) {  // the second removes what rounding left
      for (int j = 0; j < c; ++j) {
        const auto before = elements::Column(all, j);
        elements::AddScaled(-elements::Dot(before, x), before, x);
      }
    }
    const double length = std::sqrt(elements::Dot(x, x));
    for (int r = 0; r < n; ++r) {
      all(r, c) /= length;
      spanned[r] += Square(all(r, c));
    }
  }
  q = std::move(all);
}

// diag(1/w) m, where a zero in w contributes nothing.
FltMatrix Divided(FltMatrix m, const double* w) {
  // The test for exactly zero relies on truncation having cleared the small values.
  for (int c = 0; c < m.cols(); ++c)
    for (int r = 0; r < m.rows(); ++r) m(r, c) = w[r] == 0 ? 0 : m(r, c) / w[r];
  return m;
}

}  // namespace

bool Svd(const FltMatrix& a, FltMatrix& u, FltMatrix& s, FltMatrix& v, bool full) {
  Decomposition parts(a);
  u = std::move(parts.u);
  v = std::move(parts.v);
  if (full) Complete(u);
  // Only a wide matrix needs this; otherwise v is square already. A 3 x 5 matrix gets v as 5 x 5
  // and s as 3 x 5, while a 5 x 3 one has s as 3 x 3, or 5 x 3 when full.
  Complete(v);
  s.zeros(u.cols(), v.cols());
  for (int i = 0; i < parts.w.numel(); ++i) s(i, i) = parts.w[i];
  return parts.converged;
}

int rank(const FltMatrix& a, double tolerance) {
  Decomposition parts(a);
  return parts.converged ? parts.Truncate(tolerance) : 0;
}

double svd_tolerance(const FltMatrix& a, const double* w) {
  double largest = 0;
  // Searches all values, since w may come straight from the core, unsorted.
  for (int i = 0; i < a.cols(); ++i) largest = std::max(largest, w[i]);
  return largest * a.rows() * relativeTolerance;
}

double SingularValueTolerance(const FltMatrix& s) {
  return s.numel() == 0 ? 0 : s.rows() * s(0, 0) * relativeTolerance;
}

int SingularValueRank(const FltMatrix& s, double tolerance) {
  if (tolerance == 0) tolerance = SingularValueTolerance(s);
  // Counting stops at the first value not above the tolerance, which is right only for a
  // descending diagonal.
  int count = 0;
  while (count < std::min(s.rows(), s.cols()) && s(count, count) > tolerance) ++count;
  return count;
}

void svd_truncate(const FltMatrix& a, double* w, int& rank, double tolerance) {
  if (tolerance == 0) tolerance = svd_tolerance(a, w);
  rank = 0;
  for (int i = 0; i < a.cols(); ++i) {
    if (w[i] > tolerance)
      ++rank;
    else
      w[i] = 0;
  }
}

FltMatrix InvertSingularValues(const FltMatrix& s, int& rank, double tolerance) {
  const int count = std::min(s.rows(), s.cols());
  if (tolerance == 0) {
    // The largest value is searched for, so the diagonal may be in any order here.
    for (int i = 0; i < count; ++i) tolerance = std::max(tolerance, s(i, i));
    tolerance *= s.rows() * relativeTolerance;
  }
  FltMatrix inverse = s;
  rank = 0;
  for (int i = 0; i < count; ++i) {
    const bool counts = s(i, i) > tolerance;
    inverse(i, i) = counts ? 1 / s(i, i) : 0;
    rank += counts;
  }
  // The inverse of an m x n diagonal matrix is n x m; for a square one, transposing would change
  // nothing.
  return s.rows() == s.cols() ? inverse : Transpose(inverse);
}

FltMatrix InvertSingularValues(const FltMatrix& s, double tolerance) {
  int ignored;
  return InvertSingularValues(s, ignored, tolerance);
}

FltMatrix PseudoInverse(const FltMatrix& a, int& rank, double tolerance) {
  Decomposition parts(a);
  // After sorting, w[0] is the largest value; an empty matrix has none to read. The scale is the
  // rows of a, even where a is wide.
  if (tolerance == 0 && a.numel() > 0) tolerance = parts.w[0] * a.rows() * relativeTolerance;
  rank = parts.Truncate(tolerance);
  return parts.v * Divided(Transpose(parts.u), parts.w.data());
}

FltMatrix PseudoInverse(const FltMatrix& a, double tolerance) {
  int ignored;
  return PseudoInverse(a, ignored, tolerance);
}

void svd_backsubstitute(const FltMatrix& u, const double* w, const FltMatrix& v, const FltMatrix& b, FltMatrix& x) {
  x = v * Divided(Transpose(u) * b, w);
}

void svd_backsubstitute_right(const FltMatrix& b, const FltMatrix& u, const double* w, const FltMatrix& v,
                              FltMatrix& x) {
  // Transposing x a = b gives a^T x^T = b^T, and a^T has u and v in exchanged roles.
  svd_backsubstitute(v, w, u, Transpose(b), x);
  x.transpose();
}

bool LeftDivide(const FltMatrix& a, const FltMatrix& b, FltMatrix& x, double tolerance) {
  Decomposition parts(a);
  parts.Truncate(tolerance);
  svd_backsubstitute(parts.u, parts.w.data(), parts.v, b, x);
  return parts.converged;
}

bool RightDivide(const FltMatrix& b, const FltMatrix& a, FltMatrix& x, double tolerance) {
  Decomposition parts(a);
  // Leaves x untouched on failure, whereas LeftDivide fills it in any case and only its return
  // value tells.
  if (!parts.converged) return false;
  parts.Truncate(tolerance);
  svd_backsubstitute_right(b, parts.u, parts.w.data(), parts.v, x);
  return true;
}

FltMatrix& FltMatrix::mrdivide(const FltMatrix& b, const FltMatrix& a) {
  // A separate result lets b or a be this matrix, as in operator/=.
  FltMatrix x;
  RightDivide(b, a, x, 0);
  return *this = std::move(x);
}

FltMatrix& FltMatrix::mldivide(const FltMatrix& a, const FltMatrix& b) {
  // Solves x^T a^T = b^T and transposes the answer in place.
  return mrdivide(Transpose(b), Transpose(a)).transpose();
}

FltMatrix& FltMatrix::operator/=(const FltMatrix& a) { return mrdivide(*this, a); }

FltMatrix FltMatrix::solve(const FltMatrix& b) const {
  FltMatrix x;
  LeftDivide(*this, b, x, 0);
  return x;
}

// A single row or column has one singular value, its length, so no decomposition is needed.
double Norm2(const FltMatrix& a) { return a.rows() <= 1 || a.cols() <= 1 ? a.norm() : Decomposition(a).w[0]; }

double Det2(const FltMatrix& a) { return a(0, 0) * a(1, 1) - a(0, 1) * a(1, 0); }

double Det3(const FltMatrix& a) {
  return a(0, 1) * a(1, 2) * a(2, 0) + a(0, 0) * a(1, 1) * a(2, 2) + a(0, 2) * a(1, 0) * a(2, 1) -
         a(2, 0) * a(1, 1) * a(0, 2) - a(2, 1) * a(1, 2) * a(0, 0) - a(2, 2) * a(0, 1) * a(1, 0);
}

}  // namespace math
