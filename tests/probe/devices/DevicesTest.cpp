/*
 * Drives the probe driver and its feedback device through a running core, while ProbeService
 * objects play the probes. A test sends button, alarm or temperature messages or feedback texts,
 * lets Commands run the core, and compares what the probe gets and what the clients hear. The
 * Probe fixture begins with WPX-1 initialised and its settings command collected, so lists hold
 * just what came since. Where the result of Commands is dropped, the call is still needed to work
 * off what was sent.
 */
#include "foundation/ErrorHandler.h"
#include "probe/devices/ProbeRig.h"

TEST_F(Probe, StartsTheMeasurementWithTheButtonThatTheDocumentNames) {
  ProbeService other("WPX-2");
  Join(other);
  // The right button and event, but from a probe that the document does not name. Commands has to
  // run the core before the state below tells anything about it.
  other.SendButton(1, ProbeService::LongPressed);
  Commands(other);
  service.SendButton(0, ProbeService::LongPressed);
  for (const unsigned event : {0, 1, 3, 4}) service.SendButton(1, event);
  EXPECT_EQ(Commands(service), Lines{});
  EXPECT_EQ(core.GetStateName(), "READY");
  service.SendButton(1, ProbeService::LongPressed);
  service.SendButton(2, ProbeService::ShortPressed);
  EXPECT_EQ(Commands(service), Lines{beepInWords});
  EXPECT_EQ(core.GetStateName(), "MEASURING");

  service.SendButton(3, ProbeService::ShortReleased);
  EXPECT_EQ(Commands(service), Lines{"red"}) << "a text that is none costs only itself";
  EXPECT_EQ(core.GetStateName(), "MEASURING");
}

TEST_F(Probe, TurnsFeedbackTextsIntoCommands) {
  std::string endless = "BEEP,1";
  // Appends 5000 complete pairs of tone and duration, so it is the length that gets this text
  // refused.
  for (int i = 0; i < 5000; ++i) endless += ",1,1";
  // Channel 0 takes the coloured LED, 1 the two plain LEDs, 2 the beeper. Surplus LED values are
  // ignored and one that is no number counts as 0, but 1000,300 is refused for want of a third. A
  // beep needs its duration, then tones in pairs, so 500,3 fails.
  const struct {
    int channel;
    std::string text;
    Lines commands{};  // none: it is refused
  } cases[] = {
      {0, "DEACTIVATE", {"coloured LED off"}},
      {0, "ORANGE,ACTIVATE", {"coloured LED on", "orange"}},
      {0, "RED,ORANGE", {"red"}},
      {0, "GREEN"},
      {1, "LED,ACQUISITION,1000,-1,300,more", {"LED 0: active 1000, off -1, on 300"}},
      {1, "LED,EXTERIORBUTTON+ACQUISITION, 1,+2,x", {"LED 1: active 1, off 2, on 0"}},
      {1, "LED,ACQUISITION,1000,300"},
      {1, "LED ACQUISITION,1,2,3,4"},
      {1, "LAMP,ACQUISITION,1,2,3"},
      {2, "BEEP,-1", {"beeper for -1"}},
      {2, "BEEP,500,3,100,0,200", {"beeper for 500, tone 3 for 100, tone 0 for 200"}},
      {2, "BEEP,500,3"},
      {2, "BEEP"},
      {2, endless},
  };
  for (const auto& [channel, text, commands] : cases) {
    SCOPED_TRACE(text.substr(0, 50));
    const int failed = feedback->SendFeedbackMessage(channel, text);
    EXPECT_EQ(failed ? GetErrorHandler().GetErrorCodeList(0) : "", commands.empty() ? "150400:150202" : "");
    EXPECT_EQ(Commands(service), commands);
  }
}

