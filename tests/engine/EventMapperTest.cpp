/*
 * These tests load event mappings into the mapper and check which actions end up in the queue when
 * a state changes, a message arrives or a variable is updated. SetUp first gives the buffered
 * engine a graph that the events can refer to, and Build then loads the mapping. Events only queue
 * their actions; RunActions carries them out, and the effects show in the messages of the lamp and
 * in what the recorder was sent. The last test goes through documents that must be refused.
 */
#include <gtest/gtest.h>

#include "core/EventNotifier.h"
#include "engine/Surroundings.h"
#include "foundation/ErrorHandler.h"

namespace {

// The number 007 is read as 7, so the messages of the lamp begin with "7 ".
constexpr const char* channels =
    "<FeedbackChannelGroup><FeedbackChannel device=\"lamp\" nr=\"007\" id=\"light\"/></FeedbackChannelGroup>";

std::string Say(const std::string& message) {
  return "<FeedbackAction><Message>" + message + "</Message><Channel ref=\"light\"/></FeedbackAction>";
}

std::string Input(const std::string& message) {
  return "<InputAction><Message>" + message + "</Message></InputAction>";
}

std::string Transition(const std::string& from, const std::string& to, const std::string& actions) {
  return "<TransitionEvent><FromState>" + from + "</FromState><ToState>" + to + "</ToState>" + actions +
         "</TransitionEvent>";
}

class EventMapperTest : public testing::Test {
 protected:
  // The mapper looks up sources and groups while it reads its document and refuses unknown ones,
  // so the engine needs its graph before Build is called. Evaluation e copies x, and both y and
  // the output take its result.
  void SetUp() override {
    std::string document =
        "<Engine><Path>buffered</Path><InputChannelGroup><InputChannel id=\"a\" device=\"camera\" "
        "nr=\"0\"/></InputChannelGroup>"
        "<EvaluationGroup id=\"group\"><Evaluation id=\"e\"><Function>Copy1D</Function><Operand "
        "ref=\"x\"/></Evaluation></EvaluationGroup>"
        "<Variable id=\"x\"><Source ref=\"a\"/></Variable><Variable id=\"y\"><Source "
        "ref=\"e\"/></Variable><OutputChannelGroup><OutputChannel id=\"o\" "
        "device=\"recorder\" nr=\"0\">"
        "<Source ref=\"e\"/></OutputChannel></OutputChannelGroup></Engine>";
    ASSERT_EQ(surroundings.buffered.Initialise(document), 0);
  }
  void Build(const std::string& events) {
    std::string document = "<EventMapping>" + events + "</EventMapping>";
    ASSERT_EQ(mapper.Initialise(document, nullptr), 0) << document;
  }

