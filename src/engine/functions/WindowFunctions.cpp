/*
 * Computes averages, amplitudes, standard deviations and inner products over windows of the latest
 * values, where index 0 is the newest. The first group derives from OfValidValues: Visit hands the
 * valid elements to a lambda that accumulates them, then rates whether there were enough. The
 * second group consists of plain functions that use each element as it is and pass on the worst
 * status. The table at the end pairs each function with its texts and its parameter check.
 */
#include "engine/functions/FunctionValues.h"

namespace engine {
namespace {

// For functions that look at the valid values of a window only.
class OfValidValues {
 public:
  explicit OfValidValues(Parameters parameters) : m_minimum(Whole(parameters[1])) {}

 protected:
  struct Rating {
    bool areEnough;
    int status;  // the worst of the valid values; when they are too few, one that is not valid
  };

  // The oldest first.
  Rating Visit(const auto& window, auto visit) const {
    int count = 0, worst = 0;
    for (int age = window.size() - 1; age >= 0; --age) {
      if (!IsValid(window[age])) continue;
      visit(window[age]);
      worst = std::max(worst, window[age].GetStatus());
      ++count;
    }
    if (count >= m_minimum) return {true, worst};
    // Even a window whose values are all valid gets a status just above the valid range when it
    // holds fewer than the minimum, for example three values where five are required.
    return {false, std::max(WorstStatus(window), highestValidStatus + 1)};
  }

 private:
  int m_minimum;
};

// Running mean in which each place counts the same; without any place it answers the zero vector
// instead of dividing by 0.
class Mean {
 public:
  void Add(const math::Vector& place) {
    m_sum += place;
    ++m_count;
  }
  math::Vector Get() const { return m_count > 0 ? m_sum / m_count : m_sum; }

 private:
  math::Vector m_sum{0, 0, 0};
  int m_count = 0;
};

struct AverageValid3D : OfValidValues {
  using OfValidValues::OfValidValues;

  ZValue3D operator()(Window<ZValue3D> points) const {
    Mean mean;
    const Rating rating = Visit(points, [&](const ZValue3D& point) { mean.Add(PlaceOf(point)); });
    // The mean is passed on even when too few values were valid; only the status tells.
    return Result(mean.Get(), 0, rating.status, points[0]);
  }
};

struct AverageValid6D : OfValidValues {
  using OfValidValues::OfValidValues;

  ZValue6D operator()(Window<ZValue6D> poses) const {
    Mean mean;
    const ZValue6D* newest = &poses[0];
    const Rating rating = Visit(poses, [&](const ZValue6D& pose) {
      mean.Add(PlaceOf(pose));
      // Visit runs from old to new, so the last assignment leaves the newest valid pose; another
      // order there would change the result.
      newest = &pose;
    });
    return Result(rating.areEnough ? MovedTo(mean.Get(), *newest) : math::Frame(), 0, rating.status, poses[0]);
  }
};

template <class T>
struct AmplitudeValid : OfValidValues {
  using OfValidValues::OfValidValues;

