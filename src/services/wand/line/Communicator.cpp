/*
 * Turns what one probe can be told or asked into exchanges on the transport. Requests go through
 * Ask, directly or by Tell, except ResetError and the two LED queries, which use the transport
 * themselves. Ask hands the status of the answer to HandleProbeAlarm, which notes whether the
 * wireless kit is silent and stores alarms for later. A method returns 0 on success, and a failed
 * exchange adds the method's own error code.
 */
#include "services/wand/line/Communicator.h"

#include <algorithm>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "probe/wire/Messages.h"
#include "services/wand/line/CommunicatorErrors.h"
#include "services/wand/line/Transport.h"
#include "services/wand/line/TransportErrors.h"

namespace {

using namespace probe_line;

constexpr const auto& error = commandError;

constexpr int traceId = 451;
enum Trace {
  ReadingTip = 1,
  SwitchingAcquisitionLed,
  SwitchingButtonLed,
  Beeping,
  SwitchingBeeper,
  SettingFrequency,
  SettingVolume,
  ReadingButtons,
  ReadingTemperature,
  SettingColour,
  ReadingBrokenLed,
  ReadingLedStatus,
  Resetting
};
constexpr TraceNames names[] = {{traceId,
                                 "ZProbeCommunicator",
                                 {{ReadingTip, "GetProbeTipNumber()"},
                                  {SwitchingAcquisitionLed, "ActivateAcquisitionLed()"},
                                  {SwitchingButtonLed, "ActivateExteriorButtonLed()"},
                                  {Beeping, "SendBeep()"},
                                  {SwitchingBeeper, "ActivateBeeper()"},
                                  {SettingFrequency, "SetBeeperFrequency()"},
                                  {SettingVolume, "SetBeeperVolume()"},
                                  {ReadingButtons, "GetButtonStates()"},
                                  {ReadingTemperature, "GetTemperature()"},
                                  {SettingColour, "SetThreeColouredFeedbackLed()"},
                                  {ReadingBrokenLed, "GetBrokenLed()"},
                                  {ReadingLedStatus, "GetLedStatus()"},
                                  {Resetting, "ResetError()"}}},
                                {453, "ZProbeCommunicatorLink"}};

const char* ConditionOf(std::uint8_t status) {
  switch (status) {
    case LedCurrentLow: return "led current low";
    case 0x20: return "V-in low";
    case 0x40: return "wrong mode";
    case 0x82: return "RX buffer overflow";
    case 0x83: return "TX buffer overflow";
    case 0x84: return "I2C";
    case 0x86: return "current diff";
    case 0x87: return "current too low";
    case 0x88: return "current too high";
    case 0xBF: return "not implemented";
    case WirelessNotResponding: return "Wireless not responding";
    default: return "unknown";
  }
}

// Keeps the low eight bits only, so a parameter has to lie between 0 and 255 to arrive unchanged.
constexpr std::uint8_t Byte(int number) { return static_cast<std::uint8_t>(number); }

}  // namespace

extern const Catalogue communicatorCatalogue{commandError, names};

// The status is looked at only after a successful exchange. An alarm in it does not make the call
// fail; failing to describe the alarm does.
int ZProbeCommunicator::Ask(int point, Request request, std::size_t replyLength, Reply& reply, int code) {
  LogTrace(traceId, point, this);
  const bool failed = m_transport.SendAndReceive(request, replyLength, reply) || HandleProbeAlarm(reply.status);
  return failed ? Push(code, this) : 0;
}

int ZProbeCommunicator::Tell(int point, Request request, int code) {
  Reply reply;
  return Ask(point, request, 0, reply, code);
}

