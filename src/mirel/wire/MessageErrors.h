/*
 * Builds the table of errors for sending, receiving and coding the messages of the cameras and the
 * sync server. Macros put most rows together at compile time from a code, a message name and an
 * upper-case symbol, so that their texts follow one pattern. Code that handles a message picks its
 * row as a member, for instance mirelMessageError.start.sending. The macros are undefined at the
 * end and do not reach the files that include this header.
 */
#pragma once

#include "foundation/Catalogue.h"

// Neighbouring string literals are joined by the compiler, so the text arguments have to be
// literals. The symbol is passed separately because the preprocessor cannot change a name to upper
// case.
#define ROW(code, message, operation, symbol) \
  { code, Cascade, "ZMessageMirel" message "::" operation "(): Error. \n\t (ZMESSAGEMIREL" symbol ")" }
// Initialises one Message: the row for GenerateEvent lands in sending and the one for
// ReactToEvent, with the next code, in reacting. The order has to match the members of Message.
#define BOTH(code, message, symbol)                                      \
  {                                                                      \
    ROW(code, message, "GenerateEvent", symbol "_GENERATEEVENT"),        \
        ROW((code) + 1, message, "ReactToEvent", symbol "_REACTTOEVENT") \
  }
// For example, 212400 with "start" and "START" gives the code 212400 for
// ZMessageMirelCameraClient2MirelCameraServer_start::GenerateEvent() and 212401 for its
// ReactToEvent().
#define TO_CAMERA(code, message, symbol) \
  BOTH(code, "CameraClient2MirelCameraServer_" message, "CAMERACLIENT2MIRELCAMERASERVER_" symbol)
#define FROM_CAMERA(code, message, symbol) \
  BOTH(code, "CameraServer2MirelCameraClient_" message, "CAMERASERVER2MIRELCAMERACLIENT_" symbol)
// Makes a single row and takes the operation as an argument, for steps outside the pair of sending
// and reacting.
#define CODING(code, message, operation, symbol) \
  ROW(code, "CameraServer2MirelCameraClient_" message, operation, "CAMERASERVER2MIRELCAMERACLIENT_" symbol)

// What can go wrong with the messages of cameras and of the sync server.
inline constexpr struct MirelMessageErrors {
  struct Message {
    ErrorRow sending, reacting;
  };
  ErrorRow reactingToSync = ROW(209600, "LocalSyncServer2MirelLocalSyncClient_sync", "ReactToEvent",
                                "LOCALSYNCSERVER2MIRELLOCALSYNCCLIENT_SYNC_REACTTOEVENT");

  // A code is the message number times 100: start is message 2124, so its pair begins at 212400. A
  // new message should not reuse a range, since BOTH silently takes two codes from it.
  Message disconnect = TO_CAMERA(212000, "disconnect", "DISCONNECT");
  Message lifetick = TO_CAMERA(212100, "lifetick", "LIFETICK");
  Message getLifetick = TO_CAMERA(212200, "getLifetick", "GETLIFETICK");
  Message initialise = TO_CAMERA(212300, "initialise", "INITIALISE");
  Message start = TO_CAMERA(212400, "start", "START");
  Message stop = TO_CAMERA(212500, "stop", "STOP");
  Message disable = TO_CAMERA(212600, "disable", "DISABLE");
  Message resume = TO_CAMERA(212700, "resume", "RESUME");
  Message shutdown = TO_CAMERA(212800, "shutdown", "SHUTDOWN");
  Message dumpLog = TO_CAMERA(212900, "dumpLog", "DUMPLOG");

  Message cameraDisconnect = FROM_CAMERA(213000, "disconnect", "DISCONNECT");
  Message cameraLifetick = FROM_CAMERA(213100, "lifetick", "LIFETICK");
  Message cameraGetLifetick = FROM_CAMERA(213200, "getLifetick", "GETLIFETICK");
  Message result = FROM_CAMERA(213500, "result", "RESULT");
  Message stateChange = FROM_CAMERA(213600, "statechange", "STATECHANGE");
  Message realTimeCycle = FROM_CAMERA(214000, "realTimeCycle", "REALTIMECYCLE");
  Message diagnosticCycle = FROM_CAMERA(214100, "diagnosticCycle", "DIAGNOSTICCYCLE");

  // The message itself arrived intact; what failed is the command on the camera. The code 213502
  // is the next one after the pair of result.
  ErrorRow negativeResult{
      213502, Cascade,
      "ZMessageMirelCameraServer2MirelCameraClient_result::ReactToEvent(): Successfully received negative result from "
      "${cameraSerial}. \n\t (ZMESSAGEMIRELCAMERASERVER2MIRELCAMERACLIENT_RESULT_REACTTOEVENT_SUCCESS)"};
  ErrorRow sendingError = ROW(213700, "CameraClient2MirelCameraServer_error", "GenerateEvent",
                              "CAMERASERVER2MIRELCAMERACLIENT_ERROR_GENERATEEVENT");
  ErrorRow cameraError{
      213701, Cascade,
      "ZMessageMirelCameraClient2MirelCameraServer_error::ReactToEvent(): Successfully received error message from "
      "${cameraSerial}. \n\t (ZMESSAGEMIRELCAMERASERVER2MIRELCAMERACLIENT_ERROR_REACTTOEVENT_SUCCESS)"};
  // Encoding and decoding take the codes after the pair, here 214002 and 214003 after 214000 and
  // 214001.
  ErrorRow encodingRealTimeCycle = CODING(214002, "realTimeCycle", "Encode", "REALTIMECYCLE_ENCODE");
  ErrorRow decodingRealTimeCycle = CODING(214003, "realTimeCycle", "Decode", "REALTIMECYCLE_DECODE");
  ErrorRow encodingDiagnosticCycle = CODING(214102, "diagnosticCycle", "Encode", "DIAGNOSTICCYCLE_ENCODE");
  ErrorRow decodingDiagnosticCycle = CODING(214103, "diagnosticCycle", "Decode", "DIAGNOSTICCYCLE_DECODE");
} mirelMessageError;

#undef ROW
#undef BOTH
#undef TO_CAMERA
#undef FROM_CAMERA
#undef CODING
