#include "services/wand/ConnectionToProbe.h"

#include <algorithm>
#include <utility>

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "services/wand/line/CommunicatorErrors.h"
#include "services/wand/line/TimingBoardErrors.h"
#include "services/wand/line/TransportErrors.h"

namespace {

constexpr struct {
  ErrorRow reportingTip{40002, Cascade,
                        "ZConnectionToProbe::OnNewTipNumber(): Error\n\t (ZCONNECTIONTOPROBE_ONNEWTIPNUMBER)"};
  ErrorRow reportingButton{40003, Cascade,
                           "ZConnectionToProbe::OnButtonEvent(): Error\n\t (ZCONNECTIONTOPROBE_ONBUTTONEVENT)"};
  ErrorRow reportingTemperature{
      40004, Cascade, "ZConnectionToProbe::OnTemperatureEvent(): Error\n\t (ZCONNECTIONTOPROBE_ONTEMPERATUREEVENT)"};
  ErrorRow settingLed{40006, Cascade,
                      "ZConnectionToProbe::SetFeedbackLed(): Error\n\t (ZCONNECTIONTOPROBE_SETFEEDBACKLED)"};
  ErrorRow settingColour{
      40007, Cascade,
      "ZConnectionToProbe::SetThreeColouredFeedbackLed(): Error\n\t (ZCONNECTIONTOPROBE_SETTHREECOLOUREDFEEDBACKLED)"};
  ErrorRow settingBeeper{40008, Cascade, "ZConnectionToProbe::SetBeeper(): Error\n\t (ZCONNECTIONTOPROBE_SETBEEPER)"};
  ErrorRow applyingSettings{40009, Cascade,
                            "ZConnectionToProbe::SetSettings(): Error\n\t (ZCONNECTIONTOPROBE_SETSETTINGS)"};
  ErrorRow readingTemperatures{40012, Cascade,
                               "ZConnectionToProbe::GetTemperatures(): Error\n\t (ZCONNECTIONTOPROBE_GETTEMPERATURES)"};
  ErrorRow activatingColours{40013, Cascade,
                             "ZConnectionToProbe::ActivateThreeColouredFeedbackLed(): Error\n\t "
                             "(ZCONNECTIONTOPROBE_ACTIVATETHREECOLOUREDFEEDBACKLED)"};
  ErrorRow changingState{40014, Cascade,
                         "ZConnectionToProbe::ChangeState(): Error\n\t (ZCONNECTIONTOPROBE_CHANGESTATE)"};
  ErrorRow reportingLoss{
      40018, Cascade, "ZConnectionToProbe::OnProbeDisconnected(): Error\n\t (ZCONNECTIONTOPROBE_ONPROBEDISCONNECTED)"};
  ErrorRow reportingProbe{40019, Cascade,
                          "ZConnectionToProbe::OnProbeConnected(): Error\n\t (ZCONNECTIONTOPROBE_ONPROBECONNECTED)"};
  ErrorRow going{40022, Cascade, "ZConnectionToProbe::ConfigStroberPort(): Error\n\t (ZCONNECTIONTOPROBE_GO)"};
  ErrorRow forwardingAlarms{
      40023, Cascade,
      "ZConnectionToProbe::ForwardPendingProbeAlarms(): Error\n\t (ZCONNECTIONTOPROBE_FORWARDPENDINGPROBEALARMS)"};
  struct {
    ErrorRow settingColour{40301, Cascade,
                           "ZConnectionToProbeStateConnected::SetThreeColouredFeedbackLed(): Error \n \t "
                           "(ZCONNECTIONTOPROBESTATECONNECTED_SETTHREECOLOUREDFEEDBACKLED)"};
    ErrorRow settingBeeper{
        40302, Cascade,
        "ZConnectionToProbeStateConnected::SetBeeper(): Error \n \t (ZCONNECTIONTOPROBESTATECONNECTED_SETBEEPER)"};
    ErrorRow readingTemperatures{40303, Cascade,
                                 "ZConnectionToProbeStateConnected::GetTemperatures(): Error \n \t "
                                 "(ZCONNECTIONTOPROBESTATECONNECTED_GETTEMPERATURES)"};
    ErrorRow activatingColours{40304, Cascade,
                               "ZConnectionToProbeStateConnected::ActivateThreeColouredFeedbackLed(): Error \n \t "
                               "(ZCONNECTIONTOPROBESTATECONNECTED_ACTIVATETHREECOLOUREDFEEDBACKLED)"};
    ErrorRow going{40305, Cascade,
                   "ZConnectionToProbeStateConnected::Go(): Error \n \t (ZCONNECTIONTOPROBESTATECONNECTED_GO)"};
    ErrorRow leaving{40306, Cascade,
                     "ZConnectionToProbeStateConnected::TransitionTo(ZConnectionToProbeStateConnecting): Error \n \t "
                     "(ZCONNECTIONTOPROBESTATECONNECTED_TRANSITIONTOCONNECTING)"};
    ErrorRow settingVolume{40307, Cascade,
                           "ZConnectionToProbeStateConnected::SetBeeperVolume(): Error \n \t "
                           "(ZCONNECTIONTOPROBESTATECONNECTED_SETBEEPERVOLUME)"};
    ErrorRow settingPressDelay{40308, Cascade,
                               "ZConnectionToProbeStateConnected::SetButtonPressDelay(): Error \n\t "
                               "(ZCONNECTIONTOPROBESTATECONNECTED_SETBUTTONPRESSDELAY)"};
    ErrorRow settingHoldTime{40309, Cascade,
                             "ZConnectionToProbeStateConnected::SetThreeColouredLedHoldTime(): Error \n\t "
                             "(ZCONNECTIONTOPROBESTATECONNECTED_SETTHREECOLOUREDLEDHOLDTIME)"};
    ErrorRow settingThreshold{40310, Cascade,
                              "ZConnectionToProbeSTateConnected::SetTemperatureChangeThreshold(): Error \n\t "
                              "(ZCONNECTIONTOPROBESTATECONNECTED_SETTEMPERATURECHANGETHRESHOLD)"};
  } connected;
  struct {
    ErrorRow going{40400, Cascade,
                   "ZConnectionToProbeStateConnecting::Go(): Error \n \t (ZCONNECTIONTOPROBESTATECONNECTING_GO)"};
    ErrorRow identifying{40401, Cascade,
                         "ZConnectionToProbeStateConnecting::TransitionTo(ZConnectionToProbeStateConnected): Error \n "
                         "\t (ZCONNECTIONTOPROBESTATECONNECTING_TRANSITIONTOCONNECTED)"};
    ErrorRow failing{40402, Cascade,
                     "ZConnectionToProbeStateConnecting::TransitionTo(ZConnectionToProbeStateError): Error \n \t "
                     "(ZCONNECTIONTOPROBESTATECONNECTING_TRANSITIONTOERROR)"};
    ErrorRow unknownSerialNumber{
        40403, Root,
        "ZConnectionToProbeStateConnecting::TransitionTo(ZConnectionToProbeStateConnected): Error \n\t The probe has a "
        "serial number that does not correspond to a wand/tesselprobe "
        "(ZCONNECTIONTOPROBESTATECONNECTING_TRANSITIONTOCONNECTED_ILLEGALPROBESERIAL)"};
  } connecting;
} error;

constexpr int traceId = 400;
enum Trace {
  ReportingTip = 1,
  ForwardingAlarms,
  ReportingLoss,
  ReportingProbe,
  SettingTipDetection,
  SettingLed,
  SettingColour,
  SettingBeeper,
  ActivatingColours,
  ApplyingSettings,
  ReadingTemperatures,
  ReportingButton,
  ReportingTemperature,
  ClearingModels
};
enum State { Connecting, Connected };
constexpr TraceNames names[] = {
    {traceId,
     "ZConnectionToProbe",
     {{ReportingTip, "OnNewTipNumber()"},
      {ForwardingAlarms, "ForwardPendingProbeAlarms()"},
      {ReportingLoss, "OnProbeDisconnected()"},
      {ReportingProbe, "OnProbeConnected()"},
      {SettingTipDetection, "SetAutoTipDetection()"},
      {SettingLed, "SetFeedbackLed()"},
      {SettingColour, "SetThreeColouredFeedbackLed()"},
      {SettingBeeper, "SetBeeper()"},
      {ActivatingColours, "ActivateThreeColouredFeedbackLed()"},
      {ApplyingSettings, "SetSettings()"},
      {ReadingTemperatures, "GetTemperatures()"},
      {ReportingButton, "OnButtonEvent()"},
      {ReportingTemperature, "OnTemperatureEvent()"},
      {ClearingModels, "ClearStateMachines()"}},
     {{Connecting, "ZConnectionToProbeStateConnecting"}, {Connected, "ZConnectionToProbeStateConnected"}}},
    {402, "ZConnectionToProbeState"},
    {403, "ZConnectionToProbeStateConnected"},
    {404, "ZConnectionToProbeStateConnecting"}};

constexpr std::int64_t attemptPeriod_ms = 1000;

bool IsRootAmong(std::initializer_list<int> codes) {
  return std::ranges::find(codes, GetErrorHandler().GetRootError()) != codes.end();
}

bool IsProbeLost() {
  const auto& serial = transportError.serial;
  return IsRootAmong({timingBoardError.line.sendTimedOut, timingBoardError.lineLost, timingBoardError.nothingReceived,
                      commandError.wandOnTesselPort, serial.cannotOpen, serial.noHandle, serial.closedToReceive,
                      serial.closedToSend, serial.cannotWrite, serial.noReply});
}

}  // namespace

