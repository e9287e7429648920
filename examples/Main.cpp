#include <atomic>
#include <cerrno>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <numbers>
#include <sstream>
#include <string>
#include <utility>

#include "client/Module.h"
#include "client/TarnConnection.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Stopwatch.h"
#include "foundation/files/Programs.h"
#include "platform/EndRequests.h"
#include "platform/Files.h"

namespace {

constexpr char help[] = R"(Measure [document]

Finds a Tarn server on the network, measures with it, and prints what it
measures: a line for each cycle, with the values of output channel group 0.
Where a measurement is under way, it takes part in that one until it ends.

  42  (42.000, 0.000, 0.000)  (42.000, 0.000, 0.000; 0.0 0.0 0.0)

is a number, a point, and a pose: its place, then its roll, pitch and yaw in
degrees. A value that could not be measured is a dash; one that can be used with
care has its status behind it, such as [45]. Ctrl+C ends the measurement.
One whose client has gone ends with Ctrl+Alt+F3 in Plumb, or with Exit in Tarn's
menu.

The document says which devices measure and what is computed from that. Without
one it is Measure.xml beside this program, which asks for a simulated device.
)";

int Fail() {
  std::fprintf(stderr, "%s\n", GetErrorHandler().GetRootErrorText().c_str());
  return 1;
}

// Prints the cycles of a measurement: of one that it starts, or of the one that is under way.
class Measurement : public ZResultDocumentCallbackHandler,
                    public ZResultCallbackHandler,
                    public ZCycleHandler,
                    public ZEventNotificationHandler {
 public:
  explicit Measurement(ZTarnConnection& tarn) : m_tarn(tarn) {}

  bool HasFailed() const { return m_hasFailed; }
  int GetWriteError() const { return m_writeError; }                    // an errno
  bool HasNewCycles() { return std::exchange(m_hasNewCycles, false); }  // since it was asked last

  int Begin(const std::string& document) {
    m_tarn.RegisterEventNotificationHandler(this);
    if (const int failed = m_tarn.SubscribeToNotifications(true)) return failed;
    m_isGuest = IsUnderWay();
    if (m_isGuest) {
      std::fprintf(stderr, "It is measuring already. These are the values of that measurement.\n");
      const int failed = m_tarn.JoinCurrentMeasurementRun(m_run);
      return failed ? failed : Follow();
    }
    if (m_tarn.GetServerState() == TarnState::Error) m_tarn.QueueResume();  // after somebody else's trouble
    return m_tarn.QueueInitialise(document, this);
  }
  void OnResultDocument(int failed, const std::string& document) override {
    if (failed) PrintMarkedLines(document);
    if (failed || m_tarn.CreateMeasurementHandle(m_run) || Follow() || m_run.QueueInputArm(this) ||
        m_run.QueueInputStart(this)) {
      m_hasFailed = Fail();
    }
  }
  void OnResult(int failed) override {
    if (failed) m_hasFailed = Fail();
  }
  // The server tells of a fault when it happens. The result of the request that failed for it does not name it.
  void OnEventNotification(const ZCoreEvent& event) override {
    if (dynamic_cast<const ZCoreFaultEvent*>(&event)) std::fprintf(stderr, "%s\n", event.GetText().c_str());
  }
  void OnCycle(int, CycleValues values) override {
    for (const auto& value : values) Print(*value);
    std::printf("\n");
    if (std::fflush(stdout) != 0 || std::ferror(stdout)) m_writeError = errno;
    m_hasNewCycles = true;
  }
  bool IsUnderWay() const {
    const TarnState state = m_tarn.GetServerState();
    return state == TarnState::Armed || state == TarnState::Measuring;
  }
  // Somebody else may have ended it, or a fault.
  bool IsOver() {
    const bool wasUnderWay = std::exchange(m_wasUnderWay, IsUnderWay());
    return wasUnderWay && !m_wasUnderWay;
  }
  bool Stop() {  // false when it has none to stop; that of somebody else goes on
    if (m_isGuest || !m_run.IsValid()) return false;
    if (m_run.QueueInputStop(&m_answer)) m_answer.hasCome = true;  // there will be none
    return true;
  }
  bool Disarm() {  // false when there will be no answer
    m_answer.hasCome = false;
    return !m_run.QueueInputDisarm(&m_answer);
  }
  bool HasAnswer() const { return m_answer.hasCome; }           // to the last of these two
  void Leave() { m_run.UnsubscribeFromOutputChannelGroup(0); }  // what the server has sent until then still comes

 private:
  int Follow() {
    const int failed = m_run.RegisterCycleHandler(0, this);
    return failed ? failed : m_run.SubscribeToOutputChannelGroup(0);
  }

  // The server marks in the document what it cannot use.
  static void PrintMarkedLines(const std::string& document) {
    std::istringstream lines(document);
    for (std::string line; std::getline(lines, line);) {
      if (line.find("<!--begin_") != line.npos) std::fprintf(stderr, "%s\n", line.c_str());
    }
  }

  struct Answer : ZResultCallbackHandler {
    void OnResult(int) override { hasCome = true; }  // a failure says that it has ended already
    bool hasCome = false;
  };

  static double Rounded(double number, double steps) { return std::round(number * steps) / steps + 0.0; }  // no -0

  static void PrintPlace(const double* p) {
    std::printf("  (%.3f, %.3f, %.3f", Rounded(p[0], 1000), Rounded(p[1], 1000), Rounded(p[2], 1000));
  }

  static void Print(const ZValue& value) {
    constexpr int highestUsableStatus = 100;
    const int status = value.GetStatus();
    if (status > highestUsableStatus) {
      std::printf("  -");
      return;
    }
    PrintValue(value);
    if (status != 0) std::printf(" [%d]", status);
  }

  static void PrintValue(const ZValue& value) {
    if (const auto* point = ValueAs<ZValue3D>(&value)) {
      PrintPlace(point->data());
      std::printf(")");
    } else if (const auto* pose = ValueAs<ZValue6D>(&value)) {
      PrintPlace(pose->data() + 12);
      std::printf(";");
      double roll, pitch, yaw;
      pose->GetFrame().getrollpitchyaw(roll, pitch, yaw);
      for (const double angle : {roll, pitch, yaw}) std::printf(" %.1f", Rounded(angle * 180 / std::numbers::pi, 10));
      std::printf(")");
    } else if (const auto* time = ValueAs<ZValueTime>(&value)) {
      std::printf("  %.6f s", static_cast<double>(time->GetTime()) * 1e-9);
    } else {
      const double number = value.GetValue();
      const bool isLarge = std::abs(number) >= 1000;  // then six digits tell less than those of a point
      std::printf("  %.*g", isLarge ? 15 : 6, isLarge ? Rounded(number, 1000) : number);
    }
  }

  ZTarnConnection& m_tarn;
  ZTarnMeasurementHandle m_run;
  Answer m_answer;
  bool m_isGuest = false, m_wasUnderWay = false, m_hasFailed = false, m_hasNewCycles = false;
  int m_writeError = 0;
};

}  // namespace

