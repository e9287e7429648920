#pragma once

#include <string>
#include <string_view>

#include "peers/DatagramPort.h"

namespace peers {

// Somebody on the configuration network of the cameras, with an address of this host.
class Announcer : private DatagramPort {
 public:
  explicit Announcer(const std::string& address);

  void Send(std::string_view bytes) { DatagramPort::Send("225.0.0.37", 10000, bytes, m_address); }
  using DatagramPort::GetSocket, DatagramPort::Receive;

 private:
  in_addr m_address;
};

// How the devices describe themselves. Number n has the controller 127.0.0.(n + 1) and the camera 127.0.2.n.
std::string ControllerAddress(int number);
std::string CameraAddress(int number);
std::string CameraSerial(int number);  // "OSC-SIM01"
std::string CameraInfo(int number, const std::string& version = "2.7.61");
std::string ControllerInfo(int number, bool withCamera, const std::string& version = "2.7.61");

}  // namespace peers
