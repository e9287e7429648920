#pragma once

#include <string>
#include <vector>

#include "net/BasicMessages.h"
#include "probe/wire/Commands.h"

class ZSystemInfoProbe;

// What the server (ApplicationPC) and the service of a probe (ProbeProcess) say to each other over TCP.

constexpr std::uint16_t probeServerPort = 50012;
constexpr std::uint16_t probeProtocolVersion = 1;

#define PROBE_MESSAGE(name, id, ...) struct name : Message<name, id, #name __VA_OPT__(, ) __VA_ARGS__>
#define TO_SERVER(name, ...) PROBE_MESSAGE(ZMessageProbeProcess2ApplicationPC_##name, __VA_ARGS__)
#define TO_SERVICE(name, ...) PROBE_MESSAGE(ZMessageApplicationPC2ProbeProcess_##name, __VA_ARGS__)

// Who the service is, and whether the server takes it.

TO_SERVER(requestConnection, 455, ZMessageString) {
  struct Content {
    std::string serialNumber;
    std::uint16_t protocolVersion = 0;
  };
  using Message::Message;
  ZMessageProbeProcess2ApplicationPC_requestConnection(std::uint16_t protocolVersion, const std::string& serialNumber);
  Content GetContent() const;
};

TO_SERVICE(replyToRequestConnection, 454, ZMessageString) {
  struct Content {
    bool protocolOk = false, serialNumberOk = false;
  };
  using Message::Message;
  ZMessageApplicationPC2ProbeProcess_replyToRequestConnection(Content content, std::uint16_t inReplyTo);
  Content GetContent() const;
};

// What happens to the probe.

TO_SERVER(probeConnected, 435, ZMessageString) {
  using Message::Message;
  ZMessageProbeProcess2ApplicationPC_probeConnected(const ZSystemInfoProbe& info, std::uint16_t protocolVersion);
  ZSystemInfoProbe GetInfo() const;  // what the text lacks keeps its default
};

TO_SERVER(probeDisconnected, 434, ZMessageEmpty) { using Message::Message; };
TO_SERVER(newTipNumber, 433, ZMessageUnsignedShort) { using Message::Message; };
TO_SERVER(error, 429, ZMessageString) { using Message::Message; };  // the service's error tree

TO_SERVER(probeAlarm, 430, ZMessageString) {
  struct Content {
    std::string probeSerialNumber, condition;
    std::vector<std::string> brokenLeds{};  // their numbers from 1, or how many they are, or "NA"
  };
  using Message::Message;
  explicit ZMessageProbeProcess2ApplicationPC_probeAlarm(const Content& content);
  Content GetContent() const;
};

TO_SERVER(temperatureEvent, 431) {
  explicit ZMessageProbeProcess2ApplicationPC_temperatureEvent(std::uint16_t index = 0, std::int16_t reading = 0)
      : sensor(index), value(reading) {}
  std::uint16_t sensor;
  std::int16_t value;  // a workshop can be colder than 0 degrees
  static void Body(auto& m, auto& io) { io(m.sensor, m.value); }
};

TO_SERVER(buttonEvent, 432) {
  explicit ZMessageProbeProcess2ApplicationPC_buttonEvent(std::uint16_t index = 0, ProbeButtonEvent what = {})
      : button(index), event(what) {}
  std::uint16_t button;
  ProbeButtonEvent event;
  static void Body(auto& m, auto& io) { io(m.button, m.event); }
};

// What the probe is told.

TO_SERVICE(activateThreeColouredFeedbackLed, 436, ZMessageUnsignedShort) { using Message::Message; };  // 0 is off

TO_SERVICE(setThreeColouredFeedbackLed, 437) {
  explicit ZMessageApplicationPC2ProbeProcess_setThreeColouredFeedbackLed(ProbeColour wanted = ProbeColour::Orange)
      : colour(wanted == ProbeColour::Red ? wanted : ProbeColour::Orange) {}
  ProbeColour colour;
  bool IsRed() const { return colour == ProbeColour::Red; }
  static void Body(auto& m, auto& io) { io(m.colour); }
};

TO_SERVICE(setFeedbackLed, 438) {
  explicit ZMessageApplicationPC2ProbeProcess_setFeedbackLed(ProbeLed which = {}, ProbeBlinking how = {})
      : led(which), blinking(how) {}
  ProbeLed led;
  ProbeBlinking blinking;
  static void Body(auto& m, auto& io) { io(m.led, m.blinking); }
};

TO_SERVICE(setBeeper, 439) {
  explicit ZMessageApplicationPC2ProbeProcess_setBeeper(ProbeTune wanted = {}) : tune(std::move(wanted)) {}
  ProbeTune tune;
  static void Body(auto& m, auto& io) { io(m.tune); }
};

TO_SERVICE(setSettings, 440) {
  explicit ZMessageApplicationPC2ProbeProcess_setSettings(const ProbeServiceSettings& wanted = {}) : settings(wanted) {}
  ProbeServiceSettings settings;
  static void Body(auto& m, auto& io) { io(m.settings); }
};

TO_SERVICE(dumpLog, 442, ZMessageString) { using Message::Message; };

// Each side asks the other when it has heard nothing for a while. The answer is not marked as a reply.

TO_SERVICE(getLifetick, 447, ZMessageEmpty) { using Message::Message; };
TO_SERVER(lifetick, 448, ZMessageEmpty) { using Message::Message; };
TO_SERVER(getLifetick, 449, ZMessageEmpty) { using Message::Message; };
TO_SERVICE(lifetick, 450, ZMessageEmpty) { using Message::Message; };

#undef PROBE_MESSAGE
#undef TO_SERVER
#undef TO_SERVICE
