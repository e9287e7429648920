#pragma once

#include <memory>
#include <vector>

#include "engine/EngineFunction.h"
#include "engine/EngineFunctionErrors.h"
#include "engine/FunctionCallErrors.h"
#include "foundation/Raise.h"

// One use of a function in a client's document. It announces each result as a value source.
//
// Its operands are complete when each has had a new value; in which order, and how often one had, makes no difference.
// Then they stay so until a reset.
class ZEngineFunctionCall : public ZValueSource, public InCacheLines {
 public:
  ~ZEngineFunctionCall() override;

  // Called once. A call never runs until it has operands that its function accepts.
  engine::Verdict Bind(std::vector<OperandReference> operands);
  const ZOperandList& GetOperandList() const { return m_operandList; }
  // Leaves no trace in the log: hundreds in each cycle would soon push out all that explains a failure.
  int Execute() {
    if (!m_computation) {  // of a document that was refused
      Raise(functionError.notExecutable, this);
      return Push(callError.executing, this);
    }
    return Compute();
  }
  void Reset() {
    ++m_round;
    m_missing = m_toWaitFor;
  }

  ZValueType GetValueDataType() const override { return m_function.GetResultDataType(); }
  int Dump(xml::Cursor element) const override;

 protected:
  enum class Runs { WithItsOperands, WhenSampled };
  ZEngineFunctionCall(Runs runs, const ZEngineFunction& function, std::vector<double> parameters);

 private:
  friend class ZOperand;
  int CarryUpdate() {  // its operands are complete
    if (m_runs != Runs::WithItsOperands) return 0;
    const int refused = Compute();
    Reset();
    return refused ? PushFailure() : 0;
  }
  int Compute() {
    const ZValue& result = m_computation->Compute();
    return !GetObservers().empty() && Announce(&result) ? Push(callError.executing, this) : 0;
  }
  int PushFailure() const;

  // What each run touches comes first, and fits into one cache line with what all sources have.
  std::uint32_t m_round = 1;      // raised by each reset; an operand that holds the same number has had a value since
  std::uint32_t m_toWaitFor = 0;  // the operands, plus 1 for each empty list, so that a call with one never runs
  std::uint32_t m_missing = 0;    // operands that have had no value
  const Runs m_runs;
  std::unique_ptr<engine::BoundFunction> m_computation;

  ZOperandList m_operandList;
  const ZEngineFunction& m_function;
  const std::vector<double> m_parameterList;
};

inline int ZOperand::Update() {
  if (m_updatedRound == m_call->m_round) return 0;
  m_updatedRound = m_call->m_round;
  return --m_call->m_missing == 0 && m_call->CarryUpdate() ? PushFailure() : 0;
}

// Runs as soon as all its operands have new values, also after somebody has refused its last result.
class ZEngineOperation final : public ZEngineFunctionCall {
 public:
  ZEngineOperation(const ZEngineFunction& function, std::vector<double> parameters)
      : ZEngineFunctionCall(Runs::WithItsOperands, function, std::move(parameters)) {}
  int Dump(xml::Cursor element) const override;
};

// Runs when its group is sampled, whatever its operands.
class ZEngineEvaluation final : public ZEngineFunctionCall {
 public:
  ZEngineEvaluation(const ZEngineFunction& function, std::vector<double> parameters)
      : ZEngineFunctionCall(Runs::WhenSampled, function, std::move(parameters)) {}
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
