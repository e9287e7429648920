/*
 * Declares the messages between a camera and its client, each as a struct with a fixed number, its
 * name as text and a base that supplies the basic content. A message that needs more adds members
 * and a static Body that names what travels, in order. Numbers 2120 to 2129 go to the camera, 2130
 * to 2141 come from it. A command is answered by the result message, which is matched to it by the
 * number in value.
 */
#pragma once

#include "net/BasicMessages.h"
#include "values/ValueCycle.h"

// What the server (here the client) and a camera say to each other. Cycles travel on the data connection, everything
// else on the command connection. The `value` of a command is its request number, which the result repeats.

// To the camera.

struct ZMessageMirelCameraClient2MirelCameraServer_disconnect
    : Message<ZMessageMirelCameraClient2MirelCameraServer_disconnect, 2120,
              "ZMessageMirelCameraClient2MirelCameraServer_disconnect", ZMessageEmpty> {
  using Message::Message;
};

// Has the content of an acknowledgement, unlike the empty request getLifetick. The camera's
// counterpart is 2131, with the same base.
struct ZMessageMirelCameraClient2MirelCameraServer_lifetick
    : Message<ZMessageMirelCameraClient2MirelCameraServer_lifetick, 2121,
              "ZMessageMirelCameraClient2MirelCameraServer_lifetick", ZMessageAcknowledgement> {
  using Message::Message;
};

// Has no fields of its own. The message number tells it from disconnect, which is just as empty.
struct ZMessageMirelCameraClient2MirelCameraServer_getLifetick
    : Message<ZMessageMirelCameraClient2MirelCameraServer_getLifetick, 2122,
              "ZMessageMirelCameraClient2MirelCameraServer_getLifetick", ZMessageEmpty> {
  using Message::Message;
};

struct ZMessageMirelCameraClient2MirelCameraServer_initialise
    : Message<ZMessageMirelCameraClient2MirelCameraServer_initialise, 2123,
              "ZMessageMirelCameraClient2MirelCameraServer_initialise", ZMessageUnsignedShort> {
  using Message::Message;
  std::string settings;  // the camera's own "RLCamera" element
  // The inherited value is listed along with the settings, because the result can only be matched
  // to this command if the request number travels too.
  static void Body(auto& m, auto& io) { io(m.value, m.settings); }
};

struct ZMessageMirelCameraClient2MirelCameraServer_start
    : Message<ZMessageMirelCameraClient2MirelCameraServer_start, 2124,
              "ZMessageMirelCameraClient2MirelCameraServer_start", ZMessageUnsignedShort> {
  using Message::Message;
  std::uint32_t measurementRun = 0;
  std::uint64_t startTime = 0;  // nanoseconds since 1970, the same for all cameras
  // The fields carry no names here, so their order is the format: both ends have to list the
  // number, the run and the time in the same sequence, or one field would be read as part of
  // another.
  static void Body(auto& m, auto& io) { io(m.value, m.measurementRun, m.startTime); }
};

// Needs nothing beyond the request number, and neither do disable, resume and shutdown below. The
// message number, 2125 to 2128, says which of the four is meant.
struct ZMessageMirelCameraClient2MirelCameraServer_stop
    : Message<ZMessageMirelCameraClient2MirelCameraServer_stop, 2125,
              "ZMessageMirelCameraClient2MirelCameraServer_stop", ZMessageUnsignedShort> {
  using Message::Message;
};

struct ZMessageMirelCameraClient2MirelCameraServer_disable
    : Message<ZMessageMirelCameraClient2MirelCameraServer_disable, 2126,
              "ZMessageMirelCameraClient2MirelCameraServer_disable", ZMessageUnsignedShort> {
  using Message::Message;
};

struct ZMessageMirelCameraClient2MirelCameraServer_resume
    : Message<ZMessageMirelCameraClient2MirelCameraServer_resume, 2127,
              "ZMessageMirelCameraClient2MirelCameraServer_resume", ZMessageUnsignedShort> {
  using Message::Message;
};

