/*
 * Holds what a controller found in one cycle, either the positions of markers or a single pose.
 * The base class carries the cycle number and the validity, and the two derived records add their
 * results and override Assign, Invalidate and Print. CopyFrom accepts a pointer to any object and
 * leaves it to the virtual Assign to refuse a record of the other kind. A notification passes
 * through Update to DoOperation, which validates the record before it runs the operation. The
 * record of markers can also be read from an archive and compared within the tolerances found
 * there.
 */
#include "ostra/wire/cycles/CycleData.h"

#include <iostream>
#include <span>

#include "archive/Archive.h"
#include "foundation/CommonErrors.h"
#include "foundation/Raise.h"

using namespace comparison;

namespace {

constexpr struct {
  ErrorRow operatingOnMarker{12100, Cascade, "ZMarker::DoOperation(): Error \n \t (ZMARKER_DOOPERATION)"};
  ErrorRow encoding{12200, Cascade, "ZCycleXYZ::Encode(): Error \n \t (ZCYCLEXYZ_ENCODE)"};
  ErrorRow decoding{12201, Cascade, "ZCycleXYZ::Decode(): Error \n \t (ZCYCLEXYZ_DECODE)"};
  ErrorRow reading{12202, Cascade, nullptr};
  ErrorRow writing{12203, Cascade, nullptr};
  ErrorRow updating{12400, Cascade, "ZCycleData::Update() Error.\n\t (ZCYCLEDATA_UPDATE)"};
  ErrorRow operating{12401, Cascade, "ZCycleData::DoOperation() Error.\n\t (ZCYCLEDATA_DOOPERATION)"};
} error;

constexpr int positionRows = 4, varianceRows = 3;

// The number of columns follows from the division, so the elements must fill whole columns: 4
// elements in 4 rows give 4 x 1, and 9 in 3 rows give 3 x 3. They are laid down in the matrix's
// own order of iteration, which ReadMatrix uses as well, so a round trip keeps their places.
math::FltMatrix ToMatrix(std::span<const double> elements, int rows) {
  math::FltMatrix matrix(rows, static_cast<int>(elements.size()) / rows);
  std::ranges::copy(elements, matrix.begin());
  return matrix;
}

// The comparison serves as the number of zeros, 1 or 0: marker 7 gives position07, marker 12 gives
// position12 and marker 100 gives position100.
std::string Key(const char* name, int marker) { return name + std::string(marker < 10, '0') + std::to_string(marker); }

int ReadMatrix(ZArchive& archive, const std::string& key, std::span<double> elements) {
  math::FltMatrix matrix;
  if (archive.ReadObject(key, matrix)) return Push(error.reading, &archive);
  // Only the number of elements is checked, so 1 x 4 is as good as 4 x 1. Without the check the
  // copy could run past the end of the span.
  if (matrix.numel() != std::ssize(elements)) return Raise(error.reading, &archive);
  std::ranges::copy(matrix, elements.begin());
  return 0;
}

}  // namespace

extern const Catalogue cycleDataCatalogue{error};

void ZMarker::Assign(const ZMarker& source) {
  position = source.position;
  variance = source.variance;
  // Drops the operation that this marker held, so it has to be set again after an assignment.
  SetOperation(nullptr);
}

// A missing operation and a failing one are reported with the same row.
int ZMarker::DoOperation() { return Operate(*this, error.operatingOnMarker, error.operatingOnMarker); }

bool ZMarker::IsEqual(const ZMarker& other, const MarkerTolerance& tolerance) const {
  for (int i = 0; i < positionRows; ++i) {
    if (!AreNear(position[i], other.position[i], tolerance.position)) return false;
  }
  for (int i = 0; i < varianceRows; ++i) {
    if (!AreNear(variance[i], other.variance[i], tolerance.variance)) return false;
  }
  return true;
}

void ZMarker::Print(std::ostream& text) const {
  text << "ZMarker: m_position =" << ToMatrix(position, positionRows) << '\n'
       << "ZMarker: m_variance =" << ToMatrix(variance, varianceRows) << '\n';
}

void ZCycleData::CopyFrom(const ZAnyObject* other) {
  // The cast yields null for a null pointer and for an object of an unrelated class, and then
  // nothing is copied.
  if (const auto* source = dynamic_cast<const ZCycleData*>(other)) Assign(*source);
}

void ZCycleData::Print(std::ostream& text) const { text << "ZCycleData::m_cycleNumber:" << m_cycleNumber << '\n'; }

bool ZCycleData::IsEqual(const ZCycleData& other) const {
  return AreEqual("ZCycleData::m_cycleNumber", m_cycleNumber, other.m_cycleNumber) && Holds(m_valid == other.m_valid);
}

