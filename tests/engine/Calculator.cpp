#include "Calculator.h"

#include <charconv>
#include <cmath>

#include "engine/FunctionLibrary.h"

namespace calculator {
namespace {

std::string TextOf(double number) {
  char digits[32];
  return {digits, std::to_chars(digits, digits + sizeof digits, number).ptr};
}

// The text form of a value in a document: matrices row by row.
std::string TextOf(const Value& value) {
  const std::size_t rows = value.numbers.size() == 16 ? 4 : value.numbers.size();
  std::string text = "value = [";
  for (std::size_t row = 0; row < rows; ++row) {
    for (std::size_t i = row; i < value.numbers.size(); i += rows) text += " " + TextOf(value.numbers[i]);
    if (row + 1 < rows) text += ";";
  }
  return text + "]; quality = " + TextOf(value.quality) + "; status = " + std::to_string(value.status) + ";";
}

Value Read(const ZValue& value) {
  Value read{value.GetType(), {value.GetValue()}, value.GetStatus(), value.GetQuality()};
  if (const auto* point = ValueAs<ZValue3D>(&value)) read.numbers.assign(point->data(), point->data() + 3);
  if (const auto* pose = ValueAs<ZValue6D>(&value)) read.numbers.assign(pose->data(), pose->data() + 16);
  return read;
}

struct Nobody final : ZOperandListOwner {
  int CarryUpdate() override { return 0; }
};

bool IsNear(double a, double b) {
  return a == b || (std::isnan(a) && std::isnan(b)) || std::abs(a - b) <= 1e-9 * std::max(1.0, std::abs(b));
}

}  // namespace

Value Scalar(double value, int status, double quality) { return {ZValueType::Scalar, {value}, status, quality}; }
Value Point(double x, double y, double z, int status, double quality) {
  return {ZValueType::Point, {x, y, z}, status, quality};
}
Value Pose(const math::Frame& frame, int status, double quality) {
  return {ZValueType::Pose, {frame.begin(), frame.end()}, status, quality};
}

Operand Window(std::vector<Value> values) {
  Operand operand(values.front());
  operand.sequences = {std::move(values)};
  return operand;
}

Operand List(std::vector<Value> values) {
  Operand operand(values.front());
  operand.sequences.clear();
  for (Value& value : values) operand.sequences.push_back({std::move(value)});
  operand.isList = true;
  return operand;
}

Result Calculate(const std::string& name, const std::vector<double>& parameters, const std::vector<Operand>& operands) {
  ZEngineFunctionLibrary library;
  ZEngineFunction* function;
  if (const int unknown = library.GetFunction(name, function)) return {unknown, {}};

  std::vector<std::unique_ptr<ZTimeSequence>> sequences;
  Nobody nobody;
  ZOperandList root(nobody);
  for (const Operand& operand : operands) {
    ZOperandList& parent = operand.isList ? root.AddList() : root;
    for (const auto& constants : operand.sequences) {
      ZTimeSequence::InitialValues values;
      for (const Value& constant : constants) {
        values.push_back(CreateValue(constant.type, -1));
        if (const int unreadable = values.back()->ReadFrom(TextOf(constant), -1)) return {unreadable, {}};
      }
      sequences.push_back(std::make_unique<ZConstantTimeSequence>(values));
      parent.Add(*sequences.back());
    }
  }
  const engine::Verdict verdict = function->Validate(parameters, root);
  if (verdict != engine::Verdict::Accepted) return {108014 + static_cast<int>(verdict), {}};
  const auto result = CreateValue(function->GetResultDataType(), -1);
  function->Bind(parameters, root)->Compute(*result);
  return {0, Read(*result)};
}

testing::AssertionResult IsNear(const Value& value, const Value& expected) {
  bool isNear = value.type == expected.type && value.status == expected.status &&
                IsNear(value.quality, expected.quality) && value.numbers.size() == expected.numbers.size();
  for (std::size_t i = 0; isNear && i < value.numbers.size(); ++i) {
    isNear = IsNear(value.numbers[i], expected.numbers[i]);
  }
  return (isNear ? testing::AssertionSuccess() : testing::AssertionFailure()) << TextOf(value) << "\nin place of\n"
                                                                              << TextOf(expected);
}

}  // namespace calculator
