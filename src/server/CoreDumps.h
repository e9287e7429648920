#pragma once

#include <deque>
#include <future>
#include <string>

class ZCoreCommands;

// Writes the state of the core and the log to files, for people who look for a fault. That can take seconds on a busy
// disk, so each dump has a thread of its own.
class CoreDumps {
 public:
  int Begin(const ZCoreCommands& core, const std::string& name);  // of both files, which stand beside the program

 private:
  std::deque<std::future<void>> m_underWay;
};
