/*
 * Defines the messages that the server sends to a client. Those with fields of their own list them
 * once, in Body, which hands them to an io object in the order in which they travel; changing that
 * order changes the format for both ends. The event notification differs, because the class of its
 * event is known only at run time: it has a static encoder for sending and its own Decode for
 * receiving.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/CoreEvent.h"
#include "net/BasicMessages.h"
#include "protocol/CompressedText.h"

// What the server tells its clients. Everything comes over the command connection, except the cycles (CycleMessage.h).
// Errors are error trees as texts.

struct ZMessageTarnServer2TarnClient_disconnect : Message<ZMessageTarnServer2TarnClient_disconnect, 1364,
                                                          "ZMessageTarnServer2TarnClient_disconnect", ZMessageEmpty> {
  using Message::Message;
};
// Accepts a request that is answered at once; the error message below is its counterpart for a
// refusal.
struct ZMessageTarnServer2TarnClient_acknowledgment
    : Message<ZMessageTarnServer2TarnClient_acknowledgment, 1365, "ZMessageTarnServer2TarnClient_acknowledgment",
              ZMessageAcknowledgement> {
  using Message::Message;
};
struct ZMessageTarnServer2TarnClient_error
    : Message<ZMessageTarnServer2TarnClient_error, 1366, "ZMessageTarnServer2TarnClient_error", ZMessageString> {
  using Message::Message;
};

// What has become of a queued request. Where it has a document, that comes also with a failure.
struct ZMessageTarnServer2TarnClient_resultSuccess
    : Message<ZMessageTarnServer2TarnClient_resultSuccess, 1367, "ZMessageTarnServer2TarnClient_resultSuccess"> {
  // The request number comes from the client and is sent back unchanged, so that the client can
  // tell which queued request has ended.
  explicit ZMessageTarnServer2TarnClient_resultSuccess(std::uint16_t request = 0) : requestId(request) {}
  std::uint16_t requestId;
  // Since auto& also binds to a const message, the same Body can serve for writing and for
  // reading.
  static void Body(auto& m, auto& io) { io(m.requestId); }
};

// Used when a failed request has no document; otherwise resultStringFailure takes its place.
struct ZMessageTarnServer2TarnClient_resultFailure
    : Message<ZMessageTarnServer2TarnClient_resultFailure, 1368, "ZMessageTarnServer2TarnClient_resultFailure"> {
  explicit ZMessageTarnServer2TarnClient_resultFailure(std::uint16_t request = 0, std::string errors = {})
      : requestId(request), error(std::move(errors)) {}
  std::uint16_t requestId;
  std::string error;
  static void Body(auto& m, auto& io) { io(m.requestId, m.error); }
};

// Ends a queued request that has a document, and also answers a request to join a measurement run.
struct ZMessageTarnServer2TarnClient_resultStringSuccess
    : Message<ZMessageTarnServer2TarnClient_resultStringSuccess, 1369,
              "ZMessageTarnServer2TarnClient_resultStringSuccess"> {
  // The base gets the sequence number of the request when the answer is given at once, as for a
  // join. It stays 0 when the result comes later, because ReplyToRequest knows only the request
  // id.
  explicit ZMessageTarnServer2TarnClient_resultStringSuccess(std::uint16_t request = 0, std::string text = {},
                                                             std::uint16_t inReplyTo = 0)
      : Message(inReplyTo), requestId(request), document(std::move(text)) {}
  std::uint16_t requestId;
  CompressedText document;
  static void Body(auto& m, auto& io) { io(m.requestId, m.document); }
};

// Either text may be empty: a refused join, for instance, sends errors and no document.
struct ZMessageTarnServer2TarnClient_resultStringFailure
    : Message<ZMessageTarnServer2TarnClient_resultStringFailure, 1370,
              "ZMessageTarnServer2TarnClient_resultStringFailure"> {
  explicit ZMessageTarnServer2TarnClient_resultStringFailure(std::uint16_t request = 0, std::string text = {},
                                                             std::string errors = {}, std::uint16_t inReplyTo = 0)
      : Message(inReplyTo), requestId(request), document(std::move(text)), error(std::move(errors)) {}
  std::uint16_t requestId;
  CompressedText document;
  std::string error;
  static void Body(auto& m, auto& io) { io(m.requestId, m.document, m.error); }
};

// SendStateChange narrows an int to these 16 bits.
struct ZMessageTarnServer2TarnClient_stateChange
    : Message<ZMessageTarnServer2TarnClient_stateChange, 1371, "ZMessageTarnServer2TarnClient_stateChange"> {
  explicit ZMessageTarnServer2TarnClient_stateChange(std::uint16_t coreState = 0) : state(coreState) {}
  std::uint16_t state;  // of the core: 0 Idle, 1 Initialised, 2 Ready, 3 Armed, 4 Measuring, 5 Error
  static void Body(auto& m, auto& io) { io(m.state); }
};

// A core event, behind the number of its class. The server encodes each once, for all clients and for later ones.
class ZMessageTarnServer2TarnClient_eventNotification
    : public Registered<ZMessageTarnServer2TarnClient_eventNotification, 1372,
                        "ZMessageTarnServer2TarnClient_eventNotification", ZMessage> {
 public:
  // It is static because sending needs no message object; an instance serves to hold an event that
  // was received.
  static std::vector<std::byte> EncodeFrame(const ZCoreEvent& event);  // for ZNetObjectEthernet::SendEncoded
  int Decode(ByteReader& body) override;
  // Call it only after Decode has returned 0. Before that m_event is null, and dereferencing it is
  // undefined.
  const ZCoreEvent& GetEvent() const { return *m_event; }  // of a message that was received

 private:
  // The class id read from the message decides the actual type of this event.
  std::unique_ptr<ZCoreEvent> m_event;
};

struct ZMessageTarnServer2TarnClient_feedbackMessage
    : Message<ZMessageTarnServer2TarnClient_feedbackMessage, 1374, "ZMessageTarnServer2TarnClient_feedbackMessage"> {
  explicit ZMessageTarnServer2TarnClient_feedbackMessage(std::uint16_t handle = 0xFFFF, std::int32_t number = 0,
                                                         std::string message = {})
      : measurementHandle(handle), channel(number), text(std::move(message)) {}
  std::uint16_t measurementHandle;
  std::int32_t channel;
  std::string text;
  static void Body(auto& m, auto& io) { io(m.measurementHandle, m.channel, m.text); }
};

// Gives both handle messages the same body, a single 16-bit handle. T is the concrete message
// class, which is passed on to Message together with its own id and name.
template <class T, std::int16_t id, FixedText name>
struct TarnHandleMessage : Message<T, id, name> {
  explicit TarnHandleMessage(std::uint16_t handle = 0) : measurementHandle(handle) {}
  std::uint16_t measurementHandle;
  static void Body(auto& m, auto& io) { io(m.measurementHandle); }
};

// The client takes part in a measurement run from the time when its handle is granted until it is revoked.
struct ZMessageTarnServer2TarnClient_grantMeasurementHandle
    : TarnHandleMessage<ZMessageTarnServer2TarnClient_grantMeasurementHandle, 1375,
                        "ZMessageTarnServer2TarnClient_grantMeasurementHandle"> {
  using TarnHandleMessage::TarnHandleMessage;
};
// Its body has the same layout as that of the grant; the class id, 1376 against 1375, tells them
// apart.
struct ZMessageTarnServer2TarnClient_revokeMeasurementHandle
    : TarnHandleMessage<ZMessageTarnServer2TarnClient_revokeMeasurementHandle, 1376,
                        "ZMessageTarnServer2TarnClient_revokeMeasurementHandle"> {
  using TarnHandleMessage::TarnHandleMessage;
};
