/*
 * Runs queued actions against a core and a device that are told how to answer. Initiate puts an
 * action into the queue, and ExecuteNext runs the one in front and removes it. The action passes
 * the result of the core to the device; a failure without a device goes to the event notifier
 * instead, where the fixture listens.
 */
#include "core/Action.h"

#include <gtest/gtest.h>

#include "core/EventNotifier.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"

namespace {

// A core that does what it is told to.
struct Core : ZCoreCommands {
  // The comma writes the document first and then returns the result, so the text is there even
  // when the call fails.
  int Enumerate(std::string& document) override { return document = "all", result; }
  int Describe(std::string&) override { return result; }
  int InitialiseActivate(std::string& document, int) override { return document += " marked", result; }
  // Unlike the others it also raises its error, so that the tree holds a cause for the action to
  // report.
  int Resume() override { return result ? Raise(result) : 0; }
  int Disable() override { return result; }
  int Kill() override { return ++kills, 0; }
  int StartRemoteUpdate(const std::string&, const std::string&, const std::string&) override { return result; }
  bool IsInError() const override { return isInError; }
  int GetState() const override { return 0; }
  std::string GetStateName() const override { return {}; }
  StateTransition GetStateTransition() const override { return noTransition; }

  int result = 0, kills = 0;
  bool isInError = false;
};

struct Device final : ZActionCallback {
  int ActionCallback(const ZAction& action, int result) override {
    kind = action.GetKind();
    heard = result;
    // Copied during the callback, while the errors of the action are still in the handler.
    codes = GetErrorHandler().GetErrorCodeList(-1);
    return answer;
  }
  ActionKind kind{};
  // The -1 tells a device that was not called from one that heard of success.
  int heard = -1, answer = 0;
  std::string codes;
};

struct Events : ZCoreEventSubscriber {
  // The notifier is shared by the whole process. Without a replay, events of earlier tests stay
  // out, and the destructor must unsubscribe before this object is gone.
  Events() { ZCoreEventNotifier::GetInstance().Subscribe(*this, false); }
  ~Events() override { ZCoreEventNotifier::GetInstance().Unsubscribe(*this); }
  int OnCoreEvent(const ZCoreEvent& event) override { return classIds.push_back(event.GetClassId()), 0; }
  std::vector<std::int16_t> classIds;
};

struct Actions : testing::Test {
  int ExecuteNext() {
    // The action stays in front of the queue while it runs. Front returns null for an empty queue,
    // so something must have been initiated.
    const int failed = queue.Front()->Execute();
    queue.Pop();
    return failed;
  }
  ZActionQueue queue;
  Core core;
  Device device;
  Events events;
};

}  // namespace

TEST_F(Actions, ReportToTheDeviceThatQueuedThem) {
  const ZAction resume = ZGlobalActionResume(queue, &device, core);
  resume.Initiate();
  // One action can be initiated repeatedly; each call adds an entry of its own.
  resume.Initiate();
  EXPECT_EQ(ExecuteNext(), 0);
  EXPECT_EQ(device.heard, 0);

  core.result = 100104;
  EXPECT_EQ(ExecuteNext(), 0) << "the failure has been delivered";
  EXPECT_EQ(device.heard, 111600);
  EXPECT_EQ(device.codes, "111600:100104");
  EXPECT_TRUE(events.classIds.empty());
  EXPECT_EQ(queue.Front(), nullptr);
  // An empty queue gives a null front, and removing from it is an error.
  EXPECT_EQ(queue.Pop(), 110100);

  core.result = 0;
  device.answer = 7;
  resume.Initiate();
  // The core has succeeded, but the device answers 7, so the action itself counts as failed.
  EXPECT_EQ(ExecuteNext(), 111600) << "nobody takes the result";
}

TEST_F(Actions, WithoutADeviceAFailureIsAnEvent) {
  core.result = 100104;
  ZGlobalActionResume(queue, nullptr, core).Initiate();
  EXPECT_EQ(ExecuteNext(), 0);
  EXPECT_EQ(events.classIds, std::vector{ZCoreIgnoredFaultEvent::classId});
}

TEST_F(Actions, AnInitialisationThatEndsInErrorHasFailed) {
  const auto document = std::make_shared<std::string>("text");
  ZGlobalActionInitialise(queue, &device, 0, core, document).Initiate();
  // The core returns 0 here. The action also asks whether it is in error, and reports 111501
  // without a further cause.
  core.isInError = true;
  EXPECT_EQ(ExecuteNext(), 0);
  EXPECT_EQ(device.heard, 111501);
  EXPECT_EQ(device.codes, "111501");
  EXPECT_EQ(*document, "text marked");
}

// The client may be gone before its action runs.
TEST_F(Actions, KeepTheTextThatTheyWriteInto) {
  auto document = std::make_shared<std::string>();
  const std::weak_ptr<std::string> watched = document;
  ZGlobalActionEnumerate(queue, &device, core, document).Initiate();
  // From here on only the queued action holds the text. It can still be written into, and is
  // released when the action is removed.
  document.reset();
  EXPECT_EQ(ExecuteNext(), 0);
  EXPECT_TRUE(watched.expired());
}

TEST_F(Actions, AShutdownEndsThePassWhateverHappens) {
  device.answer = 7;
  ZGlobalActionShutdown(queue, &device, core).Initiate();
  // The code tells whoever runs the queue to stop. It is returned although the kill succeeded and
  // the device heard 0, and the device's answer of 7 does not change it.
  EXPECT_EQ(ExecuteNext(), 111200);
  EXPECT_EQ(core.kills, 1);
  EXPECT_EQ(device.heard, 0);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 111200);
  EXPECT_TRUE(events.classIds.empty());
}
