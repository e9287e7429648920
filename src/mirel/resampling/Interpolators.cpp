/*
 * Computes the values of one camera at a given time from two or three of its cycles. The two
 * interpolators differ only in that number: each makes a short-lived Neville, which works out the
 * shares from the times once and then applies them to every pose, point and scalar. The times must
 * strictly ascend, as the shares divide by their differences; the buffer checks this before it
 * calls. The id and time of the output are left to the caller.
 */
#include "mirel/resampling/Interpolators.h"

#include <algorithm>
#include <array>

#include "math/AngleContinuity.h"
#include "math/Quaternion.h"
#include "mirel/sync/ClockConversion.h"

namespace {

// Neville's scheme, for numbers and for rotations alike: neighbours are blended, then neighbouring results, until one
// is left. For two cycles that is the straight line, for three the parabola, however unevenly they are spaced.
template <std::size_t n>
class Neville {
 public:
  Neville(ZInterpolator::Window window, std::int64_t time) : m_window(window) {
    const auto between = [](std::int64_t a, std::int64_t b) {
      return TimeBetween(static_cast<std::uint64_t>(a), static_cast<std::uint64_t>(b));
    };
    for (std::size_t step = 1; step < n; ++step) {
      for (std::size_t i = 0; i + step < n; ++i) {
        // For cycles at 0, 10 and 20 and the time 5, the first step has the shares 0.5 and -0.5,
        // the second 0.25. A share below 0 or above 1 extends the line beyond its two cycles.
        m_shares[step - 1][i] = between(time, window[i]->time) / between(window[i + step]->time, window[i]->time);
      }
    }
  }

  void Fill(ZValueCycle& output) const {
    output.Clear();
    FillList(&ZValueCycle::poses, output);
    FillList(&ZValueCycle::points, output);
    FillList(&ZValueCycle::scalars, output);
  }

 private:
  template <class T>
  using Sources = std::array<const T*, n>;

  template <class T>
  void FillList(ValueList<T> ZValueCycle::*list, ZValueCycle& output) const {
    std::size_t count = (m_window[0]->*list).size();
    // Cycles may hold lists of different lengths: values are matched by index, up to the end of
    // the shortest list.
    for (const ZValueCycle* cycle : m_window) count = std::min(count, (cycle->*list).size());
    for (std::size_t index = 0; index < count; ++index) {
      Sources<T> sources;
      std::int32_t status = 0;
      for (std::size_t i = 0; i < n; ++i) {
        sources[i] = &(m_window[i]->*list)[index];
        // The highest number counts as the worst status, and none goes below 0.
        status = std::max(status, sources[i]->GetStatus());
      }
      T& value = (output.*list).Add() = T();
      value.SetStatus(status);
      Blend(sources, value);
    }
  }

  template <class T>
  const T& Reduce(std::array<T, n>& items, auto blendInto) const {
    for (std::size_t step = 1; step < n; ++step) {
      // Works in place: going upwards, items[i + 1] still has its value from the step before. With
      // the shares above, 0, 100 and 400 become 50 and -50, then 25, which is the parabola's value
      // at 5.
      for (std::size_t i = 0; i + step < n; ++i) blendInto(items[i], items[i + 1], m_shares[step - 1][i]);
    }
    return items[0];
  }

  template <class T>
  double BlendNumbers(const Sources<T>& sources, auto numberOf) const {
    std::array<double, n> numbers;
    std::ranges::transform(sources, numbers.begin(), numberOf);
    return Reduce(numbers, [](double& a, double b, double share) { a += share * (b - a); });
  }

  template <class T>
  void BlendPlace(const Sources<T>& sources, std::size_t first, T& value) const {
    for (std::size_t i = first; i < first + 3; ++i) {
      value.data()[i] = BlendNumbers(sources, [i](const T* source) { return source->data()[i]; });
    }
  }

  void Blend(const Sources<ZValue1D>& sources, ZValue1D& scalar) const {
    scalar.SetValue(BlendNumbers(sources, [](const ZValue1D* source) { return source->GetValue(); }));
  }

  void Blend(const Sources<ZValue3D>& sources, ZValue3D& point) const { BlendPlace(sources, 0, point); }

  void Blend(const Sources<ZValue6D>& sources, ZValue6D& pose) const {
    using math::ZQuaternion;
    std::array<ZQuaternion, n> rotations;
    for (std::size_t i = 0; i < n; ++i) {
      sources[i]->GetFrame().getquaternion(rotations[i]);
      // A quaternion and its negative are the same rotation. Each is aligned with the one before
      // it, so that the blending does not take the long way round.
      if (i > 0) math::AlignQuaternion(rotations[i - 1], rotations[i]);
    }
    math::Frame frame;
    frame.setquaternion(
        Reduce(rotations, [](ZQuaternion& a, const ZQuaternion& b, double share) { math::Slerp(a, b, share, a); }));
    // This frame has only the rotation set, so the place must be written after it.
    pose.SetFrame(frame);
    constexpr std::size_t origin = 12;
    BlendPlace(sources, origin, pose);
  }

  const ZInterpolator::Window m_window;
  // For three cycles [1][1] stays unused, as the second step has a single pair.
  std::array<std::array<double, n - 1>, n - 1>
      m_shares{};  // [step - 1][i]: how far the time is from cycle i to i + step
};

}  // namespace

void ZLinearInterpolator::Interpolate(Window window, std::int64_t time, ZValueCycle& output) const {
  // The number must match GetRequiredCycles, as that many entries of the window are read.
  Neville<2>(window, time).Fill(output);
}

void ZQuadraticInterpolator::Interpolate(Window window, std::int64_t time, ZValueCycle& output) const {
  Neville<3>(window, time).Fill(output);
}
