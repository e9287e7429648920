#pragma once

#include "ostra/wire/SystemInfo.h"

// A probe, and the service that drives it. The software version of the base is the service's; its serial number is not
// used. As a message it is a plain ZSystemInfo: the rest travels in the probe's identity document.
class ZSystemInfoProbe : public ZSystemInfo {
 public:
  enum ProbeType : std::int16_t { Wand, TesselProbe, NoProbe };
  static constexpr std::int16_t noTip = 127;

  std::string buildDate = undefinedText, ipAddress = undefinedText;  // of the service
  std::int16_t probeType = NoProbe;
  std::int16_t portNumber = -1;
  std::string probeSerialNumber = undefinedText, probeSoftwareVersion = undefinedText;
  std::int16_t tipNumber = noTip, numberOfMarkers = 0, markerOffset = 0;
  ZSystemInfoTimingBoard timingBoardInfo;

  void Print(std::ostream& text) const override;
};
