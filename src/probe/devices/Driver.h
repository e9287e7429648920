#pragma once

#include <deque>
#include <map>
#include <memory>
#include <span>
#include <vector>

#include "foundation/Stopwatch.h"
#include "ostra/network/NetworkClient.h"
#include "probe/devices/Connection.h"
#include "probe/devices/Listener.h"
#include "probe/devices/Reports.h"

class ZDevice;
class ZSocketSet;

// Whoever publishes the buttons.
class ZProbeControlDeviceLink {
 public:
  virtual ~ZProbeControlDeviceLink() = default;
  virtual int EmitButtonEventMessage(const std::string& serialNumber, std::uint16_t button, ProbeButtonEvent event) = 0;
};

// All probes of one core. Their services register on the configuration network of the cameras, whose client this is.
// The feedback device polls and commands them; their buttons go to the control device.
class ZProbeDriver : public ZOstraDriverNetworkClient {
 public:
  explicit ZProbeDriver(ZSocketSet& socketSet);

  // Services can connect once both devices are set. A device that ends sets null.
  void SetControlDevice(ZProbeControlDeviceLink* device);
  void SetFeedbackDevice(const ZDevice* device);

  bool TakesProbe(const ZSystemInfoProbe&) const override;
  int AddProbe(const ZSystemInfoProbe& registration) override;

  // For the feedback device.
  int Initialise(std::span<const ZProbeSettingsRecord> probes);
  int HandleEvents();
  void ResetFeedback();
  // While the probe is away, only whether its colours are active is remembered.
  int OnFeedbackMessage(const std::string& serialNumber, int channel, std::string_view text);
  std::string Describe() const;
  void Dump(xml::Cursor element);  // also has the services write their logs

  // For the connections.
  void OnProbeConnected(const std::string& serialNumber, ZProbeConnection& connection);
  void OnProbeDisconnected(const std::string& serialNumber);
  void OnNewTipNumber();
  int OnButtonEvent(const std::string& serialNumber, std::uint16_t button, ProbeButtonEvent event);
  void OnProbeAlarm(const ProbeAlarm& alarm);

 private:
  struct Registration {  // whose service has not connected yet
    ZSystemInfoProbe info;
    std::int64_t wait_ms;
    ZStopwatch since{};
  };

  struct Orders {  // for a probe that comes back, maybe with another service
    ZProbeSettingsRecord settings;
    bool hasColours = false;  // its three-coloured LED is active
  };

  void OpenSockets();
  int ConnectRegistered();
  int Connect(const ZSystemInfoProbe& registration, std::unique_ptr<ZSocketTCP> client);
  ZProbeConnection* FindProbe(const std::string& serialNumber) const;
  void RemoveIdleConnections();

  ZSocketSet& m_socketSet;
  ProbeListener m_listener;
  ZProbeControlDeviceLink* m_probeControlDevice = nullptr;
  const ZDevice* m_probeFeedbackDevice = nullptr;
  std::map<std::string, ZProbeConnection*> m_serialToProbeConnectionMap;  // those that have a probe
  std::vector<std::unique_ptr<ZProbeConnection>> m_probeConnections;
  std::deque<Registration> m_registrations;
  std::map<std::string, Orders> m_orders;  // by serial number, while a document holds
};
