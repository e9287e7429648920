/*
 * Corrects measured points in place, first with the sensor model and then with a mapping that
 * belongs to the camera. The shared base does the correction and finds files by the camera's
 * hardware signature. One compensator gets its model from parameter matrices and its mapping from
 * a grid file; the other reads the grid and the camera geometry from one container. Initialise
 * loads the mapping, and for the container it must precede SetParameters, which compares the
 * geometry with what was loaded.
 */
#include "ostra/calibration/CalibrationCompensators.h"

#include "core/CameraGeometry.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "foundation/files/FileHandler.h"
#include "ostra/calibration/GridMappingAlgorithm.h"
#include "ostra/calibration/MappingFunction.h"
#include "ostra/calibration/VSContainer.h"

namespace {

constexpr struct {
  ErrorRow illegalParameters{
      115800, Root,
      "ZOstraCalibrationCompensator::ZOstraCalibrationCompensator() Error  \n\t Compensation parameters matrix has "
      "illegal size. (ZOSTRACALIBRATIONCOMPENSATOR_ILLEGALCOMPENSATIONPARAMETERS)"};
  ErrorRow illegalTemperatures{
      115801, Root,
      "ZOstraCalibrationCompensator::ZOstraCalibrationCompensator() Error  \n\t Reference temperatures array has "
      "illegal size. (ZOSTRACALIBRATIONCOMPENSATOR_ILLEGALREFERENCETEMPERATURES)"};
  ErrorRow illegalLedColours{
      115802, Root,
      "ZOstraCalibrationCompensator::ZOstraCalibrationCompensator() Error  \n\t LED colour offset matrix has illegal "
      "size. (ZOSTRACALIBRATIONCOMPENSATOR_ILLEGALLEDCOLOUROFFSETS)"};
  ErrorRow parametersRefused{115803, Root,
                             "ZOstraCalibrationCompensator::SetParameters() Error  \n\t Compensation parameters matrix "
                             "has illegal size. (ZOSTRACALIBRATIONCOMPENSATOR_SETPARAMETERS)"};
  ErrorRow severalGrids{
      115804, Root,
      "ZOstraCalibrationCompensator::AutoLoadMappingFunction() Error  \n\t Multiple grids found for camera "
      "${cameraSerial}. (ZOSTRACALIBRATIONCOMPENSATOR_AUTOLOADMAPPINGFUNCTION_MULTIPLEGRIDSFOUND)"};
  ErrorRow noGrid{115805, Root,
                  "ZOstraCalibrationCompensator::AutoLoadMappingFunction() Error  \n\t No grid found for camera "
                  "${cameraSerial}. (ZOSTRACALIBRATIONCOMPENSATOR_AUTOLOADMAPPINGFUNCTION_NOGRIDFOUND)"};
  ErrorRow unreadableGrid{
      115806, Root,
      "ZOstraCalibrationCompensator::AutoLoadMappingFunction() Error  \n\t Cannot load grid for camera "
      "${cameraSerial}. (ZOSTRACALIBRATIONCOMPENSATOR_AUTOLOADMAPPINGFUNCTION_GRIDLOADFAILED)"};
  ErrorRow noPath{115807, Root,
                  "ZOstraCalibrationCompensator::Initialise() Error  \n\t Search path for calibration file not found. "
                  "(ZOSTRACALIBRATIONCOMPENSATOR_INITIALISE_PATH)"};
  ErrorRow initialising{
      115808, Cascade,
      "ZOstraCalibrationCompensator::Initialise() Error  \n\t (ZOSTRACALIBRATIONCOMPENSATOR_INITIALISE)"};
  // The container variant has rows of its own, so the code alone tells which of the two
  // compensators failed.
  struct {
    ErrorRow noPath{1340100, Root,
                    "ZOstraCalibrationCompensatorVSG2::Initialise() \n\t Error: Illegal path "
                    "(ZOSTRACALIBRATIONCOMPENSATORVSG2_INITIALISE_PATH)"};
    ErrorRow severalGrids{1340101, Root,
                          "ZOstraCalibrationCompensatorVSG2::Initialise() \n\t Error: Multiple grids "
                          "found(ZOSTRACALIBRATIONCOMPENSATORVSG2_INITIALISE_MULTIPLEGRIDSFOUND)"};
    ErrorRow noGrid{1340102, Root,
                    "ZOstraCalibrationCompensatorVSG2::Initialise() \n\t Error: No grid found "
                    "(ZOSTRACALIBRATIONCOMPENSATORVSG2_INITIALISE_NOGRIDFOUND)"};
    ErrorRow initialising{1340103, Cascade,
                          "ZOstraCalibrationCompensatorVSG2::Initialise() \n\t Error: "
                          "(ZOSTRACALIBRATIONCOMPENSATORVSG2_INITIALISE)"};
    ErrorRow parametersRefused{1340104, Root,
                               "ZOstraCalibrationCompensatorVSG2::SetParameters() \n\t Error: "
                               "(ZOSTRACALIBRATIONCOMPENSATORVSG2_SETPARAMETERS)"};
    // Raised for a matrix of the right size whose geometry differs from that of the container.
    ErrorRow otherGeometry{1340105, Root,
                           "ZOstraCalibrationCompensatorVSG2::SetParameters() \n\t Error: Wrong h or tg(alpha) "
                           "(ZOSTRACALIBRATIONCOMPENSATORVSG2_SETPARAMETERS_WRONG_H_OR_TGALPHA)"};
    ErrorRow corruptFile{1340106, Root,
                         "ZOstraCalibrationCompensatorVSG2::Initialise() \n\t Error: Corrupt file "
                         "(ZOSTRACALIBRATIONCOMPENSATORVSG2_INITIALISE_CORRUPTFILE)"};
  } container;
} error;

constexpr int traceId = 1158;
enum Trace { Initialising = 1, SettingParameters, Compensating };
// The second class is listed without traces, as its methods here log none.
constexpr TraceNames names[] = {
    {traceId,
     "ZOstraCalibrationCompensator",
     {{Initialising, "Initialise()"}, {SettingParameters, "SetParameters()"}, {Compensating, "Compensate()"}}},
    {13401, "ZOstraCalibrationCompensatorVSG2"}};

// Column counts of the two layouts of a parameter matrix. Indices start at 0, so withoutGeometry
// is also the index of the additional last column, which holds h in row 0 and tgAlpha in row 1.
constexpr int withoutGeometry = SensorModel::parameterCount, withGeometry = withoutGeometry + 1;

}  // namespace

