/*
 * Leads the driver from registration over initialisation, start, stream and stop to errors and
 * recovery, against controllers played on a thread of their own. A test typically calls Play,
 * which registers the controllers one by one, then Start, sends cycles through the controllers and
 * reads the combined sets as short texts with NextSet. Between commands GoUntil keeps the driver
 * going. A command waits inside the driver instead, so a test that needs something to happen
 * meanwhile starts a thread for it and reaches a controller by With, under the controllers' lock.
 */
#include "ostra/network/Driver.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <list>
#include <thread>

#include "Faults.h"
#include "foundation/ErrorHandler.h"
#include "math/Allocations.h"
#include "peers/Connection.h"
#include "peers/Fields.h"
#include "peers/Ports.h"
#include "peers/ostra/Controllers.h"

using namespace peers;

namespace {

std::string ErrorCodes() { return GetErrorHandler().GetErrorCodeList(0); }

// Turns the bytes that a played device would send into the driver's own type, so that a
// registration can be handed over without a network in between.
template <class Info>
Info Decoded(const std::string& body) {
  Info info;
  ByteReader reader(std::as_bytes(std::span(body)));
  info.Decode(reader);
  return info;
}

// The first controller answers this request in its own way.
auto Instead(unsigned classId, std::function<void(Controller&, unsigned number)> deed) {
  // Returning true tells the player that the request is dealt with, also when the deed sends
  // nothing; false leaves it to the usual answer. The captures are copies, since the function that
  // is returned outlives this call.
  return [=](Controller& controller, const Request& request) {
    const bool isIt = controller.GetNumber() == 1 && request.classId == classId;
    if (isIt) deed(controller, request.sequenceNumber);
    return isIt;
  };
}

// The driver against controllers that register by hand. A marker's x tells which controller has sent it.
class Driver : public testing::Test {
 protected:
  // Registers the controllers one at a time and waits until the driver lists each with its camera,
  // so number n has index n - 1 in the driver. Without a clock, cycles come just when a test sends
  // them.
  void Play(ControllerOptions options) {
    options.hasClock = false;
    options.shape = [](int controller, Cycle& cycle) { cycle.markers[0][0] = controller; };
    controllers.emplace(options);
    count = options.count;
    for (int number = 1; number <= count; ++number) {
      if (!options.registersWithCamera) driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(number)));
      ASSERT_EQ(Register(number, options.registersWithCamera), 0) << ErrorCodes();
      ASSERT_TRUE(GoUntil([&] { return Listed() == number && driver.GetSystemInfo().cameras.empty(); }));
    }
    // The frames made by hand in CycleFrame carry the same 28; a cycle of another class costs a
    // controller its place.
    settings.thingsToObserve = 28;
    settings.pulsesToSendToStroberPort[0] = 2;
    settings.controllerInterfaceSettings = std::make_unique<ZTimingBoardSettings>();
  }
  int Register(int number, bool withCamera = false) {
    return driver.AddController(Decoded<ZSystemInfoController>(ControllerInfo(number, withCamera)));
  }
  // There is one set of settings for each controller that is played, while the default order names
  // three places and serves for fewer as well.
  int Initialise(std::vector<int> order = {0, 1, 2}, bool useCache = false) {
    return driver.Initialise(order, std::vector(count, settings), std::vector<ZOstraCameraSettings>(count), useCache);
  }
  // Stops at the first step that fails, whose codes are then in ErrorCodes.
  bool Start() { return !Initialise() && !driver.StartMeasuring() && !driver.StartStream(); }

  // Looks at the condition first, then lets the driver work and waits up to 10 ms for bytes, or
  // not at all while a set is ready. A failure in Go or 30 s end it, and the condition as it then
  // stands decides: a test may wait for the very error that made Go fail.
  bool GoUntil(const std::function<bool()>& condition) {
    for (const ZStopwatch watch; !condition(); sockets.SelectReadable(driver.HasCycleData() ? 0 : 10)) {
      if (watch.GetElapsedMilliseconds() > 30000 || driver.Go()) return condition();
    }
    return true;
  }
  // "7:1,2": the number of the next set, and who has sent each part of it; "-" for an invalid one.
  std::string NextSet() {
    std::span<const OstraCycle> set;
    if (!GoUntil([&] { return driver.HasCycleData(); }) || driver.GetCycleData(count, set)) return "none";
    std::string text = std::to_string(set[0].GetCycleNumber());
    for (char mark = ':'; const OstraCycle& cycle : set) {
      const auto& markers = static_cast<const ZCycleXYZ&>(*cycle.GetCycleData());
      EXPECT_EQ(cycle.GetCycleNumber(), set[0].GetCycleNumber());
      // The first part is joined by a colon and the rest by commas: for cycle 7 of controllers 1
      // and 2, "7", then ":1", then ",2".
      text += std::exchange(mark, ',') +
              (markers.IsValid() ? std::to_string(static_cast<int>(markers.GetMarker(0).position[0])) : "-");
    }
    return text;
  }
  // Takes the requests out of the record, so a call whose result is dropped makes the next one
  // start from there.
  std::vector<unsigned> Requests(int number = 1) {
    std::vector<unsigned> classes;
    for (const Request& request : controllers->TakeRequests(number)) classes.push_back(request.classId);
    return classes;
  }
  int Listed() const { return driver.GetSystemInfo().numberOfControllers; }

  Faults faults;
  std::optional<Controllers> controllers;
  // Comes before the driver, which is constructed with it and destroyed first.
  ZSocketSet sockets;
  ZOstraDriver driver{sockets};
  ZOstraCycleSettings settings;
  int count = 0;
};

TEST_F(Driver, SetsComeInTheOrderOfTheSettingsAndCostNoMemory) {
  Play({.count = 3});
  EXPECT_TRUE(driver.GetSystemInfo().cameras.empty());
  // Camera 3 has this address, so another camera may not have it; a controller may.
  EXPECT_EQ(driver.VerifyIpAddress("127.0.2.3", ZOstraDriver::AddressKind::Camera), 35027);
  EXPECT_EQ(driver.VerifyIpAddress("127.0.2.3", ZOstraDriver::AddressKind::Controller), 0);
  // An entry tells the place of the controller with that index: the first goes to place 2, the
  // second to 0 and the third to 1, which gives the parts 2, 3, 1 below.
  ASSERT_EQ(Initialise({2, 0, 1}), 0);
  ASSERT_FALSE(driver.StartMeasuring() || driver.StartStream());
  EXPECT_EQ(Initialise({2, 1, 0}), 35003);
  EXPECT_EQ(ErrorCodes(), "35003:35900");
  controllers->SendCycles(2);
  EXPECT_EQ(NextSet(), "0:2,3,1");

  std::span<const OstraCycle> set;
  ASSERT_TRUE(GoUntil([&] { return driver.HasCycleData(); }));
  EXPECT_EQ(driver.GetCycleData(2, set), 35030);

  // With the controllers' thread held, whatever is allocated is the driver's.
  controllers->With(1, [&](Controller& first) {
    std::string frames;
    CycleSettings sent;
    sent.things = 28;
    // The jump to 5000 is in it because a number out of line must cost no memory either.
    for (const std::uint16_t number : {2, 3, 4, 5000}) AppendCycle(frames, {number, 0, {{}, {}}}, sent, true);
    first.SendData(frames);
    // Waits until bytes are there before the count is taken, so that Go has work to do and nothing
    // but that work is counted.
    sockets.SelectReadable(10000);
    const int allocations = Allocations();
    EXPECT_EQ(driver.Go(), 0);
    EXPECT_EQ(Allocations(), allocations);
  });
}

