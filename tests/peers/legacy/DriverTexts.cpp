/*
 * Puts together the bodies that describe settings and devices, as fields in a fixed order with
 * nothing between them. The result of SettingsBody is also read back, by CycleSettings and by
 * offset in DriverClient::IsBuffered, so a field added or resized here moves what they look for.
 */
#include "peers/legacy/DriverTexts.h"

#include <bit>
#include <cstdlib>

#include "peers/Connection.h"

namespace peers {
namespace {

std::string Byte(unsigned value) { return std::string(1, static_cast<char>(value)); }

std::string Node(const std::string& serialNumber) {
  return Text(serialNumber) + Text("2.7.61") + Text("Jan  7 2009") + Text("12:33:03") + Text("127.0.0.1");
}

std::string Camera(const std::string& serialNumber) {
  return Node(serialNumber) + Text("1.4") + Text("Dec 12 2008") + Text("3.2");
}

}  // namespace

std::string SettingsBody(const DriverSettings& settings) {
  std::string body = U16(settings.things) + U16(1) + I32(0) + I32(1100) + I32(800) +
                     I32(static_cast<std::int32_t>(settings.period_us)) + Byte(4) + U16(2000) + Byte(150) + I32(0) +
                     U16(0);
  for (const std::uint16_t count : settings.markers) body += U16(count);
  body += U16(1);
  // Four flags at offsets 42 to 45, of which the one for the chosen mode is 1. IsBuffered reads
  // the last two, for modes 4 and 8.
  for (const unsigned mode : {1, 2, 4, 8}) body += Byte(mode == settings.mode);
  body += U16(0);  // no particular interface

  const std::string sensor = Byte(1) + U16(0) + U16(2046) + I32(0) + U16(10) + U16(4086) + U16(3000) + U16(500) +
                             I32(std::bit_cast<std::int32_t>(0.5F));
  return body + Byte(0) + Byte(0) + sensor + sensor + sensor;
}

std::string DevicesBody(const std::vector<int>& controllers, int spareCameras) {
  std::string body = Node("SimulatedDriver") + I32(static_cast<std::int32_t>(controllers.size()));
  for (const int controller : controllers) {
    const std::string tail = "-SIM0" + std::to_string(std::abs(controller));
    // For {1, -2} both controllers appear, as OCT-SIM01 and OCT-SIM02, but the second with a count
    // of 0 and no camera.
    body += Node("OCT" + tail) + Text("OTB" + tail) + Text("0x21") + Text("1.8") + Text("2.3") +
            (controller > 0 ? U16(1) + Camera("OSC" + tail) : U16(0));
  }
  body += I32(spareCameras);
  for (int i = 0; i < spareCameras; ++i) body += Camera("OSC-SPARE" + std::to_string(i));
  return body;
}

}  // namespace peers
