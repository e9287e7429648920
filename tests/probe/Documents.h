/*
 * Puts together the XML documents of the probe tests, and the words expected for some of their
 * values. Small elements are nested into devices, settings and whole documents by joining strings.
 * Nothing is escaped, which is what lets the content of one element be others. The constants in
 * words repeat numbers from the settings and events, so both have to be changed together.
 */
#pragma once

#include <string>

#include "core/DocumentNamespaces.h"

inline std::string Tag(const std::string& name, const std::string& content, const std::string& attributes = {}) {
  return "<" + name + (attributes.empty() ? "" : " " + attributes) + ">" + content + "</" + name + ">";
}
inline bool Contains(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }
// Replaces the first occurrence. The part has to be there: otherwise find gives npos and replace
// throws std::out_of_range.
inline std::string Replaced(std::string text, const std::string& part, const std::string& by) {
  return text.replace(text.find(part), part.size(), by);
}

// What stands between the marks of one kind, "offending" or "missing".
inline std::string Marked(const std::string& text, const std::string& kind) {
  // The marks stand in comments of their own. In "<!-- begin_missing_input --><Tip>x</Tip><!--
  // end_missing_input -->" the first '<' after the begin mark is that of <Tip>, the last one
  // before the end mark opens the second comment, and the last '>' before that closes </Tip>. The
  // result is "<Tip>x</Tip>"; without a begin mark it is empty.
  const std::size_t mark = text.find("begin_" + kind + "_input");
  if (mark == text.npos) return {};
  const std::size_t begin = text.find('<', mark), end = text.rfind('<', text.find("end_" + kind + "_input"));
  return text.substr(begin, text.rfind('>', end) + 1 - begin);
}

// The kind is part of the element's name: "Feedback" gives a FeedbackDevice.
inline std::string Device(const std::string& kind, const std::string& id, const std::string& identity,
                          const std::string& settings = {}) {
  return Tag(kind + "Device", Tag("Identity", identity) + Tag("Settings", settings), "id=\"" + id + "\"");
}

// Sensor 0 warns at -10 and 40 and fails at -20 and 60; sensor 1 warns at 5 and 30.
inline std::string ProbeSettings(const std::string& serialNumber, const std::string& tip = "*") {
  // In the temperature parameters each column is a sensor, and the first four rows are lower and
  // upper warning, then lower and upper failure. The second column thus lets sensor 1 fail at 0
  // and 60.
  return Tag("Probe",
             Tag("Identity", serialNumber) + Tag("Tip", tip) + Tag("BeeperVolume", "1") +
                 Tag("LongButtonPressDelay", "2") + Tag("ThreeColouredLedHoldTime", "3") +
                 Tag("ErrorRefreshPeriod", "4") + Tag("TemperatureChangeThreshold", "5") +
                 Tag("TemperatureMonitoring", Tag("Parameters", "[-10,5; 40,30; -20,0; 60,60; 0,0; 0,0; 9,9]") +
                                                  Tag("AlarmRefreshPeriod", "0")) +
                 Tag("TimeToAskLifetickFromTarn_ms", "6000") + Tag("LifetickTimeout_ms", "7000"));
}
// All seven values differ, so two settings that were exchanged would show.
inline const std::string settingsInWords =
    "settings: volume 1, long press 2, colour held 3, error refresh 4, temperature step 5, lifetick 6000, time-out "
    "7000";

inline std::string AnalogChannel(const std::string& number, const std::string& offset = "[0;0;0;0;0;0]",
                                 const std::string& scale = "[1;1;1;1;1;1]") {
  return Tag("Channel", Tag("Number", number) + Tag("RotationConvention", "roll-pitch-yaw") + Tag("Offset", offset) +
                            Tag("Scale", scale));
}

// Brings an input device of its own, so the content adds just what a test is about.
inline std::string Document(const std::string& content) {
  return Tag("Initialisation", Tag("Input", Device("Input", "camera", "Simulated input device")) + content,
             std::string("xmlns=\"") + initialisationNamespace + "\"");
}

// Of probe WPX-1: button 1 starts the measurement, button 2 is answered with a beep, button 3 says a text that is none
// and then lights up.
inline std::string ProbeDocument(const std::string& probes = ProbeSettings("WPX-1")) {
  // Completes the message with the serial number: "2,SHORTPRESSED" becomes "WPX-1,2,SHORTPRESSED".
  const auto on = [](const std::string& message, const std::string& actions) {
    return Tag("MessageEvent", "<Source ref=\"probe\"/>" + Tag("Message", "WPX-1," + message) + actions);
  };
  const auto say = [](const std::string& channel, const std::string& text) {
    return Tag("FeedbackAction", "<Channel ref=\"" + channel + "\"/>" + Tag("Message", text));
  };
  const auto input = [](const std::string& command) { return Tag("InputAction", Tag("Message", command)); };
  const std::string channels =
      R"(<FeedbackChannel id="colour" device="probe" nr="0"/><FeedbackChannel id="beeper" device="probe" nr="2"/>)";
  return Document("<Output/>" + Tag("Control", Device("Control", "probe", "Probe control driver")) +
                  Tag("Feedback", Device("Feedback", "probe", "Probe feedback driver", probes)) +
                  Tag("EventMapping", Tag("FeedbackChannelGroup", channels) +
                                          on("1,LONGPRESSED", input("Arm") + input("Start")) +
                                          on("2,SHORTPRESSED", say("beeper", "BEEP,100,3,100")) +
                                          on("3,SHORTRELEASED", say("beeper", "WHISTLE") + say("colour", "RED"))));
}
// What "BEEP,100,3,100" for button 2 comes to.
inline const std::string beepInWords = "beeper for 100, tone 3 for 100";

// The same, for a client who wants to hear how its commands end.
inline std::string WithClient(const std::string& document) {
  // "</Control>" does not match "</ControlDevice>", so the first find is the end of the whole
  // section, and the client becomes its last device.
  const std::string client = Device("Control", "client", "Tarn control driver");
  return Replaced(document, "</Control>", client + "</Control>");
}
