#pragma once

#include <memory>
#include <optional>

#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "ostra/wire/messages/ConfigurationMessages.h"
#include "probe/wire/Messages.h"
#include "services/wand/ConnectionToProbe.h"

// The service's end of its link to the server. While there is a probe it calls for a server, introduces the probe to
// the one that answers, and then passes events one way and commands the other. Events without a server are dropped.
//
// The state changes only in Go, never while a message is being handled. A command can find the probe gone, and the
// report of that can find the connection lost: but the connection must not be destroyed while its handler is still at
// work.
class ZConnectionToTarn final : public ZConnectionToTarnLink {
 public:
  enum State { Idle, Connecting, Connected };

  void SetConnectionToProbe(ZConnectionToProbe& probe) { m_probe = &probe; }
  int Go();  // in each tick; fails only when a failure could not be reported to the server
  int ReactToEvent(const ZMessage& message);

  int OnError() override;
  int OnProbeAlarm(const std::string& document) override;
  int OnButtonEvent(ProbeButtonEvent event, int button) override;
  int OnNewTipNumber(int tip) override;
  int OnTemperatureEvent(int temperature, int sensor) override;
  int OnProbeConnected(const ZSystemInfoProbe& identity) override;
  int OnProbeDisconnected() override;

 private:
  template <class NetObject>
  struct Channel {
    Channel(ZConnectionToTarn& link, const NetObjectOptions& options)
        : connection(options), handler(link, connection) {}
    NetObject connection;
    ZMessageEventHandler handler;
  };

  void ChangeState(State state);
  bool IsConnectionLost() const;  // by the failure that has just happened

  int Search();
  int ConnectToTarn();
  int ShakeHands();
  int OpenCommandConnection();
  int RegisterWithDriver();
  int RequestConnection();
  int Serve();
  int Check();
  int Send(ZMessage&& message, int code);
  int Report(ZMessage&& message, int messageCode, int stateCode, int code);

  int OnDriverAliveReply(const ZMessageOstraConfig2ProbeProcess_acknowledgement&);
  int HandleReplyToRequestConnection(const ZMessageApplicationPC2ProbeProcess_replyToRequestConnection& reply);
  int ActivateThreeColouredFeedbackLed(
      const ZMessageApplicationPC2ProbeProcess_activateThreeColouredFeedbackLed& command);
  int SetThreeColouredFeedbackLed(const ZMessageApplicationPC2ProbeProcess_setThreeColouredFeedbackLed& command);
  int SetFeedbackLed(const ZMessageApplicationPC2ProbeProcess_setFeedbackLed& command);
  int SetBeeper(const ZMessageApplicationPC2ProbeProcess_setBeeper& command);
  int SetSettings(const ZMessageApplicationPC2ProbeProcess_setSettings& command);
  int DumpLog(const ZMessageApplicationPC2ProbeProcess_dumpLog& command);
  int OnGetLifetick(const ZMessageApplicationPC2ProbeProcess_getLifetick&);
  int OnLifetick(const ZMessageApplicationPC2ProbeProcess_lifetick&);

  State m_state = Idle;
  ZConnectionToProbe* m_probe = nullptr;
  std::optional<ZSystemInfoProbe> m_identity;  // with the tip that is on it now

  std::optional<Channel<ZNetObjectEthernetUDP>> m_config;
  ZStopwatch m_sinceCall;
  std::string m_serverAddress;  // of one that has answered, until the handshake with it is over

  std::optional<Channel<ZNetObjectEthernetTCP>> m_command;
  std::uint16_t m_protocolVersion = probeProtocolVersion;
  bool m_isLost = false, m_isLifetickRequested = false;
  struct {
    std::int32_t request_ms = 10000, silence_ms = 20000;  // until the server is asked for a sign, and is given up
  } m_patience;  // settings from the server change it, for this connection only
};
