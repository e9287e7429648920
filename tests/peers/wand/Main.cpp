/*
 * Runs the simulated probe by hand. The main thread opens the probe on its link and then waits for
 * the end, while a detached thread turns lines from standard input into changes of the probe's
 * state. What the service sends comes back on the probe's own serving thread through the listener,
 * which prints it.
 */
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <iostream>
#include <map>
#include <sstream>
#include <thread>

#include "peers/Simulator.h"
#include "peers/wand/Probe.h"

namespace {

constexpr char usage[] = R"(usage: SimulatedProbe LINK

Plays the hand-held probe WPX-2001 on a pseudo terminal, and makes LINK lead to it: settings/COM1 of the installation
is where the service OstraProbe looks first. It tells of its lights and beeps, and takes these lines until Ctrl+C:

  press N          presses button N (0 to 4) for a moment
  hold N           holds it for two seconds
  tip N            another tip; 0 is none
  temperature T    of all its sensors
)";

// Runs on the probe's serving thread while that holds the probe's lock, so it must not call Change
// or GetCommands. The first byte alone selects the words; a command that is not in the table, such
// as 0x2A, prints nothing.
void Tell(const std::string& request) {
  static const std::map<char, const char*> words = {{0x28, "Beeper on"},
                                                    {0x29, "Beeper off"},
                                                    {0x2E, "Beep"},
                                                    {0x30, "Acquisition LED on"},
                                                    {0x31, "Acquisition LED off"},
                                                    {0x32, "Button LED on"},
                                                    {0x33, "Button LED off"},
                                                    {0x34, "Red"},
                                                    {0x35, "Green"},
                                                    {0x36, "Orange"},
                                                    {0x37, "No colour"}};
  if (const auto found = words.find(request[0]); found != words.end()) std::cout << found->second << std::endl;
}

// False means that the line was not understood and the probe was left as it was. A word without a
// number, such as a lone "press", fails at once.
bool Obey(peers::Probe& probe, const std::string& line) {
  using peers::ProbeState;
  std::string word;
  int number = 0;
  if (!(std::istringstream(line) >> word >> number)) return false;
  if (word == "tip") {
    // The largest remainder, 24, travels as 24 * 10 + 7 = 247 and still fits the single byte of
    // the answer; 25 itself becomes 0, no tip.
    probe.Change([&](ProbeState& state) { state.tip = number % 25; });
  } else if (word == "temperature") {
    // At most 127, which travels as 127 * 256 = 32512 and so stays within a signed number of two
    // bytes.
    probe.Change([&](ProbeState& state) { state.temperatures.fill(number % 128); });
  } else if ((word == "press" || word == "hold") && number >= 0 && number < 5) {
    probe.Change([&](ProbeState& state) { state.buttons = 1u << number; });
    // The wait is outside Change, so the lock is free and the service can ask for the buttons and
    // see this one down.
    std::this_thread::sleep_for(std::chrono::milliseconds(word == "hold" ? 2000 : 300));
    probe.Change([&](ProbeState& state) { state.buttons = 0; });
  } else {
    return false;
  }
  return true;
}

}  // namespace

int main(int argumentCount, char** arguments) {
  if (argumentCount != 2 || arguments[1][0] == '-')
    return peers::ShowUsage({arguments + 1, arguments + argumentCount}, usage);
  const std::string link = arguments[1];
  const int failed = peers::Simulate("SimulatedProbe", [&] {
    peers::Probe probe(link, {}, Tell);
    peers::PrintLine("The probe is on " + link + '.');
    // Whoever ends the program cannot end its wait for a line.
    std::thread([&probe] {
      for (std::string line; std::getline(std::cin, line);) {
        if (!Obey(probe, line)) peers::PrintLine("Try: press 0, hold 0, tip 5, temperature 30");
      }
      kill(getpid(), SIGTERM);  // Ctrl+D
    }).detach();
    peers::WaitForEnd();
  });
  // By now the probe's destructor has made the link point nowhere, and remove takes the link
  // itself. After a failure the path is left alone: it may be a plain file, which the constructor
  // refuses to replace.
  if (!failed) std::filesystem::remove(link);  // else the service would take the next terminal for the probe
  return failed;
}
