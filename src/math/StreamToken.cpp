/*
 * Skips white space and comments and matches expected texts in a stream. StreamToken::expect is
 * the core: it consumes what matches and sets failbit at the first difference. skippast retries it
 * from later places, while LookAhead and FindAhead run these two inside Try, which restores the
 * position. Try and skippast need a stream that can seek.
 */
#include "math/StreamToken.h"

#include <istream>
#include <ostream>
#include <utility>

namespace math {
namespace {

constexpr char endOfTextFile = 26;

// In the "C" locale, whatever the user's is.
bool IsSpace(int c) { return c == ' ' || (c >= '\t' && c <= '\r') || c == endOfTextFile; }
int ToUpper(int c) { return c >= 'a' && c <= 'z' ? c - 'a' + 'A' : c; }

// Runs `read` and puts the stream back to where and how it was.
template <typename Read>
bool Try(std::istream& is, Read read) {
  if (!is.good()) {
    is.setstate(std::ios::failbit);
    return false;
  }
  const auto position = is.tellg();
  read();
  // Taken before clear() wipes the answer; clear() in turn must come before seekg, which does
  // nothing on a failed stream.
  const bool found = !is.fail();
  is.clear();
  is.seekg(position);
  return found;
}

void SkipComments(std::istream& is, bool lineComments) {
  for (SkipWhitespace(is); is.good() && is.peek() == '/'; SkipWhitespace(is)) {
    is.get();
    if (is.peek() == '*') {
      is.get();
      SkipBlockComment(is);
    } else if (lineComments && is.peek() == '/') {
      SkipLine(is);
    } else {
      return;
    }
  }
}

}  // namespace

void SkipWhitespace(std::istream& is) {
  while (is.good() && IsSpace(is.peek())) is.get();
}

// The peek notices the end of the text before get() would set failbit there, so a last line
// without a newline leaves eofbit only.
void SkipLine(std::istream& is) {
  while (is.good() && is.peek() != std::istream::traits_type::eof() && is.get() != '\n') continue;
}

void SkipBlockComment(std::istream& is) {
  for (int last = 0; is.good();) {
    const int c = is.get();
    if (last == '*' && c == '/') return;
    last = c;
  }
}

void SkipWhitespaceAndPercentComments(std::istream& is) {
  for (SkipWhitespace(is); is.good() && is.peek() == '%'; SkipWhitespace(is)) SkipLine(is);
}

void SkipWhitespaceAndBlockComments(std::istream& is) { SkipComments(is, false); }
void SkipWhitespaceAndComments(std::istream& is) { SkipComments(is, true); }

int StreamToken::setcasesensitive(int flag) { return std::exchange(m_caseSensitive, flag); }

void StreamToken::expect(std::istream& is) const {
  if (!is.good()) return;
  SkipWhitespaceAndComments(is);
  for (const char c : m_text) {
    if (IsSpace(c)) {
      SkipWhitespaceAndComments(is);
      continue;
    }
    // get() returns 0 to 255 for a character, while a plain char may be negative.
    const int expected = static_cast<unsigned char>(c);
    const int next = is.get();
    if (next != expected && (m_caseSensitive || ToUpper(next) != ToUpper(expected))) {
      is.setstate(std::ios::failbit);
      return;
    }
  }
}

void StreamToken::skippast(std::istream& is) const {
  for (SkipWhitespaceAndComments(is); is.good(); SkipWhitespaceAndComments(is)) {
    const auto start = is.tellg();
    expect(is);
    if (!is.fail()) return;
    is.clear();
    // Goes back and then on by one character, since a match may begin inside the failed one: "ab"
    // in "aab" is found at the second a.
    is.seekg(start);
    is.get();
  }
  is.setstate(std::ios::failbit);
}

void StreamToken::print(std::ostream& os) const { os << m_text; }

std::istream& operator>>(std::istream& is, const StreamToken& token) {
  token.expect(is);
  return is;
}

std::ostream& operator<<(std::ostream& os, const StreamToken& token) {
  token.print(os);
  return os;
}

std::istream& SkipPast(std::istream& is, const StreamToken& token) {
  if (is.good()) token.skippast(is);
  return is;
}

bool LookAhead(std::istream& is, const StreamToken& token) {
  return Try(is, [&] { token.expect(is); });
}

// Without a match this reads to the end of the stream before going back.
bool FindAhead(std::istream& is, const StreamToken& token) {
  return Try(is, [&] { token.skippast(is); });
}

}  // namespace math