extern const Catalogue connectionToProbeCatalogue{error, names};

int ZConnectionToProbe::Go() {
  if (!(m_probe ? Serve() : Search())) return 0;
  return Disconnect() || m_link.OnError() ? Push(error.going, this) : 0;
}

int ZConnectionToProbe::Search() {
  if (!m_transport.IsProbeConnectionOk()) {
    if (const int failed = m_transport.ConfigureProbePort()) Dismiss(failed, this);
    return 0;
  }
  if (m_sinceAttempt.GetElapsedMilliseconds() <= attemptPeriod_ms) return 0;
  m_sinceAttempt.Start();
  if (!Connect()) return 0;
  Push(error.connecting.identifying, this);
  const int failed = Push(error.changingState, this);
  if (!IsProbeLost() && !IsRootAmong({transportError.noWirelessForVersion, transportError.noWirelessForSerialNumber})) {
    return Push(error.connecting.going, this);
  }
  Dismiss(failed, this);
  return 0;
}

int ZConnectionToProbe::Connect() {
  ZSystemInfoProbe identity;
  ZProbeCommunicator* commands = nullptr;
  if (const int failed = m_transport.ConnectToProbe()) return failed;
  if (const int failed = m_transport.SetSystemInfoProbe(identity, commands)) return failed;
  LogTrace(traceId, ReportingProbe, this);
  if (m_link.OnProbeConnected(identity)) return Push(error.reportingProbe, this);
  m_probe.emplace(static_cast<ZConnectionToProbeLink&>(*this), *commands, identity.tipNumber);
  m_probe->lights[ExteriorButtonLed].Set(1200, 400, 150);  // three flashes: it has been found
  LogStateChange(traceId, Connected, this);
  return 0;
}

