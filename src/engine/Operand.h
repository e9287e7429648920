#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "xml/Document.h"

class ZEngineFunctionCall;
class ZTimeSequence;

// What a document names as one operand of a function: a time sequence, or a list of them.
struct OperandReference {
  bool isList = false;
  std::vector<ZTimeSequence*> sources;
};
using OperandReferences = std::span<const OperandReference>;

// The operands of a function call.
class ZOperandList {
 public:
  ZOperandList() = default;
  ~ZOperandList();
  ZOperandList(const ZOperandList&) = delete;

  void SetReferences(std::vector<OperandReference> references) { m_references = std::move(references); }  // once
  OperandReferences GetReferences() const { return m_references; }
  void ForEachSource(auto work) const {
    for (const OperandReference& reference : m_references) {
      for (ZTimeSequence* source : reference.sources) work(*source);
    }
  }
  int Dump(xml::Cursor element, const ZEngineFunctionCall& owner, std::uint32_t updatedCount) const;

 private:
  std::vector<OperandReference> m_references;
};

// What a time sequence knows of a call that reads it.
class ZOperand {
 public:
  ZOperand() = default;
  explicit ZOperand(ZEngineFunctionCall& call) : m_call(&call) {}

  explicit operator bool() const { return m_call; }
  bool IsOf(const ZEngineFunctionCall& call) const { return m_call == &call; }
  bool IsUpdated() const;
  int Update();  // the sequence has a new value; defined in FunctionCall.h

 private:
  int PushFailure() const;

  ZEngineFunctionCall* m_call = nullptr;
  std::uint32_t m_updatedRound = 0;
};
