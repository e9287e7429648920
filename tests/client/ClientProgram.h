/*
 * Bundles a connection, a run handle and the handlers for states, events, feedback, results and
 * cycles, so that a test can make requests and then look at what arrived. The callbacks append to
 * public vectors in the order of arrival. PollUntil drives the connection until a condition holds,
 * and ResultOf builds on it to wait for one result.
 */
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <string>
#include <vector>

#include "client/TarnConnection.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Stopwatch.h"

// A program that measures with the server and remembers what it hears.
class ClientProgram : public ZStateChangeHandler,
                      public ZEventNotificationHandler,
                      public ZCycleHandler,
                      public ZFeedbackMessageHandler,
                      public ZResultCallbackHandler,
                      public ZResultDocumentCallbackHandler {
 public:
  void OnStateChange(TarnState state) override { states.push_back(state); }
  void OnEventNotification(const ZCoreEvent& event) override { events.push_back(event.GetText()); }
  void OnFeedbackMessage(int channel, const std::string& text) override {
    feedback.push_back(std::to_string(channel) + " " + text);
  }
  void OnResult(int failed) override { results.push_back(failed); }
  void OnResultDocument(int failed, const std::string& text) override {
    results.push_back(failed);
    document = text;
  }
  // The first value is repeated in the point and in the pose, so a cycle mixed from several would
  // be noticed. A malformed cycle ends the function before its number is recorded.
  void OnCycle(int, CycleValues values) override {
    const auto* point = ValueAs<ZValue3D>(values[1].get());
    const auto* pose = ValueAs<ZValue6D>(values[2].get());
    ASSERT_TRUE(values.size() == 3 && point && pose);
    const double number = values[0]->GetValue();
    EXPECT_EQ(point->data()[0], number);
    EXPECT_EQ(pose->data()[12], number);
    numbers.push_back(number);
    // Runs after the number is stored, so the callback can already count this cycle.
    if (onCycle) onCycle();
  }

  // Gives up after 20 seconds. A failed assertion leaves this function alone, and the caller goes
  // on.
  void PollUntil(const std::function<bool()>& isTrue) {
    for (const ZStopwatch watch; !isTrue() && watch.GetElapsedMilliseconds() < 20000; SleepMilliseconds(1)) {
      ASSERT_EQ(tarn.HandleEvents(), 0) << GetErrorHandler().GetErrorString();
    }
    ASSERT_TRUE(isTrue());
  }
  // Waits for the result of a request that was made with this program as its handler.
  int ResultOf(int notSent) {
    EXPECT_EQ(notSent, 0) << GetErrorHandler().GetErrorString();
    // Counts the results already asked for, not those that have arrived, so a result that came in
    // during the request itself is still found. The third call waits for three results and returns
    // results[2]; hence results must be fetched in the order in which they arrive.
    const std::size_t before = m_seenResults++;
    PollUntil([&] { return results.size() > before; });
    return results.at(before);
  }
  // Takes part in the run, and receives the cycles of group 0.
  void Follow() {
    ASSERT_EQ(run.RegisterCycleHandler(0, this), 0);
    ASSERT_EQ(run.SubscribeToOutputChannelGroup(0), 0);
  }
  // Requires numbers without gaps or repeats: from 10 on, the third must be 12. It also passes
  // when no cycle has arrived.
  void ExpectEveryCycleSince(double first) const {
    for (std::size_t i = 0; i < numbers.size(); ++i) ASSERT_EQ(numbers[i], first + static_cast<double>(i));
  }

  std::vector<TarnState> states;
  std::vector<std::string> events, feedback;
  std::vector<int> results;
  std::string document;  // the last one
  std::vector<double> numbers;
  std::function<void()> onCycle;

  ZTarnConnection tarn{4711, "Test", "1.0"};
  ZTarnMeasurementHandle run;

 private:
  std::size_t m_seenResults = 0;
};
