#pragma once

#include "foundation/AnyObject.h"

// What a controller's proxy, the list of controllers and the driver tell their observers.
enum class OstraHint {
  StateReported = 1,  // changed or not
  NewCycle = 2,
  CameraConnected = 3,
  ControllerListed = 4,  // from the list; the driver makes ControllerAdded of it
  ControllerRemoved = 5,
  CameraDisconnected = 6,
  ControllerAdded = 8,
  IgnoredControllerError = 12
};

class OstraSubject : public ZAnyObject {
 public:
  OstraHint GetHint() const { return static_cast<OstraHint>(HasChanged()); }

 protected:
  // An observer may react with commands, whose answers are told with hints of their own. Each of these calls puts the
  // outer hint back, because the remaining observers have yet to read it.
  int Tell(OstraHint hint) {
    const int outer = HasChanged();
    SetChanged(static_cast<int>(hint));
    const int failed = Notify();
    SetChanged(outer);
    return failed;
  }
};
