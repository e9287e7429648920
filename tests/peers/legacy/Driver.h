#pragma once

#include <chrono>
#include <deque>
#include <functional>
#include <list>
#include <mutex>
#include <thread>

#include "peers/legacy/DriverClient.h"
#include "peers/legacy/DriverTexts.h"

namespace peers {

struct DriverOptions {
  bool isMeasuring = false;  // from the start, as if somebody had initialised and started it
  bool measuresOn = false;   // when an error is acknowledged
  DriverSettings settings{};
  std::function<void(Cycle&)> shape{};  // changes a cycle, whose markers are those of a moving rigid body
  std::function<void(const std::string&)> say{};
  std::function<void()> onShutDown{};
};

// The older camera driver with one controller and its camera, for any number of clients, played by a thread of its own.
// Throws when its ports cannot be had.
class Driver {
 public:
  explicit Driver(DriverOptions options = {});
  ~Driver();

  void ListControllers(std::vector<int> controllers);    // these from now on, in this order (see DevicesBody)
  void Fail(const std::string& report);                  // code, 0xA7, text, ...; until somebody acknowledges it
  void Report(unsigned classId, std::string_view body);  // anything, to all, on the command connection
  void SendData(std::string_view frames);                // and on the data connection

  std::vector<DriverRequest> GetRequests(unsigned classId);  // of all clients; among the newest thousand
  std::int64_t CountSentCycles();
  std::int64_t CountHeldBackCycles();  // that a client did not get because it had not acknowledged enough

 private:
  using Clock = std::chrono::steady_clock;
  enum State : unsigned { Idle = 5, Ready = 6, Stream = 8, Error = 9 };
  struct Socket {
    Socket(int type, std::uint16_t port);
    ~Socket();
    const int handle;
  };

  void Play(const std::stop_token& stop);
  void AnswerSearches();
  void Admit();
  bool Serve(DriverClient& client);
  void Obey(DriverClient& client, const DriverRequest& request);
  void Initialise(DriverClient& client);
  void Enter(State state);
  void EnterError(const std::string& report);
  void ReportToAll(unsigned classId, std::string_view body);
  std::string StatusBody() const;
  Cycle Measure();
  void StreamDueCycles();
  void Say(const std::string& line) const;

  const DriverOptions m_options;
  const Socket m_searches, m_commands, m_data;
  std::list<DriverClient> m_clients;
  unsigned m_lastServerId = 0;
  std::vector<int> m_controllers{1};
  State m_state;
  std::string m_settings, m_error;
  const Clock::time_point m_start = Clock::now();
  Clock::time_point m_due = m_start;  // of the next cycle
  std::uint16_t m_cycleNumber = 0;
  std::deque<DriverRequest> m_requests;
  std::int64_t m_sent = 0, m_heldBack = 0;
  std::mutex m_lock;
  std::jthread m_thread;
};

}  // namespace peers