TEST_F(Driver, ABacklogLongerThanTheBufferLosesNothing) {
  Play({.count = 2});
  ASSERT_TRUE(Start());
  controllers->SendCycles(5000);
  for (int pass = 0; pass < 100; ++pass)
    ASSERT_FALSE(sockets.SelectReadable(10) || driver.Go());  // and nobody takes them
  // Whatever the driver could not keep has to have waited further back, in the sockets or with the
  // controllers, and to follow in order.
  for (int number = 0; number < 5000; ++number) ASSERT_EQ(NextSet(), std::to_string(number) + ":1,2");
  EXPECT_EQ(faults, Texts{});
}

std::string CycleFrame(std::uint16_t number, int controller = 1) {
  std::string frame;
  CycleSettings sent;
  sent.things = 28;
  AppendCycle(frame, {number, 0, {{1.0 * controller, 0, 0}, {}}}, sent, true);
  return frame;
}

// Numbers run on past 65535 and wrap to 0 by the cast, so more than 65536 cycles may be sent.
void SendCycles(int first, int count, Controller& controller) {
  for (int number = first; number < first + count; ++number)
    controller.SendData(CycleFrame(static_cast<std::uint16_t>(number), controller.GetNumber()));
}

TEST_F(Driver, AControllerWhoseCyclesComeLateLosesNothingAndTheOthersAreServed) {
  Play({.count = 2});
  settings.cyclePeriod = 1000;
  ASSERT_TRUE(Start());
  controllers->With(2, [](Controller& second) { SendCycles(0, 5000, second); });
  // Request 238 confirms cycles, with their count at the start of its body. The second
  // controller's 5000 have to be nearly all confirmed although no set can be complete yet: its
  // reading must not depend on the first one.
  ASSERT_TRUE(GoUntil([&, confirmed = 0]() mutable {
    for (const Request& request : controllers->TakeRequests(2))
      confirmed += request.classId == 238 ? NumberAt(request.body, 0) : 0;
    return confirmed > 4950;
  }));
  controllers->With(1, [](Controller& first) { SendCycles(0, 5000, first); });
  for (int number = 0; number < 5000; ++number) ASSERT_EQ(NextSet(), std::to_string(number) + ":1,2");
  EXPECT_EQ(faults, Texts{});
}

TEST_F(Driver, AServerThatFallsBehindSaysSoAndLosesNothing) {
  Play({});
  ASSERT_TRUE(Start());
  controllers->SendCycles(600);
  // The 600 cycles come at once but are taken one in 10 ms, which spreads them over at least six
  // seconds: long enough to be told, once, and to lose nothing.
  for (int number = 0; number < 600; ++number, SleepMilliseconds(10)) {
    ASSERT_EQ(driver.Go(), 0);
    ASSERT_EQ(NextSet(), std::to_string(number) + ":1");
  }
  EXPECT_EQ(faults, Texts{"11503"});

  // A pause without cycles is no delay: the two that follow must not be told as late.
  SleepMilliseconds(5000);  // without a trigger
  controllers->SendCycles(2);
  for (const char* set : {"600:1", "601:1"}) EXPECT_EQ(NextSet(), set);
  EXPECT_EQ(faults.size(), 1U);
}

// Clients wait during a command, and give the server up after ten seconds.
TEST_F(Driver, AStopWaitsForALateControllerButNotForEver) {
  const struct {
    const char* what;
    bool answersAtOnce, comesBack;
  } cases[] = {{"its last cycles are late", true, true},
               {"all is late", false, true},
               {"its last cycles are lost", true, false},
               {"it is gone", false, false}};
  // Message 258 names the last cycle, 49, for 0 to 39 are sent before the stop and 40 to 49 after
  // it. Then come the new state and 250, which accepts the request with that number.
  const auto obey = [](Controller& first, unsigned request) {
    first.Send(258, U16(49));
    first.Report(Controller::Measure);
    first.Send(250, {}, request);
  };
  std::atomic<bool> answersAtOnce, hasOtherStopped;
  std::atomic<unsigned> unanswered;
  Play({.count = 2, .answer = [&](Controller& controller, const Request& request) {
          // The second controller just notes that it has been told to stop and answers as usual.
          // The first one swallows 242, the life sign that the driver asks for, while it plays
          // dead, and keeps the number of 236 for a later answer.
          if (controller.GetNumber() == 2) return hasOtherStopped = hasOtherStopped || request.classId == 236, false;
          if (request.classId != 236) return !answersAtOnce && request.classId == 242;
          unanswered = request.sequenceNumber;
          if (answersAtOnce) obey(controller, request.sequenceNumber);
          return true;
        }});
  for (const auto& [what, isPrompt, comesBack] : cases) {
    SCOPED_TRACE(what);
    // A case in which the controller did not come back has removed it, so the next one registers
    // it anew.
    if (Listed() == 1) {
      driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(1)));
      ASSERT_EQ(Register(1), 0);
      ASSERT_TRUE(GoUntil([&] { return Listed() == 2 && driver.GetSystemInfo().cameras.empty(); }));
    }
    answersAtOnce = true;
    ASSERT_TRUE(Start());
    for (const int number : {1, 2}) controllers->With(number, [](Controller& one) { SendCycles(0, 40, one); });
    EXPECT_TRUE(NextSet().starts_with("0:"));

    faults.clear();
    answersAtOnce = isPrompt;
    hasOtherStopped = false;
    const ZStopwatch watch;
    if (!isPrompt && !comesBack) controllers->With(1, [](Controller& first) { first.PullCable(); });
    std::jthread network([&, isLate = comesBack] {
      SleepMilliseconds(2500);
      // After 2.5 s the driver still waits for the first controller, but the second must have had
      // its command by then: it does not have to wait for the first one's answer.
      EXPECT_TRUE(hasOtherStopped);
      if (!isLate) return;
      controllers->With(1, [&](Controller& first) {
        // The exchange answers a request that was held back just once and lets life signs through
        // again; then the missing cycles 40 to 49 follow.
        if (!answersAtOnce.exchange(true)) obey(first, unanswered);
        SendCycles(40, 10, first);
      });
    });
    EXPECT_EQ(driver.StopMeasuring(), 0) << ErrorCodes();
    EXPECT_LT(watch.GetElapsedMilliseconds(), 8000);
    EXPECT_EQ(driver.GetState(), OstraState::Ready);
    EXPECT_EQ(Listed(), comesBack ? 2 : 1);
    EXPECT_EQ(faults.size(), comesBack ? 0U : 1U);
    if (!comesBack) continue;

    ASSERT_FALSE(driver.StartMeasuring() || driver.StartStream());
    for (const int number : {1, 2}) controllers->With(number, [](Controller& one) { SendCycles(100, 1, one); });
    EXPECT_EQ(NextSet(), "100:1,2") << "a cycle of the former stream";
    // The answer to the stop names 49 again, so a 49 is sent here for the driver to find.
    controllers->With(1, [](Controller& first) { SendCycles(49, 1, first); });
    ASSERT_EQ(driver.StopMeasuring(), 0);
  }
}

