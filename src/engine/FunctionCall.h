#pragma once

#include <memory>
#include <vector>

#include "engine/EngineFunction.h"

// One use of a function in a client's document. It announces each result as a value source.
class ZEngineFunctionCall : public ZValueSource, public ZOperandListOwner {
 public:
  ZEngineFunctionCall(const ZEngineFunction& function, std::vector<double> parameters);
  ~ZEngineFunctionCall() override;

  // Takes the operands over when the function accepts them.
  engine::Verdict Bind(std::unique_ptr<ZOperandList>& operands);
  int Execute();
  void Reset();  // the operands wait for new values

  ZValueType GetValueDataType() const override { return m_function.GetResultDataType(); }
  const ZValue* GetValue() const override { return IsValueNotification() ? m_resultBuffer.get() : nullptr; }
  int Dump(xml::Cursor element) const override;

 private:
  const ZEngineFunction& m_function;
  const std::vector<double> m_parameterList;
  std::unique_ptr<ZOperandList> m_operandList;
  std::unique_ptr<engine::BoundFunction> m_computation;
  std::unique_ptr<ZValue> m_resultBuffer;
};

// Runs as soon as all its operands have new values. After a failure it stays silent until it is reset.
class ZEngineOperation final : public ZEngineFunctionCall {
 public:
  using ZEngineFunctionCall::ZEngineFunctionCall;
  int CarryUpdate() override;
  int Dump(xml::Cursor element) const override;
};

// Runs when its group is sampled, whatever its operands.
class ZEngineEvaluation final : public ZEngineFunctionCall {
 public:
  using ZEngineFunctionCall::ZEngineFunctionCall;
  int CarryUpdate() override { return 0; }
  int Sample();
  int Dump(xml::Cursor element) const override;
};

// Evaluations that clients and events start, sample and stop together.
class ZEngineEvaluationGroup {
 public:
  explicit ZEngineEvaluationGroup(std::vector<ZEngineEvaluation*> evaluations);
  ~ZEngineEvaluationGroup();
  ZEngineEvaluationGroup(const ZEngineEvaluationGroup&) = delete;

  void Start();
  int Sample();  // one after the other, while the group runs; stops at the first that fails
  void Stop();
  void Reset();
  int Dump(xml::Cursor element) const;

 private:
  bool m_isRunning = false;
  const std::vector<ZEngineEvaluation*> m_evaluationList;
};