extern const Catalogue calibrationCompensatorsCatalogue{error, names};

// Keeps the path without looking at it; a wrong one shows up in Initialise.
OstraCompensator::OstraCompensator(std::string serialNumber, std::string calibrationPath)
    : ZCalibrationCompensator(std::move(serialNumber)), m_calibrationPath(std::move(calibrationPath)) {}

int OstraCompensator::Compensate(math::VectorArray& points, math::IntMatrix* flags,
                                 const math::FltArray* temperatures) const {
  // The model must come first: the mapping takes the points as the model has left them, and both
  // change the same array.
  m_model.Correct(points, temperatures);
  if (m_mapping) {
    m_mapping->Map(points, flags);
  } else {
    // Before a grid is loaded, or after loading has failed, a default grid algorithm takes its
    // place, so the call still returns 0. Whoever needs the camera's own grid must check the
    // result of Initialise.
    ZGridMappingAlgorithm().Map(points, flags);
  }
  return 0;
}

std::vector<std::string> OstraCompensator::ListFiles(const std::string& path, const char* ending) const {
  ZStringList files;
  // The signature starts the pattern and the ending closes it: a signature "AB1" with ".vsg" looks
  // for "AB1*.vsg".
  ZFileHandler::ListFiles(path, files, GetHardwareSignature() + "*" + ending);
  return {files.begin(), files.end()};
}

int OstraCompensator::RaiseForCamera(int code) const {
  return Raise(code, this, {{"cameraSerial", GetHardwareSignature()}});
}

// Each matrix is optional and judged separately. One that does not fit is reported and left out,
// while the others still take effect. A constructor has no result, so the raised error is the sole
// sign that the model has kept its default there.
ZOstraCalibrationCompensator::ZOstraCalibrationCompensator(std::string serialNumber, std::string calibrationPath,
                                                           const math::FltMatrix* parameters,
                                                           const math::FltMatrix* referenceTemperatures,
                                                           const math::FltMatrix* ledColourOffsets)
    : OstraCompensator(std::move(serialNumber), std::move(calibrationPath)) {
  const auto isGood = [this](bool fits, int code) {
    if (!fits) Raise(code, this);
    return fits;
  };
  if (parameters && isGood(SensorModel::AreParameters(*parameters, withGeometry), error.illegalParameters))
    m_model.SetParameters(*parameters);
  // One reference temperature per sensor, as a single column; a row with the same number of values
  // is refused.
  if (const auto* given = referenceTemperatures;
      given &&
      isGood(given->rows() == SensorModel::temperatureSensors && given->cols() == 1, error.illegalTemperatures))
    m_model.referenceTemperatures = *given;
  // The number of rows is free here, and only the columns are checked.
  if (ledColourOffsets && isGood(ledColourOffsets->cols() == SensorModel::ledColumnCount, error.illegalLedColours))
    m_model.ledColours = *ledColourOffsets;
}

