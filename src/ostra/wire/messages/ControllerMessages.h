/*
 * Gives each request to a controller, and each answer or report from it, a type with a number of
 * its own, so that messages whose contents have the same form can still be told apart. Where a
 * ready base already covers the contents, a macro makes the type. The others are written out: they
 * name their fields in Body, or pass the work to the parts that they hold. The order of the fields
 * in Body is their order on the wire, so both ends must agree on it.
 */
#pragma once

#include "net/BasicMessages.h"
#include "ostra/wire/States.h"
#include "ostra/wire/SystemInfo.h"
#include "ostra/wire/messages/FileTransferMessages.h"
#include "ostra/wire/settings/CameraSettings.h"
#include "ostra/wire/settings/CycleSettings.h"

// What the server and a controller say to each other on the command connection. The cycles are in CycleMessages.h.

constexpr std::uint16_t controllerCommandPort = 50005, controllerDataPort = 50006;

// #name turns the type's own name into the registered one, so the two cannot drift apart. The
// inherited constructors let a message be made from the same arguments as its base. A new number
// must also keep clear of those in CycleMessages.h: 254 to 257, 261, 266 and 267.
#define CONTROLLER_MESSAGE(name, id, Base)       \
  struct name : Message<name, id, #name, Base> { \
    using Message::Message;                      \
  }

// Requests.

CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_shutdown, 230, ZMessageUnsignedShort);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_AddCamera, 232, ZMessageString);  // the camera's address
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_startMeasuring, 233, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_stopMeasuring, 234, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_startStream, 235, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_stopStream, 236, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_getLastCycleData, 237, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_CycleDataReceived, 238, ZMessageUnsignedShort);  // how many cycles
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_resume, 239, ZMessageEmpty);
// Has the contents of ZMessageFileTransfer, but is registered as 241 where that one is 154.
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_fileTransfer, 241, ZMessageFileTransfer);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_getLifeTick, 242, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_RunUnitTests, 243, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_getBufferedCycleData, 244, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageApplicationPC2Controller_RequestNumberOfBufferedCycles, 245, ZMessageEmpty);

// Its two parts encode themselves, so there is no Body here. GetEncodedSize, Encode and Decode
// must cover the same parts, and a part added to one has to be added to all three.
struct ZMessageApplicationPC2Controller_initialise
    : Registered<ZMessageApplicationPC2Controller_initialise, 231, "ZMessageApplicationPC2Controller_initialise",
                 ZMessage> {
  ZOstraCycleSettings cycleSettings;
  ZOstraCameraSettings cameraSettings;

  std::size_t GetEncodedSize() const override {
    return cycleSettings.GetEncodedSize() + cameraSettings.GetEncodedSize();
  }
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;
};

struct ZMessageApplicationPC2Controller_fileTransferCamera
    : Message<ZMessageApplicationPC2Controller_fileTransferCamera, 240,
              "ZMessageApplicationPC2Controller_fileTransferCamera", ZMessageFileTransfer> {
  explicit ZMessageApplicationPC2Controller_fileTransferCamera(std::uint16_t camera = 0, FileTransferOrder what = {})
      : Message(std::move(what)), cameraNumber(camera) {}

  std::uint16_t cameraNumber;
  // The camera number travels ahead of the order. This Body hides the one of the base, which
  // therefore has to be called by name or the order would not be sent.
  static void Body(auto& m, auto& io) {
    io(m.cameraNumber);
    ZMessageFileTransfer::Body(m, io);
  }
};

// Answers and reports.

CONTROLLER_MESSAGE(ZMessageController2ApplicationPC_acknowledgement, 250, ZMessageAcknowledgement);
CONTROLLER_MESSAGE(ZMessageController2ApplicationPC_Error, 253, ZMessageString);  // the controller's error tree
// The server is to drop the cycles that it has not read yet, up to the one of this number.
CONTROLLER_MESSAGE(ZMessageController2ApplicationPC_clearReceiveBuffer, 258, ZMessageUnsignedShort);
// Has the same contents as the acknowledgement, so only the number, 259 against 250, tells a
// refusal from a consent.
CONTROLLER_MESSAGE(ZMessageController2ApplicationPC_Nacknowledgement, 259, ZMessageAcknowledgement);
CONTROLLER_MESSAGE(ZMessageController2ApplicationPC_fileTransferReply, 262, ZMessageFileTransferReply);
CONTROLLER_MESSAGE(ZMessageController2ApplicationPC_lifeTick, 265, ZMessageEmpty);
CONTROLLER_MESSAGE(ZMessageController2ApplicationPC_bufferSize, 268, ZMessageUnsignedLong);
CONTROLLER_MESSAGE(ZMessageController2ApplicationPC_numberOfBufferedCycles, 269, ZMessageUnsignedLong);

struct ZMessageController2ApplicationPC_status
    : Message<ZMessageController2ApplicationPC_status, 252, "ZMessageController2ApplicationPC_status"> {
  // Both states start as Undefined, which is also what Decode puts in place of an illegal one, so
  // a message that was not filled claims no real state.
  OstraState controllerState = OstraState::Undefined;
  // Handed on as it came: Decode checks the two states only.
  std::uint8_t statusByte = 0;
  OstraState cameraState = OstraState::Undefined;

  int Decode(ByteReader& body) override;  // fails for a number that is no state, and for Boot
  static void Body(auto& m, auto& io) { io(m.controllerState, m.statusByte, m.cameraState); }
};

struct ZMessageController2ApplicationPC_ConnectedCameras
    : Message<ZMessageController2ApplicationPC_ConnectedCameras, 260,
              "ZMessageController2ApplicationPC_ConnectedCameras", ZMessageEmpty> {
  ZSystemInfoController info;
  static void Body(auto& m, auto& io) { io(m.info); }
};

// It is a fileTransferReply as well, so code that takes the result and the size from one can take
// them from this too.
struct ZMessageController2ApplicationPC_fileTransferCameraReply
    : Message<ZMessageController2ApplicationPC_fileTransferCameraReply, 263,
              "ZMessageController2ApplicationPC_fileTransferCameraReply",
              ZMessageController2ApplicationPC_fileTransferReply> {
  using Message::Message;

  std::string text;
  // The fields of the base come first and the text last. Both ends rely on that order.
  static void Body(auto& m, auto& io) {
    ZMessageFileTransferReply::Body(m, io);
    io(m.text);
  }
};

#undef CONTROLLER_MESSAGE
