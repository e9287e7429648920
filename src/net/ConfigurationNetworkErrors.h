#pragma once

#include "foundation/Catalogue.h"

#define FAILED(code, message, operation, symbol) \
  code, Cascade, "ZMessage" message "::" operation " \n \t (ZMESSAGE" symbol ")"
#define REACT(code, message, symbol) FAILED(code, message, "ReactToEvent(): Error.", symbol "_REACTTOEVENT")
#define GENERATE(code, message, symbol) FAILED(code, message, "GenerateEvent(): Error.", symbol "_GENERATEEVENT")
#define ENCODE(code, message, symbol) FAILED(code, message, "Encode(): Error", symbol "_ENCODE")
#define DECODE(code, message, symbol) FAILED(code, message, "Decode(): Error", symbol "_DECODE")

// What can go wrong with the messages with which cameras, controllers and probes register.
inline constexpr struct ConfigurationNetworkErrors {
  ErrorRow reactingToInitialise{25100, Cascade,
                                "ZMessageController2ApplicationPC_initialise::ReactToEvent(): Error\n \t "
                                "(ZMESSAGECONTROLLER2APPLICATIONPC_INITIALISE_ERROR_REACTTOEVENT)"};
  ErrorRow acknowledgingCamera{
      GENERATE(30500, "OstraConfig2Camera_acknowledgement", "OSTRACONFIG2CAMERA_ACKNOWLEDGEMENT")};
  ErrorRow acknowledgingController{
      GENERATE(31000, "OstraConfig2Controller_acknowledgement", "OSTRACONFIG2CONTROLLER_ACKNOWLEDGEMENT")};
  ErrorRow acknowledgingDriver{
      GENERATE(31200, "Controller2OstraConfig_acknowledgement", "CONTROLLER2OSTRACONFIG_ACKNOWLEDGEMENT")};
  ErrorRow acknowledgingProxy{
      GENERATE(34000, "OstraConfig2DriverProxy_acknowledgement", "OSTRACONFIG2DRIVERPROXY_ACKNOWLEDGEMENT")};

  struct {
    ErrorRow reacting{REACT(30600, "Camera2OstraConfig_registerWithDriver", "CAMERA2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow sending{GENERATE(30601, "Camera2OstraConfig_registerWithDriver", "CAMERA2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow encoding{ENCODE(30602, "Camera2OstraConfig_registerWithDriver", "CAMERA2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow decoding{DECODE(30603, "Camera2OstraConfig_registerWithDriver", "CAMERA2OSTRACONFIG_REGISTERWITHDRIVER")};
  } cameraRegistration;

  struct {
    ErrorRow reacting{REACT(30800, "Camera2OstraConfig_driverAlive", "CAMERA2OSTRACONFIG_DRIVERALIVE")};
    ErrorRow sending{GENERATE(30801, "Camera2OstraConfig_driverAlive", "CAMERA2OSTRACONFIG_DRIVERALIVE")};
  } cameraAlive;

  struct {
    ErrorRow reacting{
        REACT(31100, "Controller2OstraConfig_registerWithDriver", "CONTROLLER2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow sending{
        GENERATE(31101, "Controller2OstraConfig_registerWithDriver", "CONTROLLER2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow encoding{
        ENCODE(31102, "Controller2OstraConfig_registerWithDriver", "CONTROLLER2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow decoding{
        DECODE(31103, "Controller2OstraConfig_registerWithDriver", "CONTROLLER2OSTRACONFIG_REGISTERWITHDRIVER")};
  } controllerRegistration;

  struct {
    ErrorRow reacting{REACT(31300, "Controller2OstraConfig_driverAlive", "CONTROLLER2OSTRACONFIG_DRIVERALIVE")};
    ErrorRow sending{GENERATE(31301, "Controller2OstraConfig_driverAlive", "CONTROLLER2OSTRACONFIG_DRIVERALIVE")};
  } controllerAlive;

  struct {
    ErrorRow encoding{
        ENCODE(34100, "DriverProxy2OstraConfig_registerWithDriver", "DRIVERPROXY2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow sending{
        GENERATE(34101, "DriverProxy2OstraConfig_registerWithDriver", "DRIVERPROXY2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow decoding{
        DECODE(34102, "DriverProxy2OstraConfig_registerWithDriver", "DRIVERPROXY2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow reacting{
        REACT(34103, "DriverProxy2OstraConfig_registerWithDriver", "DRIVERPROXY2OSTRACONFIG_REGISTERWITHDRIVER")};
  } proxyRegistration;

  struct {
    ErrorRow reacting{REACT(34200, "DriverProxy2OstraConfig_driverAlive", "DRIVERPROXY2OSTRACONFIG_DRIVERALIVE")};
    ErrorRow sending{GENERATE(34201, "DriverProxy2OstraConfig_driverAlive", "DRIVERPROXY2OSTRACONFIG_DRIVERALIVE")};
    ErrorRow timedOut{34202, Root,
                      "ZMessageDriverProxy2OstraConfig_driverAlive::GenerateEvent(): Error. \n \t Timeout trying to "
                      "connect to driver "
                      "\n\t There is no driver present, or the driver is unreachable \n\t "
                      "(ZMESSAGEDRIVERPROXY2OSTRACONFIG_DRIVERALIVE_TIMEOUT)"};
  } proxyAlive;

  struct {
    ErrorRow encoding{
        ENCODE(44300, "ProbeProcess2OstraConfig_registerWithDriver", "PROBEPROCESS2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow decoding{
        DECODE(44301, "ProbeProcess2OstraConfig_registerWithDriver", "PROBEPROCESS2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow sending{
        GENERATE(44302, "ProbeProcess2OstraConfig_registerWithDriver", "PROBEPROCESS2OSTRACONFIG_REGISTERWITHDRIVER")};
    ErrorRow reacting{
        REACT(44303, "ProbeProcess2OstraConfig_registerWithDriver", "PROBEPROCESS2OSTRACONFIG_REGISTERWITHDRIVER")};
  } probeRegistration;

  struct {
    ErrorRow sending{
        GENERATE(44400, "ProbeProcess2OstraConfig_acknowledgement", "PROBEPROCESS2OSTRACONFIG_ACKNOWLEDGEMENT")};
    ErrorRow reacting{
        REACT(44401, "ProbeProcess2OstraConfig_acknowledgement", "PROBEPROCESS2OSTRACONFIG_ACKNOWLEDGEMENT")};
  } fromProbeAcknowledgement;

  struct {
    ErrorRow sending{GENERATE(44500, "ProbeProcess2OstraConfig_driverAlive", "PROBEPROCESS2OSTRACONFIG_DRIVERALIVE")};
    ErrorRow reacting{REACT(44501, "ProbeProcess2OstraConfig_driverAlive", "PROBEPROCESS2OSTRACONFIG_DRIVERALIVE")};
  } probeAlive;

  struct {
    ErrorRow sending{
        GENERATE(44600, "OstraConfig2ProbeProcess_acknowledgement", "OSTRACONFIG2PROBEPROCESS_ACKNOWLEDGEMENT")};
    ErrorRow reacting{
        REACT(44601, "OstraConfig2ProbeProcess_acknowledgement", "OSTRACONFIG2PROBEPROCESS_ACKNOWLEDGEMENT")};
  } toProbeAcknowledgement;
} configurationNetworkError;

#undef FAILED
#undef REACT
#undef GENERATE
#undef ENCODE
#undef DECODE
