#pragma once

#include <array>
#include <memory>
#include <span>
#include <tuple>
#include <type_traits>

#include "engine/Operand.h"
#include "values/Value.h"

// How a plain C++ function becomes one that a client's document can call: the kinds of its operands are read from its
// declaration, and bound to time sequences once for each call.
namespace engine {

using Parameters = std::span<const double>;

int Whole(double number);  // without what follows the point; the nearest int when it is too large, 0 for NaN
// How many elements the lists and windows of a function have.
inline int CountOf(Parameters parameters) { return parameters.empty() ? 0 : Whole(parameters[0]); }

struct OperandKind {
  enum Shape { Single, List, Window } shape;
  ZValueType type;
};

template <class T>
const T& Item(const ZTimeSequence& sequence, int age) {
  return static_cast<const T&>(*sequence.Get(age));
}

// The newest value of an operand.
template <class T>
class Newest {
 public:
  static constexpr OperandKind kind{OperandKind::Single, T::type};

  Newest(ZAbstractOperand::Sources sources, int /*count*/) : m_sequence(sources[0]) {}
  operator const T&() const { return Item<T>(*m_sequence, 0); }

 private:
  const ZTimeSequence* m_sequence;
};

// The newest value of each operand in a list.
template <class T>
class List {
 public:
  static constexpr OperandKind kind{OperandKind::List, T::type};

  List(ZAbstractOperand::Sources sources, int /*count*/) : m_sequences(sources) {}
  int size() const { return static_cast<int>(m_sequences.size()); }
  const T& operator[](int i) const { return Item<T>(*m_sequences[static_cast<std::size_t>(i)], 0); }

 private:
  ZAbstractOperand::Sources m_sequences;
};

// The latest values of an operand, 0 the newest.
template <class T>
class Window {
 public:
  static constexpr OperandKind kind{OperandKind::Window, T::type};

  Window(ZAbstractOperand::Sources sources, int count) : m_sequence(sources[0]), m_count(count) {}
  int size() const { return m_count; }
  const T& operator[](int age) const { return Item<T>(*m_sequence, age); }

 private:
  const ZTimeSequence* m_sequence;
  int m_count;
};

// A function with the operands of one call.
class BoundFunction {
 public:
  virtual ~BoundFunction() = default;
  virtual void Compute(ZValue& result) = 0;  // a value of the function's kind
};

struct Computation {
  ZValueType result;
  std::span<const OperandKind> operands;
  std::unique_ptr<BoundFunction> (*bind)(Parameters parameters, const ZOperandList& operands);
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
class BoundTo final : public BoundFunction {
 public:
  using Value = std::remove_cvref_t<Result>;
  static constexpr std::array<OperandKind, sizeof...(Operands)> kinds{BoundOperand<Operands>::Type::kind...};

  static std::unique_ptr<BoundFunction> Bind(Parameters parameters, const ZOperandList& operands) {
    return std::make_unique<BoundTo>(parameters, operands.GetChildren(), std::index_sequence_for<Operands...>());
  }
  template <std::size_t... i>
  BoundTo(Parameters parameters, ZOperandList::Children operands, std::index_sequence<i...>)
      : m_function(parameters), m_operands{{operands[i]->GetSources(), CountOf(parameters)}...} {}

  void Compute(ZValue& result) override { static_cast<Value&>(result) = std::apply(m_function, m_operands); }

 private:
  Function m_function;
  std::tuple<typename BoundOperand<Operands>::Type...> m_operands;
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

// Of a function, and of a class that is called like one.
template <auto function>
constexpr Computation Compute() {
  return ComputationBy<PlainFunction<function>>(decltype(SignatureOf(function))());
}
template <class Function>
constexpr Computation Compute() {
  return ComputationBy<Function>(decltype(SignatureOf(&Function::operator()))());
}

}  // namespace engine
