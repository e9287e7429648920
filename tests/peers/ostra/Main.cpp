
/*
 * Reads how many controllers to play and keeps them going inside peers::Simulate until WaitForEnd
 * returns. Without a count from 1 to 8 it shows the usage text instead, and the result of that
 * becomes the exit code.
 */
#include "peers/Simulator.h"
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

}  // namespace

int main(int argumentCount, char** argumentList) {
  const peers::Arguments arguments(argumentList + 1, argumentList + argumentCount);
  const std::optional<int> count = peers::ReadCount(arguments, "--controllers", 1, 8);
  if (!count) return peers::ShowUsage(arguments, usage);

  return peers::Simulate("SimulatedController", [&] {
    peers::PrintLine("Waiting for a server.");
    // The controllers play on their own thread for as long as this object lives, so it has to
    // stand before the wait.
    const peers::Controllers controllers({.count = *count, .say = peers::PrintLine});
    peers::WaitForEnd();
  });
}
