#pragma once

#include <cstddef>
#include <map>
#include <string>
#include <vector>

#include "engine/ClientDocument.h"
#include "engine/Engine.h"

// Builds the graph of an engine from a document. The elements come in a fixed order, so that whatever a source names is
// there already; operands may name any time sequence, and are resolved at the end.
class EngineReader {
 public:
  EngineReader(const ZEngine& engine, int path, ZEngine::Graph& graph, ZInitialisationMediator& mediator);

  int Read(xml::Cursor& inside);  // stands on "Path" inside "Engine"

 private:
  using Values = ZTimeSequence::InitialValues;
  using Channel = ClientDocument::Channel;
  // A function call whose operands are not bound yet.
  struct Call {
    ZEngineFunctionCall* call;
    xml::Cursor element, operands;  // on the element, and inside it on the last child before the operands
  };
  using Calls = std::map<std::string, Call>;

  int ReadInputChannelGroup(xml::Cursor& element);
  int ReadInputChannel(xml::Cursor& element);
  int ReadEvaluationGroup(xml::Cursor& element);
  int ReadOperation(xml::Cursor& element);
  template <class Kind>
  int ReadCall(xml::Cursor& element, std::map<std::string, std::unique_ptr<Kind>>& calls, Calls& unresolved,
               Kind*& call);
  int ReadFunction(xml::Cursor& inside, ZEngineFunction*& function);
  int ReadParameters(xml::Cursor& inside, std::vector<double>& parameters);
  int ReadConstant(xml::Cursor& element);
  int ReadVariable(xml::Cursor& element);
  int ReadOutputChannelGroup(xml::Cursor& element);
  int ReadOutputChannel(xml::Cursor& element);

  int ReadSource(xml::Cursor& inside, ZValueSource*& source);
  int ReadValues(xml::Cursor& inside, ZValueType type, Values& values);
  int ReadLength(xml::Cursor& inside, ZValueType type, int& length);
  int Insert(xml::Cursor& element, std::unique_ptr<ZTimeSequence> sequence, ZValueSource& source);

  int Resolve(Calls& calls);
  int ResolveOperands(xml::Cursor& inside, std::vector<OperandReference>& operands);
  int ResolveOperand(xml::Cursor& element, OperandReference& operand);

  const int m_path;
  ZEngine::Graph& m_graph;
  ZInitialisationMediator& m_mediator;
  const ClientDocument m_document;
  Calls m_evaluations, m_operations;
  std::size_t m_storage = 0;  // of the time sequences, in bytes
};
