#pragma once

#include <map>
#include <memory>
#include <string>

#include "devices/InitialisationMediator.h"
#include "engine/FunctionCall.h"

// Computes what a client's document asks for, whenever the values that it needs arrive. The core has two engines: one
// for what devices deliver at once, one for what they deliver later from their buffers.
class ZEngine final : public ZEngineAccess {
 public:
  // By the ids of the document. An engine without any of these has not been initialised.
  struct Graph {
    std::map<std::string, ZInputChannel*> inputChannels;  // each is released once
    std::map<std::string, std::unique_ptr<ZOutputChannel>> outputChannels;
    std::map<std::string, std::unique_ptr<ZTimeSequence>> timeSequences;
    std::map<std::string, std::unique_ptr<ZEngineEvaluation>> evaluations;
    std::map<std::string, ZEngineEvaluationGroup> evaluationGroups;
    std::map<std::string, std::unique_ptr<ZEngineOperation>> operations;

    bool IsEmpty() const;
    ZValueSource* FindSource(const std::string& id);  // an input channel, else an operation, else an evaluation
    void Clear();
  };

  ZEngine(int path, ZOutputInterface& outputs);  // ZInputDevice::UnbufferedPath or BufferedPath
  ~ZEngine();
  ZEngine(const ZEngine&) = delete;

  // Builds all that an "Engine" document describes. A document that is refused comes back with marks where it is wrong;
  // what was built before stays until Disable.
  int Initialise(std::string& document);
  void Disable();
  void Reset();            // as if no value had arrived yet
  void ResetOperations();  // each waits for all its operands again, also one that has failed

  bool HasTimeSequence(const std::string& id) const override { return m_graph.timeSequences.contains(id); }
  int GetTimeSequence(const std::string& id, ZTimeSequence*& sequence) const override;
  int GetInputChannel(const std::string& id, ZInputChannel*& channel) const;
  int GetOutputChannel(const std::string& id, ZOutputChannel*& channel) const;
  bool HasEvaluationGroup(const std::string& id) const override { return m_graph.evaluationGroups.contains(id); }
  int GetEvaluationGroup(const std::string& id, ZEngineEvaluationGroup*& group);
  int CommandEvaluationGroup(const std::string& id, GroupCommand command) override;
  int Dump(xml::Cursor element) const;

 private:
  const int m_path;
  ZOutputInterface& m_outputs;  // hear where each sample ends
  Graph m_graph;
};
