#pragma once

#include <vector>

#include "apps/plumb/session/Frontend.h"

namespace plumb {

// What has happened to the camera records since the views last heard of them, however often it did.
class PendingCodes {
 public:
  void Add(MeasurementCode code);

  // In the order that leaves the views as the records are now.
  std::vector<MeasurementCode> Take();

 private:
  std::vector<MeasurementCode> m_codes;  // each once
};

}  // namespace plumb