int ZOstraCalibrationCompensator::Initialise() {
  LogTrace(traceId, Initialising, this);
  // Without this check a wrong path would look like a missing grid. The return comes before the
  // old mapping is dropped, so a former grid stays in use.
  if (!ZFileHandler::DirectoryExists(m_calibrationPath)) return Raise(error.noPath, this);
  return AutoLoadMappingFunction(m_calibrationPath) ? Push(error.initialising, this) : 0;
}

int ZOstraCalibrationCompensator::AutoLoadMappingFunction(const std::string& path) {
  m_mapping.reset();
  std::vector<std::string> files = ListFiles(path, ".vsg");
  // The second ending is tried only if the first finds nothing. One .vsg beside three .grd files
  // is loaded, but two .vsg files beside one .grd are an error, because nothing tells which of
  // them is meant.
  if (files.empty()) files = ListFiles(path, ".grd");
  if (files.size() != 1) return RaiseForCamera(files.empty() ? error.noGrid : error.severalGrids);
  // Read into a local pointer, so m_mapping stays empty unless the whole file was read.
  std::unique_ptr<TMappingFunction> function;
  if (!ReadMappingFunction(files.front(), function, true))
    return Raise(error.unreadableGrid, this, {{"cameraSerial", GetHardwareSignature()}, {"filepath", files.front()}});
  m_mapping = std::move(function);
  return 0;
}

int ZOstraCalibrationCompensator::SetParameters(const math::FltMatrix& parameters) {
  LogTrace(traceId, SettingParameters, this);
  // This class has no other source for the geometry, so a matrix without the additional column is
  // refused, and the model keeps its former values.
  if (!SensorModel::AreParameters(parameters, withGeometry)) return Raise(error.parametersRefused, this);
  m_model.SetParameters(parameters);
  return 0;
}

int ZOstraCalibrationCompensator::Compensate(math::VectorArray& points, math::IntMatrix* flags,
                                             const math::FltArray* temperatures) const {
  LogTrace(traceId, Compensating, this);
  // The qualified name calls the base; without it the method would call itself without end.
  return OstraCompensator::Compensate(points, flags, temperatures);
}

int ZOstraCalibrationCompensatorVSG2::Initialise() {
  // The old mapping goes before any check, so after a failure no grid of an earlier call remains
  // in use.
  m_mapping.reset();
  if (!ZFileHandler::DirectoryExists(m_calibrationPath)) return Raise(error.container.noPath, this);
  const std::vector<std::string> files = ListFiles(m_calibrationPath, "vsc");
  if (files.size() != 1) return RaiseForCamera(files.empty() ? error.container.noGrid : error.container.severalGrids);
  return ReadContainer(files.front());
}

// Reads the grid first and the geometry second, and changes the members only when both are there.
// After a failure the model still has its former h and tgAlpha, so grid and geometry never come
// from different files.
int ZOstraCalibrationCompensatorVSG2::ReadContainer(const std::string& file) {
  ZVSContainer container;
  std::string name;
  std::unique_ptr<ZAnyObject> object;
  if (container.Open(file) || container.FindData(ZGridMappingAlgorithm::classId, name) || container.ReadObject(object))
    return Push(error.container.initialising, this);
  // The object's type is known only at run time. A wrong or null object ends here, which is what
  // allows the static_cast below.
  if (!dynamic_cast<ZGridMappingAlgorithm*>(object.get())) return Raise(error.container.corruptFile, this);
  OstraCameraGeometry geometry;
  if (container.FindData(OstraCameraGeometry::classId, name) || container.ReadObject(geometry))
    return Push(error.container.initialising, this);
  // release() hands over the ownership; with get() both pointers would delete the same grid.
  m_mapping.reset(static_cast<ZGridMappingAlgorithm*>(object.release()));
  m_model.h = geometry.h;
  m_model.tgAlpha = geometry.tgAlpha;
  return 0;
}

int ZOstraCalibrationCompensatorVSG2::SetParameters(const math::FltMatrix& parameters) {
  const bool hasGeometry = SensorModel::AreParameters(parameters, withGeometry);
  // Both layouts are accepted, since the container has already supplied the geometry.
  if (!hasGeometry && !SensorModel::AreParameters(parameters, withoutGeometry))
    return Raise(error.container.parametersRefused, this);
  // hasGeometry is tested first, because a matrix in the short layout has no such column to read.
  // The values must be exactly equal, without tolerance: a tgAlpha that was rounded on its way
  // here is refused.
  if (hasGeometry && (parameters(0, withoutGeometry) != m_model.h || parameters(1, withoutGeometry) != m_model.tgAlpha))
    return Raise(error.container.otherGeometry, this);
  m_model.SetParameters(parameters);
  return 0;
}

// Builds a new object from the model, so changing the result does not affect the compensation.
OstraCameraGeometry ZOstraCalibrationCompensatorVSG2::GetCameraGeometry() const {
  return OstraCameraGeometry(m_model.h, m_model.tgAlpha);
}
