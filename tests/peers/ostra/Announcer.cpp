/*
 * Builds the descriptions that the simulated devices send of themselves. Addresses and serial
 * numbers are derived from the number of the device, so a controller and its camera always fit
 * together.
 */
#include "peers/ostra/Announcer.h"

#include <arpa/inet.h>

#include "peers/Connection.h"

namespace peers {
namespace {

std::string Node(const std::string& serial, const std::string& version, const std::string& address) {
  return Text(serial) + Text(version) + Text("Jan  7 2009") + Text("12:00:00") + Text(address);
}

}  // namespace

Announcer::Announcer(const std::string& address) : DatagramPort(address), m_address{inet_addr(address.c_str())} {}

// Number 1 gets an address that ends in 2, so no controller numbered from 1 takes the usual
// loopback address.
std::string ControllerAddress(int number) { return "127.0.0." + std::to_string(number + 1); }
std::string CameraAddress(int number) { return "127.0.2." + std::to_string(number); }
std::string CameraSerial(int number) { return "OSC-SIM0" + std::to_string(number); }

std::string CameraInfo(int number, const std::string& version) {
  return Node(CameraSerial(number), version, CameraAddress(number)) + Text("1.0") + Text("simulated") + Text("1.0");
}

std::string ControllerInfo(int number, bool withCamera, const std::string& version) {
  const std::string serial = "SIM0" + std::to_string(number);
  const std::string timingBoard = Text("TB-" + serial) + Text("1") + Text("3") + Text("12");
  // The flag tells the reader whether a camera block follows. That block keeps the default
  // version, because the given one describes the controller alone.
  return Node("CTL-" + serial, version, ControllerAddress(number)) + timingBoard + U16(withCamera) +
         (withCamera ? CameraInfo(number) : "");
}

}  // namespace peers
