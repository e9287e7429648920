#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "devices/TemperatureMonitor.h"
#include "net/MessageEventHandler.h"
#include "ostra/wire/SystemInfoProbe.h"
#include "probe/devices/SettingsRecord.h"
#include "probe/wire/Messages.h"
#include "xml/Document.h"

class ZProbeDriver;

// The server's end of one probe service's connection. It tells the driver what happens to the probe, and closes itself
// when the service falls silent, has gone, or is not the one that has registered.
class ZProbeConnection {
 public:
  enum class State { Idle, ClientConnected, ProbeConnected };  // the last one stays while the probe is unplugged
  static constexpr std::size_t longestMessage = 40000;

  ZProbeConnection(ZProbeDriver& driver, const ZSystemInfoProbe& registration);

  int ConnectToClient(std::unique_ptr<ZNetObject> transport);
  void CloseConnection();
  bool IsOpenFor(const std::string& serialNumber) const { return m_transport && m_serialNumber == serialNumber; }
  int HandleEvents();

  State GetState() const { return m_state; }
  const std::optional<ZSystemInfoProbe>& GetSystemInfoProbe() const { return m_systemInfoProbe; }

  // These commands are sent in the next pass. Of several commands of one kind only the last one is sent; of the
  // colours, red if it was among them.
  int Initialise(const ZProbeSettingsRecord& settings);
  void SetThreeColouredFeedbackLed(ProbeColour colour);
  void ActivateThreeColouredFeedbackLed(bool isActive);
  void SetFeedbackLed(ProbeLed led, const ProbeBlinking& blinking);
  void SetBeeper(ProbeTune tune);

  // These at once.
  int ResetFeedback();
  int SendDumpLog();

  int ReactToEvent(const ZMessage& message);
  void Dump(xml::Cursor element) const;

 private:
  // The kinds of commands, in the order in which they are sent.
  enum Command { Beeper, ExteriorButtonLed, AcquisitionLed, Activation, Colour, Settings, commands };

  // Any program that connects to the port may be paired with a registration. It is a stranger until it has named the
  // right probe.
  bool IsStranger() const { return m_state == State::ClientConnected && !m_isAccepted; }

  int Check();
  int SendPending(Command last);
  int GenerateEvent(ZMessage& message);
  ZNetObject* GetNetObject() const { return m_transport.get(); }
  int SetTemperatureMonitors(const math::FltMatrix& parameters, std::int32_t alarmRefreshPeriod);

  int RequestConnection(const ZMessageProbeProcess2ApplicationPC_requestConnection& message);
  int OnProbeConnected(const ZMessageProbeProcess2ApplicationPC_probeConnected& message);
  int OnProbeDisconnected(const ZMessageProbeProcess2ApplicationPC_probeDisconnected&);
  int OnButtonEvent(const ZMessageProbeProcess2ApplicationPC_buttonEvent& message);
  int OnNewTipNumber(const ZMessageProbeProcess2ApplicationPC_newTipNumber& message);
  int OnProbeAlarm(const ZMessageProbeProcess2ApplicationPC_probeAlarm& message);
  int OnTemperatureEvent(const ZMessageProbeProcess2ApplicationPC_temperatureEvent& message);
  int OnLifeTick(const ZMessageProbeProcess2ApplicationPC_lifetick&);
  int OnGetLifeTick(const ZMessageProbeProcess2ApplicationPC_getLifetick&);
  int OnErrorMessage(const ZMessageProbeProcess2ApplicationPC_error& message);
  void ForgetProbe();

  ZProbeDriver& m_driver;
  const std::string m_serialNumber, m_ipAddress;  // of the registration
  State m_state = State::Idle;
  std::optional<ZSystemInfoProbe> m_systemInfoProbe;
  bool m_delayedDisconnectFlag = false;  // done at the end of the pass: a reaction still needs its transport
  bool m_isAccepted = false;             // its last request named the probe of the registration, and a known protocol
  bool m_lifetickOutstanding = false;
  std::unique_ptr<ZNetObject> m_transport;
  std::optional<ZMessageEventHandler> m_messageHandler;
  std::vector<ZTemperatureMonitor> m_temperatureMonitors;  // by sensor
  std::array<std::unique_ptr<ZMessage>, commands> m_pending;
};
