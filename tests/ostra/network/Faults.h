#pragma once

#include <string>
#include <vector>

#include "core/EventNotifier.h"

using Texts = std::vector<std::string>;

// The ignored faults that clients would be told of, each as its codes from the newest to the root.
class Faults : public ZCoreEventSubscriber, public Texts {
 public:
  Faults() { ZCoreEventNotifier::GetInstance().Subscribe(*this, false); }
  ~Faults() override { ZCoreEventNotifier::DestroyInstance(); }

  int OnCoreEvent(const ZCoreEvent& event) override {
    push_back(dynamic_cast<const ZCoreIgnoredFaultEvent&>(event).GetErrorCodes());
    return 0;
  }
};
