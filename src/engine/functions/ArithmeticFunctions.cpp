/*
 * Adds, subtracts, averages and scales scalars, points and poses, and counts in a circle. The
 * functions take plain numbers or vectors out of their operands, compute with them, and let Result
 * put quality, status and time stamp back on. The status is the worst among the operands and the
 * time stamp that of the first. The counter goes its own way and sets quality and status to 0.
 */
#include "engine/functions/FunctionValues.h"

// Values that are not valid take part, and pass their status on.
namespace engine {
namespace {

// Starts from the first value, so that numbers and vectors need no zero of their own. The list
// must hold at least one value.
template <class T>
auto Sum(List<T> values) {
  auto sum = PlaceOf(values[0]);
  for (int i = 1; i < values.size(); ++i) sum += PlaceOf(values[i]);
  return sum;
}

// A sum even where places are averaged: poses with qualities 0.2 and 0.4 average to one with 0.6.
double SumOfQualities(const auto& values) {
  double sum = 0;
  for (int i = 0; i < values.size(); ++i) sum += values[i].GetQuality();
  return sum;
}

template <class T>
T Add(List<T> values) {
  return Result(Sum(values), SumOfQualities(values), WorstStatus(values), values[0]);
}

// Only the origins are averaged; the axes are those of the first pose. Origins (0, 0, 0) and (10,
// 0, 0) give (5, 0, 0).
ZValue6D AverageAndSelect6D(List<ZValue6D> poses) {
  const math::Vector mean = Sum(poses) / poses.size();
  return Result(MovedTo(mean, poses[0]), SumOfQualities(poses), WorstStatus(poses), poses[0]);
}

ZValue1D Subtract1D(const ZValue1D& x, const ZValue1D& y) {
  return Result(x.GetValue() - y.GetValue(), x.GetQuality() + y.GetQuality(), WorstStatus(x, y), x);
}

ZValue3D Subtract3D(const ZValue3D& p, const ZValue3D& q) {
  return Result(p.GetVector() - q.GetVector(), p.GetQuality() + q.GetQuality(), WorstStatus(p, q), p);
}

// Qualities are multiplied here, where sums and differences add them: 0.5 and 0.5 give 0.25.
ZValue1D Multiply(const ZValue1D& x, const ZValue1D& y) {
  return Result(x.GetValue() * y.GetValue(), x.GetQuality() * y.GetQuality(), WorstStatus(x, y), x);
}

// The factor's quality has no influence, but its status does.
ZValue3D Scale3D(const ZValue3D& point, const ZValue1D& factor) {
  return Result(point.GetVector() * factor.GetValue(), point.GetQuality(), WorstStatus(point, factor), point);
}

// Scales the origin alone, so the axes keep their length.
ZValue6D Scale6D(const ZValue6D& pose, const ZValue1D& factor) {
  const math::Vector origin = PlaceOf(pose) * factor.GetValue();
  return Result(MovedTo(origin, pose), pose.GetQuality(), WorstStatus(pose, factor), pose);
}

// Counts in a circle when a document feeds its result back as its operand. After an operand that is no count it begins
// with 0.
class CircularIncrement {
 public:
  // A modulus of 4 makes 3 the last count; 4.7 does the same, as fractions are cut off.
  explicit CircularIncrement(Parameters parameters) : m_last(std::floor(parameters[0]) - 1) {}

  ZValue1D operator()(const ZValue1D& counter) const {
    const double count = std::floor(counter.GetValue());
    ZValue1D next;
    // With 3 as the last count, 2 gives 3, while 3, 7 and -1 give 0. NaN fails the comparisons and
    // gives 0 as well.
    next.SetValue(count >= 0 && count < m_last ? count + 1 : 0);
    next.SetQuality(0);
    next.SetStatus(0);
    return next;
  }

 private:
  double m_last;
};

constexpr FunctionRow rows[] = {
    {"Add1D",
     {"number of operands (n)"},
     {"scalars to add (n numbers)"},
     "Sum of all numbers",
     Compute<Add<ZValue1D>>(),
     AtLeast<1>},
    {"Add3D",
     {"number of operands (n)"},
     {"vectors to add (n operands)"},
     "Sum of all vectors",
     Compute<Add<ZValue3D>>(),
     AtLeast<1>},
    {"AverageAndSelect6D",
     {"number of operands (n)"},
     {"vectors to average (n operands)"},
     "Averaged pose, using the orientation of the first operand",
     Compute<AverageAndSelect6D>(),
     AtLeast<1>},
    {"Subtract1D", {}, {"scalar (x)", "scalar (y)"}, "Difference between x and y (x - y)", Compute<Subtract1D>()},
    {"Subtract3D",
     {},
     {"point 1 (p)", "point 2 (q)"},
     "Difference vector between p and q (p - q)",
     Compute<Subtract3D>()},
    {"Multiply", {}, {"scalar (x)", "scalar (y)"}, "product (x * y)", Compute<Multiply>()},
    {"Scale3D", {}, {"point (p)", "scale factor (s)"}, "scaled point position (s * p)", Compute<Scale3D>()},
    {"Scale6D",
     {},
     {"pose with position and orientation (p, R)", "scale factor (s)"},
     "scaled pose (p * s, R)",
     Compute<Scale6D>()},
    {"CircularIncrement",
     {"modulus (N)"},
     {"counter in (n)"},
     "counter out ((n + 1) mod N)",
     Compute<CircularIncrement>(),
     AtLeast<1>},
};

}  // namespace

extern const FunctionTable arithmeticFunctions{rows};

}  // namespace engine
