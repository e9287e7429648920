/*
 * Writes what the driver knows about the hardware as XML: a report of the present states, and a
 * description with versions, addresses and camera geometry. Both ask the driver anew on each call,
 * go through the controllers first and then the cameras listed apart from them, and use the names
 * that were set before. The geometry comes from a matching compensator in the settings, or else
 * from the parameter file; if that fails too, the description goes on without it.
 */
#include "ostra/device/HardwareReports.h"

#include <charconv>

#include "core/CalibrationLibrary.h"
#include "core/IgnoreFault.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Fields.h"
#include "foundation/files/Programs.h"
#include "ostra/device/DeviceTrace.h"
#include "ostra/device/InputDeviceErrors.h"
#include "platform/IgnoreCase.h"

namespace {

namespace trace = ostra_device_trace;

// Adds an element with these children, and stands behind the last of them.
xml::Cursor Add(xml::Cursor& parent, const char* name,
                std::initializer_list<std::pair<const char*, std::string>> children = {}) {
  parent.Add(name);
  // The parent now stands at the new element, so this leads into it.
  xml::Cursor inside = parent.Inside();
  for (const auto& [child, text] : children) inside.Add(child, text);
  return inside;
}

std::string SixDigits(double number) {
  char text[16];
  // 0.123456789 becomes "0.123457", with a point in any locale. The longest results, such as
  // "-1.23457e-308", fit the buffer; no end mark is written, so the returned pointer gives the
  // length.
  return {text, std::to_chars(text, std::end(text), number, std::chars_format::general, 6).ptr};
}

const ZCalibrationCompensator* FindCompensator(const OstraDeviceSettings& settings, const std::string& serialNumber) {
  for (const OstraDeviceSettings::Camera& camera : settings.cameras) {
    if (platform::EqualsIgnoringCase(camera.compensator->GetHardwareSignature(), serialNumber))
      return camera.compensator;
  }
  return nullptr;
}

}  // namespace

OstraHardwareReports::OstraHardwareReports(const ZOstraDriver& driver)
    : m_driver(driver), m_cameraParameters(ResolveProgramPath("../settings/ZCameraParams.xml")) {}

void OstraHardwareReports::SetCameraName(const std::string& serialNumber, const std::string& name) {
  // A blank name gives way to the serial number; any other is kept as it is, with its spaces.
  m_cameraNames[serialNumber] = Trimmed(name).empty() ? serialNumber : name;
}

std::string OstraHardwareReports::GetCameraName(const std::string& serialNumber) const {
  const auto found = m_cameraNames.find(serialNumber);
  return found == m_cameraNames.end() ? serialNumber : found->second;
}

std::string OstraHardwareReports::ReportStatus() const {
  LogTrace(trace::id, trace::ReportStatus, this);
  const ZSystemInfoDriver hardware = m_driver.GetSystemInfo();
  const auto states = m_driver.GetControllerStates();
  xml::Document document;
  xml::Cursor top = document.Top(), status = Add(top, "Status");
  // States are matched to controllers by position alone, so there must be one for each controller,
  // in the same order.
  for (auto state = states.begin(); const ZSystemInfoController& controller : hardware.GetControllers()) {
    xml::Cursor inside =
        Add(status, "Controller",
            {{"Identity", controller.serialNumber}, {"State", GetControllerStateName(state->controller)}});
    if (const ZSystemInfoCamera* camera = controller.GetCamera()) {
      Add(inside, "Camera",
          {{"Identity", camera->serialNumber},
           {"Name", GetCameraName(camera->serialNumber)},
           {"State", GetCameraStateName(state->camera)}});
    }
    // Also for a controller without a camera, or the later ones would get the wrong states.
    ++state;
  }
  // These belong to no controller's entry, so there is no state to tell.
  for (const ZSystemInfoCamera& camera : hardware.cameras)
    Add(status, "Camera", {{"SerialNumber", camera.serialNumber}, {"Name", GetCameraName(camera.serialNumber)}});
  return document.Markup();
}

std::string OstraHardwareReports::Describe(const OstraDeviceSettings* settings) {
  LogTrace(trace::id, trace::CommonDescribe, this);
  const ZSystemInfoDriver hardware = m_driver.GetSystemInfo();
  xml::Document document;
  xml::Cursor top = document.Top(), configuration = Add(top, "Configuration");
  for (const ZSystemInfoController& controller : hardware.GetControllers()) {
    xml::Cursor inside = Add(configuration, "Controller",
                             {{"Identity", controller.serialNumber},
                              {"SoftwareVersion", controller.softwareVersion},
                              {"IpAddress", controller.ipAddress}});
    const ZSystemInfoTimingBoard& board = controller.timingBoard;
    Add(inside, "TimingBoard",
        {{"DeviceId", board.deviceId},
         {"SerialNumber", board.serialNumber},
         {"CoreVersion", board.GetCoreCodeVersion()},
         {"ExtensionVersion", board.GetExtensionCodeVersion()},
         {"SoftwareVersion", board.softwareVersion}});
    // The controller and its timing board are already written and stay in the description.
    if (!controller.GetCamera()) continue;
    xml::Cursor camera = AddCamera(inside, controller.camera);
    // Must use the cursor from AddCamera, which stands inside that camera, so that the geometry
    // becomes part of it.
    AddGeometry(camera, controller.camera.serialNumber, settings);
  }
  for (const ZSystemInfoCamera& camera : hardware.cameras) AddCamera(configuration, camera);
  return document.Markup();
}

xml::Cursor OstraHardwareReports::AddCamera(xml::Cursor& parent, const ZSystemInfoCamera& camera) const {
  xml::Cursor inside = Add(parent, "Camera",
                           {{"Identity", camera.serialNumber},
                            {"Name", GetCameraName(camera.serialNumber)},
                            {"SoftwareVersion", camera.softwareVersion},
                            {"IpAddress", camera.ipAddress}});
  const ZSystemInfoWarden& grabber = camera.frameGrabber;
  Add(inside, "FrameGrabber",
      {{"SerialNumber", grabber.serialNumber},
       {"FirmwareVersion", grabber.firmwareVersion},
       {"DriverSoftwareVersion", grabber.driverVersion}});
  return inside;
}

void OstraHardwareReports::AddGeometry(xml::Cursor& camera, const std::string& serialNumber,
                                       const OstraDeviceSettings* settings) {
  // Without settings, the parameter file is the only source.
  const ZCalibrationCompensator* compensator = settings ? FindCompensator(*settings, serialNumber) : nullptr;
  OstraCameraGeometry geometry;
  if (compensator) {
    geometry = compensator->GetCameraGeometry();
  } else if (m_cameraParameters.GetCameraParameters(serialNumber, geometry)) {
    // Returns before the element is added, so a camera of unknown geometry has none at all.
    return TellOnce(Push(ostraDeviceError.describing, this));
  }
  xml::Cursor inside = Add(camera, "Geometry");
  // Zeros from a compensator leave the element empty; zeros from the parameter file are written
  // out.
  if (compensator && geometry.h == 0 && geometry.tgAlpha == 0) return;
  inside.Add("h", SixDigits(geometry.h));
  inside.Add("TanAlpha", SixDigits(geometry.tgAlpha));
}

// The devices are described anew whenever one comes or goes.
void OstraHardwareReports::TellOnce(int failed) {
  // The insertion succeeds only for a text not seen before. The same cause at a second camera is
  // therefore a repeat if its root text is the same, while a different text is told again.
  if (m_toldFaults.insert(GetErrorHandler().GetRootErrorText()).second) return IgnoreFault(failed, this);
  Dismiss(failed, this);
}
