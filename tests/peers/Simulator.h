#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the programs have in common that play a peer for a person.
namespace peers {

using Arguments = std::vector<std::string_view>;

void PrintLine(const std::string& line);  // at once, also into a pipe

// For arguments that are not understood. Answers the program's exit code, which is 0 when they ask for this text.
int ShowUsage(const Arguments& arguments, const char* usage);

// Of "OPTION N" as the only arguments; without any, one.
std::optional<int> ReadCount(const Arguments& arguments, std::string_view option, int least, int most);

// `play` sets the peers going, on threads of their own, and then waits for Ctrl+C or its kin. It throws when a port
// cannot be had. Answers the program's exit code.
int Simulate(const char* program, const std::function<void()>& play);
void WaitForEnd();

}  // namespace peers
