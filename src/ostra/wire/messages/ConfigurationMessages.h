#pragma once

#include "net/BasicMessages.h"
#include "ostra/wire/SystemInfoProbe.h"

// The configuration network: where everything on the camera network announces itself. A peer asks with driverAlive
// whether a server is there, and registers when that is acknowledged. The error codes of these messages are in
// configurationNetworkError.

inline constexpr char ostraConfigurationGroup[] = "225.0.0.37";
constexpr std::uint16_t ostraConfigurationPort = 10000;
constexpr std::size_t ostraConfigurationMessageSize = 256;  // the longest, its header included

#define CONFIGURATION_MESSAGE(name, id, Base)    \
  struct name : Message<name, id, #name, Base> { \
    using Message::Message;                      \
  }
#define REGISTRATION(name, id, Info)                                \
  struct name : Message<name, id, #name, ZMessageAcknowledgement> { \
    Info info;                                                      \
    static void Body(auto& m, auto& io) { io(m.info); }             \
  }

CONFIGURATION_MESSAGE(ZMessageOstraConfig2Camera_acknowledgement, 305, ZMessageAcknowledgement);
REGISTRATION(ZMessageCamera2OstraConfig_registerWithDriver, 306, ZSystemInfoCamera);
CONFIGURATION_MESSAGE(ZMessageCamera2OstraConfig_driverAlive, 308, ZMessageEmpty);

CONFIGURATION_MESSAGE(ZMessageOstraConfig2Controller_acknowledgement, 310, ZMessageAcknowledgement);
REGISTRATION(ZMessageController2OstraConfig_registerWithDriver, 311, ZSystemInfoController);
CONFIGURATION_MESSAGE(ZMessageController2OstraConfig_acknowledgement, 312, ZMessageAcknowledgement);
CONFIGURATION_MESSAGE(ZMessageController2OstraConfig_driverAlive, 313, ZMessageEmpty);

CONFIGURATION_MESSAGE(ZMessageOstraConfig2DriverProxy_acknowledgement, 340, ZMessageAcknowledgement);
REGISTRATION(ZMessageDriverProxy2OstraConfig_registerWithDriver, 341, ZSystemInfoDriver);
CONFIGURATION_MESSAGE(ZMessageDriverProxy2OstraConfig_driverAlive, 342, ZMessageEmpty);

// Its text is a document: <Probe><SerialNumber>...</SerialNumber><SoftwareVersion>...</SoftwareVersion></Probe>
struct ZMessageProbeProcess2OstraConfig_registerWithDriver
    : Message<ZMessageProbeProcess2OstraConfig_registerWithDriver, 443,
              "ZMessageProbeProcess2OstraConfig_registerWithDriver", ZMessageString, ZMessageAcknowledgement> {
  using Message::Message;
  ZSystemInfoProbe GetInfo() const;  // what the text lacks stays undefined
};
CONFIGURATION_MESSAGE(ZMessageProbeProcess2OstraConfig_acknowledgement, 444, ZMessageAcknowledgement);
CONFIGURATION_MESSAGE(ZMessageProbeProcess2OstraConfig_driverAlive, 445, ZMessageEmpty);
CONFIGURATION_MESSAGE(ZMessageOstraConfig2ProbeProcess_acknowledgement, 446, ZMessageAcknowledgement);

#undef CONFIGURATION_MESSAGE
#undef REGISTRATION
