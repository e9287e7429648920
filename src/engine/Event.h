#pragma once

#include <functional>
#include <vector>

#include "core/Action.h"
#include "core/Sources.h"
#include "foundation/AnyObject.h"

// Queues its actions whenever the object that it observes announces what it waits for.
class ZEvent final : public ZAnyObject {
 public:
  enum class Kind { Condition, Message, Transition };
  using Trigger = std::function<bool()>;  // asked during an announcement

  ZEvent(Kind kind, ZAnyObject& source, Trigger trigger, std::vector<ZAction> actions);
  ~ZEvent() override;
  ZEvent(const ZEvent&) = delete;

  int Update(ZAnyObject* sender) override;

 private:
  int InitiateActions() const;

  const Kind m_kind;
  ZAnyObject& m_source;
  const Trigger m_trigger;
  const std::vector<ZAction> m_actionList;
};
