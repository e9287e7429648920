#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "foundation/Raise.h"
#include "xml/Document.h"

class ZEngineFunctionCall;
class ZTimeSequence;

// What a document names as one operand of a function: a time sequence, or a list of them.
struct OperandReference {
  bool isList = false;
  std::vector<ZTimeSequence*> sources;
};
using OperandReferences = std::span<const OperandReference>;

// The operands of a function call. They are complete when each has had a new value; in which order, and how often one
// had, makes no difference. Then they stay so until a reset.
class ZOperandList {
 public:
  ZOperandList() = default;
  ZOperandList(const ZOperandList&) = delete;

  void Reset() {
    ++m_round;
    m_missing = m_toWaitFor;
  }
  int Dump(xml::Cursor element) const;

 protected:
  ~ZOperandList();
  void SetReferences(std::vector<OperandReference> references);  // once
  OperandReferences GetReferences() const { return m_references; }
  void ForEachSource(auto work) const {
    for (const OperandReference& reference : m_references) {
      for (ZTimeSequence* source : reference.sources) work(*source);
    }
  }

 private:
  friend class ZOperand;

  std::uint32_t m_round = 1;      // since the last reset; an operand that has had a value knows it
  std::uint32_t m_toWaitFor = 0;  // the operands, and each empty list: a call with one never runs
  std::uint32_t m_missing = 0;    // operands that have had no value
  std::vector<OperandReference> m_references;
};

// What a time sequence knows of a call that reads it.
class ZOperand {
 public:
  ZOperand() = default;
  explicit ZOperand(ZEngineFunctionCall& call) : m_call(&call) {}

  explicit operator bool() const { return m_call; }
  bool IsOf(const ZEngineFunctionCall& call) const { return m_call == &call; }
  int Update();  // the sequence has a new value; FunctionCall.h

 private:
  int PushFailure() const;

  ZEngineFunctionCall* m_call = nullptr;
  std::uint32_t m_updatedRound = 0;
};
