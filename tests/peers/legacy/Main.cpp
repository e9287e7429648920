/*
 * Runs the simulated driver as a program of its own until a signal or a client ends it.
 */
#include <unistd.h>

#include <csignal>

#include "peers/Simulator.h"
#include "peers/legacy/Driver.h"

namespace {

constexpr char usage[] = R"(usage: SimulatedDriver [--measuring]
Plays the older camera driver for PlumbClassic and Oriel, until it is ended (Ctrl+C) or shut down by one of them. It has
one controller, whose camera sees the markers of a moving rigid body.
  --measuring   it measures four markers from the start; else it waits for Init and Start
  --help        this text
)";

}  // namespace

int main(int argumentCount, char** argumentList) {
  const peers::Arguments arguments(argumentList + 1, argumentList + argumentCount);
  // True only for this single argument; anything else, unless empty, leads to the usage.
  const bool isMeasuring = arguments == peers::Arguments{"--measuring"};
  if (!isMeasuring && !arguments.empty()) return peers::ShowUsage(arguments, usage);

  return peers::Simulate("SimulatedDriver", [&] {
    // onShutDown runs on the driver's thread, which the destructor joins, so it signals the
    // process instead of destroying the driver itself.
    const peers::Driver driver(
        {.isMeasuring = isMeasuring, .say = peers::PrintLine, .onShutDown = [] { kill(getpid(), SIGTERM); }});
    peers::PrintLine("Waiting for clients.");
    peers::WaitForEnd();
  });
}
