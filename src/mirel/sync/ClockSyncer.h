#pragma once

#include "mirel/sync/ClockConversion.h"

// Keeps a clock model up to date with pairs of times. The converted time neither jumps nor runs backwards: a correction
// is spread over the slew span (remote nanoseconds).
class ZClockSyncer {
 public:
  // From a verbosity of 6 on large corrections are printed, from 10 on all.
  ZClockSyncer(std::uint64_t localStart, std::uint64_t remoteStart, double rate, std::uint32_t slewSpan, int verbosity);

  int Adjust(std::uint64_t local, std::uint64_t remote);  // a failure leaves the model as it was
  const ZClockConversionParameters& GetConversionParameters() const { return m_model; }

 private:
  void Report(std::int32_t correction, double rate) const;

  std::uint32_t m_slewSpan;
  ZClockConversionParameters m_model;
  int m_verbosity;
  bool m_settled = false;  // from then on the rate is smoothed
  int m_count = 0;
};
