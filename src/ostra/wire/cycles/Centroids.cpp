/*
 * Keeps the centroids that one camera finds in a cycle, and copies, compares, prints, archives and
 * invalidates them. The cycle record owns its exposures by value and loops over them, while each
 * exposure looks after its own array of sensors. Messages are decoded through Body, whereas
 * archives go through ForEachColumn, one table of keys and fields that reading and writing share.
 * After ObservePixelCycle the exposures observe those of a pixel record; a notification then
 * enters by Update, which calls DoOperation and adds its own error row if that fails.
 */
#include "ostra/wire/cycles/Centroids.h"

#include <algorithm>
#include <ostream>

#include "archive/Archive.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "math/FltMatrix.h"
#include "ostra/wire/cycles/Pixels.h"

using namespace comparison;

namespace {

constexpr struct {
  struct {
    ErrorRow empty{7101, Root,
                   "ZOstraCycleCentroid::Encode(): Error encoding cycle: cycle does not contain any exposures \n "
                   "\t(ZOSTRACYCLECENTROID_EMPTYCYCLE)"};
    ErrorRow noPixelCycle{7102, Root,
                          "ZOstraCycleCentroid::ObservePixelCycle(): Error \n \t (ZOSTRACYCLECENTROID_NOPIXELCYCLE)"};
    ErrorRow updating{7103, Cascade, "ZOstraCycleCentroid::Update(): Error \n \t(ZOSTRACYCLECENTROID_ERROR_UPDATE)"};
    ErrorRow encoding{7104, Cascade, "ZOstraCycleCentroid::Encode(): Error \n \t(ZOSTRACYCLECENTROID_ERROR_ENCODE)"};
    ErrorRow decoding{7105, Cascade, "ZOstraCycleCentroid::Decode(): Error \n \t(ZOSTRACYCLECENTROID_ERROR_DECODE)"};
    ErrorRow noOperation{7106, Root,
                         "ZOstraCycleCentroid::DoOperation(): Error \n \t m_operation == 0 "
                         "\n\t(ZOSTRACYCLECENTROID_DOOPERATION_NOOPERATION)"};
    ErrorRow operating{7107, Cascade,
                       "ZOstraCycleCentroid::DoOperation(): Error \n \t(ZOSTRACYCLECENTROID_DOOPERATION)"};
    ErrorRow writing{
        7112, Cascade,
        "ZOstraCycleCentroid::WriteObject() \n \tError. Invalid unit test number\n\t(ZOSTRACYCLECENTROID_WRITEOBJECT)"};
    ErrorRow reading{7113, Cascade, "ZOstraCycleCentroid::ReadObject() Error. \n\t(ZOSTRACYCLECENTROID_READOBJECT)"};
  } cycle;
  struct {
    ErrorRow noSuchSensor{7400, Root,
                          "ZOstraExposureCentroid::GetCentroid(): Error \n \t LensNr out of range "
                          "(ZOSTRAEXPOSURECENTROID_LENSNROUTOFRANGE)"};
    ErrorRow wrongSubject{7401, Root,
                          "ZOstraExposureCentroid::Update(): Error \n \t I was notified by the wrong object\n \t "
                          "(ZOSTRAEXPOSURECENTROID_NOTIFIEDBYWRONGOBJECT)"};
    ErrorRow operating{7413, Cascade,
                       "ZOstraExposureCentroid::DoOperation(): Error \n \t (ZOSTRAEXPOSURECENTROID_DOOPERATION)"};
    ErrorRow updating{7414, Cascade, "ZOstraExposureCentroid::Update(): Error \n \t (ZOSTRAEXPOSURECENTROID_UPDATE)"};
    ErrorRow noOperation{7415, Root,
                         "ZOstraExposureCentroid::DoOperation(): Error \n \t m_operation == 0! \n \t "
                         "(ZOSTRAEXPOSURECENTROID_DOOPERATION_NOOPERATION)"};
  } exposure;
} error;

using Exposure = ZOstraExposureCentroid;
using Sensor = Exposure::Sensor;

// In an archive each field is a matrix: a row for each exposure, and for fields of a sensor a column for each sensor.
void ForEachColumn(auto io) {
  // The class in the member pointer decides the shape: Width and Cell take a pointer into Exposure
  // as one column, and a pointer into Sensor as one column for each sensor. A key changed here
  // changes both reading and writing, so archives with the former key no longer load.
  io("cc_cycleNumbers", &Exposure::cycleNumber);
  io("cc_exposureNumbers", &Exposure::exposureNumber);
  io("cc_exposurePeriod", &Exposure::exposurePeriod);
  io("cc_exposureTimeStamp", &Exposure::exposureTimeStamp);
  io("cc_centroids", &Sensor::centroid);
  io("cc_centroidsStd", &Sensor::centroidStd);
  io("cc_centroidsVisible", &Sensor::visible);
  io("cc_timeOfMeasurement", &Sensor::timeOfMeasurement);
  io("cc_errorCodes", &Sensor::errorCode);
  io("cc_maxIntensity", &Sensor::maxIntensity);
  io("cc_minIntensity", &Sensor::minIntensity);
}

// Only the type of the pointer counts, not its value: &Exposure::cycleNumber gives 1 and
// &Sensor::centroid gives sensorsPerCamera.
template <class T, class Owner>
constexpr int Width(T Owner::*) {
  return std::is_same_v<Owner, Sensor> ? sensorsPerCamera : 1;
}

// Returns a reference, so that reading can store into the field and writing can fetch from it. The
// column is ignored for a field of the exposure itself. The choice must be made at compile time,
// because a pointer into one class cannot be applied to an object of the other.
template <class T, class Owner>
T& Cell(Exposure& exposure, T Owner::*field, int column) {
  if constexpr (std::is_same_v<Owner, Sensor>) {
    return exposure.sensors[column].*field;
  } else {
    return exposure.*field;
  }
}

// Integers pass through 64 bits before they are narrowed, so a number outside the field's range
// wraps instead of being undefined. For a 16-bit unsigned field 2.9 becomes 2, 65537 becomes 1 and
// -1 becomes 65535; NaN and anything from 1e18 upwards become 0.
template <class T>
void Store(double number, T& field) {
  if constexpr (std::is_integral_v<T>) {
    constexpr double largest = 1e18;  // beyond it, and for NaN, the conversion is not defined
    field = static_cast<T>(static_cast<std::int64_t>(std::abs(number) < largest ? number : 0));
  } else {
    field = static_cast<T>(number);
  }
}

}  // namespace