// The probe counts as gone even when that cannot be reported to the server.
int ZConnectionToProbe::Disconnect() {
  if (!m_probe) return 0;
  LogTrace(traceId, ClearingModels, this);
  m_probe.reset();
  LogStateChange(traceId, Connecting, this);
  LogTrace(traceId, ReportingLoss, this);
  if (!m_link.OnProbeDisconnected()) return 0;
  Push(error.reportingLoss, this);
  Push(error.connected.leaving, this);
  return Push(error.changingState, this);
}

int ZConnectionToProbe::Serve() {
  if (const int failed = StepModels()) {
    const bool isLost = IsProbeLost();
    if (!isLost && !IsRootAmong({commandError.noWireless})) return Push(error.connected.going, this);
    Dismiss(failed, this);
    if (isLost) return Disconnect() ? Push(error.connected.going, this) : 0;
  }
  return ForwardPendingProbeAlarms() ? Push(error.connected.going, this) : 0;
}

// While the wireless kit cannot reach the probe, only the buttons are asked for: the answer tells when the kit can
// reach the probe again.
int ZConnectionToProbe::StepModels() {
  Probe& probe = *m_probe;
  int failed = probe.buttons.Go();
  if (probe.commands.IsWirelessNotResponding()) return failed;
  if (!failed) failed = probe.colours.Go();
  if (!failed) failed = probe.tip.Go();
  if (!failed) failed = probe.beeper.Go();
  if (!failed) failed = probe.temperatures.Go();
  for (const Led led : {AcquisitionLed, ExteriorButtonLed}) {
    if (const int notSwitched = StepLed(led)) failed = notSwitched;
  }
  return failed;
}

int ZConnectionToProbe::StepLed(Led led) {
  const bool isLit = m_probe->lights[led].Go() == ZProbeFeedbackLed::ActiveOn;
  if (std::exchange(m_isLit[led], isLit) == isLit) return 0;
  ZProbeCommunicator& commands = m_probe->commands;
  return led == AcquisitionLed ? commands.ActivateAcquisitionLed(isLit) : commands.ActivateExteriorButtonLed(isLit);
}

