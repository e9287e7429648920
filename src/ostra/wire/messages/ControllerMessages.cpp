/*
 * Writes and reads the settings that initialise a controller, one part after the other, and checks
 * the states that it reports.
 */
#include "ostra/wire/messages/ControllerMessages.h"

#include "foundation/Raise.h"
#include "ostra/wire/messages/ControllerMessageErrors.h"

extern const Catalogue controllerMessagesCatalogue{controllerMessageError};

int ZMessageApplicationPC2Controller_initialise::Encode(ByteWriter& body) const {
  // The || stops at the first part that fails. Decode must keep the same order of parts.
  return cycleSettings.Encode(body) || cameraSettings.Encode(body)
             ? Push(controllerMessageError.initialise.encoding, this)
             : 0;
}

int ZMessageApplicationPC2Controller_initialise::Decode(ByteReader& body) {
  return cycleSettings.Decode(body) || cameraSettings.Decode(body)
             ? Push(controllerMessageError.initialise.decoding, this)
             : 0;
}

int ZMessageController2ApplicationPC_status::Decode(ByteReader& body) {
  if (const int failed = Message::Decode(body)) return failed;
  for (OstraState* state : {&controllerState, &cameraState}) {
    // A bad controllerState ends the loop at once, so cameraState then stays as it was read,
    // unchecked.
    if (*state > OstraState::Boot && *state <= OstraState::Undefined) continue;
    *state = OstraState::Undefined;
    return Raise(controllerMessageError.status.illegal, this);
  }
  return 0;
}
