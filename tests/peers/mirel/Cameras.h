#pragma once

#include <deque>
#include <thread>

#include "peers/DatagramPort.h"
#include "peers/mirel/Camera.h"

namespace peers::mirel {

// Cameras that keep step, on a thread of their own. They look for a server until it takes them, in this order, and
// again when they have lost it.
class Cameras {
 public:
  explicit Cameras(
      const std::vector<CameraIdentity>& identities, const Camera::Report& report = [](const std::string&) {});

  Camera& operator[](std::size_t index) { return m_cameras[index]; }

 private:
  void Search();

  std::deque<Camera> m_cameras;
  DatagramPort m_port{0};
  std::int64_t m_nextSearch = 0;
  std::jthread m_thread;
};

}  // namespace peers::mirel
