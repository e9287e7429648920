#pragma once

#include <memory>
#include <vector>

#include "devices/FeedbackDevice.h"
#include "probe/devices/Driver.h"

// The probes as a feedback device: it polls them in every state, describes those that are connected, and has three
// channels (see ProbeChannel) for each one that its settings list. Whenever it goes idle, they fall dark and silent.
class ZProbeFeedbackDevice : public ZFeedbackDevice {
 public:
  explicit ZProbeFeedbackDevice(std::shared_ptr<ZProbeDriver> driver);
  ~ZProbeFeedbackDevice() override;

  std::string GetIdentity() const override { return probeFeedbackIdentity; }
  std::string GetClass() const override { return "Probe interface component"; }
  std::string GetDriverVersion() const override { return "1.0.13"; }

  int GetFeedbackChannel(int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel) override;
  int SendFeedbackMessage(int channelNumber, const std::string& message) override;
  int Dump(xml::Cursor element) const override;

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;
  int Poll(SimpleState state) override;
  int Transit(SimpleState from, SimpleState to) override;

 private:
  int CommonInitialise();
  bool HasChannel(int channelNumber) const;

  const std::shared_ptr<ZProbeDriver> m_driver;
  std::string m_initialisationXML;                    // the last one, marked where it was wrong
  std::vector<std::string> m_feedbackChannel2serial;  // of each probe, in the order of the settings
};
