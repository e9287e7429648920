/*
 * Checks how a source notifies its observers. The state transition and the change code 16 can be
 * seen only while Notify runs; before and after it a source has no transition and answers 13.
 */
#include "core/Sources.h"

#include <gtest/gtest.h>

#include <functional>

#include "foundation/ErrorHandler.h"

namespace {

struct Door : ZStateSource {
  StateTransition GetStateTransition() const override {
    return IsStateNotification() ? StateTransition{1, 2} : noTransition;
  }
};

struct Observer : ZAnyObject {
  int Update(ZAnyObject* subject) override { return react(static_cast<Door&>(*subject)); }
  std::function<int(Door&)> react = [](Door&) { return 0; };
};

}  // namespace

TEST(Sources, TellWhatHappenedOnlyWhileTheyAnnounceIt) {
  Door door;
  Observer first, refusing, last;
  StateTransition seen;
  int lastCalled = 0;
  first.react = [&](Door& subject) {
    seen = subject.GetStateTransition();
    return subject.HasChanged() == 16 ? 0 : 1;
  };
  refusing.react = [](Door&) { return 5; };
  last.react = [&](Door&) { return ++lastCalled, 0; };
  for (Observer* observer : {&first, &refusing, &last}) door.Attach(observer);

  // The observers are called in the order in which they were attached. The 5 of the second one
  // ends the round, so the third is not called and Notify fails.
  EXPECT_EQ(door.Notify(), 107100);
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(-1).substr(0, 11), "107100:1001");
  EXPECT_EQ(seen, StateTransition(1, 2));
  EXPECT_EQ(lastCalled, 0);
  // The announcement is over even though it failed.
  EXPECT_EQ(door.HasChanged(), 13);
  EXPECT_EQ(door.GetStateTransition(), noTransition);

  door.Detach(&refusing);
  EXPECT_EQ(door.Notify(), 0);
  EXPECT_EQ(lastCalled, 1);
  EXPECT_EQ(door.HasChanged(), 13);
}
