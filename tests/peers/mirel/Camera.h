#pragma once

#include <atomic>
#include <functional>
#include <memory>

#include "peers/mirel/Wire.h"

namespace peers::mirel {

enum CameraMessage : unsigned {
  Dismissal = 2120,
  ServerLifetick,
  GetLifetick,
  Initialise,
  Start,
  Stop,
  Disable,
  Resume,
  Shutdown,
  DumpLog,
  Goodbye,
  CameraLifetick,
  CameraGetLifetick,
  Result = 2135,
  StateChange,
  CameraError,
  RealTimeCycle = 2140,
  DiagnosticCycle
};

// How a camera introduces itself.
struct CameraIdentity {
  int connector = 0;
  std::string serialNumber = "MRL-" + std::to_string(connector + 1);
  std::string model = "Simulated";  // as XML
  std::string version = "1.0";
  int nodeType = 2, classId = 2106;

  std::string GetDescription() const;
};

// When the run of this number began. Cameras share it, as real ones share the wire of their sync server.
struct Run {
  std::uint32_t number = 0;
  std::int64_t start = 0;
};

// One camera. A real-time cycle holds the pose of the body (World.h) and its y. A diagnostic one holds the pose, and
// the number of the cycle in all else: as its scalar, as the x of three points, and as six centroids.
class Camera {
 public:
  using Report = std::function<void(const std::string& line)>;
  Camera(CameraIdentity identity, Report report) : m_identity(std::move(identity)), m_report(std::move(report)) {}

  // For the thread that runs it.
  bool WantsServer() const { return !m_command && !saysGoodbye && !isOff; }
  void Connect(in_addr server);
  void Step(Run& run);

  // For any thread.
  void Say(unsigned classId, const std::string& body = {});  // on the command connection, at its next step
  std::atomic<bool> isConnected = false, isMute = false, saysGoodbye = false, sendsValues = true;
  std::atomic<bool> isUnplugged = false, sendsDiagnostics = true;
  std::atomic<bool> isOff = false;                // hangs up without a word, and stays away
  std::atomic<bool> isBusy = false;               // hears and says nothing, but its machine is there
  std::atomic<double> error = 0;                  // of what it measures, but for the place of the body
  std::atomic<int> cyclesToSkip = 0, lag_ms = 0;  // by which its cycles come late
  std::atomic<unsigned> refuses = 0;              // this command, with the error 999
  Diary diary;

 private:
  void Obey(const ReceivedFrame& command, Run& run);
  void SendDueCycles();
  std::string Cycle(bool isDiagnostic) const;
  void ChangeState(unsigned state);
  void Close();

  const CameraIdentity m_identity;
  const Report m_report;
  std::unique_ptr<Connection> m_command, m_data;
  std::string m_lastRefusal;
  std::mutex m_lock;
  std::string m_unsaid;

  std::int64_t m_period_ns = 0;
  bool m_isCablePulled = false;
  std::optional<Run> m_run;  // while it measures
  std::int32_t m_cycle = 0;  // the last one
};

}  // namespace peers::mirel
