#pragma once

#include <memory>
#include <vector>

#include "engine/EngineFunction.h"

// One use of a function in a client's document. It announces each result as a value source.
class ZEngineFunctionCall : public ZValueSource, public ZOperandList {
 public:
  ZEngineFunctionCall(const ZEngineFunction& function, std::vector<double> parameters);
  ~ZEngineFunctionCall() override;

  // Once. Without operands that its function accepts a call never runs.
  engine::Verdict Bind(std::vector<OperandReference> operands);
  const ZOperandList& GetOperandList() const { return *this; }
  // Leaves no trace in the log: hundreds in each cycle would soon push out all that explains a failure.
  int Execute() {
    if (!m_computation) {  // of a document that was refused
      Raise(108401, this);
      return Push(108602, this);
    }
    m_computation->Compute();
    return ZValueSource::Notify() ? Push(108602, this) : 0;
  }

  ZValueType GetValueDataType() const override { return m_function.GetResultDataType(); }
  const ZValue* GetValue() const override { return IsValueNotification() ? m_result : nullptr; }
  int Dump(xml::Cursor element) const override;

 private:
  // What each run touches comes first.
  std::unique_ptr<engine::BoundFunction> m_computation;
  const ZValue* m_result = nullptr;
  const ZEngineFunction& m_function;
  const std::vector<double> m_parameterList;
};

// Runs as soon as all its operands have new values. After a failure it stays silent until it is reset.
class ZEngineOperation final : public ZEngineFunctionCall {
 public:
  using ZEngineFunctionCall::ZEngineFunctionCall;
  int Dump(xml::Cursor element) const override;

 private:
  int CarryUpdate() override;
};

// Runs when its group is sampled, whatever its operands.
class ZEngineEvaluation final : public ZEngineFunctionCall {
 public:
  using ZEngineFunctionCall::ZEngineFunctionCall;
  int Sample();
  int Dump(xml::Cursor element) const override;

 private:
  int CarryUpdate() override { return 0; }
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