  ZValue1D operator()(const T& reference, Window<T> values) const {
    double amplitude = 0;
    const Rating rating = Visit(values, [&](const T& value) {
      const double deviation = Distance(PlaceOf(value), PlaceOf(reference));
      // A NaN is never greater, so it needs its own test; once stored it stays, as no later
      // deviation compares greater than it.
      if (deviation > amplitude || std::isnan(deviation)) amplitude = deviation;
    });
    // A valid reference does not add its own status to the result; one that is not valid does.
    const int status = IsValid(reference) ? rating.status : std::max(rating.status, reference.GetStatus());
    return Result(amplitude, 0, status, values[0]);
  }
};

// From here on, values that are not valid take part and pass their status on.

ZValue1D StandardDeviation1D(Window<ZValue1D> values) {
  double sum = 0, squares = 0;
  for (int age = 0; age < values.size(); ++age) sum += values[age].GetValue();
  const double mean = sum / values.size();
  for (int age = 0; age < values.size(); ++age) {
    const double deviation = values[age].GetValue() - mean;
    squares += deviation * deviation;
  }
  // Dividing by n - 1 needs at least two values, hence AtLeast<2> in the table. For 2, 4 and 6 the
  // mean is 4, the squares sum to 8, and the root of 8 / 2 is 2.
  return Result(std::sqrt(squares / (values.size() - 1)), 0, WorstStatus(values), values[0]);
}

template <class T>
auto InnerProduct(Window<T> x, Window<ZValue1D> y) {
  // Starting from the first product avoids the need for a zero of each type, but the window must
  // not be empty. Elements of equal age are paired, without reversal: 1, 2, 3 with 4, 5, 6 gives 4
  // + 10 + 18 = 32.
  auto sum = PlaceOf(x[0]) * y[0].GetValue();
  for (int age = 1; age < x.size(); ++age) sum += PlaceOf(x[age]) * y[age].GetValue();
  return sum;
}

template <class T>
T Convolve(Window<T> x, Window<ZValue1D> y) {
  return Result(InnerProduct(x, y), 0, std::max(WorstStatus(x), WorstStatus(y)), x[0]);
}

ZValue6D Convolve6D(Window<ZValue6D> x, Window<ZValue1D> y) {
  // The sum covers places only; MovedTo combines it with the newest pose, x[0].
  return Result(MovedTo(InnerProduct(x, y), x[0]), 0, std::max(WorstStatus(x), WorstStatus(y)), x[0]);
}

// The order matters: OfValidValues reads the minimum from index 1.
constexpr Texts averageParameters{"length of part to average (n)", "minimum required number of valid elements"};
constexpr Texts amplitudeParameters{"length of part to inspect (n)", "minimum required number of valid elements"};
constexpr char amplitude[] =
    "absolute value of maximum deviation of valid elements among the n latest elements of y with respect to y0";
constexpr Texts convolutionParameters{"length of convolution (n)"};
constexpr Texts convolved{"first sequence (x)", "second sequence (y)"};
constexpr char convolution[] = "inner product of n latest elements of x with n latest elements of y";

constexpr FunctionRow rows[] = {
    {"AverageValid3D",
     averageParameters,
     {"sequence (P)"},
     "quality-weighted average position of n latest elements of P",
     Compute<AverageValid3D>(),
     AtLeast<1, 1>},
    {"AverageValid6D",
     averageParameters,
     {"sequence (P)"},
     "quality-weighted average pose of n latest elements of P",
     Compute<AverageValid6D>(),
     AtLeast<1, 1>},
    {"AmplitudeValid1D",
     amplitudeParameters,
     {"reference value (y0)", "sequence (y)"},
     amplitude,
     Compute<AmplitudeValid<ZValue1D>>(),
     AtLeast<1, 1>},
    {"AmplitudeValid3D",
     amplitudeParameters,
     {"reference position (y0)", "sequence (y)"},
     amplitude,
     Compute<AmplitudeValid<ZValue3D>>(),
     AtLeast<1, 1>},
    {"AmplitudeValid6D",
     amplitudeParameters,
     {"reference position (y0)", "sequence (y)"},
     amplitude,
     Compute<AmplitudeValid<ZValue6D>>(),
     AtLeast<1, 1>},
    {"StandardDeviation1D",
     {"length of part to process (n)"},
     {"sequence to process (s)"},
     "standard deviation estimator for n latest elements of s",
     Compute<StandardDeviation1D>(),
     AtLeast<2>},
    {"Convolve1D", convolutionParameters, convolved, convolution, Compute<Convolve<ZValue1D>>(), AtLeast<1>},
    {"Convolve3D", convolutionParameters, convolved, convolution, Compute<Convolve<ZValue3D>>(), AtLeast<1>},
    {"Convolve6D", convolutionParameters, convolved, convolution, Compute<Convolve6D>(), AtLeast<1>},
};

}  // namespace

extern const FunctionTable windowFunctions{rows};

}  // namespace engine