// Changes other than new values are ignored and count as success, and the validity stays as it
// was. The subject must not be null.
int ZCycleData::Update(ZAnyObject* subject) {
  return subject->HasChanged() == newValues && DoOperation() ? Push(error.updating, this) : 0;
}

int ZCycleData::DoOperation() {
  Validate();
  return Operate(*this, error.operating, error.operating);
}

// A derived record that does not override these two reports an error instead of quietly archiving
// nothing.
int ZCycleData::ReadObject(ZArchive&) { return Raise(commonError.notImplemented, this); }
int ZCycleData::WriteObject(ZArchive&) { return Raise(commonError.notImplemented, this); }

void ZCycleXYZ::Invalidate() {
  ZCycleData::Invalidate();
  // The positions themselves are overwritten, so a later Validate restores the flag but not the
  // markers.
  for (ZMarker& marker : m_marker) marker.Invalidate();
}

void ZCycleXYZ::Assign(const ZCycleData& source) {
  // The class id is what makes the cast below permissible. A pose as source leaves this record
  // unchanged.
  if (source.GetClassId() != classId) return;
  const auto& other = static_cast<const ZCycleXYZ&>(source);
  m_cycleNumber = other.m_cycleNumber;
  m_valid = other.m_valid;
  m_tolerance = other.m_tolerance;
  m_marker.resize(other.m_marker.size());
  for (std::size_t i = 0; i < m_marker.size(); ++i) m_marker[i].Assign(other.m_marker[i]);
}

void ZCycleXYZ::Print(std::ostream& text) const {
  if (printsHeadline) std::cout << "ZCycleXYZ: \n";
  for (const ZMarker& marker : m_marker) marker.Print(text);
}

// Reads straight into the record, so after a failure its content may be partly new. The first
// matrix that cannot be read ends the reading at once, while a failure with one of the two numbers
// is reported only after all the markers.
int ZCycleXYZ::ReadObject(ZArchive& archive) {
  auto count = static_cast<std::uint16_t>(m_marker.size());
  bool failed = archive.ReadObject("cycleNumber", m_cycleNumber);
  failed |= archive.ReadObject("numberOfMarkers", count) != 0;
  // Optional, as their results are ignored; the defaults are restored first so that no earlier
  // tolerance remains.
  m_tolerance = {};
  archive.ReadObject("position_tolerance", m_tolerance.position);
  archive.ReadObject("variance_tolerance", m_tolerance.variance);
  m_marker.resize(count);
  for (int i = 0; i < count; ++i) {
    if (const int unread = ReadMatrix(archive, Key("position", i), m_marker[i].position)) return unread;
    if (const int unread = ReadMatrix(archive, Key("variance", i), m_marker[i].variance)) return unread;
  }
  return failed ? Push(error.reading, this) : 0;
}

// Stops at the first failure, unlike the centroids, which go on to the other keys.
int ZCycleXYZ::WriteObject(ZArchive& archive) {
  const auto count = static_cast<std::uint16_t>(m_marker.size());
  bool failed = archive.WriteObject("cycleNumber", m_cycleNumber) || archive.WriteObject("numberOfMarkers", count);
  for (int i = 0; i < count && !failed; ++i) {
    failed = archive.WriteObject(Key("position", i), ToMatrix(m_marker[i].position, positionRows)) ||
             archive.WriteObject(Key("variance", i), ToMatrix(m_marker[i].variance, varianceRows));
  }
  return failed ? Push(error.writing, this) : 0;
}

// The tolerance is taken from this record, so the expected result, whose archive may bring one,
// belongs on the left.
bool ZCycleXYZ::IsEqual(const ZCycleXYZ& other) const {
  if (!AreEqual("ZCycleXYZ::m_numberOfMarkers", GetNumberOfMarkers(), other.GetNumberOfMarkers())) return false;
  for (std::size_t i = 0; i < m_marker.size(); ++i) {
    if (!m_marker[i].IsEqual(other.m_marker[i], m_tolerance)) {
      return Fails("ZCycleXYZ::m_marker[" + std::to_string(i) + "] ");
    }
  }
  return ZCycleData::IsEqual(other) || Fails("ZCycleData::");
}

void ZCycle6D::Invalidate() {
  ZCycleData::Invalidate();
  // Only the pose is replaced; insideZone keeps its last value.
  pose = InvalidPose();
}

void ZCycle6D::Assign(const ZCycleData& source) {
  if (source.GetClassId() != classId) return;
  const auto& other = static_cast<const ZCycle6D&>(source);
  m_cycleNumber = other.m_cycleNumber;
  m_valid = other.m_valid;
  pose = other.pose;
  insideZone = other.insideZone;
}

void ZCycle6D::Print(std::ostream& text) const {
  if (printsHeadline) std::cout << "ZCycle6D: inside zone " << insideZone << '\n';
  text << pose;
}