struct ZMessageMirelCameraClient2MirelCameraServer_shutdown
    : Message<ZMessageMirelCameraClient2MirelCameraServer_shutdown, 2128,
              "ZMessageMirelCameraClient2MirelCameraServer_shutdown", ZMessageUnsignedShort> {
  using Message::Message;
};

struct ZMessageMirelCameraClient2MirelCameraServer_dumpLog
    : Message<ZMessageMirelCameraClient2MirelCameraServer_dumpLog, 2129,
              "ZMessageMirelCameraClient2MirelCameraServer_dumpLog", ZMessageUnsignedShort> {
  using Message::Message;
  std::string path;  // of a file on the camera
  // As with initialise and start, the request number comes first and the extra field follows.
  static void Body(auto& m, auto& io) { io(m.value, m.path); }
};

// From the camera.

struct ZMessageMirelCameraServer2MirelCameraClient_disconnect
    : Message<ZMessageMirelCameraServer2MirelCameraClient_disconnect, 2130,
              "ZMessageMirelCameraServer2MirelCameraClient_disconnect", ZMessageEmpty> {
  using Message::Message;
};

// Mirrors 2121 in the other direction. With separate numbers for each direction, the number alone
// shows which side sent the message.
struct ZMessageMirelCameraServer2MirelCameraClient_lifetick
    : Message<ZMessageMirelCameraServer2MirelCameraClient_lifetick, 2131,
              "ZMessageMirelCameraServer2MirelCameraClient_lifetick", ZMessageAcknowledgement> {
  using Message::Message;
};

struct ZMessageMirelCameraServer2MirelCameraClient_getLifetick
    : Message<ZMessageMirelCameraServer2MirelCameraClient_getLifetick, 2132,
              "ZMessageMirelCameraServer2MirelCameraClient_getLifetick", ZMessageEmpty> {
  using Message::Message;
};

struct ZMessageMirelCameraServer2MirelCameraClient_result
    : Message<ZMessageMirelCameraServer2MirelCameraClient_result, 2135,
              "ZMessageMirelCameraServer2MirelCameraClient_result", ZMessageUnsignedShort> {
  using Message::Message;
  std::string error;  // the camera's error tree; empty for success
  // Both fields are listed for success as well: if request 7 went well, value is 7 and error is an
  // empty string.
  static void Body(auto& m, auto& io) { io(m.value, m.error); }
};

// Adds no fields, so the number in value is all that it tells. It is not the answer to a command;
// that is what result is for.
struct ZMessageMirelCameraServer2MirelCameraClient_stateChange
    : Message<ZMessageMirelCameraServer2MirelCameraClient_stateChange, 2136,
              "ZMessageMirelCameraServer2MirelCameraClient_stateChange", ZMessageUnsignedShort> {
  using Message::Message;
};

// Carries a text in place of a number, so unlike a result it cannot be tied to a particular
// request.
struct ZMessageMirelCameraServer2MirelCameraClient_error
    : Message<ZMessageMirelCameraServer2MirelCameraClient_error, 2137,
              "ZMessageMirelCameraServer2MirelCameraClient_error", ZMessageString> {
  using Message::Message;
};

struct ZMessageMirelCameraServer2MirelCameraClient_realTimeCycle
    : Message<ZMessageMirelCameraServer2MirelCameraClient_realTimeCycle, 2140,
              "ZMessageMirelCameraServer2MirelCameraClient_realTimeCycle", ZMessageEmpty> {
  using Message::Message;
  ZValueCycle cycle;
  // The base is empty, so there is no request number here and the cycle is the whole content.
  static void Body(auto& m, auto& io) { io(m.cycle); }
};

// Has the same content as the real-time cycle. The receiver tells the two apart by the message
// number, 2141 against 2140, and so knows which path of the core the cycle is for.
struct ZMessageMirelCameraServer2MirelCameraClient_diagnosticCycle
    : Message<ZMessageMirelCameraServer2MirelCameraClient_diagnosticCycle, 2141,
              "ZMessageMirelCameraServer2MirelCameraClient_diagnosticCycle", ZMessageEmpty> {
  using Message::Message;
  ZValueCycle cycle;
  static void Body(auto& m, auto& io) { io(m.cycle); }
};