// The word extern is needed: a const object at namespace scope would otherwise be visible in this
// source file only.
extern const Catalogue centroidsCatalogue{error};

// The time of measurement stays as it was. The index is not checked and must be below
// sensorsPerCamera.
void ZOstraExposureCentroid::InvalidateSensor(std::uint16_t code, int index) {
  Sensor& sensor = sensors[index];
  sensor.centroid = sensor.centroidStd = invalidMeasurement;
  sensor.maxIntensity = sensor.minIntensity = sensor.visible = 0;
  sensor.errorCode = code;
}

void ZOstraExposureCentroid::InvalidateExposure(std::uint16_t code) {
  for (int sensor = 0; sensor < sensorsPerCamera; ++sensor) InvalidateSensor(code, sensor);
}

// Copies the data alone; the operation that this exposure holds is left in place.
void ZOstraExposureCentroid::Assign(const ZOstraExposureCentroid& source) {
  cycleNumber = source.cycleNumber;
  exposureNumber = source.exposureNumber;
  exposureTimeStamp = source.exposureTimeStamp;
  exposurePeriod = source.exposurePeriod;
  sensors = source.sensors;
}

// Numbers, times, visibility and error codes must match exactly, while centroids and intensities
// may differ within the tolerance. The time of measurement is not compared.
bool ZOstraExposureCentroid::IsEqual(const ZOstraExposureCentroid& other, const CentroidTolerance& tolerance) const {
  const auto areAlike = [&](const Sensor& a, const Sensor& b) {
    return Holds(a.visible == b.visible && a.errorCode == b.errorCode) &&
           AreNear(a.centroid, b.centroid, tolerance.centroid) &&
           AreNear(a.centroidStd, b.centroidStd, tolerance.centroidStd) &&
           AreNear(a.maxIntensity, b.maxIntensity, tolerance.maxIntensity) &&
           AreNear(a.minIntensity, b.minIntensity, tolerance.minIntensity);
  };
  return Holds(cycleNumber == other.cycleNumber && exposureNumber == other.exposureNumber &&
               exposurePeriod == other.exposurePeriod && exposureTimeStamp == other.exposureTimeStamp) &&
         std::ranges::equal(sensors, other.sensors, areAlike);
}

