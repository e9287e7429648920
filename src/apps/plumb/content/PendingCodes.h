#pragma once

#include <vector>

#include "apps/plumb/session/Frontend.h"

namespace plumb {

// What has happened to the camera records since the views last heard of them, however often it did.
class PendingCodes {
 public:
  void Add(MeasurementCode code);

  // In an order in which the views, when they are told of each, end up showing the records as they are now.
  std::vector<MeasurementCode> Take();

 private:
  std::vector<MeasurementCode> m_codes;  // each once
};

}  // namespace plumb
