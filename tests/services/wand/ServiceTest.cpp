/*
 * Runs the installed service between a simulated probe and a simulated server and checks what
 * reaches each side. A test plugs in the probe, starts the service and admits its connection;
 * after that the server's messages become commands to the probe, and changes in the probe's state
 * come back as messages. The parties work in their own time, so a test waits for a message or a
 * command instead of looking once. Where it must know that its orders were carried out, it uses a
 * lifetick round trip.
 */
#include "foundation/Stopwatch.h"
#include "services/wand/Rig.h"

using namespace peers;
using enum ProbeServer::Message;

namespace {

bool Has(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

std::string Numbers(std::initializer_list<int> numbers) {
  std::string bytes;
  for (const int number : numbers) bytes += I32(number);
  return bytes;
}

struct Wand : testing::Test, WandRig {
  void Connect(const ProbeState& state = {}) {
    Plug(state);
    Start();
    // The connection has to be accepted first, as the news of the probe comes over it.
    server.Admit();
    identity = server.Receive(Connected);
  }
  void Settle() {  // all that was sent has been obeyed
    server.Send(GetLifetick);
    ASSERT_EQ(server.Receive(Lifetick), "");
  }
  void Beep(int total, std::initializer_list<int> steps) {
    // Steps are pairs of a pitch and a time in milliseconds, with pitch 0 for a pause, hence the
    // halved count. They are repeated until the total is over, or without end when it is -1.
    server.Send(SetBeeper, I32(total) + U16(static_cast<unsigned>(steps.size() / 2)) + Numbers(steps));
  }
  void Press(unsigned buttons) {
    probe->Change([&](ProbeState& state) { state.buttons = buttons; });
  }

  ProbeServer server;
  std::string identity;
};

}  // namespace

TEST_F(Wand, IntroducesItsProbeAndTellsWhatHappensToIt) {
  // Two answers cut short must not keep the service from finding the probe.
  Connect({.temperatures = {-3.7, 21, 21, 21}, .cutAnswers = 2});
  EXPECT_TRUE(Has(server.GetRegistration(), "<SerialNumber>WPX-2001<") && Has(server.GetRegistration(), ">3.0.22<"));
  for (const char* part :
       {"<SerialNumber>WPX-2001<", "<ProbeSoftwareVersion>2.9<", "<TipNumber>3<", "<NumberOfMarkers>9<"}) {
    EXPECT_TRUE(Has(identity, part)) << identity;
  }
  // The -3.7 is sent as -3, which is 0xFFFD in 16 bits: the fraction is dropped.
  EXPECT_EQ(server.Receive(Temperature), U16(0) + U16(0xFFFD));

  // The second number is how long a button must be held before that is reported. 600000 keeps the
  // event out of the way here, and 3000 below brings it on.
  server.Send(SetSettings, Numbers({1, 600000, 1000, 0, 5, 10000, 20000}));
  Settle();
  Press(0b10000);
  // A button message holds the button's number, then the event: 0 for pressed, 1 for released, 2
  // for held long, 3 for released after that. The mask 0b10000 is button 4.
  EXPECT_EQ(server.Receive(Button), U16(4) + U16(0));
  Press(0);
  EXPECT_EQ(server.Receive(Button), U16(4) + U16(1));

  Press(0b1);
  EXPECT_EQ(server.Receive(Button), U16(0) + U16(0));
  probe->Change([](ProbeState& state) { state.cutAnswers = 1; });  // must not pass for a release
  server.Send(SetSettings, Numbers({1, 3000, 1000, 0, 5, 10000, 20000}));
  EXPECT_EQ(server.Receive(Button), U16(0) + U16(2));
  Press(0);
  EXPECT_EQ(server.Receive(Button), U16(0) + U16(3));

  probe->Change([](ProbeState& state) { state.status = 0x20; });
  EXPECT_TRUE(Has(server.Receive(Alarm), "<Condition>V-in low<"));
  EXPECT_TRUE(ProbeIsTold({"03"}));
  EXPECT_EQ(service->End(), 0);
  EXPECT_TRUE(Has(installation.Read("bin/WandService.log"), "Wand Service"));
}

TEST_F(Wand, ReportsNoPressThatNobodyMade) {
  Connect();
  server.Send(SetSettings, Numbers({1, 600000, 1000, 0, 5, 10000, 20000}));
  Settle();
  Press(0b1);
  EXPECT_EQ(server.Receive(Button), U16(0) + U16(0));

  const auto countAlarms = [&] {  // after each, the probe is told to forget it
    const std::string told = probe->GetCommands();
    int count = 0;
    for (std::size_t place = 0; (place = told.find("03 ", place)) != told.npos; ++place) ++count;
    return count;
  };
  using namespace std::string_literals;
  // The suffix keeps the zero byte of the second answer, at which a plain literal would end.
  for (const std::string& answer : {"\xE0\xFF"s, "\xE0\0"s, "\xE0"s, "\x20"s, "\x01"s}) {
    probe->Change([&](ProbeState& state) { state.buttonsAnswer = answer; });
    const int before = countAlarms();
    // Two more are awaited, because the first could still belong to an answer given before the
    // change.
    EXPECT_TRUE(support::Eventually([&] { return countAlarms() > before + 1; })) << "the alarm is told all the same";
  }
  probe->Change([](ProbeState& state) {
    state.buttonsAnswer.clear();
    state.delays_ms = {2030, 10, 10, 10, 10};  // the first comes just after the service has given it up
  });
  EXPECT_TRUE(support::Eventually([&] {
    bool isOver = false;
    probe->Change([&](ProbeState& state) { isOver = state.delays_ms.empty(); });
    return isOver;
  }));
  // Button 0 has been down all this time, so its release must be the next event; a false event
  // would come before it.
  for (const auto& [buttons, event] : {std::pair(0u, U16(0) + U16(1)), {0b100u, U16(2) + U16(0)}}) {
    Press(buttons);
    EXPECT_EQ(server.Receive(Button), event) << "nothing else has happened to them";
  }
}

TEST_F(Wand, RepeatsALastingAlarmAfterItsPeriodAndTellsANewOneAtOnce) {
  Connect();
  constexpr int period_ms = 3000;
  server.Send(SetSettings, Numbers({1, 1500, 1000, period_ms, 5, 10000, 20000}));
  Settle();
  const auto show = [&](int status) {
    probe->Change([&](ProbeState& state) {
      state.status = status;
      state.isStatusLasting = true;
    });
  };
  // Started before the first alarm, so the time to its repetition cannot come out shorter than it
  // was: V-in low at once, I2C without waiting, and V-in low again not before 3000 ms.
  const ZStopwatch watch;
  show(0x20);
  EXPECT_TRUE(Has(server.Receive(Alarm), ">V-in low<"));
  show(0x84);
  EXPECT_TRUE(Has(server.Receive(Alarm), ">I2C<"));
  show(0x20);
  EXPECT_TRUE(Has(server.Receive(Alarm), ">V-in low<"));
  EXPECT_GE(watch.GetElapsedMilliseconds(), period_ms);

  server.Close();
  server.Admit();
  EXPECT_TRUE(Has(server.Receive(Alarm), ">V-in low<")) << "another server does not know of it";
}

TEST_F(Wand, LightsAndBeepsAsItIsTold) {
  Connect();
  EXPECT_TRUE(ProbeIsTold({"32", "33"})) << "it has been found";
  for (const int volume : {7, 2}) server.Send(SetSettings, Numbers({volume, 1500, 1000, 0, 5, 10000, 20000}));
  server.Send(SetColour, U16(1));  // not active yet
  server.Send(ActivateColours, U16(1));
  server.Send(SetColour, U16(1));
  server.Send(SetSettings, Numbers({2, 1500, 4000, 0, 5, 10000, 20000}));
  server.Send(SetColour, U16(0));
  EXPECT_TRUE(ProbeIsTold({"2D", "35", "34", "36", "35"})) << probe->GetCommands();
  server.Send(ActivateColours, U16(0));
  server.Send(SetLed, Numbers({2, -1, 0, -1}));
  // The numbers are the LED, the total time, where -1 has no end, and in last place the on time.
  server.Send(SetLed, Numbers({0, -1, 200, 100}));
  EXPECT_TRUE(ProbeIsTold({"37", "30", "31", "30"})) << probe->GetCommands();
  // Stops the blinking of LED 0, which would otherwise keep adding to the history compared below.
  server.Send(SetLed, Numbers({0, 0, 0, 0}));
  server.Send(SetLed, Numbers({1, 30, 0, 30}));
  EXPECT_TRUE(ProbeIsTold({"37", "32", "33"})) << "shorter than the service's tick";
  const std::string told = probe->GetCommands();
  server.Send(SetLed, Numbers({0, -1, 200, 0}));
  // Two round trips leave time for an unwanted command to show up.
  Settle();
  Settle();
  EXPECT_EQ(probe->GetCommands(), told) << "an on time of 0 is dark";

  // ProbeIsTold() searches the whole history, so each tune has pitches of its own. 4000 gives 2A04
  // and 3500 gives 2A05, and an earlier tune cannot satisfy a later check.
  Beep(30, {4000, 30});
  EXPECT_TRUE(ProbeIsTold({"2A04", "28", "29"})) << "likewise";
  Beep(500, {3500, 50, 0, 50});
  EXPECT_TRUE(ProbeIsTold({"2A05", "28", "29", "2A05", "28", "29"})) << probe->GetCommands();
  // 150 ms is no whole number of tenths, so the service switches the tone itself, with 28 for on
  // and 29 for off.
  Beep(900, {2500, 150, 0, 150});
  EXPECT_TRUE(ProbeIsTold({"2A07", "28", "29", "2A07", "28", "29"})) << probe->GetCommands();
  EXPECT_FALSE(Has(probe->GetCommands(), "2E")) << "the probe itself only knows tenths of a second";

  Beep(3000, {2000, 100, 0, 100});
  EXPECT_TRUE(ProbeIsTold({"2A09", "2E1F"})) << "by the probe itself";
  // The tune that the probe plays by itself has to be stopped first, hence the 29 between 2E1F and
  // the first pitch.
  Beep(-1, {0, 100, 1000, 100, 500, 100});
  EXPECT_TRUE(ProbeIsTold({"2E1F", "29", "2A14", "28", "2A2A", "29"})) << probe->GetCommands();
  EXPECT_FALSE(Has(probe->GetCommands(), "2A00")) << "a pause at the start is silent";
  // The second tone begins at 3200 ms and the total ends at 4000, so it sounds for 800 of its 1600
  // ms.
  Beep(4000, {100, 1600, 0, 1600});
  EXPECT_TRUE(ProbeIsTold({"2AD7", "28", "29", "2AD7", "28", "29"})) << "too long for the probe itself";
  Beep(-1, {3000, 60000});
  EXPECT_TRUE(ProbeIsTold({"2A06", "28"}));
  // A tune without steps ends the endless one.
  Beep(-1, {});
  EXPECT_TRUE(ProbeIsTold({"2A06", "28", "29"}));
}

TEST_F(Wand, FindsItsProbeAgainOnAnotherPort) {
  Connect();
  // Orders given while no probe is there must not make the service write its settings.
  const auto written = std::filesystem::last_write_time(installation / settings);
  probe.reset();
  EXPECT_EQ(server.Receive(Disconnected), "");
  server.Send(ActivateColours, U16(1));
  Settle();
  Settle();
  EXPECT_EQ(std::filesystem::last_write_time(installation / settings), written);

  Plug({.tip = 5}, "settings/COM7");
  std::string text = installation.Read(settings);
  // Written beside the settings and renamed into place, so that the service cannot come upon a
  // half-written file.
  installation.Write("new", text.replace(text.find(">1<"), 3, ">7<"));
  std::filesystem::rename(installation / "new", installation / settings);
  EXPECT_TRUE(Has(server.Receive(Connected), "<TipNumber>5<"));

  // It is a command that finds it gone, or the next tick.
  probe->Change([](ProbeState& state) { state.isSilent = true; });
  server.Send(ActivateColours, U16(1));
  server.Close();
  probe->Change([](ProbeState& state) { state.isSilent = false; });
  server.Admit();
  EXPECT_TRUE(Has(server.Receive(Connected), "WPX-2001"));
  EXPECT_EQ(service->End(), 0) << service->GetOutput();
}

TEST_F(Wand, LeavesAPortOnWhichNothingAnswersForTheOneThatIsNamedLater) {
  // The single delay is used up when the service first asks, so an empty list shows that this port
  // has really been tried before the other is named.
  Plug({.delays_ms = {0}, .isSilent = true});
  Start();
  ASSERT_TRUE(support::Eventually([&] {
    bool isAsked = false;
    probe->Change([&](ProbeState& state) { isAsked = state.delays_ms.empty(); });
    return isAsked;
  }));
  const peers::Probe named(installation / "settings/COM7");
  std::string text = installation.Read(settings);
  installation.Write("new", text.replace(text.find(">1<"), 3, ">7<"));
  std::filesystem::rename(installation / "new", installation / settings);
  EXPECT_TRUE(service->Says("Probe WPX-2001 is connected."));
}

TEST_F(Wand, SeeksAServerThatClosesRefusesOrFallsSilentAndTellsItThePresentTip) {
  Connect();
  probe->Change([](ProbeState& state) { state.tip = 7; });
  EXPECT_EQ(server.Receive(Tip), U16(7));
  server.Close();
  server.StopListening();
  // The service offers version 1 first and, once refused, version 0, which it then keeps to.
  EXPECT_TRUE(Has(server.Admit(false), "<ProtocolVersion>1<"));
  EXPECT_TRUE(Has(server.Admit(false), "<ProtocolVersion>0<"));
  EXPECT_TRUE(Has(server.Admit(), "<ProtocolVersion>0<"));
  EXPECT_TRUE(Has(server.Receive(Connected), "<TipNumber>7<"));

  // The last two numbers are the silence in milliseconds after which the service asks for a
  // lifetick, and after which it gives the server up.
  server.Send(SetSettings, Numbers({1, 1500, 1000, 0, 5, 200, 3000}));
  EXPECT_EQ(server.Receive(ServiceAsksLifetick), "");
  EXPECT_EQ(server.Receive(ServiceAsksLifetick), "none") << "one question, then the end";
  server.Admit();
  EXPECT_NE(server.Receive(Connected), "none");

  server.Send(SetSettings, Numbers({1, 1500, 1000, 0, 5, 10, 20}));
  EXPECT_EQ(server.Receive(Tip), "none") << "the server cannot answer within 20 ms";
  server.Admit();
  probe->Change([](ProbeState& state) { state.tip = 5; });
  EXPECT_EQ(server.Receive(Tip), U16(5)) << "the next connection has time again";
}

TEST_F(Wand, OutlivesNonsenseAndDumpsOnlyBesideItself) {
  installation.Write(settings, "<ZArchiveXML><Pro");
  Connect();
  server.Send(Lifetick);  // the service's own
  EXPECT_TRUE(Has(server.Receive(Error), "15036"));
  // Eight bytes in all, where SetLed carries four numbers of four bytes each. The service is
  // expected to connect anew, which Admit() waits for.
  server.GetConnection().Send(U16(3) + U16(SetLed) + U16(2) + U16(0));
  server.Admit();
  ASSERT_NE(server.Receive(Connected), "none");
  EXPECT_EQ(installation.Read(settings), "<ZArchiveXML><Pro");

  // The server names a path under settings, yet the log is looked for in bin, beside the program.
  server.Send(DumpLog, Text(installation / "settings/my"));
  EXPECT_EQ(service->GetExitCode(), 0);
  EXPECT_TRUE(std::filesystem::exists(installation / "bin/ProbeProcess.log"));
}

TEST_F(Wand, CompletesItsSettingsFile) {
  // The file names a port but no baud rate. The service must add the rate and leave port 4 as it
  // is.
  installation.Write(
      settings,
      R"(<ZArchiveXML><ProbeCOMPort type="ZProbeSerialSettings" classID="907"><ComPort>4</ComPort></ProbeCOMPort></ZArchiveXML>)");
  Plug({}, "settings/COM4");
  Start();
  EXPECT_TRUE(service->Says("Probe WPX-2001 is connected."));
  EXPECT_TRUE(Has(installation.Read(settings), "<BaudRate>19200<") && Has(installation.Read(settings), "<ComPort>4<"));
}