void ZOstraExposureCentroid::Print(std::ostream& text) const {
  for (int index = 0; const Sensor& sensor : sensors) {
    text << "     centroid " << index++ << " = " << sensor.centroid << " with stddev = " << sensor.centroidStd
         << " Error = " << sensor.errorCode << '\n';
  }
}

int ZOstraExposureCentroid::Update(ZAnyObject*) { return DoOperation() ? Push(error.exposure.updating, this) : 0; }

// The codes are cleared first, so that the operation does not start with those of an earlier
// cycle.
int ZOstraExposureCentroid::DoOperation() {
  SetAllErrorCodes(0);
  return Operate(*this, error.exposure.noOperation, error.exposure.operating);
}

// Overload resolution prefers this to the template when a record is decoded. The head has to be
// read before the exposures, and if that fails none of them is touched.
void ZOstraCycleCentroid::Body(ZOstraCycleCentroid& m, ByteReader& in) {
  if (!ReadExposuresHead(m.m_cycleNumber, m.m_exposure, in)) return;
  for (Exposure& exposure : m.m_exposure) in(exposure);
}

void ZOstraCycleCentroid::Invalidate() {
  for (Exposure& exposure : m_exposure) {
    // InvalidateExposure overwrites the code of every sensor, so without this test the code of an
    // earlier fault would be lost.
    if (exposure.IsExposureValid()) exposure.InvalidateExposure(invalidatedSensor);
  }
  m_valid = false;
}

void ZOstraCycleCentroid::Assign(const ZOstraCycleCentroid& source) {
  // With an equal count the elements stay where they are, which matters because ObservePixelCycle
  // hands out their addresses. Assigning them one by one also keeps the operations they hold.
  m_exposure.resize(source.m_exposure.size());
  for (std::size_t i = 0; i < m_exposure.size(); ++i) m_exposure[i].Assign(source.m_exposure[i]);
  m_cycleNumber = source.m_cycleNumber;
  m_valid = source.m_valid;
  m_tolerance = source.m_tolerance;
}

void ZOstraCycleCentroid::Print(std::ostream& text) const {
  text << "Cycle of centroids : cycle number = " << m_cycleNumber << '\n';
  for (int index = 0; const Exposure& exposure : m_exposure) {
    exposure.Print(text << " Exposure number " << index++ << " = \n");
  }
}

