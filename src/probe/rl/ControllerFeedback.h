#pragma once

#include <array>

#include "devices/DiskErrorHandler.h"
#include "mirel/trigger/IODriverInterfaces.h"
#include "probe/rl/Beeper.h"
#include "probe/rl/ControllerSettings.h"

// Stands where the alarms, LEDs and inputs of the RL controller would. The server drives none of them: all that it is
// told succeeds and changes nothing.
class ZRLControllerFeedback final : public ZFileOutputDiskErrorHandlerInterface,
                                    public ZFeedbackIODriverInterface,
                                    public ZInputIODriverInterface {
 public:
  int OnDiskFullWarning() override { return 0; }
  int OnDiskFullError() override { return 0; }
  int OnDiskFullReset() override { return 0; }

  int HandleEvents() override { return 0; }
  int SetOutput(std::int32_t, std::int32_t) override { return 0; }
  std::string GetControllerSerial() const override { return {}; }
  std::string GetHardwareSerial() const override { return {}; }
  std::string GetFpgaVersion() const override { return {}; }
  std::int32_t GetNumberOfAnalogChannels() const override { return 0; }
  int Reset() override { return 0; }

  int OnCameraConnected(std::int32_t) override { return 0; }
  int OnCameraFailed(std::int32_t) override { return 0; }
  int OnCameraRemoved(std::int32_t) override { return 0; }
  int OnCamerasReset() override { return 0; }
  int OnInternalClock() override { return 0; }
  int OnExternalClock() override { return 0; }
  int OnInternalOnOff() override { return 0; }
  int OnExternalOnOff() override { return 0; }

 private:
  ZControllerSettings m_settings;  // with the alarm sequences, which the beepers would play
  std::array<ZBeeper, 2> m_beepers;
};
