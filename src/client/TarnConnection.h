#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "core/CoreEvent.h"
#include "values/Value.h"

// For programs that measure with the acquisition server Tarn: they find it on the network, tell it what to measure, and
// receive what it measures. This one prints the first value of each cycle of output channel group 0:
//
//   #include <cstdio>
//   #include <string>
//
//   #include "client/Module.h"
//   #include "client/TarnConnection.h"
//   #include "foundation/Stopwatch.h"
//
//   class Measurement : public ZResultDocumentCallbackHandler, public ZCycleHandler {
//    public:
//     explicit Measurement(ZTarnConnection& tarn) : m_tarn(tarn) {}
//
//     void OnResultDocument(int failed, const std::string&) override {
//       if (failed || m_tarn.CreateMeasurementHandle(m_run)) return;
//       m_run.RegisterCycleHandler(0, this);
//       m_run.SubscribeToOutputChannelGroup(0);
//       m_run.QueueInputArm();
//       m_run.QueueInputStart();
//     }
//     void OnCycle(int, CycleValues values) override { std::printf("%g\n", values[0]->GetValue()); }
//
//    private:
//     ZTarnConnection& m_tarn;
//     ZTarnMeasurementHandle m_run;
//   };
//
//   int main() {
//     const std::string document = "...";  // docs/documents.md tells how to write it
//     StartModules({&clientModule});
//     ZTarnConnection tarn(4711, "Printer", "1.0");
//     Measurement measurement(tarn);
//     if (tarn.ConnectToTarn() || tarn.QueueInitialise(document, &measurement)) return 1;
//     for (; !tarn.IsDisconnected(); SleepMilliseconds(1)) tarn.HandleEvents();
//   }
//
// Whatever returns an int answers 0, or the code of its failure; GetErrorHandler() then tells the whole story. All
// happens on the thread that calls: the library has none of its own, and takes no lock.

enum class TarnState : std::int32_t { Idle, Initialised, Ready, Armed, Measuring, Error, Unknown };

using CycleValues = std::span<const std::unique_ptr<ZValue>>;  // one for each channel of the group

// Handlers belong to the program, and have to live for as long as they are registered, or their result is pending. They
// are called from within HandleEvents, or from within a request that waits for its answer. They may call any operation,
// but not destroy the connection.
class ZStateChangeHandler {
 public:
  virtual ~ZStateChangeHandler() = default;
  virtual void OnStateChange(TarnState state) = 0;
};
class ZEventNotificationHandler {
 public:
  virtual ~ZEventNotificationHandler() = default;
  virtual void OnEventNotification(const ZCoreEvent& event) = 0;
};
class ZCycleHandler {
 public:
  virtual ~ZCycleHandler() = default;
  virtual void OnCycle(int outputChannelGroup, CycleValues values) = 0;
};
class ZFeedbackMessageHandler {
 public:
  virtual ~ZFeedbackMessageHandler() = default;
  virtual void OnFeedbackMessage(int feedbackChannel, const std::string& text) = 0;
};

// What became of a queued request. After a failure the error handler holds what the server says about it.
class ZResultCallbackHandler {
 public:
  virtual ~ZResultCallbackHandler() = default;
  virtual void OnResult(int failed) = 0;
};
class ZResultDocumentCallbackHandler {
 public:
  virtual ~ZResultDocumentCallbackHandler() = default;
  virtual void OnResultDocument(int failed, const std::string& document) = 0;
};

// Which servers a program wants: those in one subnet, without those in another. "127.0.0.1" as the host's address
// stands for all subnets of this computer. With the defaults any server will do.
struct TarnServerChoice {
  std::string hostAddress = "0.0.0.0", hostNetMask = "0.0.0.0";
  std::string excludedAddress = "0.0.0.0", excludedNetMask = "255.255.255.255";
};

class TarnSession;
class ZTarnMeasurementHandle;

class ZTarnConnection {
 public:
  // The program introduces itself to the server with the first four; the intent is 1 to 4, or 0 for none of them. One
  // call of HandleEvents spends at most eventTimeBudget_ms on messages other than cycles; 0 stands for a second.
  ZTarnConnection(int applicationIdentifier, std::string applicationDisplayName, std::string applicationVersion,
                  int applicationIntent = 0, std::int64_t eventTimeBudget_ms = 0);
  ~ZTarnConnection();
  ZTarnConnection(const ZTarnConnection&) = delete;
  ZTarnConnection& operator=(const ZTarnConnection&) = delete;

  // Looks for a server for five seconds; one that has answered may take as long again to connect. Handlers and the
  // subscription to notifications stay from one connection to the next.
  int ConnectToTarn(const TarnServerChoice& choice = {}, std::string* serverAddress = nullptr);
  int DisconnectFromTarn();
  bool IsDisconnected() const;
  // Disconnects if the server does not answer. Without it, one that has vanished is noticed after about a minute.
  int VerifyConnection();

