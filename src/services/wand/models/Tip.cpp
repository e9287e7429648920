/*
 * Polls the number of the probe's tip and reports a new one when two successive readings agree.
 * The second reading comes more than two seconds after the first; otherwise more than one second
 * lies between them.
 */
#include "services/wand/models/Tip.h"

#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow reading{40100, Cascade, "ZProbeTip::ReadTipNumber(): Error \n \t (ZPROBETIP_READTIPNUMBER)"};
  ErrorRow watching{40101, Cascade, "ZProbeTip::Go(): Error \n \t (ZPROBETIP_GO)"};
} error;
constexpr TraceNames names[] = {{401, "ZProbeTip"}};

constexpr std::int64_t watch_ms = 1000, confirm_ms = 2000;

}  // namespace

extern const Catalogue tipCatalogue{error, names};

void ZProbeTip::SetAutoTipDetection(bool on) {
  m_isDetecting = on;
  m_unconfirmed.reset();
  m_sinceReading.Start();
}

int ZProbeTip::Go() {
  if (!m_isDetecting || m_sinceReading.GetElapsedMilliseconds() <= (m_unconfirmed ? confirm_ms : watch_ms)) return 0;
  int tip = 0;
  if (m_commands.GetProbeTipNumber(tip)) return Push(error.watching, this);
  // A failed reading returns before this, so the next Go tries again without waiting.
  m_sinceReading.Start();
  if (!m_unconfirmed) {
    if (tip != m_tip) m_unconfirmed = tip;
  } else if (std::exchange(m_unconfirmed, std::nullopt) == tip) {
    // The exchange has already cleared m_unconfirmed, so a mismatch starts over. With tip 3, the
    // readings 5, 7, 7 report nothing, and a fourth reading of 7 reports 7.
    m_tip = tip;
    if (const int failed = m_link.OnNewTipNumber(tip)) Dismiss(failed, this);
  }
  return 0;
}
