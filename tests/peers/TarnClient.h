#pragma once

#include <atomic>
#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "peers/Misdeeds.h"

namespace peers {

// What the server and its clients say to one another, by the numbers that travel.
enum TarnRequest : unsigned {
  Ping = 1380,
  Disconnect,
  ClientAcknowledgment,
  SubscribeToNotifications,
  JoinMeasurementRun,
  ControlMessage,
  QueueEnumerate,
  QueueDescribe,
  QueueInitialise,
  QueueResume,
  QueueDisable,
  QueueShutdown,
  QueueArm,
  QueueStart,
  QueueSample,
  QueueStop,
  QueueDisarm,
  QueueGroupStart,
  QueueGroupSample,
  QueueGroupStop,
  SubscribeToOutputChannelGroup,
  SubscribeToFeedbackChannel,
  DumpLog,
  QueueKill,
  QueueRemoteUpdate
};
enum TarnMessage : unsigned {
  Acknowledgment = 1365,
  Error,
  ResultSuccess,
  ResultFailure,
  ResultStringSuccess,
  ResultStringFailure,
  StateChange,
  EventNotification,
  Cycle,
  FeedbackMessage,
  GrantMeasurementHandle,
  RevokeMeasurementHandle
};

std::string ClientDescription();                // of a program that introduces itself properly
std::string Compress(const std::string& text);  // as documents travel
std::string Decompress(const std::string& bytes);

// A program that measures with the server.
class TarnClient {
 public:
  struct Message {
    unsigned classId = 0, inReplyTo = 0;  // 0: nothing came in time
    std::string body{};
    unsigned place = 0;  // in the order in which the server has sent them

    unsigned Number(std::size_t position = 0) const;  // of 16 bits
    std::string Text(std::size_t position = 0) const;
    std::string Document() const { return Decompress(Text(2)); }  // of a result
  };
  // The first number of each value: of a point that is x.
  struct CycleBlock {
    unsigned measurementHandle = 0;
    std::int32_t group = 0;
    std::vector<std::vector<double>> cycles{};  // none when nothing came in time
  };

  explicit TarnClient(HandshakeKnobs knobs = {.identity = "3.1.3", .description = ClientDescription()});

  bool IsAdmitted() const { return m_connections.IsAdmitted(); }
  std::string GetRefusal() const;  // the server's errors

  unsigned Send(unsigned classId, std::string_view body = {});  // answers the number of the message
  Message Ask(unsigned classId, std::string_view body = {});    // answers the answer
  // The next message of this class; what came before it stays for later.
  Message Receive(unsigned classId, int timeout_ms = 10000);
  CycleBlock ReceiveCycles(int timeout_ms = 10000);
  Connection& GetCommandConnection() { return m_connections.GetPrimary(); }
  Connection& GetDataConnection() { return m_connections.GetSecondary(); }

 private:
  template <class Condition>
  Message ReceiveWhere(Condition condition, int timeout_ms);

  TwoConnectionClient m_connections;
  std::deque<Message> m_unread;
  unsigned m_number = 1;
};

// All that a client can do wrong, again and again. False when it was not served although it asked properly.
bool Misbehave(const std::atomic<bool>& isOver);

}  // namespace peers
