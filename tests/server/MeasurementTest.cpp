/*
 * Runs measurements in a server within the test and follows them through client connections. A
 * document, adapted from a common one by editing its text, is initialised; this yields the handle
 * with which clients subscribe, send commands and sample groups. A request is first acknowledged
 * or refused, and its result comes later as a message of its own, so the tests check both. Several
 * of them depend on the order in which messages arrive, and receive with a wait of zero to see
 * what is already there.
 */
#include "server/ServerRig.h"

using namespace peers;

namespace {

// Replaces the first such element together with its tags, up to the first end tag behind it, so an
// element must not contain another of the same name. The brackets are part of the search:
// "ChannelGroup" does not find "<OutputChannelGroup>". If the element is missing, replace throws
// because its position is out of range.
void Replace(std::string& document, const std::string& element, const std::string& with) {
  const std::string end = "</" + element + ">";
  const std::size_t begin = document.find("<" + element + ">");
  document.replace(begin, document.find(end, begin) + end.size() - begin, with);
}

std::string ScalarChannel(int number) {
  return "<Channel><Number>" + std::to_string(number) + "</Number><DataType>1D</DataType></Channel>";
}

}  // namespace

TEST(Measurement, IsCommandedByItsHandleUntilItEnds) {
  ServerRig rig;
  TarnClient starter, other;
  const unsigned handle = Initialise(starter);
  Subscribe(starter, handle);
  Command(starter, {QueueArm, QueueStart}, handle);
  double next = 0;
  ExpectEveryCycle(starter, next, 100);

  // The answer repeats the request's number 9 and brings the document of the run; the handle
  // follows separately and is the one that the starter has.
  const auto joined = other.Ask(JoinMeasurementRun, U16(9));
  EXPECT_EQ(joined.classId, ResultStringSuccess);
  EXPECT_EQ(joined.Number(), 9u);
  EXPECT_EQ(joined.Document(), MeasurementDocument());
  EXPECT_EQ(other.Receive(GrantMeasurementHandle).Number(), handle);
  // The handle is what entitles a client to command, so the second client can stop what the first
  // one started.
  Command(other, {QueueStop, QueueDisarm}, handle);
  const auto sampleGroup = [&](unsigned enginePath) {
    return other.Ask(QueueGroupSample, U16(3) + U16(enginePath) + U16(handle) + Text("unknown")).classId;
  };
  // A wrong engine path is refused at once, whereas an unknown group is acknowledged first and
  // fails only in the result.
  EXPECT_EQ(sampleGroup(2), Error);
  EXPECT_EQ(sampleGroup(1), Acknowledgment);
  EXPECT_NE(other.Receive(ResultFailure).body.find("113200\xA7"), std::string::npos);

  EXPECT_EQ(other.Ask(QueueDisable, U16(2)).classId, Acknowledgment);
  // Both clients hold the handle, so both must learn that it is no longer valid, whoever disabled
  // the run.
  for (TarnClient* client : {&starter, &other}) {
    EXPECT_EQ(client->Receive(RevokeMeasurementHandle).Number(), handle);
  }
  const auto refused = starter.Ask(QueueArm, U16(3) + U16(handle));
  EXPECT_EQ(refused.classId, Error);
  EXPECT_NE(refused.Text().find("Invalid measurement handle."), std::string::npos);
  // The next run gets the next number, so a client still using the old handle cannot command the
  // new run by mistake.
  EXPECT_EQ(Initialise(other), handle + 1);
}

TEST(Measurement, TellsWhatIsWrongWithADocument) {
  ServerRig rig;
  TarnClient client;
  const std::string document = MeasurementDocument("<BlockSize>0</BlockSize>");
  // The acknowledgment says only that the request was taken; the verdict on the document is the
  // failure that follows.
  EXPECT_EQ(client.Ask(QueueInitialise, U16(1) + Text(Compress(document))).classId, Acknowledgment);
  const auto result = client.Receive(ResultStringFailure);
  EXPECT_NE(result.Document().find("<!--begin_offending_input-->"), std::string::npos) << result.Document();
  // The first text begins at byte 2 and the second 4 bytes plus the first one's size into the
  // body: after a first text of 10 bytes, at 14.
  EXPECT_NE(result.Text(4 + result.Text(2).size()).find("111501"), std::string::npos);

  // What cannot be read as a document is refused by the core like any other.
  EXPECT_EQ(client.Ask(QueueResume, U16(2)).classId, Acknowledgment);
  EXPECT_EQ(client.Ask(QueueInitialise, U16(1) + Text("no compressed text")).classId, Acknowledgment);
  EXPECT_EQ(client.Receive(ResultStringFailure).Document(), "");
  // With no wait, class 0 means that no grant has arrived: a refused document gives no handle.
  EXPECT_EQ(client.Receive(GrantMeasurementHandle, 0).classId, 0u);
}

