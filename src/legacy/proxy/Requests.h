/*
 * Defines each request as a type that is tied to a number and to its own name as text. Most of
 * them carry one unsigned short and come from a single macro. Those with more fields list them in
 * a static Body, and the order in that list is the order in the encoded message. The request with
 * whole settings objects has no Body and overrides the encoding functions instead.
 */
#pragma once

#include "net/BasicMessages.h"
#include "ostra/wire/messages/FileTransferMessages.h"
#include "ostra/wire/settings/CameraSettings.h"
#include "ostra/wire/settings/CycleSettings.h"

// What a proxy sends to the driver, all on the command connection. Each request names the proxy by its server id.
namespace legacy {

// The text is made from the type's name with #name, so renaming a type here changes its registered
// text too. The inherited constructors let a request be built in the same ways as its Message
// base.
#define REQUEST(name, id)                                         \
  struct name : Message<name, id, #name, ZMessageUnsignedShort> { \
    using Message::Message;                                       \
  }

REQUEST(ZMessageDriverProxy2Driver_Initialise, 270);
REQUEST(ZMessageDriverProxy2Driver_exit, 272);
REQUEST(ZMessageDriverProxy2Driver_startMeasuring, 273);
REQUEST(ZMessageDriverProxy2Driver_stopMeasuring, 274);
REQUEST(ZMessageDriverProxy2Driver_startStream, 275);
REQUEST(ZMessageDriverProxy2Driver_stopStream, 276);
REQUEST(ZMessageDriverProxy2Driver_resume, 278);
REQUEST(ZMessageDriverProxy2Driver_nextCycle, 279);
REQUEST(ZMessageDriverProxy2Driver_RunUnitTests, 285);
REQUEST(ZMessageDriverProxy2Driver_RequestNumberOfBufferedCycles, 286);
REQUEST(ZMessageDriverProxy2Driver_getBufferedCycleData, 287);
REQUEST(ZMessageDriverProxy2Driver_enableBufferedCyclesDownload, 288);
REQUEST(ZMessageDriverProxy2Driver_getLastError, 1290);

#undef REQUEST

// GetEncodedSize and Encode must cover the same members: a field added to one has to be added to
// the other.
struct ZMessageDriverProxy2Driver_InitialiseDriver
    : Registered<ZMessageDriverProxy2Driver_InitialiseDriver, 271, "ZMessageDriverProxy2Driver_InitialiseDriver",
                 ZMessage> {
  std::uint16_t serverId = 0;
  ZOstraCycleSettings cycleSettings;
  ZOstraCameraSettings cameraSettings;

  std::size_t GetEncodedSize() const override;
  int Encode(ByteWriter& body) const override;
};

struct ZMessageDriverProxy2Driver_shutdown
    : Message<ZMessageDriverProxy2Driver_shutdown, 277, "ZMessageDriverProxy2Driver_shutdown", ZMessage,
              ZMessageUnsignedShort> {
  std::uint16_t kind = 0, serverId = 0;
  // The kind comes before the server id here, whereas the file transfers put the server id first.
  static void Body(auto& m, auto& io) { io(m.kind, m.serverId); }
};

struct ZMessageDriverProxy2Driver_CycleDataReceived
    : Message<ZMessageDriverProxy2Driver_CycleDataReceived, 280, "ZMessageDriverProxy2Driver_CycleDataReceived",
              ZMessage, ZMessageUnsignedShort> {
  std::uint16_t count = 0, serverId = 0;
  static void Body(auto& m, auto& io) { io(m.count, m.serverId); }
};

struct ZMessageDriverProxy2Driver_getDevicesAndStatus
    : Message<ZMessageDriverProxy2Driver_getDevicesAndStatus, 281, "ZMessageDriverProxy2Driver_getDevicesAndStatus",
              ZMessageUnsignedShort, ZMessageEmpty> {
  using Message::Message;
};

struct ZMessageDriverProxy2Driver_fileTransferController
    : Message<ZMessageDriverProxy2Driver_fileTransferController, 282,
              "ZMessageDriverProxy2Driver_fileTransferController", ZMessageFileTransfer> {
  using Message::Message;
  std::uint16_t serverId = 0, controller = 0;
  static void Body(auto& m, auto& io) {
    io(m.serverId, m.controller);
    // This Body hides the one of the base, so the base's has to be called by name. Without the
    // call, the fields of the file transfer itself would be missing.
    ZMessageFileTransfer::Body(m, io);
  }
};

struct ZMessageDriverProxy2Driver_fileTransferCamera
    : Message<ZMessageDriverProxy2Driver_fileTransferCamera, 283, "ZMessageDriverProxy2Driver_fileTransferCamera",
              ZMessageFileTransfer> {
  using Message::Message;
  std::uint16_t serverId = 0, controller = 0, camera = 0;
  static void Body(auto& m, auto& io) {
    io(m.serverId, m.controller, m.camera);
    // As for a controller, but three numbers precede the fields of the transfer instead of two.
    ZMessageFileTransfer::Body(m, io);
  }
};

struct ZMessageDriverProxy2Driver_acknowledgement
    : Message<ZMessageDriverProxy2Driver_acknowledgement, 284, "ZMessageDriverProxy2Driver_acknowledgement",
              ZMessageAcknowledgement> {
  using Message::Message;
};

}  // namespace legacy
