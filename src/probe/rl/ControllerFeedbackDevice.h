#pragma once

#include <memory>

#include "devices/FeedbackDevice.h"
#include "mirel/trigger/IODriverInterfaces.h"

// Polls and describes the RL controller. It has a channel for every number, and takes any text without acting on it.
class ZRLControllerFeedbackDevice : public ZFeedbackDevice {
 public:
  explicit ZRLControllerFeedbackDevice(std::shared_ptr<ZFeedbackIODriverInterface> controller);  // may be null

  std::string GetIdentity() const override { return "RL feedback driver"; }
  std::string GetClass() const override { return "Rimlog controller feedback component"; }
  std::string GetDriverVersion() const override { return "1.0.4"; }

  int GetFeedbackChannel(int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel) override;
  int SendFeedbackMessage(int, const std::string&) override { return 0; }

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;
  int Poll(SimpleState) override { return m_controller ? m_controller->HandleEvents() : 0; }
  int Transit(SimpleState from, SimpleState to) override;

 private:
  const std::shared_ptr<ZFeedbackIODriverInterface> m_controller;
};
