#pragma once

#include <vector>

#include "engine/EngineBypass.h"
#include "ostra/device/Subsampler.h"

// The channels of C cameras with M markers each, and the cycles that wait in them. Marker m of camera c is k = c M + m.
//
//   0                        the time stamp of the cycle
//   1 + k                    the position, filtered if the settings ask for it
//   -1 - (8 c + s)           temperature s of camera c                                     group -3 of every client
//   -100 - 10 k              the position, never filtered                                  group -1
//   -101 - 10 k - (3 j + i)  line sensor j: least intensity, greatest one, centroid (i)    group -2
class OstraChannels {
 public:
  static constexpr int temperaturesPerCamera = 8, sensorValuesPerMarker = 9;

  struct Layout {
    int cameras, markersPerCamera;

    int CountMarkers() const { return cameras * markersPerCamera; }
    double GetBytesPerCycle() const;

    // Places among the scalars of the diagnostic values. Points are in the order of k.
    static constexpr int timestampPlace = 0;
    int GetTemperaturePlace(int camera) const { return 1 + camera * temperaturesPerCamera; }
    int GetSensorPlace(int k) const { return GetTemperaturePlace(cameras) + k * sensorValuesPerMarker; }

    ChannelValues MakePositions() const;
    ChannelValues MakeDiagnostics() const;
  };

  // The diagnostic values may run `lead` cycles ahead of the positions.
  OstraChannels(const Layout& layout, int capacity, int lead);
  ~OstraChannels();

  const Layout& GetLayout() const { return m_layout; }
  ChannelFifo& GetPositions() { return m_positions; }
  ChannelFifo& GetDiagnostics() { return m_diagnostics; }
  std::vector<ZEngineBypass::Mapping> GetPrivilegedMapping() const;

  ZValueType GetType(int number) const;                         // none for a number that is no channel
  ZValue* GetFront(int number);                                 // null also while no cycle is being announced
  ZInputChannel* Open(const ZInputDevice& device, int number);  // null when it is open already

  int CountCycles() const { return m_positions.GetCount(); }
  int GetCapacity() const { return m_positions.GetCapacity(); }
  bool AreFull() const { return CountCycles() > 0 && CountCycles() + 1 >= GetCapacity(); }  // a further one overflows
  int AnnounceCycle(std::int32_t timestamp);  // the oldest one, which is removed, even if it is refused
  int AnnounceEmptyCycle(std::int32_t timestamp);
  void DropLead() { m_diagnostics.Truncate(CountCycles()); }
  void Clear();

  void Dump(xml::Cursor& inside) const;  // as members of the device

 private:
  enum Kind { None, Position, DiagnosticPoint, DiagnosticScalar };
  struct Place {
    Kind kind = None;
    int index = 0;
  };
  Place Find(int number) const;
  int Announce(ChannelValues& positions, ChannelValues& diagnostics, std::int32_t timestamp);

  const Layout m_layout;
  int m_lowestNumber = 0;
  std::vector<Place> m_places;                  // by number, from the lowest
  std::vector<ZInputChannel*> m_inputChannels;  // the same; null where nobody has asked for one

  ChannelFifo m_positions, m_diagnostics;
  ChannelValues m_noPositions, m_noDiagnostics;
  ChannelValues *m_announcedPositions = nullptr, *m_announcedDiagnostics = nullptr;
};