// What the last one sends late has long been there when the others are given up.
TEST_F(Driver, AStopThatWaitsForManyControllersInVainCostsNoOther) {
  Play({.count = 8, .answer = [&](Controller& controller, const Request& request) {
          const bool isStop = controller.GetNumber() == 8 && request.classId == 236;
          if (isStop) controller.Send(258, U16(49));
          if (isStop) controller.Report(Controller::Measure);
          if (isStop) controller.Send(250, {}, request.sequenceNumber);
          return isStop;
        }});
  ASSERT_FALSE(Initialise({0, 1, 2, 3, 4, 5, 6, 7}) || driver.StartMeasuring() || driver.StartStream());
  controllers->SendCycles(40);
  EXPECT_TRUE(NextSet().starts_with("0:"));
  // Seven waits one after the other would add up; the limit of 8 s is for all seven together, and
  // the eighth must still be listed after it.
  for (int number = 1; number < 8; ++number) controllers->With(number, [](Controller& one) { one.PullCable(); });
  const std::jthread network([&] {
    SleepMilliseconds(4000);
    controllers->With(8, [](Controller& last) { SendCycles(40, 10, last); });
  });
  const ZStopwatch watch;
  EXPECT_EQ(driver.StopMeasuring(), 0) << ErrorCodes();
  EXPECT_LT(watch.GetElapsedMilliseconds(), 8000);
  EXPECT_EQ(Listed(), 1);
}

// Nobody has asked for it, and the other devices' rows wait.
TEST_F(Driver, AHaltAfterAFailureWaitsBrieflyForALateControllerAndStopsTheOthers) {
  std::atomic<unsigned> unanswered = 0;
  Play({.count = 3, .answer = [&](Controller& controller, const Request& request) {
          return controller.GetNumber() == 1 && request.classId == unanswered;
        }});
  // 236 ends the stream and 234 the measurement, so the first controller falls silent at either
  // step of the halt. The other two must reach Ready both times.
  for (const unsigned command : {236, 234}) {
    // The round before has removed the first controller and left the driver in error, so both are
    // put right before the next start.
    if (Listed() == 2) {
      EXPECT_EQ(driver.Resume(), 0);
      driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(1)));
      ASSERT_EQ(Register(1), 0);
      ASSERT_TRUE(GoUntil([&] { return Listed() == 3 && driver.GetSystemInfo().cameras.empty(); }));
    }
    ASSERT_TRUE(Start());
    unanswered = command;
    const ZStopwatch watch;
    faults.clear();
    driver.Halt();
    EXPECT_LT(watch.GetElapsedMilliseconds(), 3300);
    EXPECT_EQ(Listed(), 2);
    EXPECT_EQ(faults.size(), 1U);
    EXPECT_EQ(driver.GetState(), OstraState::Error);
    for (const int number : {2, 3})
      controllers->With(number, [](Controller& one) { EXPECT_EQ(one.GetState(), Controller::Ready); });
  }
}

TEST_F(Driver, AHaltAfterAFailureKeepsControllersThatAreOnlyBusy) {
  std::list<std::jthread> answers;
  Play({.count = 3, .answer = [&](Controller& controller, const Request& request) {
          const bool isStream = request.classId == 236, isStop = isStream || request.classId == 234;
          if (!isStop) return false;
          // Sleeping in the answer itself would hold up the thread that plays the controllers.
          // With a thread for each reply the three are busy side by side, a second per command and
          // not three.
          answers.emplace_back([=, this, number = controller.GetNumber()] {
            SleepMilliseconds(1000);
            controllers->With(number, [&](Controller& one) {
              if (isStream) one.Send(258, U16(41));  // of an earlier run: there was no trigger in this one
              one.Report(isStream ? Controller::Measure : Controller::Ready);
              one.Send(250, {}, request.sequenceNumber);
            });
          });
          return true;
        }});
  ASSERT_TRUE(Start());
  EXPECT_EQ(driver.Halt(), 0);
  EXPECT_EQ(Listed(), 3);
  EXPECT_EQ(driver.GetState(), OstraState::Ready);
}

// The other devices' rows wait for its own since then, and have room for 13 s.
TEST_F(Driver, AStopEndsTheMeasurementTenSecondsAfterTheLastControllerHasGone) {
  Play({});
  ASSERT_TRUE(Start());
  controllers->SendCycles(40);
  EXPECT_TRUE(NextSet().starts_with("0:"));
  controllers->With(1, [](Controller& first) { first.PullCable(); });
  // Measured from the loss of the cable and not from the stop: 6 s pass before it, which leaves
  // the stop about four of the ten.
  const ZStopwatch watch;
  ASSERT_TRUE(GoUntil([&] { return watch.GetElapsedMilliseconds() > 6000; }));
  EXPECT_EQ(driver.StopMeasuring(), 35005);
  EXPECT_LT(watch.GetElapsedMilliseconds(), 11000);
  EXPECT_TRUE(ErrorCodes().ends_with(":10319")) << ErrorCodes();
  EXPECT_EQ(driver.GetState(), OstraState::Error);
}

