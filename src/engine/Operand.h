#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/TimeSequence.h"

// One operand of a function call, or a list of them. Together they tell the call when each has a new value.
class ZAbstractOperand {
 public:
  using Sources = std::span<const ZTimeSequence* const>;

  virtual ~ZAbstractOperand() = default;
  virtual bool IsList() const = 0;
  virtual Sources GetSources() const = 0;  // one, or those of a list; they stay where they are while the call lives
  virtual void Reset() = 0;                // waits for new values again
  virtual int Dump(xml::Cursor element) const = 0;
};

class ZOperandListOwner {
 public:
  virtual int CarryUpdate() = 0;  // every operand below has a new value

 protected:
  ~ZOperandListOwner() = default;
};

// Observes its time sequence while it exists. Only the first update after a reset counts.
class ZOperand final : public ZAbstractOperand, public ZAnyObject {
 public:
  ZOperand(ZOperandListOwner& parent, ZTimeSequence& source);
  ~ZOperand() override;
  ZOperand(const ZOperand&) = delete;

  bool IsList() const override { return false; }
  Sources GetSources() const override { return {&m_source, 1}; }
  int Update(ZAnyObject* subject) override;
  void Reset() override { m_updated = false; }
  int Dump(xml::Cursor element) const override;

 private:
  ZOperandListOwner& m_parent;
  ZTimeSequence* const m_source;
  bool m_updated = false;
};

class ZOperandList final : public ZAbstractOperand, public ZOperandListOwner {
 public:
  using Children = std::span<const std::unique_ptr<ZAbstractOperand>>;

  explicit ZOperandList(ZOperandListOwner& owner) : m_owner(owner) {}
  ~ZOperandList() override;
  ZOperandList(const ZOperandList&) = delete;

  ZOperand& Add(ZTimeSequence& source);
  ZOperandList& AddList();
  Children GetChildren() const { return m_children; }

  bool IsList() const override { return true; }
  Sources GetSources() const override { return m_sources; }
  int CarryUpdate() override;
  void Reset() override;
  int Dump(xml::Cursor element) const override;

 private:
  ZOperandListOwner& m_owner;
  std::vector<std::unique_ptr<ZAbstractOperand>> m_children;
  std::vector<const ZTimeSequence*> m_sources;  // of the children that are no lists
  std::size_t m_updatedChildrenCount = 0;
};
