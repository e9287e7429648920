#pragma once

#include <iosfwd>
#include <string>

// The words of calibration texts. White space and comments may stand before each.
namespace calibration {

bool Take(std::istream& is, char token);    // if it comes next
bool Demand(std::istream& is, char token);  // else the stream fails, and stays where it is

std::string ReadClassIdentifier(std::istream& is);   // letters, digits and "_"; perhaps none
bool ReadName(std::istream& is, std::string& name);  // a letter or "_", then also digits and "."
bool ReadQuoted(std::istream& is, std::string& text, std::size_t longest = std::string::npos);
void WriteQuoted(std::ostream& os, const std::string& text);

}  // namespace calibration
