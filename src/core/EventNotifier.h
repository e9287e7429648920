#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "core/CoreEvent.h"
#include "xml/Document.h"

class ZCoreEventSubscriber {
 public:
  virtual ~ZCoreEventSubscriber() = default;
  virtual int OnCoreEvent(const ZCoreEvent& event) = 0;  // the answer is ignored
};

// The event bus of the thread that runs the core. It remembers the last events for as long as somebody listens (and
// while nobody has listened yet), so that whoever comes later still learns what happened before.
//
// A subscriber may post, subscribe and unsubscribe from within OnCoreEvent.
class ZCoreEventNotifier {
 public:
  static constexpr std::size_t historySize = 2000;

  static ZCoreEventNotifier& GetInstance();  // made on first use
  static void DestroyInstance();

  ZCoreEventNotifier();
  ~ZCoreEventNotifier();

  void Subscribe(ZCoreEventSubscriber& subscriber, bool replay);
  void Unsubscribe(ZCoreEventSubscriber& subscriber);
  void Post(std::unique_ptr<ZCoreEvent> event);
  int Dump(xml::Cursor element) const;

 private:
  class Delivery;
  void Tidy();

  std::vector<ZCoreEventSubscriber*> m_subscriberList;  // null: left during a delivery
  std::deque<std::unique_ptr<ZCoreEvent>> m_eventList;  // oldest first
  int m_deliveries = 0;                                 // under way, one within the other
  bool m_forget = false;                                // the last subscriber has left
};

// PostEvent<ZCoreDeviceFaultEvent>(GetIdentity());
template <class Event, class... Arguments>
void PostEvent(Arguments&&... arguments) {
  ZCoreEventNotifier::GetInstance().Post(std::make_unique<Event>(std::forward<Arguments>(arguments)...));
}
