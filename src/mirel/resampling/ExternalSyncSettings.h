#pragma once

#include <cstdint>
#include <limits>

#include "mirel/trigger/TriggerDriver.h"
#include "xml/Document.h"

// What the element "ExternalSynchronisation" says: when there are triggers, and how values for them are made.
struct ExternalSyncSettings {
  static constexpr std::int64_t longestPeriod_us = std::numeric_limits<std::uint32_t>::max() / 1000;
  static constexpr std::int64_t mostTriggersHeldBack = 999, mostCyclesHeldBack = 1000;  // of each camera

  std::uint32_t cyclePeriod_us = 0;
  TriggerOptions triggers;
  bool quadratic = false;
  int triggerLatency = 0;

  // From inside the element. What is missing or wrong is marked there.
  int Read(xml::Cursor part);
};