TEST_F(Driver, ALastCycleThatDoesNotComeIsToldAndCostsNoController) {
  Play({.answer = Instead(236, [&](Controller& controller, unsigned request) {
          controller.Send(258, U16(41));  // of an earlier measurement: there was no trigger in this one
          controller.Report(Controller::Measure);
          controller.Send(250, {}, request);
        })});
  ASSERT_TRUE(Start());
  EXPECT_EQ(driver.StopMeasuring(), 0) << ErrorCodes();
  EXPECT_EQ(driver.GetState(), OstraState::Ready);
  // Neither 41 nor an earlier cycle was sent, so the wait for it ends in a message; the stop
  // itself succeeds and the driver is Ready.
  EXPECT_EQ(faults, Texts{"25800:2000"});
}

TEST_F(Driver, AControllerThatRegistersWithItsCameraIsServedUntilItLosesIt) {
  Play({.count = 2, .registersWithCamera = true});
  ASSERT_TRUE(Start());
  controllers->SendCycles(1);
  EXPECT_EQ(NextSet(), "0:1,2");
  controllers->With(2, [](Controller& second) { second.ReportCamera(false); });
  ASSERT_TRUE(GoUntil([&] { return !driver.GetSystemInfo().controllers[1].GetCamera(); }));
  // Both still send cycles; without its camera the second one's part is invalid, but it keeps its
  // place in the set.
  controllers->SendCycles(1);
  EXPECT_EQ(NextSet(), "1:1,-");
}

TEST_F(Driver, ACameraThatWasUnpluggedMeasuresAgainAndNoOtherInItsPlace) {
  Play({.count = 2, .answer = [](Controller& controller, const Request& request) {
          const bool isOther = request.classId == 232 && request.body == Text(CameraAddress(3));
          const std::string withoutCamera = ControllerInfo(controller.GetNumber(), false);
          // A controller's info ends with the number of its cameras in two bytes. Cutting off that
          // 0 and adding 1 and camera 3 makes it report the foreign camera as its own.
          if (isOther) controller.Send(260, withoutCamera.substr(0, withoutCamera.size() - 2) + U16(1) + CameraInfo(3));
          if (isOther) controller.Send(250, {}, request.sequenceNumber);
          return isOther;
        }});
  const auto hasCamera = [&] { return driver.GetSystemInfo().controllers[0].GetCamera() != nullptr; };
  // What is plugged in afterwards: the camera that was initialised, another one, or none. Just the
  // first may give valid cycles again.
  for (const auto& [camera, sender] : {std::pair{1, "1"}, {3, "-"}, {0, "-"}}) {
    SCOPED_TRACE(camera);
    ASSERT_EQ(Initialise(), 0) << ErrorCodes();
    controllers->With(1, [](Controller& first) { first.ReportCamera(false); });
    ASSERT_TRUE(GoUntil([&] { return !hasCamera(); }));
    if (camera) driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(camera)));
    ASSERT_TRUE(GoUntil([&] { return hasCamera() == (camera != 0); }));

    ASSERT_FALSE(driver.StartMeasuring() || driver.StartStream()) << ErrorCodes();
    EXPECT_EQ(driver.IsComplete(), camera == 1);
    controllers->SendCycles(1);
    EXPECT_TRUE(NextSet().ends_with(std::string(":") + sender + ",2"));
    ASSERT_EQ(driver.StopMeasuring(), 0) << ErrorCodes();
  }
  EXPECT_EQ(std::ranges::count(Requests(), 231U), 4);  // one more than the initialisations
}

TEST_F(Driver, ACycleOfAnotherClassCostsItsControllerAndTheLastOneTheMeasurement) {
  Play({.count = 2});
  ASSERT_TRUE(Start());
  controllers->With(1, [](Controller& first) { first.SendData(Frame(266, "pose")); });
  controllers->SendCycles(1);
  EXPECT_EQ(NextSet(), "0:-,2");
  EXPECT_EQ(faults, (Texts{"10309:11502:11505:2119"}));

  // With the second one the last controller goes, which ends in Error; Resume then leads to Idle,
  // since nobody is left to be ready.
  controllers->With(2, &Controller::CloseLinks);
  EXPECT_TRUE(GoUntil([&] { return driver.GetState() == OstraState::Error; }));
  EXPECT_EQ(driver.Resume(), 0);
  EXPECT_EQ(driver.GetState(), OstraState::Idle);
}

TEST_F(Driver, ACycleWithAWrongNumberCostsNoOther) {
  Play({.count = 2});
  ASSERT_TRUE(Start());
  for (const int number : {0, 1, 2, 3}) {
    controllers->SendCycles(1);
    EXPECT_EQ(NextSet(), std::to_string(number) + ":1,2");
    // A number far ahead, sent between two triggers: 500 after odd sets, 20000 after even ones.
    // Neither may shift the sets that follow or be told.
    controllers->With(1, [&](Controller& first) { first.SendData(CycleFrame(number % 2 ? 500 : 20000)); });
  }
  EXPECT_EQ(faults, Texts{});
}

TEST_F(Driver, AStopWaitsForTheLastCycleAndALaterOneIsDiscarded) {
  Play({.answer = Instead(236, [&](Controller& controller, unsigned request) {
          // The last number is named before cycles 40 and 41 come, so the driver knows what to
          // wait for when the stop is accepted.
          controller.Send(258, U16(41));
          SleepMilliseconds(100);
          controller.SendData(CycleFrame(40) + CycleFrame(41));
          controller.Report(Controller::Measure);
          controller.Send(250, {}, request);
        })});
  ASSERT_TRUE(Start());
  EXPECT_EQ(driver.StopMeasuring(), 0) << ErrorCodes();
  EXPECT_EQ(driver.GetState(), OstraState::Ready);

  controllers->With(1, [&](Controller& controller) { controller.SendData(CycleFrame(42)); });
  bool isQuiet = false;
  // One Go reads the 42; that the sockets are quiet then shows that it was read and not left
  // lying, and no set may come of it.
  ASSERT_FALSE(sockets.SelectReadable(10000) || driver.Go() || sockets.SelectReadable(0, &isQuiet));
  EXPECT_TRUE(isQuiet);
  EXPECT_FALSE(driver.HasCycleData());
}

