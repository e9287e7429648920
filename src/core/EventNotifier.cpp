/*
 * Keeps the history of core events and hands each new one to the subscribers. Post stores an event
 * before delivering it, and Subscribe can replay what is stored. Both hold a Delivery while they
 * call out, and as long as one exists the lists only grow or get null slots. Tidy does the real
 * removal once the count is back at zero.
 */
#include "core/EventNotifier.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "xml/Dump.h"

namespace {

constexpr int traceId = 1008;
constexpr TraceNames names[] = {{traceId, "ZCoreEventNotifier"}};

// A pointer rather than a plain static object, so that DestroyInstance can end the notifier; the
// next GetInstance then makes a new one with an empty history.
std::unique_ptr<ZCoreEventNotifier>& Instance() {
  static std::unique_ptr<ZCoreEventNotifier> instance;
  return instance;
}

}  // namespace

extern const Catalogue eventNotifierCatalogue{{}, names};

// A subscriber can post an event while another one is being delivered. Subscribers and events that are to go meanwhile
// are only removed when the outermost delivery has ended: its loop still uses the lists.
class ZCoreEventNotifier::Delivery {
 public:
  explicit Delivery(ZCoreEventNotifier& notifier) : m_notifier(notifier) { ++m_notifier.m_deliveries; }
  ~Delivery() {
    // The count has to drop first, as Tidy does nothing while it is above zero.
    --m_notifier.m_deliveries;
    m_notifier.Tidy();
  }

 private:
  ZCoreEventNotifier& m_notifier;
};

ZCoreEventNotifier& ZCoreEventNotifier::GetInstance() {
  if (!Instance()) Instance() = std::make_unique<ZCoreEventNotifier>();
  return *Instance();
}

void ZCoreEventNotifier::DestroyInstance() { Instance().reset(); }

ZCoreEventNotifier::ZCoreEventNotifier() {
  ZLogger::RegisterObjectName(this, "the ZCoreEventNotifier");
  LogConstruction(traceId, this);
}

ZCoreEventNotifier::~ZCoreEventNotifier() {
  LogDestruction(traceId, this);
  ZLogger::UnregisterObjectName(this);
}

void ZCoreEventNotifier::Subscribe(ZCoreEventSubscriber& subscriber, bool replay) {
  // The index stays right while OnCoreEvent subscribes others and the vector moves. The replay
  // stops once this slot is null, that is, when the subscriber has left in the middle of it.
  const std::size_t place = m_subscriberList.size();
  m_subscriberList.push_back(&subscriber);
  if (!replay) return;
  const Delivery delivery(*this);
  for (std::size_t i = 0; i < m_eventList.size() && m_subscriberList[place]; ++i)
    subscriber.OnCoreEvent(*m_eventList[i]);
}

void ZCoreEventNotifier::Unsubscribe(ZCoreEventSubscriber& subscriber) {
  // The slot is emptied, not erased, since erasing would shift later subscribers under a running
  // loop and make it skip one.
  std::replace(m_subscriberList.begin(), m_subscriberList.end(), &subscriber,
               static_cast<ZCoreEventSubscriber*>(nullptr));
  const auto listens = [](const ZCoreEventSubscriber* one) { return one != nullptr; };
  m_forget = std::none_of(m_subscriberList.begin(), m_subscriberList.end(), listens);
  Tidy();
}

void ZCoreEventNotifier::Post(std::unique_ptr<ZCoreEvent> event) {
  event->LimitSize();
  // The list takes over the pointer, but the event itself stays where it is, so this reference
  // holds throughout the delivery.
  const ZCoreEvent& posted = *event;
  m_eventList.push_back(std::move(event));
  const Delivery delivery(*this);
  // Goes by index because OnCoreEvent may add subscribers and so invalidate iterators. An event
  // posted from within is delivered in full first, so subscribers further down see it before the
  // outer one.
  for (std::size_t i = 0; i < m_subscriberList.size(); ++i) {
    if (m_subscriberList[i]) m_subscriberList[i]->OnCoreEvent(posted);
  }
}

void ZCoreEventNotifier::Tidy() {
  // Until the outermost delivery ends, the history may therefore exceed its limit; then the oldest
  // events go, one of 2001 for instance.
  if (m_deliveries > 0) return;
  std::erase(m_subscriberList, nullptr);
  if (m_forget) m_eventList.clear();
  m_forget = false;
  while (m_eventList.size() > historySize) m_eventList.pop_front();
}

int ZCoreEventNotifier::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZCoreEventNotifier", this);
  inside.Add("m_subscriberList");
  xml::Cursor subscribers = inside.Inside();
  for (const ZCoreEventSubscriber* subscriber : m_subscriberList) {
    // A dump made during a delivery can meet the slots of subscribers that have left.
    if (!subscriber) continue;
    subscribers.Add("ZCoreEventSubscriber");
    subscribers.SetAttribute("ptr", AddressText(subscriber));
  }
  inside.Add("m_eventList");
  xml::Cursor events = inside.Inside();
  for (const auto& event : m_eventList) events.Add("ZCoreEvent", event->GetText());
  return 0;
}
