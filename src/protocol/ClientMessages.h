#pragma once

#include <cstdint>
#include <string>

#include "net/BasicMessages.h"
#include "protocol/CompressedText.h"
#include "protocol/RemoteUpdate.h"

// What clients ask the server. Each request is answered at once, in reply to its sequence number, by an acknowledgment
// or an error. What is queued has a result as well, which comes when it has been done: it carries the request id, a
// number that the client chose.
//
// What belongs to a measurement run names it by its measurement handle, which the server grants to those who started or
// joined the run.

struct ZMessageTarnClient2TarnServer_ping
    : Message<ZMessageTarnClient2TarnServer_ping, 1380, "ZMessageTarnClient2TarnServer_ping", ZMessageEmpty> {
  using Message::Message;
};
struct ZMessageTarnClient2TarnServer_disconnect
    : Message<ZMessageTarnClient2TarnServer_disconnect, 1381, "ZMessageTarnClient2TarnServer_disconnect",
              ZMessageEmpty> {  // not answered
  using Message::Message;
};
struct ZMessageTarnClient2TarnServer_acknowledgment
    : Message<ZMessageTarnClient2TarnServer_acknowledgment, 1382, "ZMessageTarnClient2TarnServer_acknowledgment",
              ZMessageAcknowledgement> {
  using Message::Message;
};

struct ZMessageTarnClient2TarnServer_subscribeToNotifications
    : Message<ZMessageTarnClient2TarnServer_subscribeToNotifications, 1383,
              "ZMessageTarnClient2TarnServer_subscribeToNotifications"> {
  explicit ZMessageTarnClient2TarnServer_subscribeToNotifications(std::uint16_t past = 0, bool on = false)
      : replayCount(past), subscribe(on) {}
  std::uint16_t replayCount;  // how many of the latest notifications are sent again
  std::uint32_t subscribe;    // 0 ends the subscription
  static void Body(auto& m, auto& io) { io(m.replayCount, m.subscribe); }
};

struct ZMessageTarnClient2TarnServer_controlMessage
    : Message<ZMessageTarnClient2TarnServer_controlMessage, 1385, "ZMessageTarnClient2TarnServer_controlMessage"> {
  explicit ZMessageTarnClient2TarnServer_controlMessage(std::uint16_t handle = 0xFFFF, std::string message = {})
      : measurementHandle(handle), text(std::move(message)) {}
  std::uint16_t measurementHandle;
  std::string text;
  static void Body(auto& m, auto& io) { io(m.measurementHandle, m.text); }
};

struct ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup
    : Message<ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup, 1400,
              "ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup"> {
  explicit ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(std::uint16_t handle = 0,
                                                                       std::int32_t number = 0,
                                                                       std::uint16_t values = 0)
      : measurementHandle(handle), group(number), format(values) {}
  std::uint16_t measurementHandle;
  std::int32_t group;
  std::uint16_t format;  // 1, or 0 to end the subscription
  static void Body(auto& m, auto& io) { io(m.measurementHandle, m.group, m.format); }
};

struct ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel
    : Message<ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel, 1401,
              "ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel"> {
  explicit ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel(std::uint16_t handle = 0, std::int32_t number = 0,
                                                                    bool on = false)
      : measurementHandle(handle), channel(number), subscribe(on) {}
  std::uint16_t measurementHandle;
  std::int32_t channel;
  std::uint16_t subscribe;  // 0 ends the subscription
  static void Body(auto& m, auto& io) { io(m.measurementHandle, m.channel, m.subscribe); }
};

// Writes the state of the server into files beside it; the text names them. Never answered.
struct ZMessageTarnClient2TarnServer_dumpLog
    : Message<ZMessageTarnClient2TarnServer_dumpLog, 1402, "ZMessageTarnClient2TarnServer_dumpLog", ZMessageString> {
  using Message::Message;
};

template <class T, std::int16_t id, FixedText name>
struct TarnRequest : Message<T, id, name> {
  explicit TarnRequest(std::uint16_t request = 0) : requestId(request) {}
  std::uint16_t requestId;
  static void Body(auto& m, auto& io) { io(m.requestId); }
};

// Answered by its result, with the document that started the run.
struct ZMessageTarnClient2TarnServer_joinMeasurementRun
    : TarnRequest<ZMessageTarnClient2TarnServer_joinMeasurementRun, 1384,
                  "ZMessageTarnClient2TarnServer_joinMeasurementRun"> {
  using TarnRequest::TarnRequest;
};

// The results of the next three carry a document.
struct ZMessageTarnClient2TarnServer_queueGlobalActionEnumerate
    : TarnRequest<ZMessageTarnClient2TarnServer_queueGlobalActionEnumerate, 1386,
                  "ZMessageTarnClient2TarnServer_queueGlobalActionEnumerate"> {
  using TarnRequest::TarnRequest;
};
struct ZMessageTarnClient2TarnServer_queueGlobalActionDescribe
    : TarnRequest<ZMessageTarnClient2TarnServer_queueGlobalActionDescribe, 1387,
                  "ZMessageTarnClient2TarnServer_queueGlobalActionDescribe"> {
  using TarnRequest::TarnRequest;
};
struct ZMessageTarnClient2TarnServer_queueGlobalActionInitialise
    : Message<ZMessageTarnClient2TarnServer_queueGlobalActionInitialise, 1388,
              "ZMessageTarnClient2TarnServer_queueGlobalActionInitialise"> {
  explicit ZMessageTarnClient2TarnServer_queueGlobalActionInitialise(std::uint16_t request = 0, std::string text = {})
      : requestId(request), document(std::move(text)) {}
  std::uint16_t requestId;
  CompressedText document;
  static void Body(auto& m, auto& io) { io(m.requestId, m.document); }
};