// Both hear the Stop 1.3 s after it was said, when they have measured a cycle or two more. What one has sent comes
// late.
TEST_F(Driver, WhatIsMeasuredInASilenceBeforeAStopIsNotLost) {
  // Holds the number of the 236 that each controller has got, 0 until then; the thread below
  // answers with it.
  std::array<std::atomic<unsigned>, 2> stops{};
  Play({.count = 2, .answer = [&](Controller& controller, const Request& request) {
          if (request.classId == 236) stops[controller.GetNumber() - 1] = request.sequenceNumber;
          return request.classId == 236;
        }});
  settings.cyclePeriod = 900'000;
  ASSERT_TRUE(Start());
  controllers->SendCycles(1);
  EXPECT_EQ(NextSet(), "0:1,2");
  const std::jthread network([&](const std::stop_token& isOver) {
    while (!(stops[0] && stops[1]) && !isOver.stop_requested()) SleepMilliseconds(5);
    SleepMilliseconds(1300);
    for (const int number : {1, 2}) {
      controllers->With(number, [&](Controller& controller) {
        if (number == 2) SendCycles(1, 5, controller);
        controller.Send(258, U16(5));
        controller.Report(Controller::Measure);
        controller.Send(250, {}, stops[number - 1]);
      });
    }
    SleepMilliseconds(1900);
    controllers->With(1, [](Controller& first) { SendCycles(1, 5, first); });
  });
  EXPECT_EQ(driver.StopMeasuring(), 0) << ErrorCodes();
  // Both name 5 and send 1 to 5, the first one 1.9 s after the second. Sets 1 to 3 must come out
  // and nothing after them.
  for (const char* const set : {"1:1,2", "2:1,2", "3:1,2"}) ASSERT_EQ(NextSet(), set);
  EXPECT_FALSE(driver.HasCycleData());
}

TEST_F(Driver, AStopReachesAControllerThatHearsNothingUntilItsCyclesAreTaken) {
  std::atomic<unsigned> stop = 0;
  Play({.answer = Instead(236, [&](Controller&, unsigned request) { stop = request; })});
  ASSERT_TRUE(Start());
  constexpr int cycles = 100000;  // for more than there is room
  controllers->With(1, [](Controller& first) { SendCycles(0, cycles, first); });
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 2000;)
    ASSERT_FALSE(sockets.SelectReadable(10) || driver.Go());  // and nobody takes them
  const std::jthread program([&](const std::stop_token& isOver) {
    // Plays a program that hears its commands when its own output is through. The stop token ends
    // the loop if the test gives up early.
    for (bool isDone = false; !isDone && !isOver.stop_requested(); SleepMilliseconds(5)) {
      controllers->With(1, [&](Controller& first) {
        isDone = stop && !first.IsBehind();
        if (!isDone) return;
        // The number has 16 bits: the last of 100000 cycles, 99999, is named as 34463.
        first.Send(258, U16((cycles - 1) % 65536));
        first.Report(Controller::Measure);
        first.Send(250, {}, stop);
      });
    }
  });
  EXPECT_EQ(driver.StopMeasuring(), 0) << ErrorCodes();
  EXPECT_EQ(Listed(), 1);
}

TEST_F(Driver, AControllerThatNamesItsLastCycleOnceMoreBeforeItStartsIsStopped) {
  Play({.answer = Instead(235, [](Controller& controller, unsigned request) {
          // This 7 is named before the stream begins and says nothing about its end; both 236 and
          // 234 must still be sent.
          controller.Send(258, U16(7));
          controller.Report(Controller::Stream);
          controller.Send(250, {}, request);
        })});
  ASSERT_TRUE(Start());
  Requests();
  EXPECT_EQ(driver.StopMeasuring(), 0) << ErrorCodes();
  EXPECT_EQ(Requests(), (std::vector{236U, 234U}));
}

TEST_F(Driver, AControllerThatRefusesTheStopIsRemoved) {
  Play({.count = 2,
        .answer = Instead(236, [](Controller& controller, unsigned request) { controller.Send(259, {}, request); })});
  ASSERT_TRUE(Start());
  driver.StopStream();
  EXPECT_EQ(Listed(), 1);
}

TEST_F(Driver, AnErrorThatIsReportedAgainOnTheWayToErrorIsOne) {
  Play({.count = 2});
  ASSERT_FALSE(Initialise() || driver.StartMeasuring());
  Requests();
  controllers->With(1, [](Controller& first) { first.Report(Controller::Error); });
  ASSERT_TRUE(GoUntil([&] { return driver.GetState() == OstraState::Error; }));
  EXPECT_EQ(driver.Resume(), 0);
  EXPECT_EQ(driver.GetState(), OstraState::Ready);
  // One 234 on the way to Error and one 239 by Resume: an error that is reported again must not
  // start the stop over.
  EXPECT_EQ(Requests(), (std::vector<unsigned>{234, 239}));
}

TEST_F(Driver, AnErrorInTheMiddleOfAStartCostsNoOtherController) {
  Play({.count = 2, .answer = [](Controller& controller, const Request& request) {
          if (controller.GetNumber() != 2 || request.classId != 235) return false;
          // It accepts the start and reports an error all the same, so the driver cannot go by the
          // answer alone.
          controller.Report(Controller::Error);
          controller.Send(250, {}, request.sequenceNumber);
          return true;
        }});
  EXPECT_FALSE(Start());
  EXPECT_EQ(ErrorCodes(), "35006:36201:35425:35406:35422");
  EXPECT_EQ(driver.GetState(), OstraState::Error);
  EXPECT_EQ(Listed(), 2);
}

TEST_F(Driver, AControllersOwnErrorIsTheRootAndCostsOnlyItself) {
  Play({.count = 2, .answer = Instead(231, [](Controller& controller, unsigned) {
                      // The text is a row of numbers and words, each ended by the byte A7, the
                      // root first; the list below shows the root last. The literal is split
                      // because 4712 right after the escape would be read as more hexadecimal
                      // digits.
                      controller.Send(253, Text("4711\xA7no strober\xA7"
                                                "4712\xA7starting\xA7"));
                    })});
  EXPECT_EQ(Initialise(), 35003);
  EXPECT_EQ(ErrorCodes(), "35003:36000:35425:35403:10304:10302:23103:10200:17001:10303:25300:4712:4711");
  EXPECT_EQ(driver.GetState(), OstraState::Idle);
  ASSERT_EQ(Listed(), 1);
  EXPECT_EQ(driver.GetSystemInfo().controllers[0].serialNumber, "CTL-SIM02");
}

TEST_F(Driver, AnInitialisationWaitsForReadyAndCanBeCached) {
  Play({.answer = Instead(231, [](Controller& controller, unsigned request) {
          // Accepts at once but is Ready 50 ms later; an initialisation that returned on the
          // answer would come too early.
          controller.Send(250, {}, request);
          SleepMilliseconds(50);
          controller.Report(Controller::Ready);
        })});
  Requests();
  // The second call finds the same settings and sends nothing. After the change of voltage, and
  // again without the cache, 231 is sent.
  ASSERT_FALSE(Initialise({0}, true) || Initialise({0}, true));
  EXPECT_EQ(Requests(), (std::vector<unsigned>{231}));
  ++settings.voltage;
  ASSERT_FALSE(Initialise({0}, true) || Initialise({0}, false));
  EXPECT_EQ(Requests(), (std::vector<unsigned>{231, 231}));
}

