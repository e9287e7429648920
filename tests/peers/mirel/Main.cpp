
/*
 * Runs a sync server and the chosen number of cameras side by side until the program is told to
 * end.
 */
#include "peers/Simulator.h"
#include "peers/mirel/Cameras.h"
#include "peers/mirel/SyncServer.h"

namespace {

constexpr char help[] = R"(SimulatedMirel [--cameras N]

Plays a Mirel sync server and cameras for a Tarn on this PC, until Ctrl+C. The
cameras are called MRL-1, MRL-2 and so on. They watch a body that goes round a
circle of 1000 mm, one radian a second; each sees it 100 mm higher than the last.

  --cameras N   how many there are, from 0 to 64; one unless said otherwise
  --help        this text
)";

}  // namespace

int main(int argumentCount, char** argumentList) {
  const peers::Arguments arguments(argumentList + 1, argumentList + argumentCount);
  const std::optional<int> count = peers::ReadCount(arguments, "--cameras", 0, 64);
  // This tests whether there is a count, not its value: with --cameras 0 the sync server still
  // runs, alone.
  if (!count) return peers::ShowUsage(arguments, help);

  return peers::Simulate("SimulatedMirel", [&] {
    const peers::mirel::SyncServer syncServer;
    peers::PrintLine("The sync server runs. Cameras that look for Tarn: " + std::to_string(*count) + ".");
    std::vector<peers::mirel::CameraIdentity> identities;
    // Only the connector is given, and the serial number follows from it: --cameras 2 makes
    // connectors 0 and 1, called MRL-1 and MRL-2.
    for (int connector = 0; connector < *count; ++connector) identities.push_back({connector});
    // Declared after the sync server, so the cameras are destroyed before it.
    const peers::mirel::Cameras cameras(identities, peers::PrintLine);
    peers::WaitForEnd();
  });
}
