#include "support/CameraNetwork.h"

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

FerryProgram::FerryProgram(const std::string& command) : Program(command) {
  if (!Says("Leaving CNTService::Initialize()")) throw std::runtime_error("Ferry did not start: " + GetOutput());
}

CameraNetwork::CameraNetwork() {
  MakeCameraNetwork();
  ferry.emplace();
}

}  // namespace support