TEST_F(Driver, ACameraThatIsAcceptedButNeverReportedIsOfferedAgainLater) {
  std::atomic<int> offers = 0;
  Play({.answer = [&](Controller& controller, const Request& request) {
    // Counts offers of a camera alone, as the second operand is not reached for other requests.
    // The first offer is accepted without the camera being reported, so Play can go on just after
    // another one.
    const bool ignores = request.classId == 232 && ++offers == 1;
    if (ignores) controller.Send(250, {}, request.sequenceNumber);
    return ignores;
  }});
  EXPECT_EQ(offers, 2);
  // The answer refers to offers, which is gone before the fixture's members are, so the
  // controllers have to end here.
  controllers.reset();
}

// The second offer is made without an answer to the first one, whose refusal then comes all the same.
TEST_F(Driver, HoweverLateACameraIsRefusedTheNextOneHasItsTurn) {
  unsigned unanswered = 0;
  controllers.emplace(ControllerOptions{.answer = [&](Controller& controller, const Request& request) {
    if (request.classId != 232) return false;
    // Camera 3 is offered first and gets no answer; when camera 1 is offered, the refusal of 3
    // goes out with the old number. Taken for an answer to the newer offer, it would cost camera 1
    // its turn.
    if (unanswered) controller.Send(259, {}, unanswered);
    unanswered = request.sequenceNumber;
    return request.body != Text(CameraAddress(1));
  }});
  ASSERT_EQ(Register(1), 0);
  for (const int camera : {3, 1}) driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(camera)));
  EXPECT_TRUE(GoUntil([&] { return Listed() == 1 && driver.GetSystemInfo().controllers[0].GetCamera(); }));
  controllers.reset();
}

TEST_F(Driver, CamerasThatAreOfferedCrosswiseFindTheirControllersThoughEachRefusalTakesSeconds) {
  std::list<std::function<void()>> refusals;  // on the controllers' thread, or under their lock
  ZStopwatch sinceOffer;
  controllers.emplace(ControllerOptions{
      .count = 2, .answer = [&](Controller& controller, const Request& request) {
        const bool isOther = request.classId == 232 && request.body != Text(CameraAddress(controller.GetNumber()));
        if (isOther) refusals.push_back([&, number = request.sequenceNumber] { controller.Send(259, {}, number); });
        if (isOther) sinceOffer.Start();
        return isOther;
      }});
  // Runs under the controllers' lock, as refusals is filled on their thread. The clock restarts
  // with each wrong offer, so a refusal goes out at least 3.2 s after the latest of them.
  const auto refuse = [&](Controller&) {
    if (sinceOffer.GetElapsedMilliseconds() < 3200) return;
    for (const auto& refusal : std::exchange(refusals, {})) refusal();
  };
  for (const int camera : {2, 1}) driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(camera)));
  for (const int number : {1, 2}) ASSERT_EQ(Register(number), 0);
  EXPECT_TRUE(GoUntil([&] {
    controllers->With(1, refuse);
    return Listed() == 2 && driver.GetSystemInfo().cameras.empty();
  }));
  controllers.reset();
}

TEST_F(Driver, CamerasThatComeBackInErrorAreThereBeforeTheResume) {
  Play({.count = 2});
  ASSERT_TRUE(Start());
  for (const int number : {1, 2}) controllers->With(number, &Controller::CloseLinks);
  ASSERT_TRUE(GoUntil([&] { return Listed() == 0; }));
  for (const int number : {1, 2}) {
    // Both are taken back while the driver is in Error; the state stays until Resume, after which
    // a start works without another registration.
    driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(number)));
    ASSERT_EQ(Register(number), 0);
  }
  EXPECT_TRUE(GoUntil([&] { return Listed() == 2 && driver.GetSystemInfo().cameras.empty(); }));
  EXPECT_EQ(driver.GetState(), OstraState::Error);
  EXPECT_EQ(driver.Resume(), 0);
  EXPECT_TRUE(Start()) << ErrorCodes();
}

// One that is in an error itself has to be resumed first: the first controller does not answer, the second one refuses.
TEST_F(Driver, InErrorAnOfferHoldsNobodyUpAndCostsNothing) {
  Play({.count = 3, .answer = [](Controller& controller, const Request& request) {
          if (request.classId != 239 || controller.GetNumber() == 3) return false;
          if (controller.GetNumber() == 2) controller.Send(259, {}, request.sequenceNumber);
          return true;
        }});
  for (const int number : {1, 2, 3}) {
    controllers->With(number, [](Controller& one) {
      one.ReportCamera(false);
      one.Report(Controller::Error);
    });
  }
  ASSERT_TRUE(GoUntil([&] {
    const auto controllersNow = driver.GetSystemInfo();
    return std::ranges::none_of(controllersNow.GetControllers(), [](const auto& one) { return one.GetCamera(); });
  }));
  for (const int number : {1, 2, 3}) driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(number)));
  const ZStopwatch watch;
  EXPECT_TRUE(GoUntil([&] { return driver.GetSystemInfo().cameras.empty(); })) << ErrorCodes();
  EXPECT_LT(watch.GetElapsedMilliseconds(), 2500);
  EXPECT_EQ(driver.GetState(), OstraState::Error);
  EXPECT_EQ(Listed(), 3);
}

TEST_F(Driver, WhoCannotBeTakenIsNotConnected) {
  Play({});
  // Taking the registration succeeds, because the connection is made later; its failure is told as
  // a fault.
  EXPECT_EQ(Register(5), 0);  // nobody listens there
  ASSERT_TRUE(GoUntil([&] { return !faults.empty(); }));
  EXPECT_EQ(faults, Texts{"35001:4202:4031"});
  EXPECT_EQ(driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(2, "2.8.1"))), 35023);
  ASSERT_TRUE(Start());
  EXPECT_EQ(Register(5), 0);
  EXPECT_EQ(ErrorCodes(), "35450");
  EXPECT_EQ(Listed(), 1);
}

