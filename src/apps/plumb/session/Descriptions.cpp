/*
 * Turns the server's XML for one device into a plain description. An ElementReader walks the
 * children in order and keeps the name of the first that is missing; Result makes an error of that
 * name once the reading is done. Reading goes on after a miss, so a description whose Read failed
 * may be partly filled and is not to be merged.
 */
#include "apps/plumb/session/Descriptions.h"

#include "apps/plumb/session/DescriptionErrors.h"
#include "apps/plumb/session/ElementReader.h"

namespace plumb {
namespace {

// Zero when nothing was missing. Without a TimingBoard the error names TimingBoard, whatever
// becomes of the four reads after it, which are then made outside that element.
int Result(const ElementReader& in, int code, const void* object) {
  return in.GetMissing() ? RaiseMissing(code, object, in.GetMissing()) : 0;
}

}  // namespace

int OstraControllerDescription::Read(const xml::Cursor& element) {
  ElementReader in(element);
  in.Need("Identity", identity);
  in.Need("SoftwareVersion", softwareVersion);
  in.Need("IpAddress", ipAddress);
  in.Enter("TimingBoard");
  in.Need("DeviceId", timingBoard.deviceId);
  in.Need("SerialNumber", timingBoard.serialNumber);
  in.Need("CoreVersion", timingBoard.coreVersion);
  in.Need("ExtensionVersion", timingBoard.extensionVersion);
  return Result(in, descriptionError.missingInOstraController, this);
}

int OstraCameraDescription::Read(const xml::Cursor& element) {
  ElementReader in(element);
  in.Need("Identity", identity);
  // Read without Need, since a camera that has no name is no error. Identity has to be read
  // before, because it takes the name's place.
  if (!in.GetCursor().Read("Name", name)) name = identity;
  in.Need("SoftwareVersion", softwareVersion);
  in.Need("IpAddress", ipAddress);
  in.Enter("FrameGrabber");
  in.Need("FirmwareVersion", frameGrabber.firmwareVersion);
  in.Need("DriverSoftwareVersion", frameGrabber.driverSoftwareVersion);
  return Result(in, descriptionError.missingInOstraCamera, this);
}

int ProbeDescription::Read(const xml::Cursor& element) {
  ElementReader in(element);
  in.Need("Identity", identity);
  in.Need("Class", probeClass);
  in.Need("Tip", tip);
  in.Need("ProbeSoftwareVersion", probeSoftwareVersion);
  in.Need("ProbeProcessSoftwareVersion", probeProcessSoftwareVersion);
  in.Need("IpAddress", ipAddress);
  return Result(in, descriptionError.missingInProbe, this);
}

int MirelCameraDescription::Read(const xml::Cursor& element) {
  ElementReader in(element);
  in.Need("Identity", identity);
  in.Need("IpAddress", ipAddress);
  in.Need("Connector", connector);
  in.Need("MaxFrequency", maxFrequency);
  in.Need("Calibration", calibration);
  in.Need("SoftwareVersion", softwareVersion);
  in.Need("FirmwareImage", firmwareImage);
  // No LensUnit at all is accepted. Leave brings the cursor back among the camera's children, so
  // that the next Find can reach the next unit. A unit that lacks an element fails the whole
  // camera.
  while (in.GetCursor().Find("LensUnit") && in.GetCursor().Enter()) {
    ZMirelLensUnitInfo& unit = lensUnits.emplace_back();
    in.Need("PCBVersion", unit.pcbVersion);
    in.Need("PCBSerial", unit.pcbSerial);
    in.Need("DSPImage", unit.dspImage);
    in.Need("CPLDImage", unit.cpldImage);
    in.Leave();
  }
  // May be absent: the field then keeps its default of 2.
  in.GetCursor().Read("EnabledZonesBitfield", enabledZonesBitfield);
  return Result(in, descriptionError.missingInMirelCamera, this);
}

int MirelControllerDescription::Read(const xml::Cursor& element) {
  ElementReader in(element);
  in.Need("DriverVersion", driverVersion);
  // DriverVersion stands outside Configuration, so it is read before the cursor enters.
  in.Enter("Configuration");
  in.Need("ControllerSerial", controllerSerial);
  in.Need("HardwareSerial", hardwareSerial);
  in.GetCursor().Read("FpgaVersion", fpgaVersion);
  return Result(in, descriptionError.missingInDescription, this);
}

}  // namespace plumb
