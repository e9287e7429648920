/*
 * Finds the geometry of a camera from three digits of its serial number, in a table of number
 * ranges. The first question loads the table from its XML file. When that file is missing,
 * built-in ranges fill the table and are written out for the next time.
 */
#include "ostra/device/CameraParameters.h"

#include <cstdio>

#include "archive/ArchiveXML.h"
#include "foundation/Raise.h"
#include "ostra/device/InputDeviceErrors.h"
#include "platform/Files.h"

namespace {

constexpr struct {
  ErrorRow reading{91700, Cascade, "ZCameraParamSettings::ReadObject() Error. \n \t (ZCAMERAPARAMSETTINGS_READOBJECT)"};
  ErrorRow writing{91701, Cascade,
                   "ZCameraParamSettings::WriteObject() Error. \n \t (ZCAMERAPARAMSETTINGS_WRITEOBJECT)"};
} error;

constexpr char containerName[] = "CameraParameters";
// Counted from 0, the digits stand at places 6 to 8, so this example gives 345.
constexpr std::size_t modelPlace = 6, modelDigits = 3;  // in "OSC-12345"

}  // namespace

extern const Catalogue cameraParametersCatalogue{error};

constinit const SettingsErrors ZCameraParamSettings::errors{error.reading, error.writing, TryAllMembers};

int CameraParameterTable::GetCameraParameters(const std::string& serialNumber, OstraCameraGeometry& geometry) {
  if (m_cameraParameters.empty() && LoadCameraParameters()) return Push(ostraDeviceError.findingModel, this);
  // The place is capped at the length because substr throws beyond the end; a short serial number
  // gives an empty text instead.
  const auto number = xml::ToInteger(serialNumber.substr(std::min(modelPlace, serialNumber.size()), modelDigits));
  // Both ends belong to a range and the first match wins: with the defaults, 345 lies in 100 to
  // 799 and gets h = 900.
  for (const ZCameraParamSettings& model : m_cameraParameters) {
    if (number < model.startOfRange || number > model.endOfRange) continue;
    geometry = OstraCameraGeometry(model.h, model.tgAlfa0);
    return 0;
  }
  return Raise(ostraDeviceError.unknownModel, this, {{"serialNumber", serialNumber}});
}

int CameraParameterTable::LoadCameraParameters() {
  if (!platform::IsFile(m_path)) {
    if (const int failed = WriteDefaults()) {
      std::fprintf(stderr, "%s cannot be written: defaults are used.\n", m_path.c_str());
      Dismiss(failed, this);
    }
    return 0;
  }
  ZArchiveXML archive(m_path);
  if (!archive.Open(true) && !archive.ReadObjectContainer(containerName, m_cameraParameters)) return 0;
  // Whatever a failed read left behind must go, since only an empty table is loaded again at the
  // next question.
  m_cameraParameters.clear();
  return Push(ostraDeviceError.loadingModels, this, {{"filepath", m_path}});
}

// The file is there whole or not at all: an empty one would be refused for ever.
int CameraParameterTable::WriteDefaults() {
  // Filled before any step that can fail, so that the defaults serve even when the file cannot be
  // written.
  m_cameraParameters = {ZCameraParamSettings(0, 99, 550, 0.1579), ZCameraParamSettings(100, 799, 900, 0.1579),
                        ZCameraParamSettings(800, 999, 1350, 0.2126)};
  ZArchiveXML archive;
  if (archive.SetContents({}, false) || archive.WriteContainer(containerName, m_cameraParameters))
    return Push(ostraDeviceError.loadingModels, this);
  return platform::ReplaceFile(m_path, archive.GetContents()) ? Raise(ostraDeviceError.loadingModels, this) : 0;
}
