#pragma once

#include <array>
#include <cmath>
#include <memory>
#include <span>
#include <tuple>
#include <type_traits>

#include "engine/TimeSequence.h"
#include "values/Value.h"

// How a plain C++ function becomes one that a client's document can call: the kinds of its operands are read from its
// declaration, and bound to time sequences once for each call.
namespace engine {

using Parameters = std::span<const double>;
using Sources = std::span<const ZTimeSequence* const>;

int Whole(double number);  // without what follows the point; the nearest int when it is too large, 0 for NaN
// How many elements the lists and windows of a function have.
inline int CountOf(Parameters parameters) { return parameters.empty() ? 0 : Whole(parameters[0]); }

inline constexpr int highestValidStatus = 100;
inline bool IsValid(const ZValue& value) { return value.GetStatus() <= highestValidStatus; }

struct OperandKind {
  enum Shape { Single, List, Window } shape;
  ZValueType type;
};

// The newest value of an operand.
template <class T>
class Newest {
 public:
  static constexpr OperandKind kind{OperandKind::Single, T::type};

  Newest(Sources sources, int /*count*/) : m_sequence(sources[0]) {}
  operator const T&() const { return static_cast<const T&>(m_sequence->GetNewest()); }

 private:
  const ZTimeSequence* m_sequence;
};

// The newest value of each operand in a list.
template <class T>
class List {
 public:
  static constexpr OperandKind kind{OperandKind::List, T::type};

  List(Sources sources, int /*count*/) : m_sequences(sources) {}
  int size() const { return static_cast<int>(m_sequences.size()); }
  const T& operator[](int i) const {
    return static_cast<const T&>(m_sequences[static_cast<std::size_t>(i)]->GetNewest());
  }

 private:
  Sources m_sequences;
};

// The latest values of an operand, 0 the newest.
template <class T>
class Window {
 public:
  static constexpr OperandKind kind{OperandKind::Window, T::type};

  Window(Sources sources, int count) : m_sequence(sources[0]), m_count(count) {}
  int size() const { return m_count; }
  const T& operator[](int age) const { return static_cast<const T&>(*m_sequence->Get(age)); }

 private:
  const ZTimeSequence* m_sequence;
  int m_count;
};

// A result that holds NaN could not be computed: it is marked as invalid, however good the operands were.
template <class T>
void RefuseUnknown(T& result) {
  bool isUnknown = false;
  T::ValuePart(result, [&](auto... numbers) { isUnknown = (... || std::isnan(numbers)); });
  if (isUnknown && IsValid(result)) result.SetStatus(ZValue::invalid);
}

// A function with the operands of one call, and its latest result.
class BoundFunction {
 public:
  virtual ~BoundFunction() = default;
  virtual const ZValue& Compute() = 0;  // answers the result
  virtual const ZValue& GetResult() const = 0;
};

struct Computation {
  ZValueType result;
  std::span<const OperandKind> operands;
  // The bound function keeps pointers into `operands`, which must outlive it.
  std::unique_ptr<BoundFunction> (*bind)(Parameters parameters, OperandReferences operands);
};

template <class Operand>
struct BoundOperand {
  using Type = Operand;
};
template <class T>
struct BoundOperand<const T&> {
  using Type = Newest<T>;
};

template <class Function, class Result, class... Operands>
class BoundTo final : public BoundFunction, public InCacheLines {
 public:
  using Value = std::remove_cvref_t<Result>;
  static constexpr std::array<OperandKind, sizeof...(Operands)> kinds{BoundOperand<Operands>::Type::kind...};

  static std::unique_ptr<BoundFunction> Bind(Parameters parameters, OperandReferences operands) {
    return std::make_unique<BoundTo>(parameters, operands, std::index_sequence_for<Operands...>());
  }
  template <std::size_t... i>
  BoundTo(Parameters parameters, OperandReferences operands, std::index_sequence<i...>)
      : m_function(parameters), m_operands{{Sources(operands[i].sources), CountOf(parameters)}...} {}

  const ZValue& Compute() override {
    m_result = std::apply(m_function, m_operands);
    if constexpr (!std::is_reference_v<Result>) RefuseUnknown(m_result);  // a copied operand keeps its status
    return m_result;
  }
  const ZValue& GetResult() const override { return m_result; }

 private:
  Function m_function;
  std::tuple<typename BoundOperand<Operands>::Type...> m_operands;
  Value m_result;
};

template <auto function>
struct PlainFunction {
  explicit PlainFunction(Parameters) {}
  decltype(auto) operator()(const auto&... operands) const { return function(operands...); }
};

template <class Function, class Result, class... Operands>
constexpr Computation ComputationBy(std::type_identity<Result(Operands...)>) {
  using Bound = BoundTo<Function, Result, Operands...>;
  return {Bound::Value::type, Bound::kinds, Bound::Bind};
}

template <class Result, class... Operands>
std::type_identity<Result(Operands...)> SignatureOf(Result (*)(Operands...));
template <class Class, class Result, class... Operands>
std::type_identity<Result(Operands...)> SignatureOf(Result (Class::*)(Operands...));
template <class Class, class Result, class... Operands>
std::type_identity<Result(Operands...)> SignatureOf(Result (Class::*)(Operands...) const);

// The computation of a function, and of a class that is called like one.
template <auto function>
constexpr Computation Compute() {
  return ComputationBy<PlainFunction<function>>(decltype(SignatureOf(function))());
}
template <class Function>
constexpr Computation Compute() {
  return ComputationBy<Function>(decltype(SignatureOf(&Function::operator()))());
}

}  // namespace engine
