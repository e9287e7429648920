#pragma once

#include <memory>

#include "probe/rl/ControllerSettings.h"
#include "probe/rl/IODriverInterfaces.h"

// What both I/O drivers know of the controller. Its beeper and LEDs are not driven: what they are told is only logged.
class RLBoard : public ZRLFeedbackInterface {
 public:
  bool IsOk() const override;
  int SetBeeper(bool isOn) override;
  int SetLed(int led, int colour) override;
  int BlinkLed(int led, int colour, int otherColour, double frequency, double dutyCycle) override;
  bool GetFlag() const override { return false; }
  bool CheckStatusBits() const override { return true; }  // the board reports no status
  std::string GetBoardIdentity() const override { return m_identity; }

 protected:
  static constexpr char unknownIdentity[] = "unknown";
  struct TracePoints {
    int id, beeper, led, blinking;
  };

  RLBoard(const std::string& root, TracePoints trace);

  ZControllerSettings m_settings;

 private:
  const std::string m_identity;
  const TracePoints m_trace;
};

// Null when there is no path for the controller's settings, or when the board cannot be used. The board's own files are
// looked for under `root`.
template <class Driver>
std::unique_ptr<Driver> MakeIODriver(const std::string& settingsPath, const std::string& root = {}) {
  if (settingsPath.empty()) return nullptr;
  auto driver = std::make_unique<Driver>(settingsPath, root);
  return driver->IsOk() ? std::move(driver) : nullptr;
}
