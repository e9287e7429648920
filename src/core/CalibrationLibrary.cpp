/*
 * Keeps one compensator for each hardware signature and finds it again by that signature. Register
 * hands ownership to the map, and GetCompensator lends out a plain pointer, which is good only
 * while the library lives.
 */
#include "core/CalibrationLibrary.h"

#include "core/CalibrationLibraryErrors.h"
#include "core/CameraGeometry.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

constexpr int libraryId = 1097, compensatorId = 1098;
constexpr TraceNames names[] = {{libraryId, "ZCalibrationLibrary"}, {compensatorId, "ZCalibrationCompensator"}};

}  // namespace

extern const Catalogue calibrationLibraryCatalogue{calibrationLibraryError, names};

ZCalibrationCompensator::ZCalibrationCompensator(std::string hardwareSignature)
    : m_hardwareSignature(std::move(hardwareSignature)) {
  LogConstruction(compensatorId, this);
}

OstraCameraGeometry ZCalibrationCompensator::GetCameraGeometry() const { return OstraCameraGeometry(); }

ZCalibrationLibrary::ZCalibrationLibrary() { LogConstruction(libraryId, this); }
ZCalibrationLibrary::~ZCalibrationLibrary() { LogDestruction(libraryId, this); }

int ZCalibrationLibrary::Register(const std::string& hardwareSignature,
                                  std::unique_ptr<ZCalibrationCompensator>&& compensator) {
  // Must come before the insertion, which empties the pointer when it succeeds.
  ZLogger::RegisterObjectName(compensator.get(), "Compensator for " + hardwareSignature);
  // try_emplace leaves its argument unmoved when the key exists, so after a refusal the caller
  // still owns the compensator.
  return m_compensatorMap.try_emplace(hardwareSignature, std::move(compensator)).second
             ? 0
             : Raise(calibrationLibraryError.alreadyRegistered, this);
}

int ZCalibrationLibrary::GetCompensator(const std::string& hardwareSignature,
                                        ZCalibrationCompensator*& compensator) const {
  const auto found = m_compensatorMap.find(hardwareSignature);
  // The output is set to null when nothing is found, so an old pointer of the caller does not
  // survive a failure.
  compensator = found == m_compensatorMap.end() ? nullptr : found->second.get();
  return compensator ? 0 : Raise(calibrationLibraryError.notRegistered, this);
}

int ZCalibrationLibrary::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZCalibrationLibrary", this);
  inside.Add("m_compensatorMap");
  xml::Cursor map = inside.Inside();
  // Writes only the signatures, in the map's order, and nothing of the compensators' own data.
  for (const auto& [signature, compensator] : m_compensatorMap) map.Add("ZCalibrationCompensator", signature);
  return 0;
}
