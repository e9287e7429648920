#pragma once

#include <string>
#include <string_view>

namespace peers {

// Somebody on the configuration network of the cameras, with an address of this host.
class Announcer {
 public:
  explicit Announcer(const std::string& address);
  ~Announcer();
  Announcer(const Announcer&) = delete;
  Announcer& operator=(const Announcer&) = delete;

  void Send(std::string_view bytes);           // to the group
  std::string Receive(int timeout_ms = 5000);  // empty when nothing came
  int GetSocket() const { return m_socket; }

 private:
  int m_socket;
};

// A socket of this type at that address and port; throws when it cannot be had.
int BoundSocket(int type, const std::string& address, int port);

// How the devices describe themselves. Number n has the controller 127.0.0.(n + 1) and the camera 127.0.2.n.
std::string ControllerAddress(int number);
std::string CameraAddress(int number);
std::string CameraSerial(int number);  // "OSC-SIM01"
std::string CameraInfo(int number, const std::string& version = "2.7.61");
std::string ControllerInfo(int number, bool withCamera, const std::string& version = "2.7.61");

}  // namespace peers
