#pragma once

#include <vector>

#include "foundation/Stopwatch.h"
#include "probe/wire/Commands.h"
#include "services/wand/line/Communicator.h"

// Plays a pattern of tones over and over. Beeps that are as long as the pauses between them are left to the probe,
// which keeps time better than the service with its ticks, but only knows tenths of a second.
class ZProbeBeeper {
 public:
  explicit ZProbeBeeper(ZProbeCommunicator& commands) : m_commands(commands) {}

  void SetBeeper(const ProbeTune& tune);
  int SetVolume(std::int32_t level);
  int Go();

 private:
  bool IsSilence() const;
  bool IsFirmwarePattern() const;
  int Play();
  int PlayTone(std::size_t step);
  int Switch(bool on);

  ZProbeCommunicator& m_commands;
  std::int32_t m_total_ms = 0;
  std::vector<ProbeTune::Step> m_pattern;
  bool m_isActive = false, m_isStarted = false, m_isOn = false;
  std::size_t m_step = 0;
  ZStopwatch m_totalWatch, m_stepWatch;
};
