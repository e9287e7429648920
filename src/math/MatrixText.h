#pragma once

#include <charconv>
#include <cstddef>
#include <istream>
#include <locale>
#include <ostream>
#include <string>
#include <string_view>
#include <vector>

#include "math/StreamToken.h"

// The bracket form "[1, 2; 3, 4]" of any matrix.
namespace math {

// The older programs also write to standard error what is wrong with a text.
inline bool reportsFormatErrors = false;
bool FailFormat(std::istream& is, const char* reason);  // sets failbit and answers false

// Reads the longest word that could be a number, and takes it only as a whole. Unlike the stream's own reading this
// knows NaN and infinity, and no locale.
template <typename Number>
bool ReadNumber(std::istream& is, std::string& word, Number& number) {
  SkipWhitespaceAndComments(is);
  if (!is.good()) return false;
  word.clear();
  auto& buffer = *is.rdbuf();
  const auto isPart = [](int c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '.' || c == '+' ||
           c == '-';
  };
  for (int c = buffer.sgetc(); isPart(c); c = buffer.snextc()) word += static_cast<char>(c);

  std::string_view digits = word;
  if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
  const auto result = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  const bool isNumber = result.ec == std::errc() && result.ptr == digits.data() + digits.size();
  if (!isNumber) is.setstate(std::ios::failbit);
  return isNumber;
}

// The numbers of a matrix in the order of the text: row by row.
template <typename Number>
struct MatrixText {
  int rows = 0;
  int cols = 0;
  bool isTransposed = false;  // by a "'" after the closing bracket
  std::vector<Number> numbers;

  // On an error sets failbit, and holds the complete rows before it. `limit` tells how many numbers a matrix may have,
  // given its columns (0 in the first row).
  template <typename Limit>
  bool Read(std::istream& is, Limit limit) {
    is >> StreamToken('[');
    SkipWhitespaceAndComments(is);
    if (is.peek() == ']') return static_cast<bool>(is.ignore());

    std::string word;
    Number number{};
    for (int inRow = 1;; ++inRow) {
      if (!ReadNumber(is, word, number)) return FailFormat(is, "Floating point number expected");
      if (numbers.size() >= limit(cols)) return FailFormat(is, "FltMatrix capacity exceeded");
      numbers.push_back(number);
      SkipWhitespaceAndComments(is);
      const int separator = is.get();
      if (separator == ',' && inRow != cols) continue;
      if (inRow < cols) return FailFormat(is, "',' expected");
      if (separator != ';' && separator != ']') {
        return FailFormat(is, cols == 0 ? ", or ; or ] expected" : "; or ] expected");
      }
      cols = inRow;
      ++rows;
      if (separator == ']') return ReadTransposition(is);
      inRow = 0;
    }
  }

  template <typename Matrix>
  void CopyTo(Matrix& m) const {
    m.resize(isTransposed ? cols : rows, isTransposed ? rows : cols);
    auto number = numbers.begin();
    for (int r = 0; r < rows; ++r)
      for (int c = 0; c < cols; ++c) (isTransposed ? m(c, r) : m(r, c)) = *number++;
  }

 private:
  bool ReadTransposition(std::istream& is) {
    SkipWhitespaceAndComments(is);
    if (is.eof())
      is.clear();
    else if (is.peek() == '\'')
      isTransposed = static_cast<bool>(is.ignore());
    return true;
  }
};

// Where rows would make lines that are too long, and columns would not, the text holds the columns and ends with "]'".
template <typename Matrix>
void PrintMatrix(std::ostream& os, const Matrix& m, std::string_view separator) {
  const auto width = os.width(0);
  const std::locale locale = os.imbue(std::locale::classic());
  const bool byRows = m.cols() * (width + 1) < 78 || m.rows() * (width + 1) > 77 || m.numel() == 0;
  const int lines = byRows ? m.rows() : m.cols();
  const int inLine = byRows ? m.cols() : m.rows();
  os << '[';
  for (int line = 0; line < lines && inLine > 0; ++line) {
    if (line > 0) os << ";\n ";
    for (int i = 0; i < inLine; ++i) {
      if (i > 0) os << separator;
      os.width(width);
      os << (byRows ? m(line, i) : m(i, line));
    }
  }
  os << (byRows ? "]" : "]'");
  os.imbue(locale);
}

}  // namespace math
