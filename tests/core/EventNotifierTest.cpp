/*
 * Checks in which order a notifier delivers events, which ones it replays, and what subscribers
 * may do meanwhile. A subscriber appends the name in each event to its text, so that the text
 * shows both what it heard and when, and then runs its reaction.
 */
#include "core/EventNotifier.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

struct Subscriber : ZCoreEventSubscriber {
  int OnCoreEvent(const ZCoreEvent& event) override {
    heard += static_cast<const ZCoreErrorStateEvent&>(event).GetSourceName();
    return react ? react() : 0;
  }
  std::string heard;
  std::function<int()> react;
};

struct EventNotifier : testing::Test {
  void Post(std::string name) { notifier.Post(std::make_unique<ZCoreErrorStateEvent>(std::move(name))); }

  ZCoreEventNotifier notifier;
  Subscriber a, b, late;
};

}  // namespace

TEST_F(EventNotifier, ReplaysTheLastEventsForAsLongAsSomebodyListens) {
  for (int i = 0; i < 2010; ++i) Post(i < 2009 ? "." : "!");
  notifier.Subscribe(a, true);
  // Of 2010 events the latest 2000 are kept: the ten oldest dots are gone and "!" is the last.
  EXPECT_EQ(a.heard, std::string(1999, '.') + "!");
  notifier.Subscribe(b, false);
  // The events survive this because b still listens. They are dropped when the last subscriber
  // leaves.
  notifier.Unsubscribe(a);
  notifier.Subscribe(late, true);
  EXPECT_EQ(late.heard.size(), 2000u);
  EXPECT_EQ(b.heard, "");

  notifier.Unsubscribe(b);
  notifier.Unsubscribe(late);
  a.heard.clear();
  notifier.Subscribe(a, true);
  EXPECT_EQ(a.heard, "") << "nobody had listened";
}

TEST_F(EventNotifier, LetsSubscribersPostWithinADelivery) {
  notifier.Subscribe(a, false);
  notifier.Subscribe(b, false);
  a.react = [&] {
    if (a.heard == "1") Post("2");
    return 0;
  };
  Post("1");
  EXPECT_EQ(a.heard, "12");
  // The second event is delivered at once, inside the delivery of the first, so b hears it
  // earlier. The replay keeps the order of posting.
  EXPECT_EQ(b.heard, "21");
  notifier.Subscribe(late, true);
  EXPECT_EQ(late.heard, "12");
}

TEST_F(EventNotifier, LetsSubscribersComeAndGoWithinADelivery) {
  notifier.Subscribe(a, false);
  notifier.Subscribe(b, false);
  a.react = [&] {
    notifier.Unsubscribe(a);
    notifier.Unsubscribe(b);
    // Whoever subscribes during a delivery still gets the current event, while b, removed before
    // its turn, does not.
    notifier.Subscribe(late, false);
    return 0;
  };
  Post("1");
  Post("2");
  EXPECT_EQ(a.heard, "1");
  EXPECT_EQ(b.heard, "");
  EXPECT_EQ(late.heard, "12");
}

TEST_F(EventNotifier, EndsAReplayForWhoeverLeavesInIt) {
  Post("1");
  Post("2");
  // With b listening, the events are kept when a leaves, so the replay ends because of a alone.
  notifier.Subscribe(b, false);
  a.react = [&] { return notifier.Unsubscribe(a), 0; };
  notifier.Subscribe(a, true);
  EXPECT_EQ(a.heard, "1");
}
