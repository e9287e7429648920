/*
 * Offers the in-place methods of the matrix class in a form that fits into expressions. Those
 * methods hand back a reference to the matrix they worked on, so std::move is needed to pass its
 * elements on to the result instead of copying them. Operands taken by reference are left as they
 * are, and the work is then done on a fresh matrix or by the shared element templates.
 */
#include <utility>

#include "math/Elements.h"
#include "math/FltMatrix.h"

// The functions that return a new matrix. What they take by value, they work on in place.
namespace math {

// The temporary lives until the end of the full expression, by which time the result has taken
// over its elements.
FltMatrix Zeros(int rows, int cols) { return std::move(FltMatrix().zeros(rows, cols)); }
FltMatrix Ones(int rows, int cols) { return std::move(FltMatrix().ones(rows, cols)); }
FltMatrix Eye(int rows, int cols) { return std::move(FltMatrix().eye(rows, cols)); }
FltMatrix Randn(int rows, int cols) { return std::move(FltMatrix().randn(rows, cols)); }

FltMatrix Abs(FltMatrix m) { return std::move(m.abs()); }
FltMatrix Floor(FltMatrix m) { return std::move(m.floor()); }
FltMatrix Ceil(FltMatrix m) { return std::move(m.ceil()); }
FltMatrix Round(FltMatrix m) { return std::move(m.round()); }
FltMatrix Square(FltMatrix m) { return std::move(m.square()); }
FltMatrix Sqrt(FltMatrix m) { return std::move(m.sqrt()); }
// a is a matrix of its own here, so the call may name the same matrix twice.
FltMatrix Times(FltMatrix a, const FltMatrix& b) { return std::move(a.times(b)); }
FltMatrix RDivide(FltMatrix a, const FltMatrix& b) { return std::move(a.rdivide(b)); }

// A parameter that is returned by name is moved without being told to.
FltMatrix operator+(FltMatrix m) { return m; }
FltMatrix operator-(FltMatrix m) { return std::move(m.negate()); }
FltMatrix operator+(FltMatrix a, const FltMatrix& b) { return std::move(a += b); }
FltMatrix operator-(FltMatrix a, const FltMatrix& b) { return std::move(a -= b); }
FltMatrix operator*(FltMatrix m, double x) { return std::move(m *= x); }
FltMatrix operator*(double x, FltMatrix m) { return std::move(m *= x); }
// Divides once and multiplies by the reciprocal, so the last digit can differ from a true
// division. With x = 0 the factor is infinite, and elements that are 0 become NaN.
FltMatrix operator/(FltMatrix m, double x) { return std::move(m *= 1 / x); }
// An element of a product needs a whole row and column, so neither operand can be overwritten on
// the way.
FltMatrix operator*(const FltMatrix& a, const FltMatrix& b) { return elements::Product(a, b); }
FltMatrix operator/(const FltMatrix& b, const FltMatrix& a) { return std::move(FltMatrix().mrdivide(b, a)); }

FltMatrix Transpose(const FltMatrix& m) { return elements::Transposed(m); }
FltMatrix Diag(const FltMatrix& m) { return elements::Diagonal(m); }
FltMatrix ColSum(const FltMatrix& m) { return std::move(FltMatrix().colsum(m)); }
FltMatrix ColMax(const FltMatrix& m) { return std::move(FltMatrix().colmax(m)); }
FltMatrix ColMin(const FltMatrix& m) { return std::move(FltMatrix().colmin(m)); }
FltMatrix ColAbsMax(const FltMatrix& m) { return std::move(FltMatrix().colabsmax(m)); }
FltMatrix ColMean(const FltMatrix& m) { return std::move(FltMatrix().colmean(m)); }
FltMatrix ColStd(const FltMatrix& m) { return std::move(FltMatrix().colstd(m)); }
FltMatrix ColRms(const FltMatrix& m) { return std::move(FltMatrix().colrms(m)); }

}  // namespace math
