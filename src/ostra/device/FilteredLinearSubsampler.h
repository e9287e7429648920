#pragma once

#include "ostra/device/KaiserFilter.h"
#include "ostra/device/Subsampler.h"

// How much a channel may vary within the filter's window before its values are marked.
struct VariationLimits {
  double retention = 0.9;  // how much of the variation so far still counts in the next cycle
  double warningLevel = 5000, cutoffLevel = 10000;
};

// Filters every channel, and interpolates the result from the time of the exposure to the nominal time of the cycle. A
// result is n + 1 cycles old, where n is the delay of the filter. Its quality is how far it lies from the unfiltered
// value, its status the worst one in the window.
class ZFilteredLinearSubsampler : public ZSubsampler {
 public:
  ZFilteredLinearSubsampler(ZFIRFilter filter, ChannelFifo& channels, const VariationLimits& limits);

  static double GetWindowBytes(double delay, double points);

  bool PushToChannels(double relativeTimestamp, const ChannelValues& cycle) override;
  void Clear() override { m_taken = 0; }

 private:
  // The last N + 2 values, oldest first, where N is the length of the filter. Each is stored twice, in a ring of twice
  // that size: so they always lie next to each other in memory.
  template <class T>
  class Window {
   public:
    void Fill(std::size_t size, T value) { m_ring.assign(2 * size, value); }
    void Push(T value) {
      m_ring[m_oldest] = m_ring[m_oldest + m_ring.size() / 2] = value;
      if (++m_oldest == m_ring.size() / 2) m_oldest = 0;
    }
    std::span<const T> Get() const { return {m_ring.data() + m_oldest, m_ring.size() / 2}; }

   private:
    std::vector<T> m_ring;
    std::size_t m_oldest = 0;
  };
  struct Channel {
    std::vector<Window<double>> axes;
    Window<std::int32_t> statuses;
    double monitor = 0;
  };
  struct Result {
    std::array<double, 3> axes{};
    double quality;
    std::int32_t status;
  };

  void Take(Channel& channel, std::span<const double> axes, std::int32_t status);
  double GetVariation(const Channel& channel);
  void SetOffset(double offset);
  Result Filter(const Channel& channel, double offset) const;

  const ZFIRFilter m_filter;
  const VariationLimits m_limits;
  const std::size_t m_windowSize;
  double m_gain = 0;  // the sum of the squares of the coefficients

  std::size_t m_taken = 0;  // cycles
  Window<double> m_timestamps;
  std::vector<Channel> m_windows;              // scalars first
  std::vector<double> m_weights;               // of a window, for the offset of this cycle
  std::vector<double> m_measuredCoefficients;  // of one scalar: 0 where it was not measured
  std::vector<double> m_sinceFirst;            // how far the values of a window lie from the first one
  ChannelValues m_output;
};
