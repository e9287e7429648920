#pragma once

#include <array>
#include <optional>
#include <vector>

#include "services/wand/line/Transport.h"
#include "services/wand/models/Alarms.h"
#include "services/wand/models/Beeper.h"
#include "services/wand/models/Buttons.h"
#include "services/wand/models/FeedbackLed.h"
#include "services/wand/models/Temperatures.h"
#include "services/wand/models/ThreeColouredLed.h"
#include "services/wand/models/Tip.h"

// What ZConnectionToProbe calls to report what happens to the probe.
class ZConnectionToTarnLink : public ZConnectionToProbeLink {
 public:
  virtual int OnError() = 0;  // reports what the error tree holds
  virtual int OnProbeAlarm(const std::string& document) = 0;
  virtual int OnProbeConnected(const ZSystemInfoProbe& identity) = 0;
  virtual int OnProbeDisconnected() = 0;

 protected:
  ~ZConnectionToTarnLink() = default;
};

// The one probe of this service: looks for it until it answers, then keeps its buttons, lights, beeper, tip and sensors
// going. Commands are ignored while it is not there.
class ZConnectionToProbe final : private ZConnectionToProbeLink {
 public:
  ZConnectionToProbe(ZProbeMetaCommunicator& transport, ZConnectionToTarnLink& link)
      : m_transport(transport), m_link(link) {}

  int Go();  // in each tick; fails only when a failure could not be reported to the server
  bool IsConnected() const { return m_probe.has_value(); }

  int ActivateThreeColouredFeedbackLed(bool on);
  int SetThreeColouredFeedbackLed(ProbeColour colour);
  int SetFeedbackLed(ProbeLed which, const ProbeBlinking& blinking);
  int SetBeeper(const ProbeTune& tune);
  int SetSettings(const ProbeServiceSettings& settings);
  int SetAutoTipDetection(bool on);
  void RepeatAlarms();                                     // those that last, to a new server
  int GetTemperatures(std::vector<double>& temperatures);  // left as they are while there is no probe

 private:
  enum Led { AcquisitionLed, ExteriorButtonLed, leds };

  // Made anew for each connection.
  struct Probe {
    Probe(ZConnectionToProbeLink& link, ZProbeCommunicator& itsCommands, int firstTip)
        : commands(itsCommands),
          temperatures(link, commands),
          buttons(link, commands),
          beeper(commands),
          colours(commands),
          tip(link, commands, firstTip) {}

    ZProbeCommunicator& commands;
    ZProbeTemperatures temperatures;
    ZProbeButtons buttons;
    ZProbeBeeper beeper;
    std::array<ZProbeFeedbackLed, leds> lights;
    ZProbeThreeColouredFeedbackLed colours;
    ZProbeTip tip;
    ZProbeAlarms alarms;
  };

  int OnButtonEvent(ProbeButtonEvent event, int button) override;
  int OnNewTipNumber(int tip) override;
  int OnTemperatureEvent(int temperature, int sensor) override;

  int Search();
  int Connect();
  int Disconnect();
  int Serve();
  int StepModels();
  int StepLed(Led led);
  int ForwardPendingProbeAlarms();
  bool TakesCommands(int point) const;
  int AfterCommand(int failed, int stateCode, int code);

  ZProbeMetaCommunicator& m_transport;
  ZConnectionToTarnLink& m_link;
  ZStopwatch m_sinceAttempt;
  std::optional<Probe> m_probe;
  std::array<bool, leds> m_isLit{};
};
