#pragma once

#include <string>

// Which device is to update the firmware of its hardware, as a text of a request. A text that is no document is the
// serial number alone.
struct RemoteUpdate {
  std::string deviceId = "Z-Network driver";  // the identity of the device
  std::string serialNumber{};
  std::string parameters{};

  std::string ToText() const;
  int Read(const std::string& text);
};
