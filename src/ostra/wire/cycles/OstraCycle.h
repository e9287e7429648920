#pragma once

#include <memory>

#include "ostra/wire/cycles/CameraTemperature.h"
#include "ostra/wire/cycles/Centroids.h"
#include "ostra/wire/cycles/CycleData.h"
#include "ostra/wire/cycles/Pixels.h"

class ZOstraCycleSettings;

// All that one controller delivers in one cycle. Any part may be absent. Copies are deep, and allocate nothing when the
// target already has the parts and sizes of the source.
class OstraCycle {
 public:
  OstraCycle() = default;
  OstraCycle(const ZOstraCycleSettings& settings, bool hasCamera);  // with the parts that the settings ask for
  OstraCycle(const OstraCycle& other) { *this = other; }
  OstraCycle& operator=(const OstraCycle& other);

  ZCycleData* GetCycleData() const { return m_cycleData.get(); }  // a ZCycleXYZ or a ZCycle6D
  ZOstraCycleCentroid* GetCentroids() const { return m_centroids.get(); }
  ZOstraCyclePixel* GetPixels() const { return m_pixels.get(); }
  ZOstraCameraTemperature* GetTemperatures() const { return m_temperatures.get(); }

  std::uint16_t GetCycleNumber() const { return m_cycleData ? m_cycleData->GetCycleNumber() : 0; }
  void Validate();
  void Invalidate();

 private:
  std::unique_ptr<ZCycleData> m_cycleData;
  std::unique_ptr<ZOstraCycleCentroid> m_centroids;
  std::unique_ptr<ZOstraCyclePixel> m_pixels;
  std::unique_ptr<ZOstraCameraTemperature> m_temperatures;
};

// For the alignment buffer. A stand-in takes the place of a cycle that a controller does not deliver. It is made from a
// copy of another controller's cycle, and keeps the number and the time stamps, but nothing of what that camera has
// measured.
inline std::uint16_t CycleNumberOf(const OstraCycle& cycle) { return cycle.GetCycleNumber(); }
void MakeStandIn(OstraCycle& cycle);
