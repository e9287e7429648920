#pragma once

#include <array>
#include <deque>
#include <functional>
#include <mutex>
#include <string>
#include <thread>

namespace peers {

// What a hand-held probe is, and what is being done to it.
struct ProbeState {
  int serialNumber = 2001, majorVersion = 2, minorVersion = 9;
  int tip = 3;
  unsigned buttons = 0;  // a bit for each that is down
  std::array<double, 4> temperatures{21, 21, 21, 21};
  int status = 0;                // of every answer, until the error is reset
  bool isStatusLasting = false;  // a reset does not help
  int brokenLeds = 0;
  int cutAnswers = 0;           // so many of the next ones with data lose their last byte
  std::string buttonsAnswer{};  // in place of its own to the question for its buttons
  std::deque<int> delays_ms{};  // of the next answers
  bool isSilent = false;

  std::string Answer(const std::string& request);
};

// A probe at the end of a pseudo terminal, to which a link leads. It is unplugged, and its port gone, with this object.
class Probe {
 public:
  using Listener = std::function<void(const std::string& request)>;

  explicit Probe(std::string link, ProbeState state = {}, Listener listener = nullptr);
  ~Probe();

  void Change(const std::function<void(ProbeState&)>& change);
  std::string GetCommands();  // all that it was told but for questions, in hexadecimal: "2A09 2E15 "

 private:
  void Serve(const std::stop_token& stop);

  const std::string m_link;
  const Listener m_listener;
  int m_terminal = -1, m_port = -1;
  std::mutex m_lock;
  ProbeState m_state;
  std::string m_commands;
  std::jthread m_thread;
};

}  // namespace peers
