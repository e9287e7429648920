#include <unistd.h>

#include <csignal>
#include <iostream>

#include "peers/legacy/Driver.h"

namespace {

constexpr char usage[] = R"(usage: SimulatedDriver [--measuring]
Plays the older camera driver for PlumbClassic and Oriel, until it is ended (Ctrl+C) or shut down by one of them. It has
one controller, whose camera sees the markers of a moving rigid body.
  --measuring   it measures four markers from the start; else it waits for Init and Start
  --help        this text
)";

}  // namespace

int main(int argumentCount, char** arguments) {
  const std::string_view argument = argumentCount > 1 ? arguments[1] : "";
  if (argumentCount > 2 || (argumentCount == 2 && argument != "--measuring")) {
    (argument == "--help" ? std::cout : std::cerr) << usage;
    return argument == "--help" ? 0 : 2;
  }

  sigset_t endings;
  sigemptyset(&endings);
  for (const int ending : {SIGHUP, SIGINT, SIGTERM}) sigaddset(&endings, ending);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);  // the driver's thread takes none
  try {
    const peers::Driver driver({.isMeasuring = argumentCount == 2,
                                .say = [](const std::string& line) { std::cout << line << std::endl; },
                                .onShutDown = [] { kill(getpid(), SIGTERM); }});
    std::cout << "Waiting for clients." << std::endl;
    while (sigwaitinfo(&endings, nullptr) < 0) {
    }
    return 0;
  } catch (const std::exception& error) {
    std::cerr << "SimulatedDriver cannot listen at " << error.what() << '\n';
    return 1;
  }
}
