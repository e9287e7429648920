#include <limits>

#include "engine/EngineFunction.h"

namespace engine {
namespace {

template <class T>
const T& Copy(const T& input) {
  return input;
}

// Chooses the value whose select operand has the smallest or the largest value, quality or status; of equal ones the
// first. Select operands that are not valid count only where statuses are compared; if none counts, the result is
// invalid.
template <class T>
class Switch {
 public:
  explicit Switch(Parameters parameters) : m_criterion(Whole(parameters[1])) {}

  const T& operator()(List<ZValue1D> selects, List<T> values) const {
    const double sign = m_criterion % 2 == 0 ? 1 : -1;
    double best = std::numeric_limits<double>::infinity();
    int chosen = -1;
    for (int i = 0; i < selects.size(); ++i) {
      const double rating = sign * Rate(selects[i]);
      if (!(rating < best)) continue;
      best = rating;
      chosen = i;
    }
    return chosen < 0 ? m_none : values[chosen];
  }

  static bool Accepts(Parameters parameters) { return AtLeast<1, 0>(parameters) && Whole(parameters[1]) <= 5; }

 private:
  double Rate(const ZValue1D& select) const {
    if (m_criterion >= 4) return select.GetStatus();
    if (!IsValid(select)) return std::numeric_limits<double>::quiet_NaN();
    return m_criterion >= 2 ? select.GetQuality() : select.GetValue();
  }

  int m_criterion;
  T m_none;
};

template <class T>
constexpr FunctionRow SwitchRow(const char* name) {
  return {
      name,
      {"number of inputs (n)", "criterion (0:MinVal, 1:MaxVal, 2:MinQuality, 3:MaxQuality, 4:MinStatus, 5:MaxStatus)"},
      {"select operands (n inputs)", "value operands (n inputs)"},
      "value operand corresponding to chosen select operand",
      Compute<Switch<T>>(),
      Switch<T>::Accepts};
}

constexpr FunctionRow rows[] = {
    {"Copy1D", {}, {"input"}, "copy of input", Compute<Copy<ZValue1D>>()},
    {"Copy3D", {}, {"input"}, "copy of input", Compute<Copy<ZValue3D>>()},
    {"Copy6D", {}, {"input"}, "copy of input", Compute<Copy<ZValue6D>>()},
    {"CopyTime", {}, {"input"}, "copy of input", Compute<Copy<ZValueTime>>()},
    SwitchRow<ZValue1D>("Switch1D"),
    SwitchRow<ZValue3D>("Switch3D"),
    SwitchRow<ZValue6D>("Switch6D"),
};

}  // namespace

extern const FunctionTable selectionFunctions{rows};

}  // namespace engine
