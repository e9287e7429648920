#include <charconv>
#include <csignal>
#include <iostream>

#include "peers/ostra/Controllers.h"

namespace {

constexpr char usage[] = R"(usage: SimulatedController [--controllers N]

Plays Ostra controllers, each with a camera that sees the markers of a moving rigid body, until it is ended (Ctrl+C).
Controller n has the address 127.0.0.(n + 1) and the camera OSC-SIM0n.

  --controllers N   how many, from 1 to 8; by default one
  --help            this text

Tarn finds them where loopback is its camera network. In a network of its own (unshare --net), before Ferry starts:
  ip link set lo up multicast on alias Z-Network
  ip address add 127.0.0.2/32 dev lo        (and so on, for each controller)
)";

bool ReadOptions(const std::vector<std::string_view>& arguments, int& count) {
  if (arguments.empty()) return true;
  if (arguments.size() != 2 || arguments[0] != "--controllers") return false;
  const char* const end = arguments[1].data() + arguments[1].size();
  const auto read = std::from_chars(arguments[1].data(), end, count);
  return read.ec == std::errc() && read.ptr == end && count >= 1 && count <= 8;
}

}  // namespace

int main(int argumentCount, char** argumentList) {
  const std::vector<std::string_view> arguments(argumentList + 1, argumentList + argumentCount);
  peers::ControllerOptions options{.say = [](const std::string& line) { std::cout << line << std::endl; }};
  if (!ReadOptions(arguments, options.count)) {
    const bool isAsked = arguments[0] == "--help";
    (isAsked ? std::cout : std::cerr) << usage;
    return isAsked ? 0 : 2;
  }

  sigset_t endings;
  sigemptyset(&endings);
  for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&endings, signal);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);  // before there is a second thread
  try {
    std::cout << "Waiting for a server." << std::endl;
    const peers::Controllers controllers(options);
    int signal = 0;
    sigwait(&endings, &signal);
    return 0;
  } catch (const std::exception& error) {
    std::cerr << "SimulatedController cannot listen at " << error.what() << '\n';
    return 1;
  }
}
