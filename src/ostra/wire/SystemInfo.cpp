/*
 * Prints the identity records of the camera network, compares their software versions, and fills
 * in what cannot be copied straight from a message. Printing runs down the tree: the driver prints
 * its controllers and then its loose cameras, a controller its timing board and camera, and a
 * camera its frame grabber. PrintProgram writes the part that driver, controller and camera have
 * in common.
 */
#include "ostra/wire/SystemInfo.h"

#include <cstdio>
#include <optional>
#include <ostream>

#include "foundation/BuildTime.h"
#include "foundation/Catalogue.h"

namespace {

constexpr struct {
  ErrorRow encodingController{1500, Cascade,
                              "ZSystemInfoController::Encode(): Error\n\t (ZSYSTEMINFOCONTROLLER_ENCODE)"};
  ErrorRow decodingController{1501, Cascade,
                              "ZSystemInfoController::Decode(): Error\n \t (ZSYSTEMINFOCONTROLLER_DECODE)"};
  ErrorRow encodingDriver{1600, Cascade, "ZSystemInfoDriver::Encode(): Error \n \t (ZSYSTEMINFODRIVER_ENCODE)"};
  ErrorRow decodingDriver{1601, Cascade, "ZSystemInfoDriver::Decode(): Error \n \t (ZSYSTEMINFODRIVER_DECODE)"};
} error;

// Gives no result unless the text starts with two numbers joined by a dot: "2.7.61" yields 2 and
// 7, while "2" and "Undefined" yield nothing. The width of nine digits keeps each number within
// the range of an int.
std::optional<std::pair<int, int>> FirstTwoNumbers(const std::string& version) {
  int first = 0, second = 0;
  if (std::sscanf(version.c_str(), "%9d.%9d", &first, &second) != 2) return std::nullopt;
  return std::pair(first, second);
}

}  // namespace

extern const Catalogue systemInfoCatalogue{error};

bool ZSystemInfo::IsSoftwareVersionCompatible(const std::string& version) const {
  const auto mine = FirstTwoNumbers(softwareVersion);
  // The first test is needed because two unreadable versions would otherwise compare as equal. So
  // "2.7.61" goes with "2.7.3" but not with "2.8", and "Undefined" goes with nothing, not even
  // itself.
  return mine && mine == FirstTwoNumbers(version);
}

void ZSystemInfo::Print(std::ostream& text) const {
  text << "SYSTEM INFORMATION: \nHardware Serial Number: " << serialNumber
       << "\nSoftware version:       " << softwareVersion << '\n';
}

void ZSystemInfoTimingBoard::SetCoreCodeVersion(std::string version) {
  m_coreCodeVersion = std::move(version);
  ComposeVersion();
}

void ZSystemInfoTimingBoard::SetExtensionCodeVersion(std::string version) {
  m_extensionCodeVersion = std::move(version);
  ComposeVersion();
}

// Has to run after each change of either part. Body calls it after reading too, since the composed
// text is not sent. With only the core set to 1.4 the result is "Core code v1.4 extension code
// vUndefined". Such a text starts with letters, so IsSoftwareVersionCompatible answers false for
// it.
void ZSystemInfoTimingBoard::ComposeVersion() {
  softwareVersion = "Core code v" + m_coreCodeVersion + " extension code v" + m_extensionCodeVersion;
}

void ZSystemInfoTimingBoard::Print(std::ostream& text) const {
  text << "TIMING/CONTROLLER-INTERFACE BOARD SYSTEM INFORMATION: "
       << "\n  Hardware Serial Number:  " << serialNumber << "\n  Device ID:               " << deviceId
       << "\n  Software version (core): " << m_coreCodeVersion
       << "\n  Software version (ext) : " << m_extensionCodeVersion << "\n\n";
}

void ZSystemInfoWarden::Print(std::ostream& text) const {
  text << "FRAMEGRABBER SYSTEM INFORMATION: \n  Driver version:   " << driverVersion << "\n                    "
       << driverDetails << "\n  Firmware version: " << firmwareVersion << '\n';
}

// Starts with a line break, so callers leave their last line open; they write the heading into the
// stream while passing it as the argument, which puts it first.
void NodeInfo::PrintProgram(std::ostream& text) const {
  text << "\n  Software version:       " << softwareVersion << "\n                          built " << builtDate << ' '
       << builtTime << "\n  IP address:             " << ipAddress << '\n';
}

void ZSystemInfoCamera::Print(std::ostream& text) const {
  PrintProgram(text << "OSTRA CAMERA SYSTEM INFORMATION: \n  Hardware Serial Number: " << serialNumber);
  frameGrabber.Print(text);
}

void ZSystemInfoController::Print(std::ostream& text) const {
  PrintProgram(text << "OSTRA CONTROLLER SYSTEM INFORMATION: \n  Hardware Serial Number: " << serialNumber);
  timingBoard.Print(text << '\n');
  // The heading depends on any bit, the record on the lowest one: 1 prints both, 2 the heading
  // alone, 0 neither.
  if (HasConnectedCameras()) text << "Connected cameras: \n-------------------\n";
  if (GetCamera()) camera.Print(text);
}

// Describes the running program itself, with a version of "2.7.61". Serial number and address stay
// "Undefined" until someone sets them, and reading a message overwrites these values.
ZSystemInfoDriver::ZSystemInfoDriver() {
  softwareVersion = std::string(ostraVersion) + "." + ostraBuild;
  builtDate = GetBuildDate();
  builtTime = GetBuildTime();
}

// Reading counterpart of the overload in the header, which writes a 32-bit count before the
// records.
void ZSystemInfoDriver::Cameras(std::vector<ZSystemInfoCamera>& list, ByteReader& in) {
  std::int32_t count = 0;
  in(count);
  // The list grows by one record at a time and stops once the reader fails, so a false count does
  // not reserve memory up front. ssize is signed, so a negative count gives an empty list. After a
  // failure the last record may be only partly filled.
  for (list.clear(); std::ssize(list) < count && in.IsGood();) in(list.emplace_back());
}

void ZSystemInfoDriver::Print(std::ostream& text) const {
  PrintProgram(text << "\nDRIVER SYSTEM INFORMATION  ");
  text << '\n';
  // GetControllers limits the reported number to the array: with 10 reported, the first 8 are
  // printed.
  for (const ZSystemInfoController& controller : GetControllers()) controller.Print(text);
  for (const ZSystemInfoCamera& camera : cameras) camera.Print(text);
}