  Surroundings surroundings;
  ZEventMapper& mapper = surroundings.eventMapper;
  std::vector<std::string>& messages = surroundings.lamp->messages;
};

TEST_F(EventMapperTest, QueuesActionsWhenSomethingHappens) {
  const auto source = [](const char* id) { return "<Source ref=\"" + std::string(id) + "\"/>"; };
  Build(channels + Transition("Armed", "Measuring", Say("measures") + Say("now")) + "<MessageEvent>" +
        source("console") + "<Message>help</Message>" + Say("helps") + "</MessageEvent><UpdateEvent>" + source("x") +
        "<OutputAction><Message>Sample</Message><Group ref=\"group\"/></OutputAction></UpdateEvent><ConditionEvent>" +
        source("x") + "<Condition><Greater><Value index=\"0\"/><Const value=\"2\"/></Greater></Condition>" +
        Say("high") + "</ConditionEvent><ExceptionEvent>" + source("Add1D") + "<Exception>never</Exception>" +
        Say("never") + "</ExceptionEvent>");
  // The numbers are states, and 2 to 3 is Armed to Measuring. The change from 3 to 4 matches no
  // event, nor does the message with a space at its end, as messages are compared exactly.
  surroundings.core.Change(2, 3);
  surroundings.core.Change(3, 4);
  surroundings.console->Say("help ");
  surroundings.console->Say("help");
  EXPECT_EQ(messages, std::vector<std::string>());
  surroundings.RunActions();
  EXPECT_EQ(messages, (std::vector<std::string>{"7 measures", "7 now", "7 helps"}));

  surroundings.buffered.CommandEvaluationGroup("group", GroupCommand::Start);
  // Each update of x queues a Sample, which copies x to the recorder once the queue runs. The
  // condition asks for more than 2, so of 1, 3 and 2 only the 3 adds a message, the fourth in all.
  for (const double number : {1, 3, 2}) {
    surroundings.camera->Publish(0, number);
    surroundings.RunActions();
  }
  EXPECT_EQ(surroundings.recorder->sent, (std::vector<std::pair<int, double>>{{0, 1}, {0, 3}, {0, 2}}));
  EXPECT_EQ(messages.size(), 4u);
  EXPECT_EQ(messages.back(), "7 high");
}

TEST_F(EventMapperTest, QueuesInputActionsInTheOrderOfTheDocument) {
  Build(Transition("Idle", "Initialised", Input("Arm") + Input("Start") + Input("Stop") + Input("Disarm")));
  surroundings.core.Change(0, 1);
  for (const ActionKind kind : {ActionKind::Arm, ActionKind::Start, ActionKind::Stop, ActionKind::Disarm}) {
    // This has to be an ASSERT, because the next line dereferences the pointer.
    ASSERT_NE(surroundings.queue.Front(), nullptr);
    EXPECT_EQ(surroundings.queue.Front()->GetKind(), kind);
    surroundings.queue.Pop();
  }
}

// A message that waits in the queue when its channel goes is reported, and nothing else happens.
TEST_F(EventMapperTest, ForgetsEverythingWhenItIsDisabled) {
  struct Listener : ZCoreEventSubscriber {
    int OnCoreEvent(const ZCoreEvent& event) override {
      // A cast to a reference throws if the event is of another kind, so the test fails instead of
      // reading wrong data.
      codes = dynamic_cast<const ZCoreIgnoredFaultEvent&>(event).GetErrorCodes();
      return 0;
    }
    std::string codes;
  } listener;
  ZCoreEventNotifier::GetInstance().Subscribe(listener, false);
  Build(channels + Transition("Idle", "Error", Say("lost")));
  // This change queues the message while its channel still exists. The same change after Disable
  // finds no event and queues nothing, so one action is left to run.
  surroundings.core.Change(0, 5);
  mapper.Disable();
  surroundings.core.Change(0, 5);
  EXPECT_EQ(surroundings.RunActions(), 1);
  // The listener is local to this test and must leave the notifier before it goes out of scope.
  ZCoreEventNotifier::GetInstance().Unsubscribe(listener);
  EXPECT_EQ(listener.codes, "114000:114508");
  EXPECT_EQ(messages, std::vector<std::string>());
}

// Each sample of the group causes two more.
TEST_F(EventMapperTest, EventsThatCauseThemselvesDoNotFillTheMemory) {
  const std::string sampled =
      "<UpdateEvent><Source ref=\"y\"/><OutputAction><Group ref=\"group\"/><Message>Sample</Message></OutputAction>"
      "</UpdateEvent>";
  Build(sampled + sampled);
  surroundings.buffered.CommandEvaluationGroup("group", GroupCommand::Start);
  surroundings.buffered.CommandEvaluationGroup("group", GroupCommand::Sample);
  // The action is copied, because the queue it comes from changes while the loop pushes it over
  // and over.
  const ZAction sample = *surroundings.queue.Front();
  while (!surroundings.queue.IsOverloaded()) surroundings.queue.Push(sample);
  // Without a Pop in between, each of the ten samples updates y and would queue two more actions,
  // 20 in all. The loop above stopped as soon as the queue was overloaded, so a single Pop can end
  // that only if none of them was added.
  for (int i = 0; i < 10; ++i) EXPECT_EQ(surroundings.queue.Front()->Execute(), 0);
  surroundings.queue.Pop();
  EXPECT_FALSE(surroundings.queue.IsOverloaded());
}

TEST_F(EventMapperTest, MarksWhatItRefuses) {
  const auto message = [](const std::string& inside) { return "<MessageEvent>" + inside + "</MessageEvent>"; };
  const auto channel = [](const std::string& attributes) {
    return "<FeedbackChannelGroup><FeedbackChannel " + attributes + "/></FeedbackChannelGroup>";
  };
  const std::string say = Say("x"), from = "<FromState>Idle</FromState>", console = "<Source ref=\"console\"/>";
  // The marks enclose the part that was refused. Where an element or attribute is missing, an
  // empty one is put in and marked, such as ToState or the nr of a channel. Names depend on case,
  // so idle and add1D are unknown. With two errors in one action the case fixes which is found
  // first: an empty group is marked before the message Go.
  const struct {
    std::string events;
    const char* codes;
    std::string marked;  // what stands between the marks
  } cases[] = {
      {channel("device=\"lamp\" nr=\"7a\" id=\"l\""), "114506",
       "<FeedbackChannel device=\"lamp\" nr=\"7a\" id=\"l\"/>"},
      {channel("device=\"lamp\" id=\"l\""), "114504", "<FeedbackChannel device=\"lamp\" id=\"l\" nr=\"\"/>"},
      {channel("device=\"?\" nr=\"1\" id=\"l\""), "114505:101402", "<FeedbackChannel device=\"?\" nr=\"1\" id=\"l\"/>"},
      {channels + channel("device=\"lamp\" nr=\"1\" id=\"light\""), "114507",
       "<FeedbackChannel device=\"lamp\" nr=\"1\" id=\"light\"/>"},
      {Transition("idle", "Error", Input("Arm")), "114503", "<FromState>idle</FromState>"},
      {"<TransitionEvent>" + from + "</TransitionEvent>", "114501", "<ToState/>"},
      {Transition("Idle", "Error", ""), "114505:114501", "<Action/>"},
      {Transition("Idle", "Error", Input("Arm") + from), "114505:114502", from},
      {Transition("Idle", "Error", Input("Sample")), "114505:114503", "<Message>Sample</Message>"},
      {Transition("Idle", "Error", say), "114505:114505:114508", "<Channel ref=\"light\"/>"},
      {Transition("Idle", "Error", "<OutputAction><Message>Go</Message><Group ref=\"\"/></OutputAction>"),
       "114505:114505:108003", "<Group ref=\"\"/>"},
      {Transition("Idle", "Error", "<OutputAction><Message>Go</Message><Group ref=\"group\"/></OutputAction>"),
       "114505:114503", "<Message>Go</Message>"},
      {message("<Source ref=\"?\"/><Message/>" + Input("Arm")), "114505:101302", "<Source ref=\"?\"/>"},
      {message(console + Input("Arm")), "114501", "<Message/>"},
      {"<UpdateEvent><Source ref=\"a\"/></UpdateEvent>", "114505:108000", "<Source ref=\"a\"/>"},
      {"<ConditionEvent><Source ref=\"x\"/><Condition/></ConditionEvent>", "114505:114501", "<ConditionExpression/>"},
      {"<ExceptionEvent><Source ref=\"add1D\"/></ExceptionEvent>", "114505:108500", "<Source ref=\"add1D\"/>"}};
  for (const auto& one : cases) {
    std::string document = "<EventMapping>" + one.events + "</EventMapping>";
    EXPECT_NE(mapper.Initialise(document, nullptr), 0) << document;
    EXPECT_EQ(GetErrorHandler().GetErrorCodeList(-1), one.codes) << document;
    // The line breaks in the marked document would otherwise split the text that is searched for.
    std::erase_if(document, [](char c) { return c == '\r' || c == '\n'; });
    EXPECT_NE(document.find("_input-->" + one.marked + "<!--end_"), std::string::npos) << document;
    // An earlier case declares the channel light, and a later one relies on light being unknown,
    // so each case has to start with an empty mapper.
    mapper.Disable();
  }
}

}  // namespace
