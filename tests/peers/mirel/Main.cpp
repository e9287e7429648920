#include <csignal>
#include <cstdio>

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

void Print(const std::string& line) {
  std::puts(line.c_str());
  std::fflush(stdout);
}

int ReadCameraCount(const std::vector<std::string>& words) {  // -1 for words that say something else
  if (words.empty()) return 1;
  const bool isCount = words.size() == 2 && words[0] == "--cameras" && !words[1].empty() && words[1].size() <= 2 &&
                       words[1].find_first_not_of("0123456789") == std::string::npos;
  return isCount && std::stoi(words[1]) <= 64 ? std::stoi(words[1]) : -1;
}

}  // namespace

int main(int argumentCount, char** arguments) {
  const std::vector<std::string> words(arguments + 1, arguments + argumentCount);
  const int count = ReadCameraCount(words);
  if (count < 0) {
    const bool wasAsked = words == std::vector<std::string>{"--help"};
    std::fputs(help, wasAsked ? stdout : stderr);
    return wasAsked ? 0 : 2;
  }

  sigset_t ends;
  sigemptyset(&ends);
  for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ends, signal);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);

  const peers::mirel::SyncServer syncServer;
  if (!syncServer.IsListening()) {
    std::fputs("Another program uses TCP port 50033: a sync server may be running already.\n", stderr);
    return 1;
  }
  Print("The sync server runs. Cameras that look for Tarn: " + std::to_string(count) + ".");
  std::vector<peers::mirel::CameraIdentity> identities;
  for (int connector = 0; connector < count; ++connector) identities.push_back({connector});
  const peers::mirel::Cameras cameras(identities, Print);
  int signal = 0;
  sigwait(&ends, &signal);
}
