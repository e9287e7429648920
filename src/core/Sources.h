#pragma once

#include <string>
#include <utility>

#include "core/SourceErrors.h"
#include "foundation/AnyObject.h"
#include "values/ValueType.h"
#include "xml/Document.h"

class ZValue;

// What a source is telling its observers right now. The last event of an object has this value during a notification,
// and Nothing at any other time.
enum class SourceEvent : int { Nothing = 13, NewValue = 14, NewMessage = 15, NewState = 16 };

// A subject that announces one kind of event: it marks the event, updates every observer, and clears the mark. The new
// value, state or message can only be asked for meanwhile.
template <SourceEvent event, int failure>
class Source : public ZAnyObject {
 public:
  Source() { SetChanged(static_cast<int>(SourceEvent::Nothing)); }
  int Notify() override {
    ZAnyObject::SetChanged(static_cast<int>(event));
    const bool accepted = UpdateObservers();
    ZAnyObject::SetChanged(static_cast<int>(SourceEvent::Nothing));
    return accepted ? 0 : PushFailure();
  }

 protected:
  bool IsNotifying() const { return ZAnyObject::HasChanged() == static_cast<int>(event); }

 private:
  int PushFailure() const;
};

using StateTransition = std::pair<int, int>;  // previous and current state
inline constexpr StateTransition noTransition{-9999, -9999};

class ZStateSource : public Source<SourceEvent::NewState, sourceError.announcingState> {
 public:
  bool IsStateNotification() const { return IsNotifying(); }
  virtual StateTransition GetStateTransition() const = 0;  // noTransition outside a notification
  virtual int Dump(xml::Cursor element) const;
};

class ZValueSource : public Source<SourceEvent::NewValue, sourceError.announcingValue> {
 public:
  virtual ZValueType GetValueDataType() const = 0;
  // What is being announced; null at any other time. An observer that keeps it copies it.
  const ZValue* GetValue() const { return m_value; }
  virtual int Dump(xml::Cursor element) const;

 protected:
  int Announce(const ZValue* value) {
    m_value = value;
    const int failed = Source::Notify();
    m_value = nullptr;
    return failed;
  }

 private:
  const ZValue* m_value = nullptr;
};

class ZMessageSource : public Source<SourceEvent::NewMessage, sourceError.announcingMessage> {
 public:
  bool IsMessageNotification() const { return IsNotifying(); }
  virtual std::string GetMessage() const = 0;  // empty outside a notification
};
