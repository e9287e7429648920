/*
 * Builds the XML of device descriptions and of initialisations by nesting strings. The small
 * builders return whole elements, which the caller joins and hands to the next one: cameras to a
 * controller, devices to a driver, drivers to a description. Nothing is kept between calls, so
 * each text depends on its arguments and the fixed values here.
 */
#include "peers/tarn/DeviceTexts.h"

namespace peers::texts {
namespace {

std::string Number(const std::string& name, std::int64_t number) { return Element(name, std::to_string(number)); }

}  // namespace

// Both strings go in as they are, without escaping, because the inside is often made of elements
// itself. Plain text with an ampersand or a less-than sign has to be escaped beforehand.
std::string Element(const std::string& name, const std::string& inside) {
  return "<" + name + ">" + inside + "</" + name + ">";
}

std::string Controller(const std::string& identity, const std::string& address, const std::string& cameras) {
  // The software versions differ from device to device, 2.1 here and 2.2 in Camera, so a reader
  // that mixes up two of them gives itself away.
  return Element("Controller",
                 Element("Identity", identity) + "<SoftwareVersion>2.1</SoftwareVersion>" +
                     Element("IpAddress", address) +
                     "<TimingBoard><DeviceId>7</DeviceId><SerialNumber>TB-1</SerialNumber>"
                     "<CoreVersion>1.2</CoreVersion><ExtensionVersion>1.3</ExtensionVersion></TimingBoard>" +
                     cameras);
}

std::string Camera(const std::string& identity) {
  return Element("Camera", Element("Identity", identity) +
                               "<SoftwareVersion>2.2</SoftwareVersion><IpAddress>10.0.0.50</IpAddress><FrameGrabber>"
                               "<FirmwareVersion>4.1</FirmwareVersion>"
                               "<DriverSoftwareVersion>4.2</DriverSoftwareVersion></FrameGrabber>");
}

std::string Probe(const std::string& identity, const std::string& probeClass, const std::string& address, int tip) {
  return Element("Probe", Element("Identity", identity) + Element("Class", probeClass) + Number("Tip", tip) +
                              "<ProbeSoftwareVersion>5.1</ProbeSoftwareVersion>"
                              "<ProbeProcessSoftwareVersion>5.2</ProbeProcessSoftwareVersion>" +
                              Element("IpAddress", address));
}

std::string MirelCamera(const std::string& identity, int connector) {
  // The two units of a camera differ only in their serial, L1 and L2.
  const auto lensUnit = [](const std::string& serial) {
    return Element("LensUnit", "<PCBVersion>B</PCBVersion>" + Element("PCBSerial", serial) +
                                   "<DSPImage>dsp</DSPImage><CPLDImage>cpld</CPLDImage>");
  };
  return Element("Camera", "<Class>RLMirel</Class>" + Element("Identity", identity) +
                               "<IpAddress>10.0.0.60</IpAddress>" + Number("Connector", connector) +
                               "<MaxFrequency>500</MaxFrequency><Calibration>2026</Calibration>"
                               "<SoftwareVersion>6.1</SoftwareVersion><FirmwareImage>6.2</FirmwareImage>" +
                               lensUnit("L1") + lensUnit("L2"));
}

// This is already a whole FeedbackDevice with a driver of its own, so it goes straight into
// Description and not through the function FeedbackDevice.
std::string MirelController(const std::string& serial) {
  return Element("FeedbackDevice",
                 "<Identity>RL feedback driver</Identity><DriverVersion>7.1</DriverVersion>" +
                     Element("Configuration", Element("ControllerSerial", serial) + Element("HardwareSerial", "H-1")));
}

std::string FeedbackDevice(const std::string& driver, const std::string& devices) {
  return Element("FeedbackDevice", Element("Identity", driver) + Element("Configuration", devices));
}

std::string InputDevice(const std::string& driver, const std::string& devices) {
  return Element("InputDevice", Element("Identity", driver) + Element("Configuration", devices));
}

// The input stands first in the text although the feedback devices are the first argument. Both
// are plain strings, so the compiler does not notice when they are swapped.
std::string Description(const std::string& feedbackDevices, const std::string& inputDevices) {
  return "<Description xmlns=\"http://www.halden.example/acq/par/v1.0/description\">"
         "<Application>Tarn 3.0</Application>" +
         Element("Input", inputDevices) + Element("Feedback", feedbackDevices) + "</Description>";
}

std::string CameraSettings(const std::string& identity, const std::array<std::int64_t, 5>& markersOnPorts) {
  std::string ports, sensors;
  // Markers of {3, 0, 4, 0, 0} write 3 into cell0 and 4 into cell2; the ports without markers get
  // their cells too, with 0.
  for (std::size_t i = 0; i < 5; ++i) ports += Number("cell" + std::to_string(i), markersOnPorts[i]);
  for (int i = 0; i < 3; ++i) {
    // Every sensor has values of its own, 4000 to 4002 and 100 to 102, which shows whether they
    // were assigned to the right one.
    sensors += Element("SensorSettings" + std::to_string(i),
                       Number("MaxIntensitySelectedWindow", 4000 + i) + Number("MinPeakHeightSelectedWindow", 100 + i));
  }
  const std::string cycle = Element("PulsesToSendToStroberPort", ports) + Number("CyclePeriod", 10000) +
                            Number("ExposureActiveInterval", 200) + Number("ExposurePeriod", 300);
  const std::string archive =
      Element("CameraSettings", Element("SensorSettings", sensors)) + Element("CycleSettings", cycle);
  return Element("Camera",
                 Element("CameraSettingsArchive", Element("ZArchiveXML", archive)) + Element("Identity", identity));
}

std::string MirelCameraSettings(const std::string& identity, const std::string& markersOnPorts) {
  // The ports are a single text here, such as "[3, 0]", where CameraSettings writes one cell for
  // each port.
  const std::string sequence =
      Number("ExposureActiveInterval_us", 50) + Number("ExposurePeriod_us", 150) + Element("Markers", markersOnPorts);
  const std::string localisation = Number("MaxIntensitySelected", 3900) + Number("MinPeakHeightSelected", 90);
  return Element("RLCamera", Element("Localisation", localisation) + Element("ExposureSequence", sequence) +
                                 Element("Identity", identity));
}

std::string OstraInput(const std::string& cameras) {
  return Element("InputDevice", Element("Identity", ostraDriver) + Element("Settings", cameras));
}

std::string MirelInput(const std::string& cameras) {
  // The period stands once, before the cameras, and not within each of them as the CyclePeriod of
  // CameraSettings does.
  const std::string synchronisation = Element("Synchronisation", Number("CyclePeriod_us", 2000));
  return Element("InputDevice", Element("Identity", mirelDriver) + Element("Settings", synchronisation + cameras));
}

std::string Initialisation(const std::string& inputDevices) {
  // Several devices fit in: the results of OstraInput and MirelInput can be joined into one
  // argument.
  return Element("Initialisation", Element("Input", inputDevices));
}

}  // namespace peers::texts
