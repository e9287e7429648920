#pragma once

#include <functional>
#include <stop_token>
#include <thread>

namespace platform {

// People and services ask a program to end by Ctrl+C, a signal, or a terminal that closes. The first thing a program
// does, before it has other threads, is to hold such requests: from then on nothing ends it at once. Nor is it ended
// when it writes to a pipe that nobody reads any more.
void HoldEndRequests();

// Calls the function for each such request, on a thread of its own.
class EndRequests {
 public:
  explicit EndRequests(std::function<void()> onRequest);
  ~EndRequests();
  EndRequests(const EndRequests&) = delete;
  EndRequests& operator=(const EndRequests&) = delete;

 private:
  std::jthread m_thread;
};

}  // namespace platform