// The exposures are read into a separate vector and taken over only when every matrix was read and
// has the right shape, so a failure leaves the present ones alone. The cycle number and the
// tolerances are written directly.
int ZOstraCycleCentroid::ReadObject(ZArchive& archive) {
  auto count = static_cast<std::uint16_t>(m_exposure.size());
  bool failed = archive.ReadObject("cc_numberOfExposures", count);
  failed |= archive.ReadObject("cc_cycleNumber", m_cycleNumber) != 0;
  std::vector<Exposure> exposures(count);
  bool fits = true;
  ForEachColumn([&](const char* key, auto field) {
    math::FltMatrix matrix;
    failed |= archive.ReadObject(key, matrix) != 0;
    // With a count of 4, cc_cycleNumbers must be 4 x 1 and cc_centroids 4 x sensorsPerCamera, or
    // the loops below would index outside the matrix. A count of 0 accepts any shape. After one
    // misfit nothing more is stored, though the remaining keys are still read.
    fits = fits && (count == 0 || (matrix.rows() == count && matrix.cols() == Width(field)));
    for (int row = 0; fits && row < count; ++row) {
      for (int column = 0; column < Width(field); ++column)
        Store(matrix(row, column), Cell(exposures[row], field, column));
    }
  });
  // The results of these four reads are ignored, so tolerances are optional in an archive. The
  // reset keeps those of a previous archive from living on.
  m_tolerance = {};
  archive.ReadObject("centroid_tolerance", m_tolerance.centroid);
  archive.ReadObject("centroidStd_tolerance", m_tolerance.centroidStd);
  archive.ReadObject("centroidMaxIntensity_tolerance", m_tolerance.maxIntensity);
  archive.ReadObject("centroidMinIntensity_tolerance", m_tolerance.minIntensity);
  // A failed read is pushed on top of what the archive reported; a wrong shape is noticed only
  // here, so it has to be raised as a new error.
  if (failed) return Push(error.cycle.reading, this);
  if (!fits) return Raise(error.cycle.reading, this);

  m_exposure.resize(count);
  for (int row = 0; row < count; ++row) m_exposure[row].Assign(exposures[row]);
  return 0;
}

// A failure does not stop the writing: the other keys are still attempted, and one error is pushed
// at the end. The tolerances are not written.
int ZOstraCycleCentroid::WriteObject(ZArchive& archive) {
  const auto count = static_cast<std::uint16_t>(m_exposure.size());
  bool failed = archive.WriteObject("cc_numberOfExposures", count);
  failed |= archive.WriteObject("cc_cycleNumber", m_cycleNumber) != 0;
  ForEachColumn([&](const char* key, auto field) {
    math::FltMatrix matrix(count, Width(field));
    for (int row = 0; row < count; ++row) {
      for (int column = 0; column < Width(field); ++column) matrix(row, column) = Cell(m_exposure[row], field, column);
    }
    failed |= archive.WriteObject(key, matrix) != 0;
  });
  return failed ? Push(error.cycle.writing, this) : 0;
}

// The counts are compared before the loop because it indexes both vectors. The tolerance is that
// of this record, not of the other, and validity plays no part.
bool ZOstraCycleCentroid::IsEqual(const ZOstraCycleCentroid& other) const {
  if (!AreEqual("ZOstraCycleCentroid::m_cycleNumber", m_cycleNumber, other.m_cycleNumber) ||
      !AreEqual("ZOstraCycleCentroid::m_numberOfExposures", GetNumberOfExposures(), other.GetNumberOfExposures())) {
    return false;
  }
  for (std::size_t i = 0; i < m_exposure.size(); ++i) {
    if (!m_exposure[i].IsEqual(other.m_exposure[i], m_tolerance)) {
      return Fails("ZOstraCycleCentroid::m_exposure[" + std::to_string(i) + "] ");
    }
  }
  return true;
}

int ZOstraCycleCentroid::ObservePixelCycle(ZOstraCyclePixel* pixels, bool attach) {
  // Checked before the loop, so that a refusal leaves no exposure attached or detached. Surplus
  // exposures in the pixel record are allowed: 4 exposures here observe the first 4 of 6.
  if (!pixels || pixels->GetNumberOfExposures() < GetNumberOfExposures()) return Raise(error.cycle.noPixelCycle, this);
  for (int index = 0; Exposure & exposure : m_exposure) {
    ZOstraExposurePixel& observed = pixels->GetExposure(index++);
    attach ? observed.Attach(&exposure) : observed.Detach(&exposure);
  }
  return 0;
}

int ZOstraCycleCentroid::Update(ZAnyObject*) { return DoOperation() ? Push(error.cycle.updating, this) : 0; }

int ZOstraCycleCentroid::DoOperation() {
  // Comes before the operation, so that an operation which calls Invalidate has the last word.
  Validate();
  return Operate(*this, error.cycle.noOperation, error.cycle.operating);
}
