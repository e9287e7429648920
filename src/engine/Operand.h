#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "foundation/Raise.h"
#include "xml/Document.h"

class ZTimeSequence;

// What a document names as one operand of a function: a time sequence, or a list of them.
struct OperandReference {
  bool isList = false;
  std::vector<ZTimeSequence*> sources;
};
using OperandReferences = std::span<const OperandReference>;

// What a function call is to its operands. It is told when each of them has had a new value; in which order, and how
// often one had, makes no difference. Then it hears nothing until it is reset.
class ZOperandList {
 public:
  ZOperandList() = default;
  virtual ~ZOperandList();
  ZOperandList(const ZOperandList&) = delete;

  void Reset() {
    ++m_round;
    m_missing = m_toWaitFor;
  }
  int Dump(xml::Cursor element) const;

 protected:
  void Observe(std::vector<OperandReference> references);  // once, until its end
  OperandReferences GetReferences() const { return m_references; }
  virtual int CarryUpdate() = 0;  // every operand has a new value

 private:
  friend class ZOperand;
  void ForEachSource(auto work);

  std::uint32_t m_round = 1;      // since the last reset; an operand that has had a value knows it
  std::uint32_t m_missing = 0;    // operands that have not
  std::uint32_t m_toWaitFor = 0;  // the operands, and each empty list: a call with one never runs
  std::vector<OperandReference> m_references;
};

// What a time sequence knows of a list that reads it.
class ZOperand {
 public:
  ZOperand() = default;
  explicit ZOperand(ZOperandList& list) : m_list(&list) {}

  bool IsIn(const ZOperandList& list) const { return m_list == &list; }
  int Update() {  // the sequence has a new value
    if (m_updatedRound == m_list->m_round) return 0;
    m_updatedRound = m_list->m_round;
    return --m_list->m_missing == 0 && m_list->CarryUpdate() ? PushFailure() : 0;
  }

 private:
  int PushFailure() const;

  ZOperandList* m_list = nullptr;
  std::uint32_t m_updatedRound = 0;
};
