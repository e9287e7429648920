/*
 * Picks one straight line of the model and measures from its anchor. Just the difference to the
 * anchor becomes a double, so the large absolute times keep their integer precision, and scaled
 * values out of range are clamped.
 */
#include "mirel/sync/ClockConversion.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

// Rates come from the network: a product can be anything.
std::int64_t Truncate(double number, double least, double most) {
  // NaN would pass through std::clamp, and casting it is undefined, hence the test in front.
  return std::isnan(number) ? 0 : static_cast<std::int64_t>(std::clamp(number, least, most));
}

std::uint32_t ToDuration(double number) {
  return static_cast<std::uint32_t>(Truncate(number, 0, std::numeric_limits<std::uint32_t>::max()));
}

}  // namespace

std::uint64_t TimePlus(std::uint64_t time, double duration) {
  constexpr double longest = 0x1p62;
  // A negative duration wraps when cast, and the sum wraps back: 100 plus -2.5 gives 98.
  return time + static_cast<std::uint64_t>(Truncate(duration, -longest, longest));
}

std::uint64_t ZClockConversionParameters::Line::RemoteAt(std::uint64_t localTime) const {
  return TimePlus(remote, TimeBetween(localTime, local) * rate);
}

std::uint64_t ZClockConversionParameters::Line::LocalAt(std::uint64_t remoteTime) const {
  return TimePlus(local, TimeBetween(remoteTime, remote) / rate);
}

bool ZClockConversionParameters::IsUsable() const { return rate1 > 0 && std::isfinite(rate1); }

ZClockConversionParameters::Line ZClockConversionParameters::GetLine(bool isPastStart1, bool isPastStart0) const {
  // A zero rate0 means no segment 0, so earlier times also use segment 1.
  if (isPastStart1 || rate0 == 0) return {L1, R1, rate1};
  return {L0, R0, isPastStart0 ? rate0 : rate1};
}

std::uint32_t ZClockConversionParameters::LocalDurationToRemote(std::uint32_t duration) const {
  return ToDuration(duration * rate1);
}

std::uint32_t ZClockConversionParameters::RemoteDurationToLocal(std::uint32_t duration) const {
  return ToDuration(duration / rate1);
}