TEST_F(Probe, GetsTheLastCommandOfEachKindInOrderAndIsSwitchedOffByDisable) {
  Initialise();
  const std::pair<int, const char*> texts[] = {{0, "RED"},
                                               {0, "ORANGE"},
                                               {0, "ACTIVATE"},
                                               {1, "LED,ACQUISITION,1,1,1"},
                                               {1, "LED,ACQUISITION,2,2,2"},
                                               {1, "LED,EXTERIORBUTTON,3,3,3"},
                                               {2, "BEEP,4"}};
  // Nothing runs the core between these texts, so they wait together with the settings of
  // Initialise. For LED 0 the later 2,2,2 replaces 1,1,1, while of the colours RED is expected
  // although ORANGE follows it. The order of sending is not kept: the beep, asked for last, leads.
  for (const auto& [channel, text] : texts) ASSERT_EQ(feedback->SendFeedbackMessage(channel, text), 0);
  EXPECT_EQ(Commands(service), (Lines{"beeper for 4", "LED 1: active 3, off 3, on 3", "LED 0: active 2, off 2, on 2",
                                      "coloured LED on", "red", settingsInWords}));

  // This beep is still waiting when Disable comes, and the silencing command takes its place.
  ASSERT_EQ(feedback->SendFeedbackMessage(2, "BEEP,5"), 0);
  ASSERT_EQ(core.Disable(), 0);
  EXPECT_EQ(Commands(service), (Lines{"beeper for -1, tone 0 for -1", "LED 1: active -1, off -1, on 0",
                                      "LED 0: active -1, off -1, on 0", "coloured LED off"}));
}

TEST_F(Probe, GetsItsSettingsAgainWhenItComesBack) {
  const auto send = [&](const char* text) { return feedback->SendFeedbackMessage(0, text); };
  ASSERT_EQ(send("ACTIVATE"), 0);
  EXPECT_EQ(Commands(service), Lines{"coloured LED on"});
  service.Send(ProbeService::ProbeDisconnected);
  service.PlugIn();
  const Lines all{"coloured LED on", settingsInWords};
  EXPECT_EQ(Commands(service), all);

  // A second connection under the same serial number. The LED is switched off before the probe is
  // plugged in again, so the settings come without the on command that the first return brought.
  ProbeService restarted("WPX-1");
  Admit(restarted);
  restarted.Request("WPX-1");
  Commands(restarted);
  ASSERT_EQ(send("DEACTIVATE"), 0) << "while it is away";
  restarted.PlugIn(5);
  EXPECT_EQ(Commands(restarted), Lines{settingsInWords});
  SleepMilliseconds(2);  // a monitor is quiet for more than its refresh period, also at first
  restarted.SendTemperature(1, 30);
  Commands(restarted);
  EXPECT_EQ(alarms, Lines{"130801 1 "});

  ASSERT_EQ(core.Disable(), 0);
  Commands(restarted);
  restarted.Send(ProbeService::ProbeDisconnected);
  restarted.PlugIn();
  EXPECT_EQ(Commands(restarted), Lines{}) << "no document holds any more";
}

TEST_F(Probe, TakesAnEmptySettingForZero) {
  Initialise(ProbeDocument(Replaced(ProbeSettings("WPX-1"), Tag("BeeperVolume", "1"), Tag("BeeperVolume", " "))));
  EXPECT_EQ(Commands(service), Lines{Replaced(settingsInWords, "volume 1", "volume 0")});
}

TEST_F(Probe, HasThreeChannelsInTheOrderOfTheSettings) {
  ProbeService other("WPX-0");
  Join(other);
  // Channels are numbered along the document: WPX-1 has 0 to 2 and WPX-0 has 3 to 5, so 5 is 3 +
  // 2, the beeper of WPX-0. Sorting by serial number would turn this round.
  Initialise(ProbeDocument(ProbeSettings("WPX-1", "3") + ProbeSettings("WPX-0", "-1")));
  EXPECT_EQ(feedback->SendFeedbackMessage(5, "BEEP,5"), 0);
  EXPECT_EQ(Commands(other), (Lines{"beeper for 5", settingsInWords}));
  std::unique_ptr<ZFeedbackChannel> channel;
  for (const int number : {-1, 6}) {
    EXPECT_EQ(feedback->GetFeedbackChannel(number, channel), 150402);
    EXPECT_EQ(feedback->SendFeedbackMessage(number, "RED"), 150401);
  }
  other.Send(ProbeService::ProbeDisconnected);
  Commands(other);
  EXPECT_EQ(feedback->SendFeedbackMessage(5, "BEEP,5"), 0);
  EXPECT_EQ(Commands(other), Lines{});
}

