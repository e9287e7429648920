#pragma once

#include <memory>

#include "devices/FeedbackDevice.h"

class ZTarnServer;

// Sends texts to the clients that subscribed to the channel. It has channels of every number, and no settings.
class ZPrivateFeedbackDevice : public ZFeedbackDevice {
 public:
  explicit ZPrivateFeedbackDevice(std::shared_ptr<ZTarnServer> server);
  ~ZPrivateFeedbackDevice() override;

  std::string GetIdentity() const override { return "Tarn feedback driver"; }
  std::string GetClass() const override { return "Tarn application interface component"; }
  std::string GetDriverVersion() const override { return "1.0.14"; }

  int GetFeedbackChannel(int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel) override;
  int SendFeedbackMessage(int channelNumber, const std::string& message) override;

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;

 private:
  const std::shared_ptr<ZTarnServer> m_server;
};
