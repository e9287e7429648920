/*
 * Checks whether the parameters and operands of a call fit a function, and describes the function
 * as XML. Both work from the function's row, whose computation lists the kind of each operand.
 * Validation belongs before binding, because bound operands cast their values to the expected type
 * without testing them.
 */
#include "engine/EngineFunction.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/EngineFunctionErrors.h"
#include "foundation/Logger.h"
#include "xml/Dump.h"

namespace {

constexpr TraceNames names[] = {{1084, "ZEngineFunction"}};

void DescribeValue(xml::Cursor& function, const char* element, const char* text, ZValueType type) {
  function.Add(element);
  xml::Cursor inside = function.Inside();
  inside.Add("Name", text);
  inside.Add("DataType", engine::TypeText(type));
}

}  // namespace

extern const Catalogue engineFunctionCatalogue{functionError, names};

namespace engine {

const char* TypeText(ZValueType type) {
  switch (type) {
    case ZValueType::Scalar: return "1D";
    case ZValueType::Point: return "3D";
    case ZValueType::Pose: return "6D";
    case ZValueType::Time: return "Time";
    case ZValueType::Centroid: return "Centroid";
  }
  return "";
}

int Whole(double number) {
  // Neither NaN nor a number beyond the range of int may be cast, so both are dealt with first:
  // 2.9 gives 2, and 1e12 gives 2147483647.
  if (std::isnan(number)) return 0;
  using Limits = std::numeric_limits<int>;
  return static_cast<int>(std::clamp<double>(number, Limits::min(), Limits::max()));
}

namespace {

Verdict ValidateOperand(const OperandReference& operand, OperandKind kind, int count) {
  if (operand.isList != (kind.shape == OperandKind::List)) return Verdict::BadOperands;
  // Compares by value although one side is unsigned; with a plain != a count of -1 would become a
  // huge size.
  if (operand.isList && std::cmp_not_equal(operand.sources.size(), count)) {
    return Verdict::OperandsDisagreeWithParameters;
  }
  // With a count of 5 a window needs a sequence that can hold 5 values; the other shapes read just
  // the newest.
  const int length = kind.shape == OperandKind::Window ? count : 1;
  const auto fits = [&](const ZTimeSequence* sequence) {
    return sequence->GetValueDataType() == kind.type && sequence->GetCapacity() >= length;
  };
  return std::ranges::all_of(operand.sources, fits) ? Verdict::Accepted : Verdict::BadOperands;
}

}  // namespace
}  // namespace engine

ZEngineFunction::ZEngineFunction(const engine::FunctionRow& row) : m_row(row) {
  ZLogger::RegisterObjectName(this, row.name);
}

ZEngineFunction::~ZEngineFunction() { ZLogger::UnregisterObjectName(this); }

engine::Verdict ZEngineFunction::Validate(engine::Parameters parameters, OperandReferences operands) const {
  using engine::Verdict;
  const auto kinds = m_row.computation.operands;
  // Comes first, because the count used for the operands below is taken from these parameters.
  if (!m_row.accepts(parameters)) return Verdict::BadParameters;
  if (operands.size() != kinds.size()) return Verdict::BadOperands;
  for (std::size_t i = 0; i < kinds.size(); ++i) {
    const Verdict verdict = engine::ValidateOperand(operands[i], kinds[i], engine::CountOf(parameters));
    if (verdict != Verdict::Accepted) return verdict;
  }
  return Verdict::Accepted;
}

void ZEngineFunction::Describe(xml::Cursor& functions) const {
  functions.Add("Function");
  xml::Cursor function = functions.Inside();
  function.Add("Name", m_row.name);
  for (const char* parameter : m_row.parameters) {
    function.Add("Parameter");
    function.Inside().Add("Name", parameter);
  }
  auto kind = m_row.computation.operands.begin();
  for (const char* operand : m_row.operands) {
    // Names and kinds advance together, so a row may not name more operands than its computation
    // has. A window is described as a plain Operand.
    DescribeValue(function, kind->shape == engine::OperandKind::List ? "OperandList" : "Operand", operand, kind->type);
    ++kind;
  }
  DescribeValue(function, "Result", m_row.result, GetResultDataType());
}

int ZEngineFunction::Dump(xml::Cursor element) const {
  // Indexed by the number of the type, so a type numbered above 5 needs an entry here.
  constexpr const char* types[] = {"", "VALUEDATATYPE_1D", "VALUEDATATYPE_3D", "VALUEDATATYPE_6D", "4", "5"};
  BeginDump(element, "ZEngineFunction", this).Add("m_resultDataType", types[static_cast<int>(GetResultDataType())]);
  return 0;
}