int main(int argumentCount, char** arguments) {
  StartModules({&clientModule});
  const std::string argument = argumentCount > 1 ? arguments[1] : "";
  if (argumentCount > 2 || argument.starts_with('-')) {
    std::fputs(help, stdout);
    return argument != "--help";
  }
  const std::string path = argument.empty() ? ResolveProgramPath("./Measure.xml") : argument;
  std::string document;
  if (const std::error_code error = platform::ReadFile(path, document)) {
    std::fprintf(stderr, "%s: %s.\n", path.c_str(), error.message().c_str());
    return 1;
  }

  ZTarnConnection tarn(1, "Measure", "1.0");
  Measurement measurement(tarn);
  std::string address;
  std::fprintf(stderr, "Looking for a server.\n");
  if (tarn.ConnectToTarn({}, &address)) return Fail();
  std::fprintf(stderr, "Found one on %s.\n", address.c_str());

  platform::HoldEndRequests();  // until now there was nothing to end in order
  std::atomic<bool> isInterrupted = false;
  platform::EndRequests endRequests([&] { isInterrupted = true; });
  if (measurement.Begin(document)) return Fail();
  const auto goesOn = [&] {
    SleepMilliseconds(1);
    tarn.HandleEvents();
    return !isInterrupted && !tarn.IsDisconnected() && !measurement.HasFailed() && measurement.GetWriteError() == 0;
  };
  bool isOver = false;
  while (!isOver && goesOn()) isOver = measurement.IsOver();
  const bool isFault = tarn.GetServerState() == TarnState::Error;
  const bool isEndedByUser = isInterrupted.exchange(false);

  bool isStopping = !isOver && measurement.Stop();
  const auto awaitAnswer = [&] {  // a late device can delay it, and until then the server hears nothing
    while (!measurement.HasAnswer() && goesOn()) continue;
  };
  if (isStopping) {
    awaitAnswer();
    // Also when somebody presses Ctrl+C once more, or the server has not answered: one that hangs hears it later.
    isStopping = !tarn.IsDisconnected() && measurement.Disarm();
    if (isStopping) awaitAnswer();
  }
  if (isOver || isStopping) {  // what was measured until then may still be on its way
    for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 1000 && goesOn();) continue;
    if (goesOn()) measurement.Leave();  // others may measure on
    for (ZStopwatch silence; silence.GetElapsedMilliseconds() < 300 && goesOn();) {
      if (measurement.HasNewCycles()) silence.Start();
    }
  }
  const bool isServerGone = tarn.IsDisconnected() && !isEndedByUser;
  tarn.DisconnectFromTarn();
  if (const int error = measurement.GetWriteError();
      error != 0 && error != EPIPE) {  // who closes a pipe has seen enough
    std::fprintf(stderr, "The values cannot be written: %s.\n", std::strerror(error));
    return 1;
  }
  if (isServerGone) {
    std::fprintf(stderr, "The server has gone.\n");
    return 1;
  }
  if (isOver) {
    std::fprintf(stderr, isFault ? "A fault has ended the measurement.\n" : "The measurement has ended.\n");
    return isFault;
  }
  return measurement.HasFailed();
}
