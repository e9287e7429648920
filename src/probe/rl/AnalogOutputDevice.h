#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "devices/OutputDevice.h"
#include "probe/rl/IODriverInterfaces.h"

// Sends results to the analog connectors of the RL controller, a whole cycle at a time; a channel's number is that of
// its connector. When it goes idle, the outputs come to rest.
class ZAnalogOutputDevice : public ZOutputDevice {
 public:
  // Without a driver it can be described, and not initialised.
  ZAnalogOutputDevice(std::string identity, std::unique_ptr<ZAnalogOutputIODriverInterface> driver);

  std::string GetIdentity() const override { return m_identity; }
  std::string GetClass() const override { return "Driver for streaming data over analog channels."; }
  std::string GetDriverVersion() const override { return "1.0.5"; }

  int GetOutputChannel(int channelNumber, std::unique_ptr<ZOutputChannel>& channel) override;
  int GetValueDataType(int channelNumber, ZValueType& type) const override;
  int SendValue(int channelNumber, const ZValue* value) override;
  void EndAnnouncement(bool isKept) override;
  void DropIncompleteCycles() override;

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;
  int Transit(SimpleState from, SimpleState to) override;

 private:
  int CommonInitialise();
  int ClearChannels();
  std::optional<int> FindPosition(int channelNumber) const;
  int PutValue(int position, const ZValue* value);

  const std::string m_identity;
  const std::unique_ptr<ZAnalogOutputIODriverInterface> m_driver;
  std::string m_settings;               // marked where they were wrong
  std::vector<int> m_usedConnectors;    // ascending, as the group holds their values and the driver reads them
  std::vector<unsigned> m_conventions;  // by connector
  std::optional<ZOutputDeviceChannelGroup> m_channelGroup;
};
