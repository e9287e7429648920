#pragma once

#include <array>
#include <cstdint>

// What travels on the probe's line. A request is a command and at most one parameter; the answer is a status and as
// many bytes as the command has. There is no frame and no checksum.
namespace probe_line {

enum Command : std::uint8_t {
  MajorVersion = 0x01,
  MinorVersion = 0x02,
  ResetError = 0x03,
  SerialNumberHigh = 0x10,
  SerialNumberLow = 0x11,
  BrokenLed = 0x13,
  FirstTemperature = 0x1A,
  Buttons = 0x20,
  Tip = 0x22,
  BeeperOn = 0x28,
  BeeperOff = 0x29,
  BeeperFrequency = 0x2A,
  LowestVolume = 0x2B,
  Beep = 0x2E,
  AcquisitionLedOn = 0x30,
  AcquisitionLedOff = 0x31,
  ButtonLedOn = 0x32,
  ButtonLedOff = 0x33,
  Red = 0x34,
  Green = 0x35,
  Orange = 0x36,
  ColoursOff = 0x37,
  LedStatus = 0x67
};

enum Status : std::uint8_t { NoAlarm = 0, LedCurrentLow = 0x10, WirelessNotResponding = 0xE0 };

struct Reply {
  std::uint8_t status = NoAlarm;
  std::array<std::uint8_t, 3> data{};
  bool isWhole = false;  // all of the command's bytes have come

  // A wireless kit that cannot reach its probe answers in its place: what it sends besides the status means nothing.
  bool HasData() const { return isWhole && status != WirelessNotResponding; }
};

enum Port { WandPort = 1, TesselPort = 4 };  // of the camera system
inline constexpr int tesselTip = 11, noTip = 12;

}  // namespace probe_line
