#pragma once

#include <functional>
#include <optional>
#include <string>

#include "support/Program.h"

namespace support {

// Runs `ip` with these arguments and answers what it prints. It throws when that fails, and in the machine's network.
std::string Ip(const std::string& arguments);

// Makes loopback the camera network: Ferry's adapter, with the addresses 127.0.0.2 to 127.0.0.9 of eight controllers.
void MakeCameraNetwork();

// Gives this machine an adapter with an address ("10.1.0.1/24"), and a cable from it to another machine. The work is
// done on that one: sockets that it opens belong to the other machine, which lasts as long as they do.
void AddAdapter(const std::string& name, const std::string& address, const std::string& addressOfOther,
                const std::function<void()>& workOnOther);

// The router service, ready to answer: add_dependencies(test_x Ferry). End() has it write its log beside its file.
class FerryProgram : public Program {
 public:
  explicit FerryProgram(const std::string& command = Installed("bin/Ferry"));
};

// Both: what a server needs before it looks for cameras, controllers and probes.
struct CameraNetwork {
  CameraNetwork();
  std::optional<FerryProgram> ferry;  // reset() kills it, emplace() starts another
};

}  // namespace support