TEST_F(Probe, RaisesAlarmsForItsHardwareAndItsTemperatures) {
  // Several BrokenLed elements are joined to 2,5, and none at all gives 0. The capitalised Unknown
  // and the cut-off message raise no alarm, which the expected list shows by leaving them out.
  service.SendAlarm("led current low", "<BrokenLed>2</BrokenLed><BrokenLed>5</BrokenLed>");
  service.SendAlarm("led current low");
  service.SendAlarm("Unknown");
  service.Send(ProbeService::Alarm, peers::Text("<Alarm"));
  Lines expected{"130805 WPX-1 2,5", "130805 WPX-1 0"};
  // Codes count up along the list, from 130806 for V-in low to 130816 for unknown, so its order
  // matters.
  int code = 130806;
  for (const char* condition :
       {"V-in low", "Wireless not responding", "I2C", "current too low", "current too high", "current diff",
        "wrong mode", "RX buffer overflow", "TX buffer overflow", "not implemented", "unknown"}) {
    service.SendAlarm(condition);
    expected.push_back(std::to_string(code++) + " WPX-1 ");
  }
  Commands(service);
  EXPECT_EQ(std::exchange(alarms, {}), expected);

  SleepMilliseconds(2);  // a monitor is quiet for more than its refresh period, also at first
  // For sensor 0, -3 raises no alarm but -10 does, so sensor 1 is heard first.
  service.SendTemperature(0, -3);
  service.SendTemperature(2, 99);  // there is no such sensor
  service.SendTemperature(1, 30);
  service.SendTemperature(0, -10);
  Commands(service);
  EXPECT_EQ(alarms, (Lines{"130801 1 ", "130800 0 "}));
  EXPECT_EQ(faults, Lines{});
}

TEST_F(Probe, IsDumpedAndAskedForItsLog) {
  xml::Document document;
  xml::Cursor top = document.Top();
  top.Add("Device");
  ASSERT_EQ(feedback->Dump(top), 0);
  EXPECT_TRUE(Contains(document.Markup(), "Serial Number:             WPX-1"));
  EXPECT_EQ(Commands(service), Lines{"dump the log"});
}

TEST(ProbeSettings, ComeBackMarkedOrAreRefusedWithTheirCodes) {
  // A row changes one place in good settings. Codes 150404, 150406 and 150407 come with the
  // element marked or the absent one filled in, those under 150405 without a mark. Tips 12 and 0
  // are refused at once, 5 only under 150405. A lifetick timeout equal to the asking time of 6000
  // is already too short.
  const struct {
    std::string from, to, codes, offending{}, missing{};
  } cases[] = {
      {">*<", ">12<", "150407", "<Tip>12</Tip>"},
      {">*<", ">0<", "150407", "<Tip>0</Tip>"},
      {">6000<", ">6 s<", "150407", Tag("TimeToAskLifetickFromTarn_ms", "6 s")},
      {">6000<", ">0<", "150407", Tag("TimeToAskLifetickFromTarn_ms", "0")},
      {">7000<", ">6000<", "150407", Tag("LifetickTimeout_ms", "6000")},
      {"9,9]", "9]", "150406", Tag("Parameters", "[-10,5; 40,30; -20,0; 60,60; 0,0; 0,0; 9]")},
      {Tag("AlarmRefreshPeriod", "0"), "", "150404", "", "<AlarmRefreshPeriod/>"},
      {">*<", ">5<", "150405:150203:150324"},
      {"WPX-1", "WPX-2", "150405:150204"},
      {"; 9,9]", "]", "150405:150203:150313:150312:115902"},
  };
  ProbeRig rig;
  ProbeService service("WPX-1");
  rig.Join(service);
  for (const auto& [from, to, codes, offending, missing] : cases) {
    std::string settings = Tag("Settings", Replaced(ProbeSettings("WPX-1"), from, to));
    EXPECT_NE(rig.feedback->Initialise(settings), 0);
    EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "150500:105000:" + codes);
    EXPECT_EQ(Marked(settings, "offending"), offending);
    EXPECT_EQ(Marked(settings, "missing"), missing);
  }
  EXPECT_EQ(rig.Commands(service), Lines{});

  std::string nameless = Tag("Settings", Replaced(ProbeSettings("WPX-1"), Tag("Identity", "WPX-1"), ""));
  EXPECT_NE(rig.feedback->Initialise(nameless), 0);
  EXPECT_LT(nameless.find("<Identity/>"), nameless.find("<Tip>")) << "filled in anywhere else, it would not be found";
}
