/*
 * Smooths the temperatures of a camera, prints them, and passes update requests on to observers.
 * FilterSensor works on one sensor and relies on the previous readings kept in the object; these
 * are neither sent by Body nor copied by Assign. Update leads to ReadAllSensors, which leads to
 * Notify, and each level adds its own error when the one below fails.
 */
#include "ostra/wire/cycles/CameraTemperature.h"

#include <cmath>
#include <ostream>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow noSuchSensor{8100, Root,
                        "ZOstraCameraTemperature::memberfunction(sensorNr):  sensorNr out of range \n "
                        "\t(ZOSTRACAMERATEMPERATURE_SENSOR_INVALIDINPUT)"};
  ErrorRow noFrameGrabber{8101, Root,
                          "ZOstraCameraTemperature: No frame grabber \n \t(ZOSTRACAMERATEMPERATURE_NOFRAMEGRABBER)"};
  ErrorRow updating{8102, Cascade, "ZOstraCameraTemperature::Update():  Error \n \t(ZOSTRACAMERATEMPERATURE_UPDATE)"};
  ErrorRow readingAll{
      8103, Cascade, "ZOstraCameraTemperature::ReadAllSensors():  Error \n \t(ZOSTRACAMERATEMPERATURE_READALLSENSORS)"};
  ErrorRow reading{8104, Cascade,
                   "ZOstraCameraTemperature::ReadSensor():  Error \n \t(ZOSTRACAMERATEMPERATURE_READSENSOR)"};
} error;

// In degrees, between two successive readings of a sensor; a reading without a fraction gets the
// stricter limit.
constexpr double largestStep = 0.25, largestStepToWholeDegree = 0.06;

}  // namespace

extern const Catalogue cameraTemperatureCatalogue{error};

// The sensor must be from 0 to 7, as it indexes both arrays unchecked. After 30.5, a reading of
// 30.7 is kept, being 0.2 away, but 31.0 is a whole number and 0.5 away, so 30.5 is put back.
void ZOstraCameraTemperature::FilterSensor(int sensor) {
  // These are references, so the assignments below change the record and its memory directly.
  float &reading = temperatures[sensor], &previous = m_previousTemperature[sensor];
  const double limit = reading == std::trunc(reading) ? largestStepToWholeDegree : largestStep;
  // A missing value on either side switches the check off: noValue passes through unchanged, and
  // the reading that follows it is taken whatever its size.
  if (reading != noValue && previous != noValue && std::abs(reading - previous) > limit) reading = previous;
  // Stores the value after filtering, so the next reading is measured against the last one let
  // through, not against a rejected one.
  previous = reading;
}

void ZOstraCameraTemperature::Print(std::ostream& text) const {
  text << "ZOstraCameraTemperature :\n";
  for (int i = 0; i < numberOfSensors; ++i) text << "\tSensor #" << i << ": " << temperatures[i] << " degrees C\n";
}

// The subject is ignored, since any notification leads to the same full update.
int ZOstraCameraTemperature::Update(ZAnyObject*) { return ReadAllSensors() ? Push(error.updating, this) : 0; }

// Reads no sensor itself but notifies the observers of this record, and fails when Notify does.
int ZOstraCameraTemperature::ReadAllSensors() { return Notify() ? Push(error.readingAll, this) : 0; }
