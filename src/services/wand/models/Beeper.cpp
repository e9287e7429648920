/*
 * Plays a tune on the beeper of a probe, driven by repeated calls of Go. SetBeeper only stores the
 * tune; the next Go starts it. Silence and patterns that the probe can repeat by itself are
 * settled with one successful call, while other patterns advance by at most one step per call
 * until their total time is over. After a failure the tune stays active, so the next Go tries
 * again.
 */
#include "services/wand/models/Beeper.h"

#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "services/wand/models/Time.h"

namespace {

constexpr struct {
  ErrorRow settingVolume{41900, Cascade, "ZProbeBeeper::SetVolume(): Error \n \t (ZPROBEBEEPER_SETVOLUME)"};
  ErrorRow playing{41901, Cascade, "ZProbeBeeper::Go(): Error \n \t (ZPROBEBEEPER_GO)"};
  ErrorRow beeping{41902, Cascade, "ZProbeBeeper::SendBeep(): Error \n \t (ZPROBEBEEPER_SENDBEEP)"};
  ErrorRow switching{41903, Cascade, "ZProbeBeeper::ActivateBeeper(): Error \n \t (ZPROBEBEEPER_ACTIVATEBEEPER)"};
  ErrorRow settingFrequency{41904, Cascade, "ZProbeBeeper::SetFrequency(): Error \n \t (ZPROBEBEEPER_SETFREQUENCY)"};
  ErrorRow resetting{41905, Cascade, "ZProbeBeeper::Reset(): Error \n \t (ZPROBEBEEPER_RESET)"};
} error;
constexpr TraceNames names[] = {{419, "ZProbeBeeper"}};

// The length and the number of the beeps are sent to the probe in half a byte each.
constexpr int step_ms = 100, longestBeep_ms = 15 * step_ms, mostBeeps = 15;

}  // namespace

extern const Catalogue beeperCatalogue{error, names};

void ZProbeBeeper::SetBeeper(const ProbeTune& tune) {
  m_total_ms = tune.totalTime;
  m_pattern = tune.steps;
  m_isActive = true;
  // Makes the next Go begin at the first step, even if another tune was playing.
  m_isStarted = false;
}

int ZProbeBeeper::SetVolume(std::int32_t level) {
  return m_commands.SetBeeperVolume(level) ? Push(error.settingVolume, this) : 0;
}

int ZProbeBeeper::Go() { return m_isActive && Play() ? Push(error.playing, this) : 0; }

bool ZProbeBeeper::IsSilence() const {
  // The test for an empty pattern must come first, because the next line reads the first step.
  return m_pattern.empty() || m_total_ms == 0 ||
         (m_pattern[0].tone == 0 && (IsFirmwarePattern() || (m_pattern.size() == 1 && m_total_ms == -1)));
}

bool ZProbeBeeper::IsFirmwarePattern() const {
  if (m_pattern.size() != 2 || m_pattern[1].tone != 0) return false;
  const std::int64_t beep = m_pattern[0].time;
  // Beeps and pauses of 200 ms in a total of 1000 ms pass, as 400 < 1000 < 6400, and give 1000 /
  // 400 = 2 beeps. The upper bound keeps the count at 15 or less. It also rejects a beep of 0 ms,
  // by which Play would otherwise divide.
  return beep == m_pattern[1].time && beep % step_ms == 0 && beep <= longestBeep_ms && 2 * beep < m_total_ms &&
         m_total_ms < 2 * beep * (mostBeeps + 1);
}

int ZProbeBeeper::Play() {
  if (IsSilence() || (m_isStarted && IsOver(m_totalWatch, m_total_ms))) {
    if (const int failed = Switch(false)) return failed;
  } else if (IsFirmwarePattern()) {
    const auto [hertz, duration_ms] = m_pattern[0];
    if (const int failed = m_commands.SetBeeperFrequency(hertz)) return failed;
    if (const int failed = m_commands.SendBeep(m_total_ms / (2 * duration_ms), duration_ms)) return failed;
  } else {
    if (!m_isStarted) return PlayTone(0);
    return IsOver(m_stepWatch, m_pattern[m_step].time) ? PlayTone((m_step + 1) % m_pattern.size()) : 0;
  }
  m_isActive = false;
  return 0;
}

int ZProbeBeeper::PlayTone(std::size_t step) {
  const std::int32_t hertz = m_pattern[step].tone;
  int failed = hertz == 0 ? Switch(false) : m_commands.SetBeeperFrequency(hertz);
  // The first tone of a tune switches the beeper on whatever m_isOn says; later tones do so only
  // after a pause.
  if (!failed && hertz != 0 && !(m_isStarted && m_isOn)) failed = Switch(true);
  // Step and watches are left as they were, so the next Go repeats this step.
  if (failed) return failed;
  if (!std::exchange(m_isStarted, true)) m_totalWatch.Start();  // however short it is, it is heard
  m_step = step;
  m_stepWatch.Start();
  return 0;
}

int ZProbeBeeper::Switch(bool on) {
  const int failed = m_commands.ActivateBeeper(on);
  if (!failed) m_isOn = on;
  return failed;
}
