#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/TimeSequence.h"

// What a document names as one operand of a function: a time sequence, or a list of them.
struct OperandReference {
  bool isList = false;
  std::vector<ZTimeSequence*> sources;
};
using OperandReferences = std::span<const OperandReference>;

class ZOperandListOwner {
 public:
  virtual int CarryUpdate() = 0;  // every operand has a new value

 protected:
  ~ZOperandListOwner() = default;
};

class ZOperandList;

// Observes one time sequence.
class ZOperand final : public ZAnyObject {
 public:
  int Update(ZAnyObject* subject) override;

 private:
  friend class ZOperandList;
  ZOperandList* m_parent = nullptr;
  std::uint32_t m_updatedRound = 0;
};

// All operands of a function call. It tells the call when each of them has had a new value; in which order, and how
// often one had, makes no difference. Then it is silent until it is reset.
class ZOperandList {
 public:
  explicit ZOperandList(ZOperandListOwner& owner) : m_owner(owner) {}
  ~ZOperandList();
  ZOperandList(const ZOperandList&) = delete;

  void Observe(std::vector<OperandReference> references);  // once, until its end
  OperandReferences GetReferences() const { return m_references; }

  void Reset();
  int Dump(xml::Cursor element) const;

 private:
  friend class ZOperand;
  int CarryUpdate();
  void ForEachOperand(auto work);  // with its time sequence

  ZOperandListOwner& m_owner;
  std::uint32_t m_round = 1;      // since the last reset; an operand that has had a value knows it
  std::uint32_t m_missing = 0;    // operands that have not
  std::uint32_t m_toWaitFor = 0;  // the operands, and each empty list: a call with one never runs
  std::unique_ptr<ZOperand[]> m_operands;
  std::vector<OperandReference> m_references;
};
