/*
 * Reads and writes FltMatrix and IntMatrix as text. Numbers from a stream are first gathered in a
 * MatrixText, and CopyTo then gives the matrix its size and elements. The stream operators drop
 * the bool that read returns, so their callers learn of a failure from the stream's state.
 * IntMatrix also has load and save, for a form that states rows and columns before the numbers.
 */
#include "math/MatrixText.h"

#include <algorithm>
#include <climits>
#include <iostream>

#include "math/FltMatrix.h"
#include "math/IntMatrix.h"

namespace math {
namespace {

// The largest matrices that other programs read from the same files.
std::size_t FloatingLimit(int cols) {
  if (cols == 0) return 128 * ((1 << 13) - 1);
  // Three columns give 128 / 3 + 1 = 43, so 43 * 16383 = 704469 rows or 2113407 numbers. Above 128
  // columns the quotient is 0 and the + 1 leaves 16383 rows.
  const auto rows = static_cast<std::size_t>(128 / cols + 1) * ((1 << 14) - 1);
  return std::min<std::size_t>(rows * static_cast<std::size_t>(cols), INT_MAX);
}

std::size_t IntegerLimit(int) { return 10'000'000; }

// The size is only a claim: memory is taken for the numbers that are there.
bool ReadSized(std::istream& is, MatrixText<std::int32_t>& text) {
  std::string word;
  is >> StreamToken('[');
  if (!ReadNumber(is, word, text.rows) || !ReadNumber(is, word, text.cols)) return false;
  // A 32-bit product could overflow before it is compared with INT_MAX.
  const auto count = std::int64_t{text.rows} * text.cols;
  if (text.rows < 0 || text.cols < 0 || count > INT_MAX) {
    is.setstate(std::ios::failbit);
    return false;
  }
  for (std::int32_t number = 0; std::ssize(text.numbers) < count; text.numbers.push_back(number))
    if (!ReadNumber(is, word, number)) return false;
  is >> StreamToken(']');
  return is.good();
}

}  // namespace

bool FailFormat(std::istream& is, const char* reason) {
  if (reportsFormatErrors) std::cerr << reason << '\n';
  is.setstate(std::ios::failbit);
  return false;
}

bool FltMatrix::read(std::istream& is) {
  if (!is.good()) return false;
  MatrixText<double> text;
  const bool isComplete = text.Read(is, FloatingLimit);
  // An error keeps the rows completed before it: "[1, 2; 3, x]" leaves 1 x 2.
  if (is.bad())
    zeros(0, 0);
  else
    text.CopyTo(*this);
  return isComplete;
}

void FltMatrix::print(std::ostream& os) const { PrintMatrix(os, *this, ", "); }

std::istream& operator>>(std::istream& is, FltMatrix& m) {
  m.read(is);
  return is;
}

std::ostream& operator<<(std::ostream& os, const FltMatrix& m) {
  m.print(os);
  return os;
}

bool IntMatrix::read(std::istream& is) {
  if (!is.good()) return false;
  clear();
  MatrixText<std::int32_t> text;
  // Only a complete text reaches CopyTo; the rows before an error are dropped.
  if (!text.Read(is, IntegerLimit)) return false;
  text.CopyTo(*this);
  return true;
}

void IntMatrix::print(std::ostream& os) const { PrintMatrix(os, *this, ","); }

bool IntMatrix::load(std::istream& is) {
  clear();
  MatrixText<std::int32_t> text;
  if (!ReadSized(is, text)) return false;
  text.CopyTo(*this);
  return true;
}

bool IntMatrix::save(std::ostream& os) const {
  // Digit grouping, such as 1,000, would stop ReadNumber in load.
  const std::locale locale = os.imbue(std::locale::classic());
  os << '[' << m_rows << ' ' << m_cols << " \n";
  for (int r = 0; r < m_rows; ++r)
    for (int c = 0; c < m_cols; ++c) os << (*this)(r, c) << '\n';
  os << ']';
  os.imbue(locale);
  return os.good();
}

std::istream& operator>>(std::istream& is, IntMatrix& m) {
  m.read(is);
  return is;
}

std::ostream& operator<<(std::ostream& os, const IntMatrix& m) {
  m.print(os);
  return os;
}

}  // namespace math
