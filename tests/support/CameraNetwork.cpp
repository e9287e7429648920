/*
 * Builds the networks that tests run in, by means of the system's ip command, and starts Ferry on
 * them. Ip() throws unless the test has a network of its own, so the addresses and adapters made
 * here stay out of the machine's.
 */
#include "support/CameraNetwork.h"

#include <sched.h>
#include <unistd.h>

#include <future>
#include <stdexcept>

#include "support/OwnNetwork.h"

namespace support {

std::string Ip(const std::string& arguments) {
  if (!IsInOwnNetwork()) throw std::runtime_error("This test needs a network of its own, and the system gives none.");
  Program ip("PATH=\"$PATH:/usr/sbin:/sbin\" ip " + arguments);
  if (ip.GetExitCode() != 0) throw std::runtime_error("ip " + arguments + ": " + ip.GetOutput());
  return ip.GetOutput();
}

// Ferry's route to an address that loopback does not have by name would make that address unusable.
void MakeCameraNetwork() {
  Ip("link set lo up multicast on alias Z-Network");
  for (int host = 2; host <= 9; ++host) Ip("address replace 127.0.0." + std::to_string(host) + "/32 dev lo");
}

void AddAdapter(const std::string& name, const std::string& address, const std::string& addressOfOther,
                const std::function<void()>& workOnOther) {
  const auto beOther = [&] {  // on a thread of its own: a network belongs to a thread
    if (unshare(CLONE_NEWNET) != 0) throw std::runtime_error("The system gives no network to another machine.");
    // The process id sends the named end into the test's network, while the cable end stays with
    // the other machine.
    Ip("link add cable up type veth peer name " + name + " netns " + std::to_string(getpid()));
    Ip("address add " + addressOfOther + "/8 dev cable");
    workOnOther();
  };
  // Waits for the other thread and passes on what it throws; the adapter exists only after that.
  std::async(std::launch::async, beOther).get();
  Ip("address add " + address + " dev " + name);
  Ip("link set " + name + " up");
}

FerryProgram::FerryProgram(const std::string& command) : Program(command) {
  if (!Says("Leaving CNTService::Initialize()")) throw std::runtime_error("Ferry did not start: " + GetOutput());
}

CameraNetwork::CameraNetwork() {
  // Must come before Ferry, which then starts with the addresses in place.
  MakeCameraNetwork();
  ferry.emplace();
}

}  // namespace support
