#pragma once

#include <span>
#include <vector>

// A symmetric filter with a finite impulse response.
class ZFIRFilter {
 public:
  int GetLength() const { return static_cast<int>(m_coefficients.size()); }  // 2 n + 1
  int GetDelay() const { return GetLength() / 2; }                           // n, in samples
  double GetCoefficient(int i) const { return i >= 0 && i < GetLength() ? m_coefficients[i] : 0; }
  std::span<const double> GetCoefficients() const { return m_coefficients; }

 protected:
  std::vector<double> m_coefficients;
};

// A low-pass by the Kaiser window method, which passes a constant unchanged. Absurd demands give coefficients that are
// not finite.
class ZKaiserFilter : public ZFIRFilter {
 public:
  struct Design {
    double sampling_Hz, passband_Hz, transition_Hz, attenuation_dB;
    double GetDelay() const;  // a whole number; check it first, as the filter may not fit into memory
  };
  explicit ZKaiserFilter(const Design& design);
};
