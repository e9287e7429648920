#include "peers/Simulator.h"

#include <charconv>
#include <csignal>
#include <iostream>

namespace peers {
namespace {

sigset_t Endings() {
  sigset_t endings;
  sigemptyset(&endings);
  for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&endings, signal);
  return endings;
}

}  // namespace

void PrintLine(const std::string& line) { std::cout << line + '\n' << std::flush; }

int ShowUsage(const Arguments& arguments, const char* usage) {
  const bool isAsked = !arguments.empty() && arguments[0] == "--help";
  (isAsked ? std::cout : std::cerr) << usage;
  return isAsked ? 0 : 2;
}

std::optional<int> ReadCount(const Arguments& arguments, std::string_view option, int least, int most) {
  if (arguments.empty()) return 1;
  if (arguments.size() != 2 || arguments[0] != option) return std::nullopt;
  int count = 0;
  const char* const end = arguments[1].data() + arguments[1].size();
  const auto read = std::from_chars(arguments[1].data(), end, count);
  if (read.ec != std::errc() || read.ptr != end || count < least || count > most) return std::nullopt;
  return count;
}

int Simulate(const char* program, const std::function<void()>& play) {
  const sigset_t endings = Endings();
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);  // before there is a second thread
  try {
    play();
    return 0;
  } catch (const std::exception& error) {
    std::cerr << program << " cannot listen at " << error.what() << '\n';
    return 1;
  }
}

void WaitForEnd() {
  const sigset_t endings = Endings();
  int signal = 0;
  sigwait(&endings, &signal);
}

}  // namespace peers
