#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "services/wand/line/ProbeProtocol.h"

class ZProbeMetaCommunicator;

using ProbeVersion = std::pair<int, int>;          // of its firmware
enum class LedColour { Orange, Red, Green, Off };  // the first two are numbered as in ProbeColour

// What one probe can be told and asked; each is one exchange on its line. An alarm in the answer is no failure: it is
// kept here until it has been reported to the server.
class ZProbeCommunicator {
 public:
  static constexpr double noReading = 10000;

  ZProbeCommunicator(ZProbeMetaCommunicator& transport, bool isWand, ProbeVersion version, std::string serialText)
      : m_transport(transport), m_isWand(isWand), m_version(std::move(version)), m_serialText(std::move(serialText)) {}

  int GetNumberOfTemperatureSensors() const { return m_isWand ? 4 : 1; }
  int GetNumberOfButtons() const { return m_isWand ? 5 : 2; }

  int GetProbeTipNumber(int& tip);
  // These two give no value when the answer holds none: callers then go on as if nothing had changed.
  int GetButtonStates(std::optional<std::uint8_t>& pressed);  // a bit for each button
  int GetTemperature(int sensor, std::optional<double>& temperature);

  int ActivateAcquisitionLed(bool on);
  int ActivateExteriorButtonLed(bool on);
  int SetThreeColouredFeedbackLed(LedColour colour);

  int ActivateBeeper(bool on);
  int SetBeeperFrequency(std::int32_t hertz);
  int SetBeeperVolume(std::int32_t level);   // 0 to 2; any other is ignored
  int SendBeep(int count, int duration_ms);  // which the probe plays by itself

  const std::set<std::string>& GetPendingProbeAlarms() const { return m_pendingAlarms; }  // documents
  void ClearPendingProbeAlarms() { m_pendingAlarms.clear(); }
  int ResetError();
  bool IsWirelessNotResponding() const { return m_isWirelessNotResponding; }  // by the last answer

 private:
  using Request = std::initializer_list<std::uint8_t>;

  int Ask(int point, Request request, std::size_t replyLength, probe_line::Reply& reply, int code);
  int Tell(int point, Request request, int code);
  int HandleProbeAlarm(std::uint8_t status);
  int GetBrokenLed(std::vector<std::string>& leds);
  int GetLedStatus(std::vector<std::string>& leds, bool& isAlarm);

  ZProbeMetaCommunicator& m_transport;
  const bool m_isWand;  // else a Tessel probe
  const ProbeVersion m_version;
  const std::string m_serialText;
  std::set<std::string> m_pendingAlarms;
  bool m_isWirelessNotResponding = false;
  std::optional<int> m_lastTip;
};