int ZProbeCommunicator::GetProbeTipNumber(int& tip) {
  Reply reply;
  if (const int failed = Ask(ReadingTip, {Tip}, 1, reply, error.readingTip)) return failed;
  // Ask has just set the flag from this very answer. A silent wireless kit is tolerated while a
  // real tip is remembered, which is then reported again.
  if (m_isWirelessNotResponding && m_lastTip.value_or(noTip) == noTip) return Raise(error.noWireless, this);
  if (!reply.HasData() && !m_lastTip) return Raise(transportError.serial.noReply, this);
  // The tip is the reading divided by ten: 57 gives tip 5, and 115 gives 11, the Tessel tip.
  // Without data the last tip stands in, which the checks above have made sure exists.
  int found = reply.HasData() ? reply.data[0] / 10 : *m_lastTip;
  const bool isOnWandPort = m_transport.GetProbePort() == WandPort;
  // Readings below 10 mean no tip. A wand on its own port cannot carry the Tessel tip, so 11
  // becomes 12 there.
  if (found == 0 || (found == tesselTip && m_isWand && isOnWandPort)) found = noTip;
  // On another port a wand is accepted only with the Tessel tip. The remembered tip stays as it
  // was when this fails.
  if (m_isWand && !isOnWandPort && found != tesselTip) return Raise(error.wandOnTesselPort, this);
  m_lastTip = tip = found;
  return 0;
}

int ZProbeCommunicator::GetButtonStates(std::optional<std::uint8_t>& pressed) {
  pressed.reset();
  Reply reply;
  if (const int failed = Ask(ReadingButtons, {Buttons}, 1, reply, error.readingButtons)) return failed;
  if (reply.HasData()) pressed = reply.data[0];
  return 0;
}

int ZProbeCommunicator::GetTemperature(int sensor, std::optional<double>& temperature) {
  temperature.reset();
  Reply reply;
  const int failed = Ask(ReadingTemperature, {Byte(FirstTemperature + sensor)}, 2, reply, error.readingTemperature);
  if (failed) return failed;
  const std::uint8_t whole = reply.data[0], fraction = reply.data[1];
  // The pair 0x80 0x80 marks a sensor without a reading and becomes noReading. Otherwise the first
  // byte is signed and the second counts 256ths: 0x19 0x80 is 25.5, and 0xFF 0x80 is -0.5.
  const bool isReading = !(whole == 0x80 && fraction == 0x80);
  if (reply.HasData()) temperature = isReading ? static_cast<std::int8_t>(whole) + fraction / 256.0 : noReading;
  return 0;
}

int ZProbeCommunicator::ActivateAcquisitionLed(bool on) {
  return Tell(SwitchingAcquisitionLed, {on ? AcquisitionLedOn : AcquisitionLedOff}, error.switchingAcquisitionLed);
}

int ZProbeCommunicator::ActivateExteriorButtonLed(bool on) {
  return Tell(SwitchingButtonLed, {on ? ButtonLedOn : ButtonLedOff}, error.switchingButtonLed);
}

int ZProbeCommunicator::SetThreeColouredFeedbackLed(LedColour colour) {
  // Indexed by LedColour, so the order must follow that enum.
  constexpr Command commands[] = {Orange, Red, Green, ColoursOff};
  return Tell(SettingColour, {commands[static_cast<int>(colour)]}, error.settingColour);
}

int ZProbeCommunicator::ActivateBeeper(bool on) {
  return Tell(SwitchingBeeper, {on ? BeeperOn : BeeperOff}, error.switchingBeeper);
}

int ZProbeCommunicator::SetBeeperFrequency(std::int32_t hertz) {
  constexpr int wandClock = 21685;
  // A wand takes a clock divider less one: 1000 Hz gives 21685 / 1000 - 1 = 20. A Tessel probe
  // takes tens of hertz, here 100. Zero is sent as 0 to both. The result fits a byte from 85 to
  // 21685 Hz for a wand and up to 2559 Hz for a Tessel probe.
  const int divider = !m_isWand ? hertz / 10 : hertz != 0 ? wandClock / hertz - 1 : 0;
  return Tell(SettingFrequency, {BeeperFrequency, Byte(divider)}, error.settingFrequency);
}