// Who has the result of a sample has the sample.
TEST(Measurement, ReportsResultsBehindWhatWasMeasured) {
  ServerRig rig;
  TarnClient client;
  std::string document = MeasurementDocument("", 1);
  // The 19 is the length of the element being replaced. This must precede the insertion below,
  // which puts another source "in0" further ahead in the document, where the search would find it
  // first. The value then runs from "in0" through "last" and "copy" to the output.
  document.replace(document.find("<Source ref=\"in0\"/>"), 19, "<Source ref=\"copy\"/>");
  document.insert(
      document.find("<OutputChannelGroup>"),
      "<EvaluationGroup id=\"group\"><Evaluation id=\"copy\"><Function>Copy1D</Function><Operand "
      "ref=\"last\"/></Evaluation></EvaluationGroup><Variable id=\"last\"><Source ref=\"in0\"/></Variable>");
  const unsigned handle = Initialise(client, document);
  Subscribe(client, handle);
  for (unsigned id = 0; id < 100; ++id) {
    // The first request starts the group and yields no cycle; each later one takes one sample.
    const unsigned command = id == 0 ? QueueGroupStart : QueueGroupSample;
    ASSERT_EQ(client.Ask(command, U16(id) + U16(0) + U16(handle) + Text("group")).classId, Acknowledgment);
    ASSERT_EQ(client.Receive(ResultSuccess).Number(), id);
    // Nothing is waited for: once the result has been read, the cycle must already have arrived.
    ASSERT_EQ(client.ReceiveCycles(0).cycles.size(), id == 0 ? 0u : 1u);
  }
}

// Four samples are taken at once, again and again, and a buffer holds three. The second group sends only pairs, so
// there is less room in it: it refuses a sample of which the first group's first channel already has its value. That
// channel must not run ahead of its neighbour.
TEST(Measurement, PairsTheValuesOfEachSampleAlsoAfterAFullBuffer) {
  ServerRig rig;
  TarnClient client;
  std::string document = MeasurementDocument();
  // Channels 0 and 2 share the first group and channel 1 forms the second. As the outputs are
  // listed in the order 0, 1, 2, a refusal by channel 1 falls between the two values that belong
  // together.
  Replace(document, "ChannelGroup",
          "<BufferSize>3</BufferSize><ChannelGroup>" + ScalarChannel(0) + ScalarChannel(2) +
              "</ChannelGroup><ChannelGroup><BlockSize>2</BlockSize><BlockLag>60000</BlockLag>" + ScalarChannel(1) +
              "</ChannelGroup>");
  std::string evaluations, outputs;
  for (const std::string id : {"0", "1", "2"}) {
    // All three evaluations copy the same counter, so two values of one cycle are equal only if
    // they stem from the same sample.
    evaluations += "<Evaluation id=\"" + id + "\"><Function>Copy1D</Function><Operand ref=\"count\"/></Evaluation>";
    outputs += "<OutputChannel id=\"" + id + "\" device=\"client\" nr=\"" + id + "\"><Source ref=\"" + id +
               "\"/></OutputChannel>";
  }
  Replace(document, "OutputChannelGroup",
          "<EvaluationGroup id=\"group\"><Evaluation id=\"next\"><Function>CircularIncrement</Function>"
          "<Parameter>1000</Parameter><Operand ref=\"count\"/></Evaluation>" +
              evaluations + "</EvaluationGroup><Variable id=\"count\"><Source ref=\"next\"/></Variable>" +
              "<OutputChannelGroup>" + outputs + "</OutputChannelGroup>");
  std::string actions;
  // One control message sets off the start and all four samples, which leaves the client no chance
  // to take values between them.
  for (const char* command : {"Start", "Sample", "Sample", "Sample", "Sample"})
    actions += std::string("<OutputAction><Group ref=\"group\"/><Message>") + command + "</Message></OutputAction>";
  Replace(document, "FeedbackAction", actions);
  const unsigned handle = Initialise(client, document);
  Subscribe(client, handle);
  for (const double last : {2, 5, 9}) {
    EXPECT_EQ(client.Ask(ControlMessage, U16(handle) + Text("hello")).classId, Acknowledgment);
    // Each round reads until the newest value reaches its mark. As it begins again at zero, at
    // least one block is read after each message.
    for (double newest = 0; newest < last;) {
      const auto block = client.ReceiveCycles();
      ASSERT_FALSE(block.cycles.empty()) << "after " << newest;
      for (const auto& cycle : block.cycles) EXPECT_EQ(cycle[0], cycle[1]);
      newest = block.cycles.back()[0];
    }
  }
}

