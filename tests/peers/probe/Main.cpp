/*
 * Runs one simulated probe from the terminal. The main loop joins a server, trying again every 200
 * ms, and Serve then waits for the connection and the keyboard at once. When the server has gone,
 * the same ProbeService joins anew.
 */
#include <poll.h>
#include <unistd.h>

#include <csignal>
#include <sstream>
#include <utility>

#include "peers/Simulator.h"
#include "peers/probe/ProbeService.h"

namespace {

using peers::PrintLine, peers::ProbeService;

constexpr char help[] = R"(SimulatedProbeService [SERIAL]

Plays a hand-held probe and its service for a Tarn on the camera network, until
Ctrl+C. The probe is WPX-1234 unless a serial number is given, and has tip 3.
It prints the commands that it gets. Type a line to use a button:

  0         presses button 0, and releases it
  1 long    holds button 1 down for long, and releases it
)";

void UseButton(ProbeService& service, const std::string& line) {
  std::istringstream words(line);
  unsigned button = 0;
  std::string how;
  // A negative number wraps to a large one when it is extracted, and so fails the limit of 7 as
  // well.
  const bool isButton = words >> button && button <= 7;
  words >> how;
  if (!isButton || (!how.empty() && how != "long"))
    return PrintLine("Type a button from 0 to 7, and maybe \"long\" behind it.");
  // A long press begins as a short one: "1 long" sends ShortPressed, LongPressed and LongReleased.
  service.SendButton(button, ProbeService::ShortPressed);
  if (!how.empty()) service.SendButton(button, ProbeService::LongPressed);
  service.SendButton(button, how.empty() ? ProbeService::ShortReleased : ProbeService::LongReleased);
}

// Until the server has gone. Without a keyboard it only listens.
void Serve(ProbeService& service) {
  pollfd inputs[] = {{service.GetConnection().GetSocket(), POLLIN, 0}, {STDIN_FILENO, POLLIN, 0}};
  // Keys are read singly and unbuffered, since poll cannot see input that a stream has already
  // taken into its buffer. A half-typed line survives the messages that come in between.
  for (std::string line; poll(inputs, 2, -1) > 0;) {
    if (inputs[0].revents) {
      const std::string command = service.Receive();
      if (command.empty()) return;
      if (command != "are you there") PrintLine(command);
    } else if (char key = 0; read(STDIN_FILENO, &key, 1) != 1) {
      // poll passes over a negative descriptor. At the end of input it would otherwise report the
      // keyboard as ready again and again, and the loop would spin.
      inputs[1].fd = -1;
    } else if (key == '\n') {
      UseButton(service, std::exchange(line, {}));
    } else {
      line += key;
    }
  }
}

}  // namespace

int main(int argumentCount, char** argumentList) {
  const peers::Arguments arguments(argumentList + 1, argumentList + argumentCount);
  const std::string serialNumber(arguments.empty() ? "WPX-1234" : arguments[0]);
  if (arguments.size() > 1 || serialNumber.empty() || serialNumber[0] == '-' ||
      serialNumber.find_first_of("<&") != std::string::npos) {
    return peers::ShowUsage(arguments, help);
  }
  // A signal handler may call _exit, which ends the process without running destructors.
  for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { _exit(0); });
  std::signal(SIGTTIN, SIG_IGN);  // in the background of a shell it has no keyboard, and must not be stopped for it

  for (ProbeService service(serialNumber);;) {
    PrintLine(serialNumber + " looks for Tarn.");
    while (!service.Join()) usleep(200'000);
    PrintLine(serialNumber + " is connected.");
    Serve(service);
  }
}
