#pragma once

#include <list>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

#include "peers/ostra/Controller.h"

namespace peers {

// Controllers that count the same cycles, played by a thread of their own. Throws when their addresses cannot be had.
class Controllers {
 public:
  explicit Controllers(ControllerOptions options = {});
  ~Controllers();

  void SendCycles(int count);  // by all that stream, as fast as the server reads
  void With(int number, const std::function<void(Controller&)>& deed);
  bool AreAllIn(Controller::State state);         // with their cameras
  std::vector<Request> TakeRequests(int number);  // of the server since the last call; the newest thousand

 private:
  using Clock = std::chrono::steady_clock;

  void Play(const std::stop_token& stop);
  Clock::duration Step();  // answers how long it may wait
  void Count();
  void Wake() const;

  const ControllerOptions m_options;
  std::list<Controller> m_controllers;
  std::map<int, std::list<Request>> m_requests;
  Moment m_next;
  std::int64_t m_owed = 0;                 // cycles that are due
  std::optional<Clock::time_point> m_due;  // of the next one, while somebody streams

  std::mutex m_lock;
  int m_wakeUp = -1;
  bool m_hasNews = true;  // a socket has ended the last wait
  std::jthread m_thread;
};

}  // namespace peers