// Each row takes a value from the samples of either group, and three can wait. The first group's samples also go to
// clients by themselves, before the row refuses them.
TEST(Measurement, KeepsWhatWaitsWhenASampleIsRefused) {
  ServerRig rig;
  TarnClient client;
  std::string document = MeasurementDocument();
  // The first group needs a value from "a" for channel 0 and one from "b" for channel 1 to
  // complete a row. Channel 2, alone in its group, takes "a" as well.
  Replace(document, "ChannelGroup",
          "<BufferSize>3</BufferSize><ChannelGroup>" + ScalarChannel(0) + ScalarChannel(1) +
              "</ChannelGroup><ChannelGroup>" + ScalarChannel(2) + "</ChannelGroup>");
  std::string groups, variables, outputs;
  for (const std::string id : {"a", "b"}) {
    groups += "<EvaluationGroup id=\"" + id + "\"><Evaluation id=\"next " + id +
              "\"><Function>CircularIncrement</Function><Parameter>1000</Parameter><Operand ref=\"" + id +
              "\"/></Evaluation></EvaluationGroup>";
    variables += "<Variable id=\"" + id + "\"><Source ref=\"next " + id + "\"/></Variable>";
  }
  // Channel 2 is listed ahead of channel 0, so it has its value before the full buffer of channel
  // 0 can refuse the sample.
  for (const auto& [number, source] : {std::pair("2", "a"), std::pair("0", "a"), std::pair("1", "b")}) {
    outputs += std::string("<OutputChannel id=\"") + number + "\" device=\"client\" nr=\"" + number +
               "\"><Source ref=\"next " + source + "\"/></OutputChannel>";
  }
  Replace(document, "OutputChannelGroup",
          groups + variables + "<OutputChannelGroup>" + outputs + "</OutputChannelGroup>");
  const unsigned handle = Initialise(client, document);
  Subscribe(client, handle, 0);
  Subscribe(client, handle, 1);

  const auto command = [&](unsigned what, char group, unsigned result) {
    const std::string body = U16(1) + U16(0) + U16(handle) + Text(std::string(1, group));
    // A sample that will be refused is acknowledged as well; the refusal appears only in the
    // result.
    EXPECT_EQ(client.Ask(what, body).classId, Acknowledgment);
    EXPECT_EQ(client.Receive(result).classId, result) << group;
  };
  command(QueueGroupStart, 'a', ResultSuccess);
  command(QueueGroupStart, 'b', ResultSuccess);
  // The counter of "a" also advances on refusal. Samples 0, 1 and 2 wait, so 3 and 4 are refused;
  // the first "b" takes 0 and makes room for 5; 6 is refused again. Three times "b" then empties
  // the buffer, and 7 pairs with the last "b", which is 4.
  for (const char group : std::string("aaaAAbaAbbbab")) {  // capitals are refused
    const bool isRefused = group == 'A';
    command(QueueGroupSample, isRefused ? 'a' : group, isRefused ? ResultFailure : ResultSuccess);
  }
  std::array<std::vector<std::vector<double>>, 2> rows;
  // Blocks of the two groups may arrive in either order, so they are sorted by group until each
  // has its five rows.
  while (rows[0].size() < 5 || rows[1].size() < 5) {
    const auto block = client.ReceiveCycles();
    ASSERT_FALSE(block.cycles.empty());
    auto& received = rows.at(static_cast<std::size_t>(block.group));
    received.insert(received.end(), block.cycles.begin(), block.cycles.end());
  }
  EXPECT_EQ(rows[0], (std::vector<std::vector<double>>{{0, 0}, {1, 1}, {2, 2}, {5, 3}, {7, 4}}));
  // The refused values 3, 4 and 6 must be missing here too, although this group needs nothing from
  // "b".
  EXPECT_EQ(rows[1], (std::vector<std::vector<double>>{{0}, {1}, {2}, {5}, {7}}));
}

// 1000 cycles of 155 bytes do not fit one message.
TEST(Measurement, SendsLargeBlocksInPartsToEverySubscriber) {
  ServerRig rig(std::chrono::microseconds(100));
  std::array<TarnClient, 3> clients;
  const unsigned handle =
      Initialise(clients[0], MeasurementDocument("<BlockSize>1000</BlockSize><BlockLag>60000</BlockLag>"));
  for (TarnClient& client : clients) Subscribe(client, handle);
  // If the second subscription counted, this client would get cycles twice and break the sequence
  // checked below.
  Subscribe(clients[0], handle);  // twice is once
  Command(clients[0], {QueueArm, QueueStart}, handle);
  for (TarnClient& client : clients) {
    double next = 0;
    ExpectEveryCycle(client, next, 2999);
    // Values 0 to 2999 are three whole blocks of 1000, so the count ends exactly at 3000 and not
    // somewhere within a block.
    EXPECT_EQ(next, 3000);
  }
}