int ZConnectionToProbe::ForwardPendingProbeAlarms() {
  ZProbeCommunicator& commands = m_probe->commands;
  if (commands.GetPendingProbeAlarms().empty()) return 0;
  LogTrace(traceId, ForwardingAlarms, this);
  for (const std::string& alarm : commands.GetPendingProbeAlarms()) {
    if (m_probe->alarms.IsDue(alarm) && m_link.OnProbeAlarm(alarm)) return Push(error.forwardingAlarms, this);
  }
  if (commands.ResetError()) return Push(error.forwardingAlarms, this);
  commands.ClearPendingProbeAlarms();
  return 0;
}

int ZConnectionToProbe::OnButtonEvent(ProbeButtonEvent event, int button) {
  LogTrace(traceId, ReportingButton, this, button);
  return m_link.OnButtonEvent(event, button) ? Push(error.reportingButton, this) : 0;
}

int ZConnectionToProbe::OnNewTipNumber(int tip) {
  LogTrace(traceId, ReportingTip, this, tip);
  return m_link.OnNewTipNumber(tip) ? Push(error.reportingTip, this) : 0;
}

int ZConnectionToProbe::OnTemperatureEvent(int temperature, int sensor) {
  LogTrace(traceId, ReportingTemperature, this, temperature);
  return m_link.OnTemperatureEvent(temperature, sensor) ? Push(error.reportingTemperature, this) : 0;
}

bool ZConnectionToProbe::TakesCommands(int point) const {
  LogTrace(traceId, point, this);
  return m_probe && !m_probe->commands.IsWirelessNotResponding();
}

// A command does not fail because the probe is gone. The loss is reported instead.
int ZConnectionToProbe::AfterCommand(int failed, int stateCode, int code) {
  if (!failed) return 0;
  Push(stateCode, this);
  if (!IsProbeLost()) return Push(code, this);
  Dismiss(stateCode, this);
  if (const int untold = Disconnect()) Dismiss(untold, this);
  return 0;
}

int ZConnectionToProbe::ActivateThreeColouredFeedbackLed(bool on) {
  if (!TakesCommands(ActivatingColours)) return 0;
  return AfterCommand(m_probe->colours.Activate(on), error.connected.activatingColours, error.activatingColours);
}

int ZConnectionToProbe::SetThreeColouredFeedbackLed(ProbeColour colour) {
  if (!TakesCommands(SettingColour)) return 0;
  return AfterCommand(m_probe->colours.SetLed(static_cast<LedColour>(colour)), error.connected.settingColour,
                      error.settingColour);
}

int ZConnectionToProbe::SetFeedbackLed(ProbeLed which, const ProbeBlinking& blinking) {
  const auto led = static_cast<std::size_t>(which);
  if (!TakesCommands(SettingLed) || led >= leds) return 0;
  m_probe->lights[led].Set(blinking.activeTime, blinking.offTime, blinking.onTime);  // its "off time" is the period
  return 0;
}

int ZConnectionToProbe::SetBeeper(const ProbeTune& tune) {
  if (TakesCommands(SettingBeeper)) m_probe->beeper.SetBeeper(tune);
  return 0;
}

int ZConnectionToProbe::SetSettings(const ProbeServiceSettings& settings) {
  if (!TakesCommands(ApplyingSettings)) return 0;
  if (const int failed = m_probe->beeper.SetVolume(settings.beeperVolume)) {
    return AfterCommand(failed, error.connected.settingVolume, error.applyingSettings);
  }
  m_probe->buttons.SetButtonPressDelay(settings.longButtonPressDelay);
  m_probe->colours.SetHoldTime(static_cast<std::uint32_t>(settings.threeColouredLedHoldTime));
  m_probe->temperatures.SetTemperatureChangeThreshold(settings.temperatureChangeThreshold);
  m_probe->alarms.SetRefreshPeriod(settings.errorRefreshPeriod);
  return 0;
}

int ZConnectionToProbe::SetAutoTipDetection(bool on) {
  LogTrace(traceId, SettingTipDetection, this);
  if (m_probe) m_probe->tip.SetAutoTipDetection(on);
  return 0;
}

void ZConnectionToProbe::RepeatAlarms() {
  if (m_probe) m_probe->alarms.Forget();
}

int ZConnectionToProbe::GetTemperatures(std::vector<double>& temperatures) {
  if (!TakesCommands(ReadingTemperatures)) return 0;
  return AfterCommand(m_probe->temperatures.ReadTemperature(temperatures), error.connected.readingTemperatures,
                      error.readingTemperatures);
}
