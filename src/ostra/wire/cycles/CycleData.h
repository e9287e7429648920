#pragma once

#include <array>
#include <iosfwd>
#include <vector>

#include "math/Frame.h"
#include "ostra/wire/Record.h"

struct MarkerTolerance {
  double position = comparison::defaultTolerance, variance = comparison::defaultTolerance;
};

class ZMarker : public Message<ZMarker, 121, "ZMarker">, public OperationHolder {
 public:
  std::array<double, 4> position{0, 0, 0, 1};  // x, y, z in millimetres, and w
  std::array<double, 9> variance{};            // 3 x 3, column by column; it does not travel

  void Invalidate() { position[0] = position[1] = position[2] = invalidMeasurement; }
  void Assign(const ZMarker& source);
  int DoOperation();
  bool IsEqual(const ZMarker& other, const MarkerTolerance& tolerance) const;
  void Print(std::ostream& text) const;

  static void Body(auto& m, auto& io) {
    io(m.position[0], m.position[1], m.position[2]);
    if constexpr (requires { io.Rest(); }) m.position[3] = 1;
  }
};

// What one controller has found in one cycle. All controllers and cameras share the numbers of the cycles.
class ZCycleData : public Message<ZCycleData, 124, "ZCycleData">, public OperationHolder {
 public:
  static inline bool printsHeadline = false;  // the older programs name a record on the standard output as well

  std::uint16_t GetCycleNumber() const { return m_cycleNumber; }
  void SetCycleNumber(std::uint16_t number) { m_cycleNumber = number; }
  bool IsValid() const { return m_valid; }
  void Validate() { m_valid = true; }  // decoding does not
  virtual void Invalidate() { m_valid = false; }

  virtual void Assign(const ZCycleData& /*source*/) {}  // nothing happens for a record of the other kind
  void CopyFrom(const ZAnyObject* other) override;
  virtual void Print(std::ostream& text) const;
  bool IsEqual(const ZCycleData& other) const;

  int Update(ZAnyObject* subject) override;
  int DoOperation();
  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

  static void Body(auto& m, auto& io) { io(m.m_cycleNumber); }

 protected:
  std::uint16_t m_cycleNumber = 0;
  bool m_valid = true;
};

// The positions of the markers.
class ZCycleXYZ : public Message<ZCycleXYZ, 122, "ZCycleXYZ", ZCycleData> {
 public:
  explicit ZCycleXYZ(int numberOfMarkers = 0) { SetNumberOfMarkers(numberOfMarkers); }

  int GetNumberOfMarkers() const { return static_cast<int>(m_marker.size()); }
  void SetNumberOfMarkers(int count) { m_marker.assign(static_cast<std::uint16_t>(count), {}); }
  ZMarker& GetMarker(int index) { return m_marker[index]; }
  const ZMarker& GetMarker(int index) const { return m_marker[index]; }

  void Invalidate() override;
  void Assign(const ZCycleData& source) override;
  void Print(std::ostream& text) const override;

  // Expected results are kept in archives, with the tolerances of the comparison.
  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;
  bool IsEqual(const ZCycleXYZ& other) const;

  static void Body(auto& m, auto& io) { io(m.m_cycleNumber, Counted<std::uint16_t>(m.m_marker)); }

 private:
  std::vector<ZMarker> m_marker;
  MarkerTolerance m_tolerance;
};

// One pose in place of the markers.
class ZCycle6D : public Message<ZCycle6D, 125, "ZCycle6D", ZCycleData> {
 public:
  math::Frame pose = InvalidPose();
  std::uint16_t insideZone = 0;  // as the controller says

  void Invalidate() override;
  void Assign(const ZCycleData& source) override;
  void Print(std::ostream& text) const override;

  static void Body(auto& m, auto& io) {
    io(m.m_cycleNumber, m.insideZone);
    for (int row = 0; row < 3; ++row) io(m.pose(row, 0), m.pose(row, 1), m.pose(row, 2), m.pose(row, 3));
    if constexpr (requires { io.Rest(); }) {
      for (int column = 0; column < 4; ++column) m.pose(3, column) = column == 3;
    }
  }

 private:
  static math::Frame InvalidPose() {
    return math::Translation(invalidMeasurement, invalidMeasurement, invalidMeasurement);
  }
};