TEST(Measurement, SendsWhatARunHasLeftBeforeTheNextOneBegins) {
  ServerRig rig;
  TarnClient client;
  // Neither the block size nor the lag is reached in the short runs below, so cycles stay back in
  // the server.
  const unsigned handle =
      Initialise(client, MeasurementDocument("<BlockSize>1000</BlockSize><BlockLag>60000</BlockLag>"));
  Subscribe(client, handle);
  Command(client, {QueueArm, QueueStart}, handle);
  SleepMilliseconds(100);
  Command(client, {QueueStop}, handle);
  // Stopping alone does not send the incomplete block.
  EXPECT_TRUE(client.ReceiveCycles(0).cycles.empty());
  Command(client, {QueueStart}, handle);
  // The rest of the first run must be there by the time the second start has its result; no
  // waiting is allowed for it.
  EXPECT_FALSE(client.ReceiveCycles(0).cycles.empty());

  SleepMilliseconds(100);
  Command(client, {QueueStop, QueueDisarm}, handle);
  EXPECT_TRUE(client.ReceiveCycles(0).cycles.empty());
  // After disarming, what is left goes out with the next initialisation instead of a start.
  Initialise(client, MeasurementDocument());
  EXPECT_FALSE(client.ReceiveCycles(0).cycles.empty());
}

TEST(Measurement, LeavesOutCyclesThatComeTooSoon) {
  ServerRig rig;
  TarnClient client;
  std::string document = MeasurementDocument("<CyclePeriod>60000</CyclePeriod>");
  // Splits the group in front of channel 1. The period stays with the first group, and the new
  // second one has none.
  document.insert(document.find("<Channel><Number>1"), "</ChannelGroup><ChannelGroup>");
  const unsigned handle = Initialise(client, document);
  Subscribe(client, handle, 0);
  Subscribe(client, handle, 1);
  Command(client, {QueueArm, QueueStart}, handle);
  std::array<std::size_t, 2> cycles{};
  while (cycles[1] < 100) {
    const auto block = client.ReceiveCycles();
    ASSERT_FALSE(block.cycles.empty());
    cycles.at(static_cast<std::size_t>(block.group)) += block.cycles.size();
  }
  // A hundred cycles of the second group take far less than the period, so the first group may
  // send its first cycle and no other.
  EXPECT_EQ(cycles[0], 1u);
}

TEST(Measurement, AnswersControlMessagesOverFeedbackChannels) {
  ServerRig rig;
  TarnClient client, listener;
  const unsigned handle = Initialise(client);
  // The flag 0x100 has a low byte of zero, so it subscribes only if both bytes are looked at.
  EXPECT_EQ(listener.Ask(SubscribeToFeedbackChannel, U16(handle) + I32(5) + U16(0x100)).classId, Acknowledgment);
  EXPECT_EQ(client.Ask(ControlMessage, U16(handle) + Text("hello")).classId, Acknowledgment);
  const auto feedback = listener.Receive(FeedbackMessage);
  EXPECT_EQ(feedback.body, U16(handle) + I32(5) + Text("hello yourself"));
  // The client that sent the message has not subscribed, so the reply must not come back to it.
  EXPECT_EQ(client.Receive(FeedbackMessage, 0).classId, 0u);
}

TEST(Feedback, FollowsTheResultOfTheRequestThatCausedIt) {
  ServerRig rig;
  TarnClient client;
  std::string document = MeasurementDocument();
  // Arming itself causes the feedback here, so the request's result and the feedback arise
  // together and their order can be compared.
  document.insert(document.find("</EventMapping>"),
                  "<TransitionEvent><FromState>Ready</FromState><ToState>Armed</ToState><FeedbackAction>"
                  "<Channel ref=\"voice\"/><Message>armed</Message></FeedbackAction></TransitionEvent>");
  const unsigned handle = Initialise(client, document);
  client.Ask(SubscribeToFeedbackChannel, U16(handle) + I32(5) + U16(1));
  // Sent without waiting for an answer, so that the replies are still to be received in the order
  // chosen below.
  client.Send(QueueArm, U16(7) + U16(handle));
  const auto feedback = client.Receive(FeedbackMessage);
  ASSERT_EQ(feedback.classId, FeedbackMessage);
  // The feedback is fetched first, but "place" tells the order of arrival: the result must have
  // come before it.
  EXPECT_LT(client.Receive(ResultSuccess).place, feedback.place);
}
