/*
 * Gathers the records that belong to one cycle and creates only those that the settings ask for. A
 * null pointer stands for an absent record, which the methods pass over. Assignment gives the
 * target the same selection of records as its source.
 */
#include "ostra/wire/cycles/OstraCycle.h"

#include "ostra/wire/settings/CycleSettings.h"

namespace {

template <class Part>
void Copy(const std::unique_ptr<Part>& from, std::unique_ptr<Part>& to) {
  // An existing record of the same class is reused, so pointers to it stay good. For another class
  // a new object is needed, since Assign ignores a record of the other kind.
  if (!from) return to.reset();
  if (!to || to->GetClassId() != from->GetClassId()) to.reset(static_cast<Part*>(from->CreateInstance().release()));
  to->Assign(*from);
}

}  // namespace

OstraCycle::OstraCycle(const ZOstraCycleSettings& settings, bool hasCamera) {
  const int exposures = settings.GetTotalStroberPulses();
  if (settings.Observes(Observed::Pose)) {
    m_cycleData = std::make_unique<ZCycle6D>();
  } else {
    m_cycleData = std::make_unique<ZCycleXYZ>(exposures);
  }
  // The cycle data exists in any case; the other three come from a camera.
  if (!hasCamera) return;
  if (settings.Observes(Observed::Centroids)) m_centroids = std::make_unique<ZOstraCycleCentroid>(exposures);
  if (settings.Observes(Observed::Pixels)) m_pixels = std::make_unique<ZOstraCyclePixel>(exposures);
  if (settings.Observes(Observed::Temperatures)) m_temperatures = std::make_unique<ZOstraCameraTemperature>();
}

OstraCycle& OstraCycle::operator=(const OstraCycle& other) {
  Copy(other.m_cycleData, m_cycleData);
  Copy(other.m_centroids, m_centroids);
  Copy(other.m_pixels, m_pixels);
  Copy(other.m_temperatures, m_temperatures);
  return *this;
}

void OstraCycle::Validate() {
  if (m_cycleData) m_cycleData->Validate();
  if (m_centroids) m_centroids->Validate();
  if (m_pixels) m_pixels->Validate();
}

void OstraCycle::Invalidate() {
  if (m_cycleData) m_cycleData->Invalidate();
  if (m_centroids) m_centroids->Invalidate();
  if (m_pixels) m_pixels->Invalidate();
}

void MakeStandIn(OstraCycle& cycle) {
  // Has to precede Invalidate, which passes over exposures that already have a fault and would
  // leave their old codes standing.
  if (ZOstraCycleCentroid* const centroids = cycle.GetCentroids()) {
    for (int i = 0; i < centroids->GetNumberOfExposures(); ++i) centroids->GetExposure(i).SetAllErrorCodes(0);
  }
  // OstraCycle::Invalidate does not touch the temperatures, so they are blanked here.
  if (ZOstraCameraTemperature* const camera = cycle.GetTemperatures()) {
    camera->temperatures.fill(ZOstraCameraTemperature::noValue);
  }
  cycle.Invalidate();
}
