/*
 * Bends a clock model towards each new pair of times without a jump. Adjust() takes the line valid
 * at the local time, derives a rate, and joins the old prediction to the new line by a short
 * segment with a slope of its own. Both direction checks come before the model is replaced, so a
 * refused pair leaves it alone.
 */
#include "mirel/sync/ClockSyncer.h"

#include <cmath>
#include <iostream>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow backwardJump{
      208800, Root,
      "ZClockSyncer::Adjust() Error  \n\t Travelling back in time not supported. (ZCLOCKSYNCER_ADJUST_BACKWARDJUMP)"};
  ErrorRow correctionTooFast{208801, Root,
                             "ZClockSyncer::Adjust() Error  \n\t Backward time correction too drastic. "
                             "(ZCLOCKSYNCER_ADJUST_BACKWARDCORRECTIONTOOFAST)"};
} error;

constexpr std::int32_t traceId = 2088;
enum Trace { Adjusting = 1 };
constexpr TraceNames names[] = {{traceId, "ZClockSyncer", {{Adjusting, "Adjust()"}}}};

constexpr double newShare = 0.875;  // the weight of the new rate in a smoothed one
constexpr int printsLarge = 6, printsAll = 10;
constexpr std::int32_t largeCorrection_ns = 1000;

bool GoesForward(double rate) { return rate > 0 && std::isfinite(rate); }

}  // namespace

extern const Catalogue clockSyncerCatalogue{error, names};

ZClockSyncer::ZClockSyncer(std::uint64_t localStart, std::uint64_t remoteStart, double rate, std::uint32_t slewSpan,
                           int verbosity)
    : m_slewSpan(slewSpan), m_model{.L1 = localStart, .R1 = remoteStart, .rate1 = rate}, m_verbosity(verbosity) {}

int ZClockSyncer::Adjust(std::uint64_t local, std::uint64_t remote) {
  const auto old = m_model.GetLineAt(local);
  // Measured from the old line's anchor, not from the last pair. Equal local times divide by zero,
  // which GoesForward() refuses.
  double rate = TimeBetween(remote, old.remote) / TimeBetween(local, old.local);
  if (m_settled) {
    // An old rate of 100 and a measured one of 108 give 107.
    rate = newShare * rate + (1 - newShare) * old.rate;
  } else {
    ++m_count;
  }
  if (!GoesForward(rate) || !GoesForward(old.rate)) return Raise(error.backwardJump, this);

  // From where the old model stands now to the new line, which is met at the end of the slew span.
  const std::uint64_t predicted = old.RemoteAt(local);
  const std::uint64_t localEnd = TimePlus(local, m_slewSpan / old.rate);
  const std::uint64_t remoteEnd = ZClockConversionParameters::Line{old.local, old.remote, rate}.RemoteAt(localEnd);
  // With an old line from (0, 0) at rate 100, a span of 1000 and a first pair (100, 10100), the
  // new rate is 101, the segment runs from (100, 10000) to (110, 11110), and its slope is 111. The
  // pair (100, 9000) would need a slope of -10 and is refused.
  const double slope = TimeBetween(remoteEnd, predicted) / TimeBetween(localEnd, local);
  if (!GoesForward(slope)) return Raise(error.correctionTooFast, this);

  Report(static_cast<std::int32_t>(remote - predicted), rate);
  // The comparison sees 1 in the first adjustment and 3 in the second if none fails, so the third
  // is the first to be smoothed.
  if (!m_settled) m_settled = m_count++ > 2;
  m_model = {.L0 = local, .L1 = localEnd, .R0 = predicted, .R1 = remoteEnd, .rate0 = slope, .rate1 = rate};
  return 0;
}

void ZClockSyncer::Report(std::int32_t correction, double rate) const {
  LogTrace(traceId, Adjusting, this, correction);
  // The rate is in nanoseconds per tick, so 100 is printed as 10 MHz.
  if (m_verbosity >= printsAll) {
    std::cout << "Clock sync correction " << correction << " ns (" << 1000 / rate << " MHz)" << std::endl;
  }
  if (m_settled && m_verbosity >= printsLarge &&
      (correction > largeCorrection_ns || correction < -largeCorrection_ns)) {
    std::cout << "Warning: large clock correction (" << correction << " ns)" << std::endl;
  }
}
