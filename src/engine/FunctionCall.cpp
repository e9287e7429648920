/*
 * Ties functions to their operands and runs them, on updates or on samples. Bind must come before
 * a run: it checks the operands, hooks the call to the time sequences it reads and builds the
 * computation. From then on an operation runs once m_missing falls to 0, while an evaluation waits
 * for its group's Sample. A failure climbs back as a nonzero return, with an error row pushed at
 * each level.
 */
#include "engine/FunctionCall.h"

#include <sstream>

#include "engine/FunctionCallErrors.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

constexpr int callId = 1086, groupId = 1089;
enum CallTrace { Validating = 2, Initialising };
enum GroupTrace { Starting = 1, Sampling, Stopping, Resetting };
constexpr TraceNames names[] = {
    {callId, "ZEngineFunctionCall", {{Validating, "Validate()"}, {Initialising, "Initialise()"}}},
    {1087, "ZEngineOperation"},
    {1088, "ZEngineEvaluation"},
    {groupId,
     "ZEngineEvaluationGroup",
     {{Starting, "Start()"}, {Sampling, "Sample()"}, {Stopping, "Stop()"}, {Resetting, "Reset()"}}}};

int DumpCall(const ZEngineFunctionCall& call, xml::Cursor element, const char* className) {
  xml::Cursor inside = BeginDump(element, className, &call);
  inside.Add("ZEngineFunctionCall");
  // The qualified name bypasses virtual dispatch. A plain Dump would land in the derived override,
  // which calls DumpCall again, without end.
  return call.ZEngineFunctionCall::Dump(inside);
}

}  // namespace

extern const Catalogue functionCallCatalogue{callError, names};

ZEngineFunctionCall::ZEngineFunctionCall(Runs runs, const ZEngineFunction& function, std::vector<double> parameters)
    : m_runs(runs), m_function(function), m_parameterList(std::move(parameters)) {}

ZEngineFunctionCall::~ZEngineFunctionCall() { ZLogger::UnregisterObjectName(this); }

engine::Verdict ZEngineFunctionCall::Bind(std::vector<OperandReference> operands) {
  LogTrace(callId, Validating, this);
  const engine::Verdict verdict = m_function.Validate(m_parameterList, operands);
  // A refused call leaves with no computation and attached to no sequence, so that Execute reports
  // it as not executable.
  if (verdict != engine::Verdict::Accepted) return verdict;
  LogTrace(callId, Initialising, this);
  m_operandList.SetReferences(std::move(operands));
  // An empty list adds 1 that no update can take off. A list of three, a single sequence and an
  // empty list make 3 + 1 + 1 = 5; m_missing then stops at 1, and an operation stays idle.
  for (const OperandReference& operand : m_operandList.GetReferences()) m_toWaitFor += operand.sources.empty();
  m_operandList.ForEachSource([this](ZTimeSequence& source) {
    source.AttachOperand(*this);
    ++m_toWaitFor;
  });
  // Copies the finished count into m_missing, so it has to follow both steps that count.
  Reset();
  // Bound to the stored list, since operands was moved from above.
  m_computation = m_function.Bind(m_parameterList, m_operandList.GetReferences());
  return verdict;
}

int ZEngineFunctionCall::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZEngineFunctionCall", this);
  inside.Add("m_function");
  inside.SetAttribute("ptr", AddressText(&m_function));
  inside.Add("m_parameterList");
  xml::Cursor parameters = inside.Inside();
  for (const double parameter : m_parameterList) {
    std::ostringstream text;
    // Keeps the decimal point a point, whatever the global locale.
    text.imbue(std::locale::classic());
    text << parameter;
    parameters.Add("int", text.str());
  }
  inside.Add("m_operandList");
  // The operands updated since the last reset: with 5 to wait for and 2 missing, 3.
  m_operandList.Dump(inside, *this, m_toWaitFor - m_missing);
  if (!m_computation) return 0;
  std::ostringstream result;
  m_computation->GetResult().WriteOn(result);
  inside.Add("m_resultBuffer", result.str());
  return 0;
}

int ZEngineFunctionCall::PushFailure() const { return Push(callError.carryingUpdate, this); }

int ZEngineOperation::Dump(xml::Cursor element) const { return DumpCall(*this, element, "ZEngineOperation"); }

int ZEngineEvaluation::Sample() { return Execute() ? Push(callError.evaluating, this) : 0; }

int ZEngineEvaluation::Dump(xml::Cursor element) const { return DumpCall(*this, element, "ZEngineEvaluation"); }

ZEngineEvaluationGroup::ZEngineEvaluationGroup(std::vector<ZEngineEvaluation*> evaluations)
    : m_evaluationList(std::move(evaluations)) {}

ZEngineEvaluationGroup::~ZEngineEvaluationGroup() { ZLogger::UnregisterObjectName(this); }

void ZEngineEvaluationGroup::Start() {
  LogTrace(groupId, Starting, this);
  m_isRunning = true;
}

int ZEngineEvaluationGroup::Sample() {
  LogTrace(groupId, Sampling, this);
  // Not running is no failure: nothing is evaluated, and the caller gets 0.
  if (!m_isRunning) return 0;
  for (ZEngineEvaluation* evaluation : m_evaluationList) {
    // Those before the failed one have already run. The group stays running, so the next Sample
    // begins again with the first.
    if (evaluation->Sample()) return Push(callError.sampling, this);
  }
  return 0;
}

void ZEngineEvaluationGroup::Stop() {
  LogTrace(groupId, Stopping, this);
  m_isRunning = false;
}

void ZEngineEvaluationGroup::Reset() {
  LogTrace(groupId, Resetting, this);
  m_isRunning = false;
}

int ZEngineEvaluationGroup::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZEngineEvaluationGroup", this);
  inside.Add("m_state", m_isRunning ? "ENGINEEVALUATIONGROUPSTATE_RUNNING" : "ENGINEEVALUATIONGROUPSTATE_READY");
  inside.Add("m_evaluationList");
  xml::Cursor evaluations = inside.Inside();
  for (const ZEngineEvaluation* evaluation : m_evaluationList) {
    evaluations.Add("ZEngineEvaluation");
    evaluation->Dump(evaluations);
  }
  return 0;
}
