#pragma once

#include <optional>

#include "foundation/Stopwatch.h"
#include "services/wand/line/Communicator.h"
#include "services/wand/models/ProbeLink.h"

// Notices when the tip has been changed. While a tip is being screwed on, the probe may read any number, so a new
// number only counts when it has been read twice.
class ZProbeTip {
 public:
  ZProbeTip(ZConnectionToProbeLink& link, ZProbeCommunicator& commands, int tip)
      : m_link(link), m_commands(commands), m_tip(tip) {}

  void SetAutoTipDetection(bool on);
  int Go();

 private:
  ZConnectionToProbeLink& m_link;
  ZProbeCommunicator& m_commands;
  int m_tip;
  bool m_isDetecting = true;
  std::optional<int> m_unconfirmed;
  ZStopwatch m_sinceReading;
};
