#include "foundation/Catalogue.h"

// What can go wrong with the messages with which cameras, controllers and probes register.

namespace {

#define ERROR(code, message, operation, symbol) \
  { code, Cascade, "ZMessage" message "::" operation " \n \t (ZMESSAGE" symbol ")" }
#define REACT(code, message, symbol) ERROR(code, message, "ReactToEvent(): Error.", symbol "_REACTTOEVENT")
#define GENERATE(code, message, symbol) ERROR(code, message, "GenerateEvent(): Error.", symbol "_GENERATEEVENT")
#define ENCODE(code, message, symbol) ERROR(code, message, "Encode(): Error", symbol "_ENCODE")
#define DECODE(code, message, symbol) ERROR(code, message, "Decode(): Error", symbol "_DECODE")

constexpr ErrorRow errors[] = {
    {25100, Cascade,
     "ZMessageController2ApplicationPC_initialise::ReactToEvent(): Error\n \t "
     "(ZMESSAGECONTROLLER2APPLICATIONPC_INITIALISE_ERROR_REACTTOEVENT)"},
    GENERATE(30500, "OstraConfig2Camera_acknowledgement", "OSTRACONFIG2CAMERA_ACKNOWLEDGEMENT"),
    REACT(30600, "Camera2OstraConfig_registerWithDriver", "CAMERA2OSTRACONFIG_REGISTERWITHDRIVER"),
    GENERATE(30601, "Camera2OstraConfig_registerWithDriver", "CAMERA2OSTRACONFIG_REGISTERWITHDRIVER"),
    ENCODE(30602, "Camera2OstraConfig_registerWithDriver", "CAMERA2OSTRACONFIG_REGISTERWITHDRIVER"),
    DECODE(30603, "Camera2OstraConfig_registerWithDriver", "CAMERA2OSTRACONFIG_REGISTERWITHDRIVER"),
    REACT(30800, "Camera2OstraConfig_driverAlive", "CAMERA2OSTRACONFIG_DRIVERALIVE"),
    GENERATE(30801, "Camera2OstraConfig_driverAlive", "CAMERA2OSTRACONFIG_DRIVERALIVE"),
    GENERATE(31000, "OstraConfig2Controller_acknowledgement", "OSTRACONFIG2CONTROLLER_ACKNOWLEDGEMENT"),
    REACT(31100, "Controller2OstraConfig_registerWithDriver", "CONTROLLER2OSTRACONFIG_REGISTERWITHDRIVER"),
    GENERATE(31101, "Controller2OstraConfig_registerWithDriver", "CONTROLLER2OSTRACONFIG_REGISTERWITHDRIVER"),
    ENCODE(31102, "Controller2OstraConfig_registerWithDriver", "CONTROLLER2OSTRACONFIG_REGISTERWITHDRIVER"),
    DECODE(31103, "Controller2OstraConfig_registerWithDriver", "CONTROLLER2OSTRACONFIG_REGISTERWITHDRIVER"),
    GENERATE(31200, "Controller2OstraConfig_acknowledgement", "CONTROLLER2OSTRACONFIG_ACKNOWLEDGEMENT"),
    REACT(31300, "Controller2OstraConfig_driverAlive", "CONTROLLER2OSTRACONFIG_DRIVERALIVE"),
    GENERATE(31301, "Controller2OstraConfig_driverAlive", "CONTROLLER2OSTRACONFIG_DRIVERALIVE"),
    GENERATE(34000, "OstraConfig2DriverProxy_acknowledgement", "OSTRACONFIG2DRIVERPROXY_ACKNOWLEDGEMENT"),
    ENCODE(34100, "DriverProxy2OstraConfig_registerWithDriver", "DRIVERPROXY2OSTRACONFIG_REGISTERWITHDRIVER"),
    GENERATE(34101, "DriverProxy2OstraConfig_registerWithDriver", "DRIVERPROXY2OSTRACONFIG_REGISTERWITHDRIVER"),
    DECODE(34102, "DriverProxy2OstraConfig_registerWithDriver", "DRIVERPROXY2OSTRACONFIG_REGISTERWITHDRIVER"),
    REACT(34103, "DriverProxy2OstraConfig_registerWithDriver", "DRIVERPROXY2OSTRACONFIG_REGISTERWITHDRIVER"),
    REACT(34200, "DriverProxy2OstraConfig_driverAlive", "DRIVERPROXY2OSTRACONFIG_DRIVERALIVE"),
    GENERATE(34201, "DriverProxy2OstraConfig_driverAlive", "DRIVERPROXY2OSTRACONFIG_DRIVERALIVE"),
    {34202, Root,
     "ZMessageDriverProxy2OstraConfig_driverAlive::GenerateEvent(): Error. \n \t Timeout trying to connect to driver "
     "\n\t There is no driver present, or the driver is unreachable \n\t "
     "(ZMESSAGEDRIVERPROXY2OSTRACONFIG_DRIVERALIVE_TIMEOUT)"},
    ENCODE(44300, "ProbeProcess2OstraConfig_registerWithDriver", "PROBEPROCESS2OSTRACONFIG_REGISTERWITHDRIVER"),
    DECODE(44301, "ProbeProcess2OstraConfig_registerWithDriver", "PROBEPROCESS2OSTRACONFIG_REGISTERWITHDRIVER"),
    GENERATE(44302, "ProbeProcess2OstraConfig_registerWithDriver", "PROBEPROCESS2OSTRACONFIG_REGISTERWITHDRIVER"),
    REACT(44303, "ProbeProcess2OstraConfig_registerWithDriver", "PROBEPROCESS2OSTRACONFIG_REGISTERWITHDRIVER"),
    GENERATE(44400, "ProbeProcess2OstraConfig_acknowledgement", "PROBEPROCESS2OSTRACONFIG_ACKNOWLEDGEMENT"),
    REACT(44401, "ProbeProcess2OstraConfig_acknowledgement", "PROBEPROCESS2OSTRACONFIG_ACKNOWLEDGEMENT"),
    GENERATE(44500, "ProbeProcess2OstraConfig_driverAlive", "PROBEPROCESS2OSTRACONFIG_DRIVERALIVE"),
    REACT(44501, "ProbeProcess2OstraConfig_driverAlive", "PROBEPROCESS2OSTRACONFIG_DRIVERALIVE"),
    GENERATE(44600, "OstraConfig2ProbeProcess_acknowledgement", "OSTRACONFIG2PROBEPROCESS_ACKNOWLEDGEMENT"),
    REACT(44601, "OstraConfig2ProbeProcess_acknowledgement", "OSTRACONFIG2PROBEPROCESS_ACKNOWLEDGEMENT")};

}  // namespace

extern const Catalogue configurationNetworkCatalogue{errors};
