#include "ostra/device/FilteredLinearSubsampler.h"

#include <functional>
#include <numeric>

#include "ostra/device/MarkerStatus.h"
#include "ostra/device/TimestampPacer.h"

namespace {

// The sum of f(weight * value). It is made of four partial sums, so that no addition has to wait for the one before it.
double Sum(std::span<const double> values, std::span<const double> weights, auto f) {
  std::array<double, 4> sums{};
  std::size_t i = 0;
  for (; i + sums.size() <= values.size(); i += sums.size()) {
    for (std::size_t k = 0; k < sums.size(); ++k) sums[k] += f(weights[i + k] * values[i + k]);
  }
  for (; i < values.size(); ++i) sums[0] += f(weights[i] * values[i]);
  return sums[0] + sums[1] + sums[2] + sums[3];
}

// Nearly always all statuses are good, and to check that is much quicker than to search for the highest one.
std::int32_t Worst(std::span<const std::int32_t> statuses) {
  const bool areGood = std::accumulate(statuses.begin(), statuses.end(), 0, std::bit_or()) == marker_status::good;
  return areGood ? marker_status::good : std::ranges::max(statuses);
}

}  // namespace

ZFilteredLinearSubsampler::ZFilteredLinearSubsampler(ZFIRFilter filter, ChannelFifo& channels,
                                                     const VariationLimits& limits)
    : ZSubsampler(channels),
      m_filter(std::move(filter)),
      m_limits(limits),
      m_windowSize(m_filter.GetCoefficients().size() + 2),
      m_weights(m_windowSize),
      m_measuredCoefficients(m_filter.GetCoefficients().size()),
      m_sinceFirst(m_measuredCoefficients.size()) {
  for (const double coefficient : m_filter.GetCoefficients()) m_gain += coefficient * coefficient;
}

double ZFilteredLinearSubsampler::GetWindowBytes(double delay, double points) {
  constexpr double shared = 4 * sizeof(double), ofAPoint = 2 * (3 * sizeof(double) + sizeof(std::int32_t));
  return (2 * delay + 3) * (shared + points * ofAPoint);
}

bool ZFilteredLinearSubsampler::PushToChannels(double relativeTimestamp, const ChannelValues& cycle) {
  if (m_taken++ == 0) {
    m_timestamps.Fill(m_windowSize, relative_time::none);
    m_windows.assign(cycle.scalars.size() + cycle.points.size(), {});
    m_output = cycle;
  }
  m_timestamps.Push(relativeTimestamp);
  auto channel = m_windows.begin();
  for (const ZValue1D& scalar : cycle.scalars) Take(*channel++, std::array{scalar.GetValue()}, scalar.GetStatus());
  for (const ZValue3D& point : cycle.points) Take(*channel++, {point.data(), 3}, point.GetStatus());

  const double offset = m_timestamps.Get()[m_windowSize / 2];
  if (offset == relative_time::none) return false;
  SetOffset(offset);
  channel = m_windows.begin();
  const auto filter = [&](auto& value) {
    const Result result = Filter(*channel++, offset);
    value.SetQuality(result.quality);
    value.SetStatus(result.status);
    return result.axes;
  };
  for (ZValue1D& scalar : m_output.scalars) scalar.SetValue(filter(scalar)[0]);
  for (ZValue3D& point : m_output.points) std::ranges::copy(filter(point), point.data());
  return m_channels.PushBack(m_output) == 0;
}

// The first value fills the whole window: the filter has nothing to settle from.
void ZFilteredLinearSubsampler::Take(Channel& channel, std::span<const double> axes, std::int32_t status) {
  if (channel.axes.empty()) {
    for (const double axis : axes) channel.axes.emplace_back().Fill(m_windowSize, axis);
    channel.statuses.Fill(m_windowSize, status);
  }
  for (std::size_t i = 0; i < axes.size(); ++i) channel.axes[i].Push(axes[i]);
  channel.statuses.Push(status);
  channel.monitor = GetVariation(channel) + m_limits.retention * channel.monitor;
}

// |T - S^2 gain| with S = sum of c v and T = sum of (c v)^2, which is 0 for a constant. A number that was not measured
// is left out; a point that was not measured leaves nothing to judge.
double ZFilteredLinearSubsampler::GetVariation(const Channel& channel) {
  std::span<const double> coefficients = m_filter.GetCoefficients();
  const auto statuses = channel.statuses.Get().subspan(1, coefficients.size());
  if (channel.axes.size() == 1) {
    for (std::size_t i = 0; i < coefficients.size(); ++i)
      m_measuredCoefficients[i] = statuses[i] < marker_status::unusable ? coefficients[i] : 0;
    coefficients = m_measuredCoefficients;
  } else if (Worst(statuses) > marker_status::unusable) {
    return 0;
  }
  // The first value still fills a part of the window. If it did not count as 0, a marker that moves would seem to vary
  // the more, the farther it is from the origin.
  const bool isBeginning = m_taken <= coefficients.size();
  double variation = 0;
  for (const Window<double>& axis : channel.axes) {
    std::span<const double> values = axis.Get().subspan(1, coefficients.size());
    if (isBeginning) {
      std::ranges::transform(values, m_sinceFirst.begin(), [&](double value) { return value - axis.Get().front(); });
      values = m_sinceFirst;
    }
    const double sum = Sum(values, coefficients, std::identity());
    const double squares = Sum(values, coefficients, [](double term) { return term * term; });
    variation += std::abs(squares - sum * sum * m_gain);
  }
  return variation;
}

// The filter, moved by a part of a cycle: towards the older values for an offset below 0.
void ZFilteredLinearSubsampler::SetOffset(double offset) {
  const double share = std::abs(offset);
  const int shift = offset > 0 ? -1 : 1;
  for (int i = -1; double& weight : m_weights) {
    weight = (1 - share) * m_filter.GetCoefficient(i) + share * m_filter.GetCoefficient(i + shift);
    ++i;
  }
}

auto ZFilteredLinearSubsampler::Filter(const Channel& channel, double offset) const -> Result {
  if (offset == relative_time::tooLate) return {{}, std::numeric_limits<double>::infinity(), marker_status::tooLate};
  const std::size_t centre = m_windowSize / 2, neighbour = offset > 0 ? centre + 1 : centre - 1;
  const std::size_t used = offset > 0 ? m_windowSize : m_windowSize - 1;  // the newest value counts only then
  Result result{{}, 0, Worst(channel.statuses.Get().first(used))};
  for (std::size_t i = 0; i < channel.axes.size(); ++i) {
    const auto values = channel.axes[i].Get().first(used);
    result.axes[i] = Sum(values, m_weights, std::identity());
    const double distance = std::lerp(values[centre], values[neighbour], std::abs(offset)) - result.axes[i];
    result.quality += distance * distance;
  }
  result.quality = std::sqrt(result.quality);
  if (channel.monitor >= m_limits.cutoffLevel) {
    result.status = std::max(result.status, marker_status::varyingTooMuch);
  } else if (channel.monitor >= m_limits.warningLevel) {
    result.status = std::max(result.status, marker_status::varying);
  }
  return result;
}