  // Calls the handlers for everything that has arrived, and never waits. To be called again and again; it fails when
  // the connection is lost, or when something arrived that makes no sense. When messages arrive faster than the
  // handlers take them, it returns after about a second and leaves the rest for the next call.
  int HandleEvents();

  TarnState GetServerState() const;
  int RegisterStateChangeHandler(ZStateChangeHandler* handler);
  int UnregisterStateChangeHandler(ZStateChangeHandler* handler);

  // What the server and its devices report, beginning with as many of the latest events as the backlog says.
  int SubscribeToNotifications(bool enabled, std::uint16_t backlog = 0);
  int RegisterEventNotificationHandler(ZEventNotificationHandler* handler);
  int UnregisterEventNotificationHandler(ZEventNotificationHandler* handler);

  // These ask the server to do something. It does one after the other, and then sends the result. With a null handler a
  // failure is only logged.
  int QueueEnumerate(ZResultDocumentCallbackHandler* handler);
  int QueueDescribe(ZResultDocumentCallbackHandler* handler);
  int QueueInitialise(const std::string& document, ZResultDocumentCallbackHandler* handler = nullptr);
  int QueueResume(ZResultCallbackHandler* handler = nullptr);
  int QueueDisable(ZResultCallbackHandler* handler = nullptr);
  int QueueShutdown(ZResultCallbackHandler* handler = nullptr);
  int QueueKill(ZResultCallbackHandler* handler = nullptr);
  int QueueRemoteUpdate(ZResultCallbackHandler* handler, const std::string& deviceId, const std::string& serialNumber,
                        const std::string& parameters);

  // An initialisation begins a measurement run, which lasts until the next one or until the server is disabled. The
  // program that initialised the server takes part as soon as it has the result. Others join, and are given the
  // document of the run. If there is no run to join, the handler gets a failure, and the measurement handle is not
  // valid.
  int CreateMeasurementHandle(ZTarnMeasurementHandle& run);
  int JoinCurrentMeasurementRun(ZTarnMeasurementHandle& run, ZResultDocumentCallbackHandler* handler = nullptr);
  // A program that takes part in a run cannot join it. After this call it can join the same run once more; the server
  // is not told.
  void ForgetMeasurementHandle();

  // Lets the server write its log into files of this name, beside its program. The server sends no answer.
  int DumpCoreLogs(const std::string& fileName);

 private:
  const std::unique_ptr<TarnSession> m_session;
};

// A measurement run, for those who take part in it. It can be copied, and is of no more use when the run is over; the
// connection has to outlive it.
class ZTarnMeasurementHandle {
 public:
  ZTarnMeasurementHandle() = default;  // no run: everything fails
  bool IsValid() const;

  // Cycles arrive when the program has subscribed to their group, and go to the handlers registered for it. The
  // handlers stay registered when the run or the connection ends. Unregister them then: a restarted server numbers its
  // runs from the beginning, and they would be called for a new run that has the old number.
  int SubscribeToOutputChannelGroup(int group);
  int UnsubscribeFromOutputChannelGroup(int group);
  int RegisterCycleHandler(int group, ZCycleHandler* handler);
  int UnregisterCycleHandler(int group, ZCycleHandler* handler);

  int SubscribeToFeedbackChannel(int channel);
  int UnsubscribeFromFeedbackChannel(int channel);
  int RegisterFeedbackMessageHandler(int channel, ZFeedbackMessageHandler* handler);
  int UnregisterFeedbackMessageHandler(int channel, ZFeedbackMessageHandler* handler);

  int EmitMessage(const std::string& text);

  int QueueInputArm(ZResultCallbackHandler* handler = nullptr);
  int QueueInputStart(ZResultCallbackHandler* handler = nullptr);
  int QueueInputSample(ZResultCallbackHandler* handler = nullptr);
  int QueueInputStop(ZResultCallbackHandler* handler = nullptr);
  int QueueInputDisarm(ZResultCallbackHandler* handler = nullptr);

  // For an evaluation group of engine 0, the unbuffered one, or of engine 1.
  int QueueOutputStart(std::uint16_t engine, const std::string& evaluationGroupId,
                       ZResultCallbackHandler* handler = nullptr);
  int QueueOutputSample(std::uint16_t engine, const std::string& evaluationGroupId,
                        ZResultCallbackHandler* handler = nullptr);
  int QueueOutputStop(std::uint16_t engine, const std::string& evaluationGroupId,
                      ZResultCallbackHandler* handler = nullptr);

 private:
  friend class ZTarnConnection;
  ZTarnMeasurementHandle(TarnSession& session, std::uint16_t handle) : m_session(&session), m_handle(handle) {}

  TarnSession* m_session = nullptr;
  std::uint16_t m_handle = 0;
};
