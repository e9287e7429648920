/*
 * Keeps one marker's current position together with statistics over its recent ones. The position
 * is replaced on each call of SetPosition, while the statistics grow only when the caller asks for
 * it.
 */
#pragma once

#include "legacy/tree/NodeData.h"
#include "math/RunningMean.h"

namespace legacy {

class ZOstraMarkerData : public Registered<ZOstraMarkerData, 555, "ZOstraMarkerData", ZOstraNodeData> {
 public:
  using Position = math::RunningMean::Point;  // in millimetres; invalidMeasurement where one was not measured

  explicit ZOstraMarkerData(ZOstraNodeData* port = nullptr, std::uint16_t index = 0)
      : Registered(NodeType::Marker, port, index) {}

  void SetPosition(double x, double y, double z, bool updateStatistics);
  const Position& GetPosition() const { return m_position; }
  // True only if none of the three coordinates is invalidMeasurement.
  bool IsPositionValid() const;
  double GetMeanDeviation() const { return m_statistics.GetDeviation(); }  // of the last ten positions

  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

 private:
  void AddPosition();

  Position m_position{};
  math::RunningMean m_statistics;
};

}  // namespace legacy
