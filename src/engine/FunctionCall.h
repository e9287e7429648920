#pragma once

#include <memory>
#include <vector>

#include "engine/EngineFunction.h"

// One use of a function in a client's document. It announces each result as a value source.
class ZEngineFunctionCall : public ZValueSource, public ZOperandListOwner {
 public:
  ZEngineFunctionCall(const ZEngineFunction& function, std::vector<double> parameters);
  ~ZEngineFunctionCall() override;

  // Once. Without operands that its function accepts a call never runs.
  engine::Verdict Bind(std::vector<OperandReference> operands);
  const ZOperandList& GetOperandList() const { return m_operandList; }
  int Execute();
  void Reset() { m_operandList.Reset(); }  // the operands wait for new values

  ZValueType GetValueDataType() const override { return m_function.GetResultDataType(); }
  const ZValue* GetValue() const override { return IsValueNotification() ? m_result : nullptr; }
  int Dump(xml::Cursor element) const override;

 private:
  // What each run touches comes first.
  std::unique_ptr<engine::BoundFunction> m_computation;
  const ZValue* m_result = nullptr;
  ZOperandList m_operandList{*this};
  const ZEngineFunction& m_function;
  const std::vector<double> m_parameterList;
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