// The core has other devices to serve meanwhile.
TEST_F(Driver, NobodyWaitsForAControllerThatDoesNotAnswer) {
  const int deaf = ListeningSocket(ControllerAddress(8), 50005);
  // A queue of length 0 is filled by the one connection below, so the driver's own attempt neither
  // succeeds nor fails.
  listen(deaf, 0);
  const Connection first(in_addr{inet_addr(ControllerAddress(8).c_str())}, 50005);  // there is no room for a second one
  ASSERT_EQ(Register(8), 0);

  const ZStopwatch watch;
  controllers.emplace(ControllerOptions{.count = 2, .answer = Instead(232, [](Controller&, unsigned) {})});
  for (const int number : {1, 2}) {
    driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(number)));
    ASSERT_EQ(Register(number), 0);
  }
  const auto hasCamera = [&](int index) { return driver.GetSystemInfo().controllers[index].GetCamera() != nullptr; };
  EXPECT_TRUE(GoUntil([&] { return Listed() == 2 && hasCamera(1); }));
  // The first controller leaves its offer unanswered and so has no camera; the second must not
  // wait for it.
  EXPECT_FALSE(hasCamera(0));
  EXPECT_LT(watch.GetElapsedMilliseconds(), 2500);

  controllers->With(2, [](Controller& second) { second.ReportCamera(false); });
  ASSERT_TRUE(GoUntil([&] { return !hasCamera(1); }));
  driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(2)));
  EXPECT_TRUE(GoUntil([&] { return hasCamera(1); }));
  EXPECT_LT(watch.GetElapsedMilliseconds(), 5000);
  EXPECT_EQ(faults, Texts{});
  close(deaf);
}

TEST_F(Driver, ANinthControllerIsRefusedAndToldOnceUntilAnotherLeaves) {
  Play({.count = 8});
  EXPECT_FALSE(Register(9) || Register(9) || Register(1));  // the last one is known: it takes its place anew
  EXPECT_EQ(faults, Texts{"35400"});
  controllers->With(2, &Controller::CloseLinks);
  ASSERT_TRUE(GoUntil([&] { return Listed() == 7; }));
  EXPECT_EQ(Register(9), 0);
  EXPECT_TRUE(GoUntil([&] { return faults.back() == "35001:4202:4031"; }));  // nobody plays it
}

TEST_F(Driver, AControllerThatComesBackTakesItsOwnPlace) {
  Play({});
  EXPECT_EQ(Register(1), 0);  // it has lost its power, which its old connection does not tell
  // The new connection starts without a camera and in Idle, which shows that the driver has
  // changed over to it, while the count stays at 1.
  EXPECT_TRUE(GoUntil([&] { return !driver.GetSystemInfo().controllers[0].GetCamera(); }));
  EXPECT_TRUE(GoUntil([&] { return driver.GetControllerStates()[0].controller == OstraState::Idle; }));
  EXPECT_EQ(Listed(), 1);
  EXPECT_EQ(Initialise(), 0);
}

TEST_F(Driver, AStartWithAControllerThatHasComeBackFailsAndLeavesItThereToBeInitialised) {
  Play({.count = 2});
  for (const Controller::State state : {Controller::Idle, Controller::Ready}) {  // it may have kept its settings
    ASSERT_EQ(Initialise(), 0);
    controllers->With(1, &Controller::CloseLinks);
    driver.AddCamera(Decoded<ZSystemInfoCamera>(CameraInfo(1)));
    ASSERT_EQ(Register(1), 0);
    ASSERT_TRUE(GoUntil([&] { return Listed() == 2 && driver.GetSystemInfo().cameras.empty(); }));
    // Even if it says Ready, the driver has not initialised it since it came back, so the start
    // fails and Resume leads to Idle instead of Ready.
    controllers->With(1, [&](Controller& first) { first.Report(state); });

    EXPECT_EQ(driver.StartMeasuring(), 35004);
    EXPECT_EQ(ErrorCodes(), "35004:36101:35425:35422");
    EXPECT_EQ(driver.Resume(), 0);
    EXPECT_EQ(driver.GetState(), OstraState::Idle);
    ASSERT_EQ(Listed(), 2);
  }
  ASSERT_TRUE(Start());
  controllers->SendCycles(1);
  // By coming back the first controller has moved behind the second.
  EXPECT_EQ(NextSet(), "0:2,1");
}

TEST_F(Driver, ACycleWhoseRestComesLateCostsNothingAndOneThatNeverEndsItsController) {
  Play({.count = 2});
  ASSERT_TRUE(Start());
  const std::string frame = CycleFrame(0, 7);
  const auto send = [&](int number, const std::string& bytes) {
    controllers->With(number, [&](Controller& one) { one.SendData(bytes); });
  };
  // Twenty bytes are a part of the frame. The rest after 400 ms completes the cycle; the second
  // time it never comes, and the controller is dropped.
  send(1, frame.substr(0, 20));
  send(2, frame);
  const ZStopwatch watch;
  ASSERT_TRUE(GoUntil([&] { return watch.GetElapsedMilliseconds() > 400; }));  // as when a packet is repeated
  send(1, frame.substr(20));
  EXPECT_EQ(NextSet(), "0:7,7");
  EXPECT_EQ(faults, Texts{});

  send(1, frame.substr(0, 20));
  EXPECT_TRUE(GoUntil([&] { return Listed() == 1; }));
  EXPECT_EQ(faults, Texts{"10309:11502:2115"});
}

TEST_F(Driver, WithoutAStreamEachControllerIsAskedForOneCycleUntilTheBufferIsFull) {
  Play({.count = 2});
  ASSERT_EQ(Initialise(), 0);
  EXPECT_EQ(driver.NextCycle(), 35010);
  EXPECT_EQ(ErrorCodes(), "35010:35442");
  ASSERT_FALSE(driver.StartMeasuring() || driver.NextCycle());
  EXPECT_EQ(NextSet(), "0:1,2");
  // A thousand cycles that nobody takes fit; the next request is refused. The driver goes to Error
  // but keeps both controllers, for the lack of room is not their failure.
  for (int i = 0; i < 1000; ++i) ASSERT_EQ(driver.NextCycle(), 0);
  EXPECT_EQ(driver.NextCycle(), 35010);
  EXPECT_TRUE(ErrorCodes().ends_with(":205100"));
  EXPECT_EQ(driver.GetState(), OstraState::Error);
  EXPECT_EQ(Listed(), 2);
}

