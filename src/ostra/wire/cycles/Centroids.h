#pragma once

#include <array>
#include <iosfwd>
#include <vector>

#include "ostra/wire/Record.h"

class ZOstraCyclePixel;

struct CentroidTolerance {
  double centroid = comparison::defaultTolerance, centroidStd = comparison::defaultTolerance;
  double maxIntensity = comparison::defaultTolerance, minIntensity = comparison::defaultTolerance;
};

// Where the image of one marker lies on each of a camera's three linear sensors.
class ZOstraExposureCentroid : public Message<ZOstraExposureCentroid, 74, "ZOstraExposureCentroid">,
                               public OperationHolder,
                               public SensorRemarks<ZOstraExposureCentroid> {
 public:
  static constexpr std::size_t smallestBody = 50;
  static constexpr std::uint32_t noTimeStamp = 0xFFFFFFFF;

  struct Sensor {
    std::uint16_t errorCode = 0, maxIntensity = 0, minIntensity = 0;
    std::uint8_t visible = 0;             // not sent; nor is timeOfMeasurement
    float centroid = 0, centroidStd = 0;  // in pixels
    std::uint32_t timeOfMeasurement = 0;

    static void Body(auto& s, auto& io) { io(s.errorCode, s.maxIntensity, s.minIntensity, s.centroid, s.centroidStd); }
  };

  std::uint16_t cycleNumber = 0, exposureNumber = 0;
  std::uint32_t exposureTimeStamp = noTimeStamp;
  std::uint32_t exposurePeriod = 0;  // in archives only
  std::array<Sensor, sensorsPerCamera> sensors{};

  void InvalidateSensor(std::uint16_t code, int sensor);
  void InvalidateExposure(std::uint16_t code);
  void Assign(const ZOstraExposureCentroid& source);
  bool IsEqual(const ZOstraExposureCentroid& other, const CentroidTolerance& tolerance) const;
  void Print(std::ostream& text) const;

  int Update(ZAnyObject* subject) override;
  int DoOperation();

  static void Body(auto& m, auto& io) { io(m.cycleNumber, m.exposureNumber, m.exposureTimeStamp, m.sensors); }
};

// The exposures of one camera in one cycle, one for each marker.
class ZOstraCycleCentroid : public Message<ZOstraCycleCentroid, 71, "ZOstraCycleCentroid">, public OperationHolder {
 public:
  explicit ZOstraCycleCentroid(int numberOfExposures = 0) : m_exposure(static_cast<std::uint16_t>(numberOfExposures)) {}

  int GetNumberOfExposures() const { return static_cast<int>(m_exposure.size()); }
  ZOstraExposureCentroid& GetExposure(int index) { return m_exposure[index]; }
  const ZOstraExposureCentroid& GetExposure(int index) const { return m_exposure[index]; }
  std::uint16_t GetCycleNumber() const { return m_cycleNumber; }
  void SetCycleNumber(std::uint16_t number) { m_cycleNumber = number; }

  bool IsValid() const { return m_valid; }
  void Validate() { m_valid = true; }  // decoding does not
  void Invalidate();                   // an exposure that has a fault keeps it
  void Assign(const ZOstraCycleCentroid& source);
  void Print(std::ostream& text) const;

  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;
  bool IsEqual(const ZOstraCycleCentroid& other) const;

  // Each exposure begins, or ceases, to observe the pixels of the exposure with the same index.
  int ObservePixelCycle(ZOstraCyclePixel* pixels, bool attach);
  int Update(ZAnyObject* subject) override;
  int DoOperation();

  static void Body(const auto& m, auto& io) { ExposuresBody(m.m_cycleNumber, m.m_exposure, io); }
  static void Body(ZOstraCycleCentroid& m, ByteReader& in);

 private:
  std::vector<ZOstraExposureCentroid> m_exposure;
  std::uint16_t m_cycleNumber = 0;
  bool m_valid = true;
  CentroidTolerance m_tolerance;
};
