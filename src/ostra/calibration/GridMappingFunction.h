#pragma once

#include "foundation/codecs/Codec.h"
#include "ostra/calibration/GridMappingAlgorithm.h"
#include "ostra/calibration/MappingFunction.h"

// GRIDMAP([frame] LINEARMAP([image]) num0, num1, num2 errorunit [deviations]), where the frame may be left out. A grid
// is only read: calibration tools write its text.
class TGridMappingFunction
    : public Streamed<TGridMappingFunction, "TGridMappingFunction", "GRIDMAP", TMappingFunction> {
 public:
  void ReadFields(std::istream& is, int depth) override;

  Flag MapPoint(Point& point, double tolerance) const override { return m_algorithm.MapPoint(point, tolerance); }
  Flag InverseMapPoint(Point& point) const override { return m_algorithm.InverseMapPoint(point); }

 private:
  ZGridMappingAlgorithm m_algorithm;
};

// "VSG", then the fields of a grid, sealed, to the end of the stream.
class TVSGMappingFunction : public Streamed<TVSGMappingFunction, "TVSGMappingFunction", "VSG", TGridMappingFunction> {
 public:
  void ReadFields(std::istream& is, int depth) override;
  void WriteFields(std::ostream& os) const override;
};

ZCodecMulti MakeSealingCodec();  // compresses, then enciphers with the key of all installations