// While a controller carries out a command it says nothing, but its machine is there.
TEST_F(Driver, TimeSpentWaitingForOneControllerIsNotHeldAgainstTheOthers) {
  const std::map<std::pair<int, unsigned>, int> busy_ms{{{1, 233}, 8000}, {{2, 233}, 1000}, {{1, 234}, 20500}};
  std::set<int> busy;
  std::vector<std::jthread> work;
  Play({.count = 2, .answer = [&](Controller& controller, const Request& request) {
          const auto task = busy_ms.find({controller.GetNumber(), request.classId});
          // While a task runs, other requests to this controller are swallowed, life signs
          // included, so it is silent for up to 20.5 s. When it is idle, a request without a task
          // is answered as usual.
          if (task == busy_ms.end()) return busy.contains(controller.GetNumber());
          busy.insert(controller.GetNumber());
          work.emplace_back([&, time_ms = task->second, number = controller.GetNumber(), request] {
            SleepMilliseconds(time_ms);
            controllers->With(number, [&](Controller& one) {
              busy.erase(number);
              one.Report(request.classId == 233 ? Controller::Measure : Controller::Ready);
              one.Send(250, {}, request.sequenceNumber);
            });
          });
          return true;
        }});
  ASSERT_FALSE(Initialise() || driver.StartMeasuring() || driver.StopMeasuring()) << ErrorCodes();
  Requests(2);
  EXPECT_TRUE(GoUntil([&] { return Requests(2) == std::vector{242U}; }));
  EXPECT_EQ(Listed(), 2);
}

TEST_F(Driver, AControllerWithoutATriggerMayAnswerLate) {
  std::optional<std::pair<unsigned, ZStopwatch>> lifeTick;
  Play({.answer = [&](Controller&, const Request& request) {
    // Keeps the number of the latest life sign with the time since then; the answer, 265, goes out
    // when more than 7 s have passed.
    if (request.classId == 242) lifeTick.emplace(request.sequenceNumber, ZStopwatch());
    return request.classId == 242;
  }});
  ASSERT_TRUE(Start());
  bool isAnswered = false;
  const auto answer = [&](Controller& controller) {
    isAnswered = lifeTick && lifeTick->second.GetElapsedMilliseconds() > 7000;
    if (isAnswered) controller.Send(265, {}, lifeTick->first);
  };
  ASSERT_TRUE(GoUntil([&] {
    controllers->With(1, answer);
    return isAnswered || Listed() == 0;
  }));
  EXPECT_EQ(Listed(), 1);
  controllers.reset();
}

TEST_F(Driver, BlocksAreHandedOutOnceOrInARing) {
  constexpr std::size_t size = 4 + 2 * 24 + 4 + 2 * 50 + 32;
  Play({.answer = Instead(244, [](Controller& controller, unsigned request) {
          controller.Send(250, {}, request);
          // Three elements of 188 bytes, each filled with a letter of its own, so its first byte
          // tells which one it is.
          const std::string elements = std::string(size, 'a') + std::string(size, 'b') + std::string(size, 'c');
          controller.SendData(Frame(267, I32(3) + I32(size) + '\0' + I32(0) + elements));
        })});
  // Five are asked for and three are there: the linear buffer ends and gives zeros for the rest,
  // the ring begins again with a and b. The length 5 keeps the zeros in the string.
  for (const auto& [mode, firsts, ends] : {std::tuple{ExchangeMode::BufferedLinear, std::string("abc\0\0", 5), true},
                                           {ExchangeMode::BufferedRing, "abcab", false}}) {
    settings.dataExchangeMode.Set(mode);
    ASSERT_EQ(Initialise(), 0);
    std::string elements(5 * size, '?'), found;
    const std::span<std::byte> destinations[] = {std::as_writable_bytes(std::span(elements))};
    bool end = false;
    ASSERT_EQ(driver.GetBufferedCycleData(destinations, end), 0) << ErrorCodes();
    for (std::size_t i = 0; i < 5; ++i) found += elements[i * size];
    EXPECT_EQ(found, firsts);
    EXPECT_EQ(end, ends);
  }
}

TEST_F(Driver, TheToolOfAControllerOrOfItsCameraIsLaunched) {
  Play({});
  Requests();
  const FileTransferOrder launch{FileTransferCommand::LaunchTool};
  EXPECT_EQ(driver.FileTransferController(1, launch), 35020);
  ASSERT_FALSE(driver.FileTransferController(0, launch) || driver.FileTransferCamera(0, 0, launch));
  const std::vector<Request> requests = controllers->TakeRequests(1);
  ASSERT_EQ(requests.size(), 2U);
  EXPECT_EQ(requests[0].body, I32(4) + Text("") + Text("") + I32(0));
  // The order for a camera is the controller's order with the camera's index before it.
  EXPECT_EQ(requests[1].body, U16(0) + requests[0].body);
}

TEST_F(Driver, ADeviceThatRefusesAFileTransferIsTheReasonOfTheFailure) {
  Play({.answer = [](Controller& controller, const Request& request) {
    const bool isForCamera = request.classId == 240, isTransfer = request.classId == 241;
    if (isForCamera) controller.Send(263, I32(8622) + I32(0) + Text("no tool"), request.sequenceNumber);
    if (isTransfer) controller.Send(262, I32(8626) + I32(0), request.sequenceNumber);
    return isForCamera || isTransfer;
  }});
  const FileTransferOrder launch{FileTransferCommand::LaunchTool};
  EXPECT_EQ(driver.FileTransferController(0, launch), 35020);
  // The list ends with the number that the device itself gave, 8626 here and 8622 for the camera.
  EXPECT_EQ(ErrorCodes(), "35020:35418:10317:8626");
  EXPECT_EQ(driver.FileTransferCamera(0, 0, launch), 35021);
  EXPECT_EQ(ErrorCodes(), "35021:35420:10315:8622");
}

TEST_F(Driver, AStopWaitsForTheLastCycleAlsoWhenItsNumberComesAfterTheAnswer) {
  Play({.answer = Instead(236, [&](Controller& controller, unsigned request) {
          controller.Report(Controller::Measure);
          controller.Send(250, {}, request);
          SleepMilliseconds(20);
          controller.Send(258, U16(49));
        })});
  // Both ways of stopping must wait for 49, though 250 arrives 20 ms before 258 names it.
  for (const auto stop : {&ZOstraDriver::StopMeasuring, &ZOstraDriver::Halt}) {
    ASSERT_TRUE(Start());
    controllers->With(1, [](Controller& one) { SendCycles(0, 40, one); });
    EXPECT_TRUE(NextSet().starts_with("0:"));
    std::jthread network([&] {
      SleepMilliseconds(600);
      controllers->With(1, [](Controller& one) { SendCycles(40, 10, one); });
    });
    EXPECT_EQ((driver.*stop)(), 0);
    // Started before the thread is joined: had the stop returned too soon, cycles 40 to 49 would
    // run into the new stream and come before the 100 below.
    ASSERT_FALSE(driver.StartMeasuring() || driver.StartStream());
    network.join();
    controllers->With(1, [](Controller& one) { SendCycles(100, 1, one); });
    EXPECT_EQ(NextSet(), "100:1");
    controllers->With(1, [](Controller& one) { SendCycles(49, 1, one); });
    ASSERT_EQ(driver.StopMeasuring(), 0);
  }
}

}  // namespace
