#pragma once

#include "math/FltMatrix.h"

// Everything here rests on one singular value decomposition, a = u diag(w) v^T. Where a tolerance is asked for, 0
// stands for the default one; singular values that are not above it count as zero.
namespace math {

// The core: a (m x n, m >= n) becomes u; w has room for n values, which come unsorted; v is n x n. False when it does
// not converge or a is not finite: then u, w and v are unusable.
bool svd_decomposition(FltMatrix& a, double* w, FltMatrix& v);
void svd_sort(FltMatrix& u, double* w, FltMatrix& v);  // descending

// a = u s v^T with the singular values descending on the diagonal of s. A tall a gets a square u only when full is set.
bool Svd(const FltMatrix& a, FltMatrix& u, FltMatrix& s, FltMatrix& v, bool full);

int rank(const FltMatrix& a, double tolerance);
double svd_tolerance(const FltMatrix& a, const double* w);
double SingularValueTolerance(const FltMatrix& s);
int SingularValueRank(const FltMatrix& s, double tolerance);
void svd_truncate(const FltMatrix& a, double* w, int& rank, double tolerance);

FltMatrix InvertSingularValues(const FltMatrix& s, int& rank, double tolerance);
FltMatrix InvertSingularValues(const FltMatrix& s, double tolerance);
FltMatrix PseudoInverse(const FltMatrix& a, int& rank, double tolerance);
FltMatrix PseudoInverse(const FltMatrix& a, double tolerance);

// x = v diag(1/w) u^T b and x = b v diag(1/w) u^T, where a zero in w contributes nothing.
void svd_backsubstitute(const FltMatrix& u, const double* w, const FltMatrix& v, const FltMatrix& b, FltMatrix& x);
void svd_backsubstitute_right(const FltMatrix& b, const FltMatrix& u, const double* w, const FltMatrix& v,
                              FltMatrix& x);

// The least-squares (of many, the shortest) solution of a x = b, and of x a = b.
bool LeftDivide(const FltMatrix& a, const FltMatrix& b, FltMatrix& x, double tolerance);
bool RightDivide(const FltMatrix& b, const FltMatrix& a, FltMatrix& x, double tolerance);

double Norm2(const FltMatrix& a);  // the largest singular value
double Det2(const FltMatrix& a);   // of the upper left 2 x 2 block
double Det3(const FltMatrix& a);   // of the upper left 3 x 3 block

}  // namespace math
