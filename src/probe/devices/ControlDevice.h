#pragma once

#include <memory>

#include "devices/DeviceMakers.h"
#include "probe/devices/Driver.h"

// Publishes the buttons of all probes, in every state, as messages such as "WPX-1234,0,LONGPRESSED". What they mean is
// said by the event mapping of a client's document.
class ZProbeControlDevice : public ZControlDevice, public ZProbeControlDeviceLink {
 public:
  ZProbeControlDevice(std::shared_ptr<ZProbeDriver> driver, const DeviceContext& context);
  ~ZProbeControlDevice() override;

  std::string GetIdentity() const override { return "Probe control driver"; }
  std::string GetClass() const override { return "Probe interface component"; }
  std::string GetDriverVersion() const override { return "1.0.13"; }

  int EmitButtonEventMessage(const std::string& serialNumber, std::uint16_t button, ProbeButtonEvent event) override;
  int ActionCallback(const ZAction&, int) override { return 0; }
  int Dump(xml::Cursor element) const override;

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;

 private:
  const std::shared_ptr<ZProbeDriver> m_driver;
  std::string m_lastMessage;  // stays when it could not be published
};
