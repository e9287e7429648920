/*
 * Reads and writes the small parts of calibration texts: single characters, identifiers, names and
 * quoted strings. Demand builds on Take and fails the stream where Take merely answers false, so
 * callers can chain reads and check once.
 */
#include "ostra/calibration/TextTokens.h"

#include <istream>

#include "math/StreamToken.h"

namespace calibration {
namespace {

constexpr std::size_t longestIdentifier = 79;

bool IsLetter(int c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; }
bool IsLetterOrDigit(int c) { return IsLetter(c) || (c >= '0' && c <= '9'); }

std::string ReadWhile(std::istream& is, std::size_t longest, auto belongs) {
  std::string word;
  while (word.size() < longest && is.good() && is.peek() != std::istream::traits_type::eof() && belongs(is.peek()))
    word += static_cast<char>(is.get());
  return word;
}

}  // namespace

// Looking ahead first leaves a different character in the stream for the next attempt.
bool Take(std::istream& is, char token) { return math::LookAhead(is, token) && is >> math::StreamToken(token); }

bool Demand(std::istream& is, char token) {
  if (!Take(is, token)) is.setstate(std::ios::failbit);
  return !is.fail();
}

std::string ReadClassIdentifier(std::istream& is) {
  math::SkipWhitespaceAndComments(is);
  return ReadWhile(is, longestIdentifier, IsLetterOrDigit);
}

bool ReadName(std::istream& is, std::string& name) {
  math::SkipWhitespaceAndComments(is);
  // On a failed stream ReadWhile takes nothing, so the name becomes empty.
  if (!IsLetter(is.peek())) is.setstate(std::ios::failbit);
  name = ReadWhile(is, std::string::npos, [](int c) { return IsLetterOrDigit(c) || c == '.'; });
  return !is.fail();
}

bool ReadQuoted(std::istream& is, std::string& text, std::size_t longest) {
  if (!Demand(is, '"')) return false;
  text = ReadWhile(is, longest, [](int c) { return c != '"'; });
  // A text longer than the limit fails here, because ReadWhile stopped before its closing quote.
  return Demand(is, '"');
}

void WriteQuoted(std::ostream& os, const std::string& text) { os << '"' << text << '"'; }

}  // namespace calibration
