#pragma once

#include "foundation/Catalogue.h"

#define ROW(code, message, operation, symbol) \
  { code, Cascade, "ZMessage" message "::" operation "(): Error\n\t (ZMESSAGE" symbol ")" }
#define GenerateEvent_SYMBOL "_GENERATEEVENT"
#define ReactToEvent_SYMBOL "_REACTTOEVENT"
#define TO_SERVER(code, message, symbol, operation) \
  ROW(code, "ProbeProcess2ApplicationPC_" message, #operation, "PROBEPROCESS2APPLICATIONPC_" symbol operation##_SYMBOL)
#define TO_SERVICE(code, message, symbol, operation) \
  ROW(code, "ApplicationPC2ProbeProcess_" message, #operation, "APPLICATIONPC2PROBEPROCESS_" symbol operation##_SYMBOL)

// What can go wrong with the messages between the server and a probe service, at either end.
inline constexpr struct ProbeMessageErrors {
  ErrorRow serviceFailed = ROW(42901, "ProbeProcess2ApplicationPC_error", "ReactToEvent",
                               "PROBEPROCESS2APPLICATIONPC_ERROR_REACTTOEVENT_ERRORRECEIVED");
  ErrorRow takingRequest{45500, Cascade, nullptr};

  ErrorRow sendingError = TO_SERVER(42900, "error", "ERROR", GenerateEvent);
  ErrorRow sendingAlarm = TO_SERVER(43000, "probeAlarm", "PROBEALARM", GenerateEvent);
  ErrorRow sendingTemperature = TO_SERVER(43100, "temperatureEvent", "TEMPERATUREEVENT", GenerateEvent);
  ErrorRow takingTemperature = TO_SERVER(43101, "temperatureEvent", "TEMPERATUREEVENT", ReactToEvent);
  ErrorRow sendingButton = TO_SERVER(43200, "buttonEvent", "BUTTONEVENT", GenerateEvent);
  ErrorRow sendingTip = TO_SERVER(43300, "newTipNumber", "NEWTIPNUMBER", GenerateEvent);
  ErrorRow sendingDisconnected = TO_SERVER(43400, "probeDisconnected", "PROBEDISCONNECTED", GenerateEvent);
  ErrorRow sendingConnected = TO_SERVER(43500, "probeConnected", "PROBECONNECTED", GenerateEvent);
  ErrorRow sendingServiceLifetick = TO_SERVER(44800, "lifetick", "LIFETICK", GenerateEvent);
  ErrorRow answeringService = TO_SERVER(44900, "getLifetick", "GETLIFETICK", ReactToEvent);
  ErrorRow askingServer = TO_SERVER(44901, "getLifetick", "GETLIFETICK", GenerateEvent);

  ErrorRow takingActivation =
      TO_SERVICE(43600, "activateThreeColouredFeedbackLed", "ACTIVATETHREECOLOUREDFEEDBACKLED", ReactToEvent);
  ErrorRow sendingActivation =
      TO_SERVICE(43601, "activateThreeColouredFeedbackLed", "ACTIVATETHREECOLOUREDFEEDBACKLED", GenerateEvent);
  ErrorRow takingColour = TO_SERVICE(43700, "setThreeColouredFeedbackLed", "SETTHREECOLOUREDFEEDBACKLED", ReactToEvent);
  ErrorRow sendingColour =
      TO_SERVICE(43701, "setThreeColouredFeedbackLed", "SETTHREECOLOUREDFEEDBACKLED", GenerateEvent);
  ErrorRow takingLed = TO_SERVICE(43800, "setFeedbackLed", "SETFEEDBACKLED", ReactToEvent);
  ErrorRow sendingLed = TO_SERVICE(43801, "setFeedbackLed", "SETFEEDBACKLED", GenerateEvent);
  ErrorRow takingBeeper = TO_SERVICE(43900, "setBeeper", "SETBEEPER", ReactToEvent);
  ErrorRow sendingBeeper = TO_SERVICE(43901, "setBeeper", "SETBEEPER", GenerateEvent);
  ErrorRow takingSettings = TO_SERVICE(44000, "setSettings", "SETSETTINGS", ReactToEvent);
  ErrorRow sendingSettings = TO_SERVICE(44001, "setSettings", "SETSETTINGS", GenerateEvent);
  ErrorRow sendingDumpLog = TO_SERVICE(44200, "dumpLog", "DUMPLOG", GenerateEvent);
  ErrorRow takingDumpLog = TO_SERVICE(44201, "dumpLog", "DUMPLOG", ReactToEvent);
  ErrorRow askingService = TO_SERVICE(44700, "getLifetick", "GETLIFETICK", GenerateEvent);
  ErrorRow answeringServer = TO_SERVICE(44701, "getLifetick", "GETLIFETICK", ReactToEvent);
  ErrorRow sendingServerLifetick = TO_SERVICE(45000, "lifetick", "LIFETICK", GenerateEvent);
  ErrorRow sendingReply = TO_SERVICE(45400, "replyToRequestConnection", "REPLYTOREQUESTCONNECTION", GenerateEvent);
  ErrorRow takingReply = TO_SERVICE(45401, "replyToRequestConnection", "REPLYTOREQUESTCONNECTION", ReactToEvent);
} probeMessageError;

#undef ROW
#undef GenerateEvent_SYMBOL
#undef ReactToEvent_SYMBOL
#undef TO_SERVER
#undef TO_SERVICE
