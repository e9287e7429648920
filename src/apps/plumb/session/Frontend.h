#pragma once

#include <functional>
#include <string>

namespace plumb {

enum class MeasurementCode {
  RecordsBuilt = 100,  // a run was joined, or has failed: the camera records are new
  RecordsCleared,
  PositionsUpdated,
  SensorsUpdated,  // intensities, qualities and status codes
  ValuesEnded      // the server measures no more
};

// What the session tells whoever shows it.
struct Notice {
  enum Kind {
    LogLine = 6044,
    TreeChanged = 6045,  // the holder has other tree-view data, or none
    Measurement = 6046,
    WorkerStopped = 6048  // the answer to RequestStop
  } kind;
  std::string text{};      // of a LogLine, without a line end
  MeasurementCode code{};  // of a Measurement
};

using Translate = std::function<std::string(const char* text)>;

// All that the session needs of a window. Both functions are called on the worker thread, and on the thread that
// constructs and destroys the session; they return at once.
struct Frontend {
  Translate translate;
  std::function<void(Notice)> post;

  void Log(std::string line) const { post({Notice::LogLine, std::move(line)}); }
};

}  // namespace plumb
