#pragma once

#include <memory>
#include <span>
#include <string>

#include "ostra/wire/SystemInfoProbe.h"
#include "services/wand/line/Communicator.h"
#include "services/wand/line/ProbeProtocol.h"
#include "services/wand/line/SerialSettings.h"

// The way to a probe, whatever carries its bytes. It finds out which probe is there, and repeats what fails.
class ZProbeMetaCommunicator {
 public:
  using Request = std::span<const std::uint8_t>;

  virtual ~ZProbeMetaCommunicator() = default;

  void SetProbeProcessSettings(const ZProbeProcessSettings& settings) { m_processSettings = settings; }
  void SetProbePort(probe_line::Port port) { m_probePort = port; }
  probe_line::Port GetProbePort() const { return m_probePort; }
  const std::string& GetSerialText() const { return m_serialText; }  // of the probe that was identified last

  virtual bool IsProbeConnectionOk() const = 0;  // the port is open
  virtual int ConfigureProbePort() = 0;
  virtual int ConnectToProbe() = 0;       // something answers
  virtual int DisconnectFromProbe() = 0;  // closes the port

  // Identifies the probe. `commands` points to an object that lives until the next call.
  virtual int SetSystemInfoProbe(ZSystemInfoProbe& info, ZProbeCommunicator*& commands);
  int SendAndReceive(Request request, std::size_t replyLength, probe_line::Reply& reply);

 protected:
  virtual int SendMessageToProbe(Request request) = 0;
  virtual int ReceiveMessageFromProbe(std::size_t length, probe_line::Reply& reply) = 0;
  int GetProbeSerialNumber(std::uint16_t& serialNumber);

 private:
  int AskOnce(std::uint8_t command, probe_line::Reply& reply);
  int GiveUpOnWireless(int code);
  int GetProbeSoftwareVersion(ProbeVersion& version);
  int CheckPort(ZSystemInfoProbe& info);

  ZProbeProcessSettings m_processSettings;
  probe_line::Port m_probePort = probe_line::WandPort;
  std::unique_ptr<ZProbeCommunicator> m_commands;
  std::string m_serialText;
};

class ZProbeMetaCommunicatorRS232 final : public ZProbeMetaCommunicator {
 public:
  bool IsProbeConnectionOk() const override { return m_port.IsOpen(); }
  int ConfigureProbePort() override;  // as the settings file says now
  int ConnectToProbe() override;
  int DisconnectFromProbe() override;
  int SetSystemInfoProbe(ZSystemInfoProbe& info, ZProbeCommunicator*& commands) override;

 private:
  int SendMessageToProbe(Request request) override;
  int ReceiveMessageFromProbe(std::size_t length, probe_line::Reply& reply) override;
  void LetLineFallQuiet();
  void LeaveFormerPort();

  platform::SerialPort m_port;
  std::string m_portName;
  std::int64_t m_readTimeout_ms = 1000;
  bool m_isAnswerMissing = false;  // the last answer was not whole: the rest may still come
};
