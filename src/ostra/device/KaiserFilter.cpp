#include "ostra/device/KaiserFilter.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

namespace {

using std::numbers::pi;

double GetBeta(double attenuation_dB) {
  if (attenuation_dB > 50) return 0.1102 * (attenuation_dB - 8.7);
  if (attenuation_dB < 21) return 0;
  return 0.5842 * std::pow(attenuation_dB - 21, 0.4) + 0.07886 * (attenuation_dB - 21);
}

// The modified Bessel function of order 0: 1 + sum of ((x/2)^k / k!)^2.
double BesselI0(double x) {
  double sum = 1, term = 1, k = 0;
  do {
    ++k;
    sum += term *= x * x / (4 * k * k);
  } while (term > 1e-6 && std::isfinite(sum));
  return sum;
}

}  // namespace

double ZKaiserFilter::Design::GetDelay() const {
  return std::max(std::trunc((attenuation_dB - 7.95) / (14.36 * transition_Hz / (sampling_Hz / 2)) + 1), 0.0);
}

ZKaiserFilter::ZKaiserFilter(const Design& design) {
  const auto n = static_cast<std::size_t>(design.GetDelay());
  const double beta = GetBeta(design.attenuation_dB), peak = BesselI0(beta);
  const double cutoff = pi * (design.passband_Hz + design.transition_Hz / 2) / (design.sampling_Hz / 2);
  m_coefficients.assign(2 * n + 1, cutoff / pi);
  for (std::size_t i = 1; i <= n; ++i) {
    const auto j = static_cast<double>(i), place = j / static_cast<double>(n);
    const double window = BesselI0(beta * std::sqrt(1 - place * place)) / peak;
    m_coefficients[n + i] = m_coefficients[n - i] = window * std::sin(j * cutoff) / (pi * j);
  }
  const double sum = std::accumulate(m_coefficients.begin(), m_coefficients.end(), 0.0);
  for (double& coefficient : m_coefficients) coefficient /= sum;
}
