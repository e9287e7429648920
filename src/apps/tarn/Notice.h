#pragma once

#include <functional>
#include <string>

namespace tarn {

// What the thread of the core tells the thread of the windows, which takes it in the order in which it was posted.
struct Notice {
  enum Kind {
    CoreCreated,
    CoreCreationFailed,  // text: the error codes
    CoreFault,           // while it was created; text: the report for the user
    ToleratedFault,      // the server works on; text: the same
    CoreRestarting,
    CoreRestarted,
    CoreRestartFailed,
    RemoteShutdown,
    NetworkCounts,  // counts: controllers, cameras
    ProbeCounts,    // counts: Wand and Tessel probes
    Found,          // what, text: its identity
    Lost
  };
  enum Subject { None, Controller, Camera, Wand, TesselProbe };

  Kind kind;
  std::string text{};
  Subject what = None;
  int counts[2] = {};

  bool operator==(const Notice&) const = default;
};
using PostNotice = std::function<void(Notice)>;

}  // namespace tarn
