#pragma once

#include <iosfwd>
#include <string>

// Reading of the text forms of this library. Whatever a stream does not hold sets its failbit; a stream that is not
// good is left alone, but for LookAhead, FindAhead and skippast, which set its failbit.
namespace math {

// White space here includes the character 26, which ends old text files.
void SkipWhitespace(std::istream& is);
void SkipLine(std::istream& is);
void SkipBlockComment(std::istream& is);                  // after "/*" was read
void SkipWhitespaceAndPercentComments(std::istream& is);  // "%" to the end of the line
void SkipWhitespaceAndBlockComments(std::istream& is);    // "/*" to "*/"
void SkipWhitespaceAndComments(std::istream& is);         // both "//" and "/*"

// A text that is expected in a stream, after any white space and comments. A blank in it stands for any number of
// these.
class StreamToken {
 public:
  StreamToken(const char* text, int caseSensitive = 1) : m_text(text), m_caseSensitive(caseSensitive) {}
  StreamToken(char c) : m_text(1, c) {}

  int setcasesensitive(int flag);  // returns the previous one
  void expect(std::istream& is) const;
  void skippast(std::istream& is) const;  // reads on until the text has been read
  void print(std::ostream& os) const;

 private:
  std::string m_text;
  int m_caseSensitive = 1;
};

std::istream& operator>>(std::istream& is, const StreamToken& token);
std::ostream& operator<<(std::ostream& os, const StreamToken& token);
std::istream& SkipPast(std::istream& is, const StreamToken& token);

// Whether the text comes next, or anywhere later. The stream stays where it is.
bool LookAhead(std::istream& is, const StreamToken& token);
bool FindAhead(std::istream& is, const StreamToken& token);

}  // namespace math
