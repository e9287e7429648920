#pragma once

#include <memory>
#include <vector>

#include "core/Sources.h"
#include "values/CircularValueBuffer.h"

// The latest values of one source, item 0 the newest, in memory that is taken once. Operands and condition events
// observe it: with each new value of the source they are told of an update, and read what they need.
class ZTimeSequence : public ZAnyObject, public ZCircularValueBuffer {
 public:
  // At least one, all of one kind.
  using InitialValues = std::vector<std::unique_ptr<ZValue>>;

  static constexpr int updateEvent = 17;  // the last event while observers are told

  ~ZTimeSequence() override;

  ZValueType GetValueDataType() const { return m_type; }
  int GetValueItem(int age, const ZValue*& value) const;  // null and 108101 where there is no such item
  const ZValue& GetNewest() const { return *m_newest; }   // item 0

  void Follow(ZValueSource& source);  // once: a sequence has one source, which outlives it or is told to forget it
  int Notify() override;
  virtual void Reset() = 0;
  int Dump(xml::Cursor element) const;

 protected:
  // Items for which there are no values repeat the last one. Item i is stamped -(i + 1).
  ZTimeSequence(const InitialValues& values, int length);
  void Fill(const InitialValues& values);
  int Append(const ZValue& value);
  const ZValueSource* GetSource() const { return m_source; }

 private:
  const ZValueType m_type;
  const ZValueSource* m_source = nullptr;
  const ZValue* m_newest = nullptr;  // functions ask for no other item as often
};

// Values that stay, announced anew with each value of the source.
class ZConstantTimeSequence final : public ZTimeSequence {
 public:
  explicit ZConstantTimeSequence(const InitialValues& values);
  int Update(ZAnyObject* subject) override;
  void Reset() override {}
};

// The newest values of the source.
class ZVariableTimeSequence final : public ZTimeSequence {
 public:
  ZVariableTimeSequence(InitialValues values, int length);
  int Update(ZAnyObject* subject) override;
  void Reset() override;  // back to the initial values

 private:
  const InitialValues m_initialValues;
};
