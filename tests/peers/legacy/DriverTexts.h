#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

// The bodies in which the older driver describes its devices and their settings.
namespace peers {

struct DriverSettings {
  unsigned things = 16 | 4;  // to observe: positions and centroids
  std::uint32_t period_us = 20000;
  std::array<std::uint16_t, 5> markers{0, 0, 0, 4, 0};  // of each port
  unsigned mode = 2;                                    // of the exchange: stream the latest
};
std::string SettingsBody(const DriverSettings& settings);

// Controller n has the serial number OCT-SIM0n, and the camera OSC-SIM0n; -n stands for it while that camera is off.
std::string DevicesBody(const std::vector<int>& controllers, int spareCameras = 0);

}  // namespace peers
