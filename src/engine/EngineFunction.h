#pragma once

#include <array>
#include <initializer_list>

#include "engine/Computation.h"

// What clients can compute. A function is one row in a table of its file; its name, its check of a client's document
// and its description follow from that. The C++ function says what the operands are:
//
//   ZValue1D Add1D(List<ZValue1D> scalars);                           the newest value of each operand of a list
//   ZValue3D Scale3D(const ZValue3D& point, const ZValue1D& factor);  the newest value of an operand
//   ZValue3D Convolve3D(Window<ZValue3D> x, Window<ZValue1D> y);      the latest values of an operand
//
//   constexpr FunctionRow rows[] = {
//       {"Add1D", {"number of operands (n)"}, {"scalars to add (n numbers)"}, "Sum of all numbers",
//        Compute<Add1D>(), AtLeast<1>},
//       {"Scale3D", {}, {"point (p)", "scale factor (s)"}, "scaled point position (s * p)", Compute<Scale3D>()}};
//
//   extern const FunctionTable arithmeticFunctions{rows};             FunctionLibrary.cpp lists the tables
//
// Lists and windows have as many elements as the first parameter says, in all functions.
//
// A function that reads parameters, or needs memory while it computes, is a class. An object is made from the
// parameters for each call, when the document is read; it may keep what it likes from one result to the next:
//
//   class RegisterPose {
//    public:
//     explicit RegisterPose(Parameters parameters);  // they have been accepted
//     ZValue6D operator()(const ZValue1D& tolerance, List<ZValue3D> positions, List<ZValue3D> model);
//    ...
//   {"RegisterPose", {"number of points (n)", ...}, {...}, "registered pose", Compute<RegisterPose>(), AreValid}
//
// A computation takes no memory and cannot fail: what cannot be computed is a value with a status above 100.
// NaN gets such a status by itself, infinity does not.
namespace engine {

// Exactly one parameter for each minimum, each a whole number (what follows the point is dropped) that is no smaller.
template <int... minimums>
bool AtLeast(Parameters parameters) {
  [[maybe_unused]] auto parameter = parameters.begin();
  return parameters.size() == sizeof...(minimums) && (... && (Whole(*parameter++) >= minimums));
}

// Descriptions for people. Functions that have some in common share a list of these; a + b is the list of both.
class Texts {
 public:
  constexpr Texts(std::initializer_list<const char*> texts) { Add(texts.begin(), texts.end()); }
  friend constexpr Texts operator+(Texts a, const Texts& b) {
    a.Add(b.begin(), b.end());
    return a;
  }
  constexpr const char* const* begin() const { return m_texts.data(); }
  constexpr const char* const* end() const { return begin() + m_count; }

 private:
  constexpr void Add(const char* const* first, const char* const* last) {
    while (first != last) m_texts[m_count++] = *first++;
  }

  std::array<const char*, 27> m_texts{};
  std::size_t m_count = 0;
};

struct FunctionRow {
  const char* name;
  Texts parameters;
  Texts operands;
  const char* result;
  Computation computation;
  bool (*accepts)(Parameters) = AtLeast<>;  // judges the number of parameters, too
};

using FunctionTable = std::span<const FunctionRow>;

const char* TypeText(ZValueType type);  // "3D", as documents have it

enum class Verdict { Accepted, BadParameters, BadOperands, OperandsDisagreeWithParameters };

}  // namespace engine

// A function as documents name it. There is one object for each, which outlives all calls.
class ZEngineFunction final : public ZMessageSource {
 public:
  explicit ZEngineFunction(const engine::FunctionRow& row);
  ~ZEngineFunction() override;

  const char* GetName() const { return m_row.name; }
  ZValueType GetResultDataType() const { return m_row.computation.result; }
  std::string GetMessage() const override { return {}; }

  void Describe(xml::Cursor& functions) const;  // adds a "Function" element
  engine::Verdict Validate(engine::Parameters parameters, OperandReferences operands) const;
  // For operands that have been accepted.
  std::unique_ptr<engine::BoundFunction> Bind(engine::Parameters parameters, OperandReferences operands) const {
    return m_row.computation.bind(parameters, operands);
  }
  int Dump(xml::Cursor element) const;

 private:
  const engine::FunctionRow& m_row;
};
