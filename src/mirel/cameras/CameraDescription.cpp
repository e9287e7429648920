/*
 * Writes a camera's node information as XML text, one element per line, with a nested element for
 * each lens unit.
 */
#include "mirel/cameras/CameraDescription.h"

#include <charconv>

#include "xml/Numbers.h"
#include "xml/Syntax.h"

namespace {

// Only the text is escaped, so the name must already be a valid element name.
std::string Line(const std::string& name, std::string text) {
  return "<" + name + ">" + xml::EscapeText(std::move(text)) + "</" + name + ">\n";
}

// Six significant digits, not decimals: 59.94006 gives 59.9401. The result does not depend on the
// locale. No terminating zero is written, so the returned end pointer marks the length.
std::string SixDigits(double number) {
  char text[32];
  return {text, std::to_chars(text, std::end(text), number, std::chars_format::general, 6).ptr};
}

std::string DescribeLensUnit(const ZMirelLensUnitInfo& unit) {
  return "<LensUnit>\n" + Line("PCBVersion", unit.pcbHardwareVersion) + Line("PCBSerial", unit.pcbSerialNumber) +
         Line("DSPImage", unit.dspImageName) + Line("CPLDImage", unit.cpldImageName) + "</LensUnit>\n";
}

}  // namespace

// A camera without lens units simply has no such elements.
std::string DescribeCamera(const ZMirelCameraNodeInfo& camera) {
  std::string text = "<Camera>\n";
  text += Line("Identity", camera.cameraSerialNumber);
  text += Line("Class", "RLMirel");
  text += Line("IpAddress", camera.ipAddress);
  text += Line("Connector", xml::Decimal(camera.syncConnectorNumber));
  text += Line("MaxFrequency", SixDigits(camera.maximumFrequency));
  text += Line("Calibration", camera.cameraModelName);
  text += Line("SoftwareVersion", camera.cameraSoftwareVersion);
  text += Line("FirmwareImage", camera.firmwareImageName);
  text += Line("FPGAImage", camera.fpgaImageVersion);
  for (const ZMirelLensUnitInfo& unit : camera.lensUnits) text += DescribeLensUnit(unit);
  text += Line("EnabledZonesBitfield", xml::Decimal(camera.enabledZonesBitfield));
  return text + "</Camera>\n";
}
