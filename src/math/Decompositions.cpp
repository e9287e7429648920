#include "math/Decompositions.h"

#include <algorithm>
#include <utility>

#include "math/FltArray.h"
#include "math/Numeric.h"

namespace math {
namespace {

constexpr double relativeTolerance = 1e-10;

// The core needs at least as many rows as columns: rows of zeros fill up.
FltMatrix Padded(const FltMatrix& a) {
  if (a.rows() >= a.cols()) return a;
  FltMatrix padded = Zeros(a.cols(), a.cols());
  padded.setsubmatrix(0, 0, a);
  return padded;
}

struct Decomposition {
  explicit Decomposition(const FltMatrix& a) : rows(a.rows()), u(Padded(a)), v(a.cols(), a.cols()), w(a.cols()) {
    converged = svd_decomposition(u, w.data(), v);
    svd_sort(u, w.data(), v);
  }

  // Zeroes the values that do not count, and takes the padding off.
  int Truncate(double tolerance) {
    int rank;
    svd_truncate(u, w.data(), rank, tolerance);
    if (rows < u.rows()) u = u.submatrix(0, rows - 1, 0, u.cols() - 1);
    return rank;
  }

  int rows;
  FltMatrix u, v;
  FltArray w;
  bool converged;
};

// The taller of a and its transpose: the same singular values, and the least work.
FltMatrix Tall(const FltMatrix& a) { return a.rows() < a.cols() ? Transpose(a) : a; }

}  // namespace

bool Svd(const FltMatrix& a, FltMatrix& u, FltMatrix& s, FltMatrix& v, bool full) {
  if (full && a.rows() > a.cols()) {
    const bool converged = Svd(Transpose(a), v, s, u, full);
    s.transpose();
    return converged;
  }
  Decomposition parts(a);
  const int rows = std::min(a.rows(), a.cols());  // when a is tall, s is n x n
  s.zeros(rows, a.cols());
  for (int i = 0; i < rows; ++i) s(i, i) = parts.w[i];
  u = a.rows() < a.cols() ? parts.u.submatrix(0, rows - 1, 0, rows - 1) : std::move(parts.u);
  v = std::move(parts.v);
  return parts.converged;
}

int rank(const FltMatrix& a, double tolerance) {
  Decomposition parts(a);
  return parts.converged ? parts.Truncate(tolerance) : 0;
}

double svd_tolerance(const FltMatrix& a, const double* w) {
  double largest = 0;
  for (int i = 0; i < a.cols(); ++i) largest = std::max(largest, w[i]);
  return largest * a.rows() * relativeTolerance;
}

double SingularValueTolerance(const FltMatrix& s) {
  return s.numel() == 0 ? 0 : s.rows() * s(0, 0) * relativeTolerance;
}

int SingularValueRank(const FltMatrix& s, double tolerance) {
  if (tolerance == 0) tolerance = SingularValueTolerance(s);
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
  return s.rows() == s.cols() ? inverse : Transpose(inverse);
}

FltMatrix InvertSingularValues(const FltMatrix& s, double tolerance) {
  int ignored;
  return InvertSingularValues(s, ignored, tolerance);
}

FltMatrix PseudoInverse(const FltMatrix& a, int& rank, double tolerance) {
  FltMatrix u, s, v;
  Svd(Tall(a), u, s, v, false);
  if (a.rows() < a.cols()) swap(u, v);
  if (tolerance == 0 && s.numel() > 0) tolerance = s(0, 0) * a.rows() * relativeTolerance;
  return v * InvertSingularValues(s, rank, tolerance) * Transpose(u);
}

FltMatrix PseudoInverse(const FltMatrix& a, double tolerance) {
  int ignored;
  return PseudoInverse(a, ignored, tolerance);
}

void svd_backsubstitute(const FltMatrix& u, const double* w, const FltMatrix& v, const FltMatrix& b, FltMatrix& x) {
  FltMatrix t = Transpose(u) * b;
  for (int c = 0; c < t.cols(); ++c)
    for (int r = 0; r < t.rows(); ++r) t(r, c) = w[r] == 0 ? 0 : t(r, c) / w[r];
  x = v * t;
}

void svd_backsubstitute_right(const FltMatrix& b, const FltMatrix& u, const double* w, const FltMatrix& v,
                              FltMatrix& x) {
  FltMatrix t = b * v;
  for (int c = 0; c < t.cols(); ++c)
    for (int r = 0; r < t.rows(); ++r) t(r, c) = w[c] == 0 ? 0 : t(r, c) / w[c];
  x = t * Transpose(u);
}

bool LeftDivide(const FltMatrix& a, const FltMatrix& b, FltMatrix& x, double tolerance) {
  Decomposition parts(a);
  parts.Truncate(tolerance);
  svd_backsubstitute(parts.u, parts.w.data(), parts.v, b, x);
  return parts.converged;
}

bool RightDivide(const FltMatrix& b, const FltMatrix& a, FltMatrix& x, double tolerance) {
  Decomposition parts(a);
  if (!parts.converged) return false;
  parts.Truncate(tolerance);
  svd_backsubstitute_right(b, parts.u, parts.w.data(), parts.v, x);
  return true;
}

FltMatrix& FltMatrix::mrdivide(const FltMatrix& b, const FltMatrix& a) {
  FltMatrix x;
  RightDivide(b, a, x, 0);
  return *this = std::move(x);
}

FltMatrix& FltMatrix::mldivide(const FltMatrix& a, const FltMatrix& b) {
  return mrdivide(Transpose(b), Transpose(a)).transpose();
}

FltMatrix& FltMatrix::operator/=(const FltMatrix& a) { return mrdivide(*this, a); }

FltMatrix FltMatrix::solve(const FltMatrix& b) const {
  FltMatrix x;
  LeftDivide(*this, b, x, 0);
  return x;
}

double Norm2(const FltMatrix& a) {
  if (a.rows() <= 1 || a.cols() <= 1) return a.norm();
  FltMatrix u, s, v;
  Svd(Tall(a), u, s, v, false);
  return s(0, 0);
}

double Det2(const FltMatrix& a) { return a(0, 0) * a(1, 1) - a(0, 1) * a(1, 0); }

double Det3(const FltMatrix& a) {
  return a(0, 1) * a(1, 2) * a(2, 0) + a(0, 0) * a(1, 1) * a(2, 2) + a(0, 2) * a(1, 0) * a(2, 1) -
         a(2, 0) * a(1, 1) * a(0, 2) - a(2, 1) * a(1, 2) * a(0, 0) - a(2, 2) * a(0, 1) * a(1, 0);
}

}  // namespace math
