#include "ostra/device/TimestampPacer.h"

#include <bit>
#include <cmath>
#include <limits>
#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/NanosecondTime.h"
#include "values/AlignmentBuffer.h"
#include "xml/Dump.h"

namespace {

constexpr int traceId = 1354;
enum Trace { Prescale = 1, CyclePeriod, EstimatedDelay, CycleNumber, RelativeTimestamp, InvalidTimestamp, Offset };
constexpr TraceNames names[] = {{traceId,
                                 "ZTimestampPacer",
                                 {{Prescale, "Arm() - prescale"},
                                  {CyclePeriod, "Arm() - m_cyclePeriod_us"},
                                  {EstimatedDelay, "Mark() - m_estimatedDelay_us"},
                                  {CycleNumber, "NextTimestamp() - cycleNumber"},
                                  {RelativeTimestamp, "NextTimestamp() - relativeTimestamp"},
                                  {InvalidTimestamp, "NextTimestamp() - invalid timestamp"},
                                  {Offset, "ApplyOffset() - offset_us"}}}};

constexpr std::int64_t ticksPerSecond = 18'432'000 / 256;
constexpr std::int64_t second_us = 1'000'000, microsecond_ns = 1000, second_ns = second_us * microsecond_ns;

std::int64_t ToTicks(std::uint32_t period_us) { return period_us * ticksPerSecond / second_us; }

std::int64_t ToNanoseconds(std::int64_t ticks) {
  return ticks / ticksPerSecond * second_ns + ticks % ticksPerSecond * second_ns / ticksPerSecond;
}

std::int32_t ToMicroseconds(std::uint16_t ticks) {
  return static_cast<std::int32_t>(ToNanoseconds(ticks) / microsecond_ns);
}

}  // namespace

extern const Catalogue timestampPacerCatalogue{{}, names};

ZTimestampPacer::ZTimestampPacer() { LogConstruction(traceId, this); }

// The timing clock counts whole ticks, in a register of 16 bits.
bool ZTimestampPacer::IsPossible(std::uint32_t period_us) {
  const std::int64_t ticks = ToTicks(period_us);
  return ticks > 0 && ticks <= std::numeric_limits<std::uint16_t>::max();
}

void ZTimestampPacer::Arm(std::uint32_t period_us) {
  m_prescale = static_cast<std::uint16_t>(ToTicks(period_us));
  LogTrace(traceId, Prescale, this, m_prescale);
  LogTrace(traceId, CyclePeriod, this, ToMicroseconds(m_prescale));
  m_started = false;
  m_timestamp_ns = GetTimeNanoseconds();
  m_sinceArm.Start();
}

// A start takes milliseconds. One that took longer was held up by the network, and nearly always on the way to a
// controller, not back: then the cycles have only just begun.
void ZTimestampPacer::Mark() {
  constexpr std::int64_t longestStart_ms = 200;
  const std::int64_t start_ms = m_sinceArm.GetElapsedMilliseconds();
  m_estimatedDelay_us = start_ms > longestStart_ms ? 0 : static_cast<std::int32_t>(start_ms * 1000 / 2);
  LogTrace(traceId, EstimatedDelay, this, m_estimatedDelay_us);
}

double ZTimestampPacer::NextTimestamp(std::uint16_t cycleNumber, double relativeTimestamp) {
  const bool isInvalid = relativeTimestamp == relative_time::none || relativeTimestamp == relative_time::tooLate;
  LogTrace(traceId, CycleNumber, this, cycleNumber);
  LogTrace(traceId, RelativeTimestamp, this, static_cast<std::int32_t>(relativeTimestamp));
  LogTrace(traceId, InvalidTimestamp, this, isInvalid);
  // Cycles without a time stamp are counted too: in a long pause between triggers, the 16-bit cycle numbers start again
  // from 0, which would go unnoticed.
  const auto step = static_cast<std::int16_t>(cycleNumber - std::exchange(m_previousCycleNumber, cycleNumber));
  m_cycles += step;
  if (step < -alignment::longestStep) m_started = false;  // the controller counts anew: the time since then is unknown
  if (isInvalid) return std::numeric_limits<double>::quiet_NaN();

  if (m_started) {
    // Counted from the first cycle: a period is seldom a whole number of nanoseconds, and rounded steps would add up.
    const double jitter_ns = (relativeTimestamp - m_firstRelativeTimestamp) * m_prescale * second_ns / ticksPerSecond;
    const std::int64_t elapsed_ns = ToNanoseconds(m_cycles * m_prescale) + std::llround(jitter_ns);
    ApplyOffset(elapsed_ns - std::exchange(m_elapsed_ns, elapsed_ns));
  } else {
    m_timestamp_ns = GetTimeNanoseconds();
    ApplyOffset(-m_estimatedDelay_us * microsecond_ns);
    m_firstRelativeTimestamp = relativeTimestamp;
    m_cycles = m_elapsed_ns = 0;
    m_started = true;
  }
  return std::bit_cast<double>(m_timestamp_ns % second_ns << 32 | (m_timestamp_ns / second_ns & 0xFFFFFFFF));
}

std::int64_t ZTimestampPacer::GetDuration_ms(std::int64_t cycles) const {
  return ToNanoseconds(cycles * m_prescale) / (second_ns / 1000);
}

void ZTimestampPacer::ApplyOffset(std::int64_t offset_ns) {
  LogTrace(traceId, Offset, this, static_cast<std::int32_t>(offset_ns / microsecond_ns));
  m_timestamp_ns += offset_ns;
}

int ZTimestampPacer::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZTimestampPacer", this);
  inside.Add("m_cyclePeriod_us", ToMicroseconds(m_prescale));
  inside.Add("m_started", int{m_started});
  inside.Add("m_estimatedDelay_us", m_estimatedDelay_us);
  inside.Add("m_previousCycleNumber", m_previousCycleNumber);
  const std::string nineDigits = std::to_string(second_ns + m_timestamp_ns % second_ns).substr(1);
  inside.Add("m_timestamp", std::to_string(m_timestamp_ns / second_ns) + "." + nineDigits);
  return 0;
}
