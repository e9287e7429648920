#pragma once

#include <cstdint>
#include <string>

// How the server reaches the two sides of the RL controller, whatever implements them.

// Is told which connectors have a camera, and where the clock and the on/off signal come from.
class ZInputIODriverInterface {
 public:
  virtual ~ZInputIODriverInterface() = default;

  virtual int OnCameraConnected(std::int32_t connector) = 0;
  virtual int OnCameraFailed(std::int32_t connector) = 0;
  virtual int OnCameraRemoved(std::int32_t connector) = 0;
  virtual int OnCamerasReset() = 0;

  virtual int OnInternalClock() = 0;
  virtual int OnExternalClock() = 0;
  virtual int OnInternalOnOff() = 0;
  virtual int OnExternalOnOff() = 0;
};

class ZFeedbackIODriverInterface {
 public:
  virtual ~ZFeedbackIODriverInterface() = default;

  virtual int HandleEvents() = 0;  // on every pass of the core
  virtual int SetOutput(std::int32_t output, std::int32_t value) = 0;
  virtual std::string GetControllerSerial() const = 0;
  virtual std::string GetHardwareSerial() const = 0;
  virtual std::string GetFpgaVersion() const = 0;
  virtual std::int32_t GetNumberOfAnalogChannels() const = 0;
  virtual int Reset() = 0;
};
