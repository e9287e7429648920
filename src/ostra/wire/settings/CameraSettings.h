#pragma once

#include <array>
#include <iosfwd>

#include "net/Message.h"

struct SettingsErrors;

// Where on one sensor the peak of a marker is sought, and which peaks count.
class ZOstraSensorSettings : public Message<ZOstraSensorSettings, 84, "ZOstraSensorSettings"> {
 public:
  explicit ZOstraSensorSettings(int index = 0) : sensorIndex(index) {}

  std::int32_t sensorIndex;  // neither in archives nor on the wire
  std::int8_t autoWindowSelection = 1;
  std::uint16_t firstPixelIndex = 0, windowSize = 2046;
  std::uint32_t exposureTime = 0;
  std::uint16_t minIntensityFullWindow = 10, maxIntensityFullWindow = 4086;
  std::uint16_t maxIntensitySelectedWindow = 3000, minPeakHeightSelectedWindow = 500;
  float maxSecondPeakRatio = 0.5;

  bool HasAutomaticWindow() const { return autoWindowSelection == 1; }
  bool IsEqual(const ZOstraSensorSettings& other) const;
  void CopyFrom(const ZAnyObject* other) override;
  void Print(std::ostream& text) const;

  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;
  static const SettingsErrors errors;
  static void Members(auto& io);

  static void Body(auto& m, auto& io) {
    io(m.autoWindowSelection, m.firstPixelIndex, m.windowSize, m.exposureTime, m.minIntensityFullWindow,
       m.maxIntensityFullWindow, m.maxIntensitySelectedWindow, m.minPeakHeightSelectedWindow, m.maxSecondPeakRatio);
  }
};

// It counts as a kind of sensor settings, although it does not derive from them.
class ZOstraCameraSettings
    : public Message<ZOstraCameraSettings, 85, "ZOstraCameraSettings", ZMessage, ZOstraSensorSettings> {
 public:
  std::uint8_t digitalIO = 0;  // four bits
  std::uint8_t temperatureCompensation = 0;
  std::array<ZOstraSensorSettings, 3> sensorSettings{ZOstraSensorSettings(0), ZOstraSensorSettings(1),
                                                     ZOstraSensorSettings(2)};

  const ZOstraSensorSettings& GetSensorSettings(std::size_t index) const {
    return sensorSettings[std::min(index, sensorSettings.size() - 1)];
  }
  bool IsEqual(const ZOstraCameraSettings& other) const;
  void CopyFrom(const ZAnyObject* other) override;
  void Print(std::ostream& text) const;

  int ReadObject(ZArchive& archive) override;  // a sensor that the archive lacks stays as it is
  int WriteObject(ZArchive& archive) override;

  static void Body(auto& m, auto& io) { io(m.digitalIO, m.temperatureCompensation, m.sensorSettings); }
};
