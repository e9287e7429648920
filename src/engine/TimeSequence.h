#pragma once

#include <memory>
#include <vector>

#include "core/Sources.h"
#include "engine/Operand.h"
#include "foundation/CacheLine.h"
#include "values/CircularValueBuffer.h"

// The latest values of one source, item 0 the newest, in memory that is taken once. With each new value of the source
// it tells the operands that read it, then its observers, which are condition events.
class ZTimeSequence : public ZAnyObject, public ZCircularValueBuffer, public InCacheLines {
 public:
  // At least one, all of one kind.
  using InitialValues = std::vector<std::unique_ptr<ZValue>>;

  static constexpr int updateEvent = 17;  // the last event while observers are told

  ~ZTimeSequence() override;

  int GetValueItem(int age, const ZValue*& value) const;  // null and noSuchItem where there is no such item

  void Follow(ZValueSource& source);  // once: a sequence has one source, which outlives it or is told to forget it
  // The call has to last as long as values come.
  void AttachOperand(ZEngineFunctionCall& call) { m_operands.Add(ZOperand(call)); }
  bool HasUpdated(const ZEngineFunctionCall& call) const;  // since its last run
  int Notify() override;
  virtual void Reset() = 0;
  int Dump(xml::Cursor element) const;

 protected:
  // Items for which there are no values repeat the last one. Item i is stamped -(i + 1).
  ZTimeSequence(const InitialValues& values, int length);
  void Fill(const InitialValues& values);
  const ZValueSource* GetSource() const { return m_source; }

 private:
  int PushFailure() const;

  const ZValueSource* m_source = nullptr;
  ShortList<ZOperand> m_operands;
};

// Values that stay, announced anew with each value of the source.
class ZConstantTimeSequence final : public ZTimeSequence {
 public:
  explicit ZConstantTimeSequence(const InitialValues& values);
  int Update(ZAnyObject* subject) override;
  void Reset() override {}
};

// The newest values of the source; after a reset the initial ones.
std::unique_ptr<ZTimeSequence> CreateVariableTimeSequence(ZTimeSequence::InitialValues values, int length);
