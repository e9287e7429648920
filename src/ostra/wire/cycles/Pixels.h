#pragma once

#include <array>
#include <iosfwd>
#include <vector>

#include "ostra/wire/Record.h"

class ZOstraCameraSettings;
class ZOstraCycleSettings;

// What one sensor saw around the image of a marker, and what the camera has derived from it.
struct PixelWindow {
  static constexpr std::uint16_t sensorPixels = 2048, automaticSize = 40;

  std::uint16_t errorCode = 0;
  std::uint16_t firstPixelIndex = 0, windowSize = 0;
  std::uint32_t exposureInterval = 0;
  std::uint16_t maxIntensity = 0, minIntensity = 0;
  std::uint32_t averageIntensity = 0;
  std::uint16_t maxConvoluted = 0, maxOutsideConvoluted = 0;
  std::uint32_t averageConvoluted = 0;
  std::vector<std::uint16_t> pixels;         // those of the window; what is missing counts as 0
  std::uint16_t maxPixel = 0, minPixel = 0;  // found by CheckExposure

  std::uint16_t GetPixel(std::size_t index) const { return index < pixels.size() ? pixels[index] : 0; }
  std::uint16_t GetSentSize() const;  // impossible sizes are replaced

  static void Figures(auto& w, auto&& size, auto& io) {
    io(w.errorCode, w.firstPixelIndex, size, w.exposureInterval, w.maxIntensity, w.minIntensity, w.averageIntensity,
       w.maxConvoluted, w.maxOutsideConvoluted, w.averageConvoluted);
  }
  static void Body(const PixelWindow& window, auto& io) {
    const std::uint16_t size = window.GetSentSize();
    Figures(window, size, io);
    for (std::size_t i = 0; i < size; ++i) io(window.GetPixel(i));
  }
};

// The raw pixels of one exposure.
class ZOstraExposurePixel : public Registered<ZOstraExposurePixel, 73, "ZOstraExposurePixel", ZMessage>,
                            public OperationHolder,
                            public SensorRemarks<ZOstraExposurePixel> {
 public:
  static constexpr std::size_t smallestBody = 86;
  enum class Form { Long, Short };

  std::uint16_t cycleNumber = 0, exposureNumber = 0;
  std::uint32_t timeStamp = 0;
  std::array<PixelWindow, sensorsPerCamera> sensors{};

  void Assign(const ZOstraExposurePixel& source);
  void Print(std::ostream& text, Form form) const;

  // The settings are not owned. CheckExposure and CopyWithSettings need those of the cycle, and CopyWithSettings also
  // those of the camera.
  void SetSettings(const ZOstraCycleSettings* cycleSettings, const ZOstraCameraSettings* cameraSettings);
  // Gives each sensor its error code, and answers whether the exposure is valid.
  bool CheckExposure(std::uint16_t expectedCycle, std::uint16_t expectedExposure, bool anyCycle);
  // The window of a sensor that has a fault becomes one that the settings allow.
  void CopyWithSettings(const ZOstraExposurePixel& source);

  int ObserveExposurePixel(ZOstraExposurePixel* other);
  int Update(ZAnyObject* subject) override;
  int DoOperation();

  std::size_t GetEncodedSize() const override;
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;
  static void Body(const ZOstraExposurePixel& m, auto& io) {
    io(m.cycleNumber, m.exposureNumber, m.timeStamp, m.sensors);
  }

 private:
  bool IsSynchronisation() const;

  const ZOstraCycleSettings* m_cycleSettings = nullptr;
  const ZOstraCameraSettings* m_cameraSettings = nullptr;
};

// The pixels of all exposures of one camera in one cycle.
class ZOstraCyclePixel : public Registered<ZOstraCyclePixel, 70, "ZOstraCyclePixel", ZMessage>, public OperationHolder {
 public:
  explicit ZOstraCyclePixel(int numberOfExposures = 0) : m_exposure(static_cast<std::uint16_t>(numberOfExposures)) {}

  int GetNumberOfExposures() const { return static_cast<int>(m_exposure.size()); }
  ZOstraExposurePixel& GetExposure(int index) { return m_exposure[index]; }
  const ZOstraExposurePixel& GetExposure(int index) const { return m_exposure[index]; }
  std::uint16_t GetCycleNumber() const { return m_cycleNumber; }
  void SetCycleNumber(std::uint16_t number) { m_cycleNumber = number; }

  bool IsValid() const { return m_valid; }
  void Validate() { m_valid = true; }  // decoding does not
  void Invalidate();                   // an exposure that has a fault keeps it
  void Assign(const ZOstraCyclePixel& source);
  void SetSettings(const ZOstraCycleSettings* cycleSettings, const ZOstraCameraSettings* cameraSettings);
  void Print(std::ostream& text) const;

  int ObservePixelCycle(ZOstraCyclePixel* other);
  int Update(ZAnyObject* subject) override;
  int DoOperation();

  std::size_t GetEncodedSize() const override;  // at most 65535, which no frame can hold
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;

 private:
  std::vector<ZOstraExposurePixel> m_exposure;
  std::uint16_t m_cycleNumber = 0;
  bool m_valid = true;
  const ZOstraCyclePixel* m_observedCycle = nullptr;
};
