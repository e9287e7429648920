#pragma once

#include <poll.h>

#include <chrono>
#include <functional>

#include "peers/ostra/Announcer.h"
#include "peers/ostra/Cycle.h"

namespace peers {

class Controller;

struct Request {
  unsigned classId = 0, sequenceNumber = 0;
  std::string body{};
};

struct Moment {
  std::uint16_t number = 0;  // of its cycle
  double seconds = 0;        // that the body has been moving
};

struct ControllerOptions {
  int first = 1, count = 1;  // the numbers of the controllers that are played
  std::string version = "2.7.61";
  bool registersWithCamera = false;
  bool hasClock = true;  // without, cycles come only from SendCycles
  std::uint16_t firstCycle = 0;

  // These run on the controllers' thread.
  std::function<void(int controller, Cycle& cycle)> shape{};  // changes a cycle before it is sent
  std::function<bool(Controller& controller, const Request&)>
      answer{};  // true: it has answered in the controller's place
  std::function<void(const std::string& line)> say{};
};

// One controller with its camera. It announces itself until a server connects, obeys it, and begins anew when the
// server has gone.
class Controller {
 public:
  enum State : unsigned { Idle = 5, Ready, Measure, Stream, Error };

  Controller(int number, const ControllerOptions& options);
  ~Controller();

  int GetNumber() const { return m_number; }
  State GetState() const { return m_state; }
  bool HasCamera() const { return m_hasCamera; }
  std::uint32_t GetPeriod_us() const { return m_settings.period_us; }

  void Send(unsigned classId, std::string_view body = {}, unsigned inReplyTo = 0);  // on the command connection
  void SendData(std::string_view bytes);
  void Report(State state);
  void ReportCamera(bool isAttached);
  void CloseLinks();
  void PullCable(bool isPulled = true) const;

  // For the thread that plays it.
  void AddSockets(std::vector<pollfd>& sockets) const;
  std::vector<Request> Serve(Moment nextCycle);  // answers what the server has asked
  void SendCycle(Moment moment, bool isAskedFor);
  void Flush();
  bool IsBehind() const { return !m_data.unsent.empty(); }  // the server does not read

 private:
  struct Link {
    int listener = -1, socket = -1;
    std::string unsent{};
  };

  void Announce();
  void Accept(Link& link);
  void Answer(const Request& request, Moment nextCycle);
  bool Obey(const Request& request, Moment nextCycle);
  void Say(const std::string& line) const;

  const int m_number;
  const ControllerOptions& m_options;
  Announcer m_announcer;
  std::chrono::steady_clock::time_point m_nextAnnouncement{};
  Link m_commands, m_data;
  std::string m_received;
  unsigned m_sequenceNumber = 0;

  State m_state = Idle;
  bool m_hasCamera;
  CycleSettings m_settings;
  Cycle m_cycle;
  std::uint16_t m_samples = 0;
};

}  // namespace peers