int ZProbeCommunicator::SetBeeperVolume(std::int32_t level) {
  // The level is part of the command, 0x2B to 0x2D. The check matters because level 3 would be
  // sent as 0x2E, which is Beep.
  return level < 0 || level > 2 ? 0 : Tell(SettingVolume, {Byte(LowestVolume + level)}, error.settingVolume);
}

int ZProbeCommunicator::SendBeep(int count, int duration_ms) {
  // Tenths of a second go in the high four bits and the count in the low four: 3 beeps of 200 ms
  // make 0x23. So the count may be at most 15 and the duration must stay below 1600 ms.
  return Tell(Beeping, {Beep, Byte(duration_ms / 100 << 4 | count)}, error.beeping);
}

int ZProbeCommunicator::ResetError() {
  LogTrace(traceId, Resetting, this);
  Reply reply;
  // Goes past Ask, so the status of this answer neither stores an alarm nor changes the wireless
  // flag.
  return m_transport.SendAndReceive(Request{probe_line::ResetError}, 0, reply) ? Push(error.resetting, this) : 0;
}

int ZProbeCommunicator::HandleProbeAlarm(std::uint8_t status) {
  m_isWirelessNotResponding = status == WirelessNotResponding;
  bool isAlarm = status != NoAlarm;
  std::vector<std::string> brokenLeds;
  // Only a Tessel probe can withdraw the alarm here, by reporting that no LED is broken.
  if (status == LedCurrentLow && (m_isWand ? GetBrokenLed(brokenLeds) : GetLedStatus(brokenLeds, isAlarm))) {
    return Push(error.describingAlarm, this);
  }
  if (!isAlarm) return 0;

  // The set holds the finished documents, so an alarm that comes with every answer is kept once
  // until it is cleared.
  m_pendingAlarms.insert(
      ZMessageProbeProcess2ApplicationPC_probeAlarm({m_serialText, ConditionOf(status), brokenLeds}).text);
  return 0;
}

int ZProbeCommunicator::GetBrokenLed(std::vector<std::string>& leds) {
  // Versions compare by major number first, then minor: 1.50 is older than 2.9, and 2.10 is newer.
  if (m_version < ProbeVersion{2, 9}) {
    leds = {"NA"};
    return 0;
  }
  LogTrace(traceId, ReadingBrokenLed, this);
  Reply reply;
  if (m_transport.SendAndReceive(Request{BrokenLed}, 1, reply)) return Push(error.readingBrokenLed, this);
  // The probe counts from the other end: 3 becomes LED 7, and both 0 and 1 become LED 9.
  leds = {reply.HasData() ? std::to_string(10 - std::max<int>(reply.data[0], 1)) : "NA"};
  return 0;
}

// A Tessel probe has 20 LEDs. When the last one is broken there is an alarm, but its number is not listed.
int ZProbeCommunicator::GetLedStatus(std::vector<std::string>& leds, bool& isAlarm) {
  // For older firmware the alarm stands, with no LEDs listed. The same holds below when the answer
  // has no data.
  if (m_version < ProbeVersion{1, 43}) return 0;
  LogTrace(traceId, ReadingLedStatus, this);
  Reply reply;
  if (m_transport.SendAndReceive(Request{LedStatus}, 3, reply)) return Push(error.readingLedStatus, this);
  if (!reply.HasData()) return 0;
  // The first byte is the highest, and bit 0 belongs to LED 1: the bytes 0, 0, 5 mean that LEDs 1
  // and 3 are broken. The upper four of the 24 bits are dropped.
  const int broken = (reply.data[0] << 16 | reply.data[1] << 8 | reply.data[2]) & 0xFFFFF;
  isAlarm = broken != 0;
  for (int led = 0; led < 19; ++led) {
    if (broken >> led & 1) leds.push_back(std::to_string(led + 1));
  }
  return 0;
}
