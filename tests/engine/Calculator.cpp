/*
 * Computes one engine function over constant operands by way of a document, as a client would.
 * Calculate writes the parameters and operands into the document, initialises an unbuffered engine
 * with it, starts and samples the evaluation group and reads the result from a variable. Small
 * helpers turn values into document text and back, and others build operands and compare results
 * within a tolerance.
 */
#include "engine/Calculator.h"

#include <charconv>
#include <cmath>

#include "engine/Surroundings.h"
#include "foundation/ErrorHandler.h"
#include "math/Allocations.h"

namespace calculator {
namespace {

// to_chars writes the shortest text that reads back as the same double, so no digits are lost on
// the way to the engine. That takes at most 24 characters, and as no terminator is written, the
// string is built from two pointers.
std::string TextOf(double number) {
  char digits[32];
  return {digits, std::to_chars(digits, digits + sizeof digits, number).ptr};
}

// The text form of a value in a document: matrices row by row.
std::string TextOf(const Value& value) {
  const std::size_t rows = value.numbers.size() == 16 ? 4 : value.numbers.size();
  std::string text = "value = [";
  for (std::size_t row = 0; row < rows; ++row) {
    // Numbers are stored column by column, so row 1 of a pose consists of elements 1, 5, 9 and 13.
    // For a point or scalar each row has a single number.
    for (std::size_t i = row; i < value.numbers.size(); i += rows) text += " " + TextOf(value.numbers[i]);
    if (row + 1 < rows) text += ";";
  }
  return text + "]; quality = " + TextOf(value.quality) + "; status = " + std::to_string(value.status) + ";";
}

std::string ConstantOf(const std::string& id, const std::vector<Value>& values) {
  // Indexed by the number of the ZValueType, so it must follow the order of that enumeration. The
  // type comes from the first value, so the list must not be empty.
  constexpr const char* types[] = {"", "1D", "3D", "6D"};
  std::string constant = "<Constant id=\"" + id + "\"><Source ref=\"result\"/><DataType>" +
                         types[static_cast<int>(values.front().type)] + "</DataType>";
  for (const Value& value : values) constant += "<Value>" + TextOf(value) + "</Value>";
  return constant + "</Constant>";
}

// Starts with the value as a scalar and replaces the number when it is a point or a pose. A
// point's fourth element is left out.
Value Read(const ZValue& value) {
  Value read{value.GetType(), {value.GetValue()}, value.GetStatus(), value.GetQuality()};
  if (const auto* point = ValueAs<ZValue3D>(&value)) read.numbers.assign(point->data(), point->data() + 3);
  if (const auto* pose = ValueAs<ZValue6D>(&value)) read.numbers.assign(pose->data(), pose->data() + 16);
  return read;
}

bool IsNear(double a, double b) {
  // The first comparison is needed for equal infinities, whose difference is NaN. The tolerance is
  // absolute up to a size of 1 and relative above it: 1e-6 for 1000.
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
  // Operand has no default constructor, so the first value only serves to build it. Both this and
  // List therefore need at least one value.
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

// Constants need a source that announces them: the evaluation serves. It runs when its group is sampled.
Result Calculate(const std::string& function, const std::vector<double>& parameters,
                 const std::vector<Operand>& operands) {
  Surroundings surroundings;
  std::string call, constants;
  int count = 0;
  for (const double parameter : parameters) call += "<Parameter>" + TextOf(parameter) + "</Parameter>";
  for (const Operand& operand : operands) {
    if (operand.isList) call += "<OperandList>";
    for (const auto& values : operand.sequences) {
      // Ids count on across operands and lists, so each constant has its own.
      const std::string id = std::to_string(count++);
      call += "<Operand ref=\"" + id + "\"/>";
      constants += ConstantOf(id, values);
    }
    if (operand.isList) call += "</OperandList>";
  }
  std::string document =
      "<Engine><Path>unbuffered</Path><EvaluationGroup id=\"group\"><Evaluation id=\"result\"><Function>" + function +
      "</Function>" + call + "</Evaluation></EvaluationGroup>" + constants +
      "<Variable id=\"answer\"><Source ref=\"result\"/></Variable></Engine>";

  ZEngine& engine = surroundings.unbuffered;
  if (engine.Initialise(document)) return {GetErrorHandler().GetRootError(), {}};
  ZTimeSequence* answer;
  const auto failsTo = [&](GroupCommand command) { return engine.CommandEvaluationGroup("group", command) != 0; };
  if (engine.GetTimeSequence("answer", answer) || failsTo(GroupCommand::Start) || failsTo(GroupCommand::Sample)) {
    return {GetErrorHandler().GetRootError(), {}};
  }
  // One sample has already run, so what is counted is a computation in the running engine and not
  // its start.
  const int before = Allocations();
  if (failsTo(GroupCommand::Sample)) return {GetErrorHandler().GetRootError(), {}};
  const int allocations = Allocations() - before;
  // The value is copied out while the surroundings, and the engine with them, still exist.
  return {0, Read(*answer->Get(0)), allocations};
}

testing::AssertionResult IsNear(const Value& value, const Value& expected) {
  bool isNear = value.type == expected.type && value.status == expected.status &&
                IsNear(value.quality, expected.quality) && value.numbers.size() == expected.numbers.size();
  // The sizes are compared before, and isNear stops the loop otherwise, so the index fits both
  // vectors.
  for (std::size_t i = 0; isNear && i < value.numbers.size(); ++i) {
    isNear = IsNear(value.numbers[i], expected.numbers[i]);
  }
  return (isNear ? testing::AssertionSuccess() : testing::AssertionFailure()) << TextOf(value) << "\nin place of\n"
                                                                              << TextOf(expected);
}

}  // namespace calculator
