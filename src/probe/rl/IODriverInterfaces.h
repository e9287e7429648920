#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "devices/OutputChannelGroup.h"
#include "math/FltArray.h"

// A level is (value + offset) * scale. Both are empty for a connector that is not used.
struct OffsetAndScale {
  math::FltArray offset, scale;
};

// Turns the values of a cycle into analog levels.
class ZAnalogOutputIODriverInterface {
 public:
  virtual ~ZAnalogOutputIODriverInterface() = default;

  virtual int SetOffsetAndScale(std::span<const OffsetAndScale> pairs) = 0;
  virtual int ResetOffsetAndScale() = 0;
  // The group's front values are those of the connectors in use, ascending; there is a convention for every connector.
  virtual int SetOutputChannelGroup(ZOutputDeviceChannelGroup& group, std::span<const unsigned> conventions) = 0;
  virtual int GetNumberOfAnalogConnectors() const = 0;
  virtual ZValueType GetDataType() const = 0;
  virtual int SetInvalidStatusThreshold(std::int32_t status) = 0;  // from which a value is not to be trusted
};

// The controller's board and front panel.
class ZRLFeedbackInterface {
 public:
  virtual ~ZRLFeedbackInterface() = default;

  virtual bool IsOk() const = 0;
  virtual int SetBeeper(bool isOn) = 0;
  virtual int SetLed(int led, int colour) = 0;
  virtual int BlinkLed(int led, int colour, int otherColour, double frequency, double dutyCycle) = 0;
  virtual bool GetFlag() const = 0;
  virtual bool CheckStatusBits() const = 0;
  virtual std::string GetBoardIdentity() const = 0;
};
