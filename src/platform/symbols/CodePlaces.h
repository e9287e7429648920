#pragma once

#include <cstdint>
#include <string>

namespace platform {

// What stands at an address of the running program, as far as its files tell. What they do not is empty.
struct CodePlace {
  std::string module;    // the path of the program or library
  std::string function;  // without its parameters
  std::uint64_t offset = 0;
  std::string file;
  int line = 0;
};

// The line of a return address is that of the call before it.
CodePlace FindCodePlace(std::uint64_t address, bool isReturnAddress);

}  // namespace platform