struct ZMessageTarnClient2TarnServer_queueGlobalActionResume
    : TarnRequest<ZMessageTarnClient2TarnServer_queueGlobalActionResume, 1389,
                  "ZMessageTarnClient2TarnServer_queueGlobalActionResume"> {
  using TarnRequest::TarnRequest;
};
struct ZMessageTarnClient2TarnServer_queueGlobalActionDisable
    : TarnRequest<ZMessageTarnClient2TarnServer_queueGlobalActionDisable, 1390,
                  "ZMessageTarnClient2TarnServer_queueGlobalActionDisable"> {
  using TarnRequest::TarnRequest;
};
struct ZMessageTarnClient2TarnServer_queueGlobalActionShutdown
    : TarnRequest<ZMessageTarnClient2TarnServer_queueGlobalActionShutdown, 1391,
                  "ZMessageTarnClient2TarnServer_queueGlobalActionShutdown"> {
  using TarnRequest::TarnRequest;
};
struct ZMessageTarnClient2TarnServer_queueGlobalActionKill
    : TarnRequest<ZMessageTarnClient2TarnServer_queueGlobalActionKill, 1403,
                  "ZMessageTarnClient2TarnServer_queueGlobalActionKill"> {
  using TarnRequest::TarnRequest;
};
struct ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate
    : Message<ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate, 1404,
              "ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate"> {
  ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate() = default;
  ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate(std::uint16_t request, const RemoteUpdate& update)
      : text(update.ToText()), requestId(request) {}
  std::string text = " ";
  std::uint16_t requestId = 0;
  static void Body(auto& m, auto& io) { io(m.text, m.requestId); }
};

template <class T, std::int16_t id, FixedText name>
struct TarnInputRequest : Message<T, id, name> {
  explicit TarnInputRequest(std::uint16_t request = 0, std::uint16_t handle = 0)
      : requestId(request), measurementHandle(handle) {}
  std::uint16_t requestId, measurementHandle;
  static void Body(auto& m, auto& io) { io(m.requestId, m.measurementHandle); }
};

struct ZMessageTarnClient2TarnServer_queueInputActionArm
    : TarnInputRequest<ZMessageTarnClient2TarnServer_queueInputActionArm, 1392,
                       "ZMessageTarnClient2TarnServer_queueInputActionArm"> {
  using TarnInputRequest::TarnInputRequest;
};
struct ZMessageTarnClient2TarnServer_queueInputActionStart
    : TarnInputRequest<ZMessageTarnClient2TarnServer_queueInputActionStart, 1393,
                       "ZMessageTarnClient2TarnServer_queueInputActionStart"> {
  using TarnInputRequest::TarnInputRequest;
};
struct ZMessageTarnClient2TarnServer_queueInputActionSample
    : TarnInputRequest<ZMessageTarnClient2TarnServer_queueInputActionSample, 1394,
                       "ZMessageTarnClient2TarnServer_queueInputActionSample"> {
  using TarnInputRequest::TarnInputRequest;
};
struct ZMessageTarnClient2TarnServer_queueInputActionStop
    : TarnInputRequest<ZMessageTarnClient2TarnServer_queueInputActionStop, 1395,
                       "ZMessageTarnClient2TarnServer_queueInputActionStop"> {
  using TarnInputRequest::TarnInputRequest;
};
struct ZMessageTarnClient2TarnServer_queueInputActionDisarm
    : TarnInputRequest<ZMessageTarnClient2TarnServer_queueInputActionDisarm, 1396,
                       "ZMessageTarnClient2TarnServer_queueInputActionDisarm"> {
  using TarnInputRequest::TarnInputRequest;
};

template <class T, std::int16_t id, FixedText name>
struct TarnOutputRequest : Message<T, id, name> {
  explicit TarnOutputRequest(std::uint16_t request = 0, std::uint16_t path = 0, std::uint16_t handle = 0,
                             std::string group = {})
      : requestId(request), enginePath(path), measurementHandle(handle), evaluationGroupId(std::move(group)) {}
  std::uint16_t requestId;
  std::uint16_t enginePath;  // 0 for the unbuffered engine, 1 for the buffered one
  std::uint16_t measurementHandle;
  std::string evaluationGroupId;
  static void Body(auto& m, auto& io) { io(m.requestId, m.enginePath, m.measurementHandle, m.evaluationGroupId); }
};

struct ZMessageTarnClient2TarnServer_queueOutputActionStart
    : TarnOutputRequest<ZMessageTarnClient2TarnServer_queueOutputActionStart, 1397,
                        "ZMessageTarnClient2TarnServer_queueOutputActionStart"> {
  using TarnOutputRequest::TarnOutputRequest;
};
struct ZMessageTarnClient2TarnServer_queueOutputActionSample
    : TarnOutputRequest<ZMessageTarnClient2TarnServer_queueOutputActionSample, 1398,
                        "ZMessageTarnClient2TarnServer_queueOutputActionSample"> {
  using TarnOutputRequest::TarnOutputRequest;
};
struct ZMessageTarnClient2TarnServer_queueOutputActionStop
    : TarnOutputRequest<ZMessageTarnClient2TarnServer_queueOutputActionStop, 1399,
                        "ZMessageTarnClient2TarnServer_queueOutputActionStop"> {
  using TarnOutputRequest::TarnOutputRequest;
};
