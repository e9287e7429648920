/*
 * Steps all cameras in turn on one thread, about every half millisecond, and hands each the same
 * Run. While one of them wants a server, that thread also searches for one.
 */
#include "peers/mirel/Cameras.h"

#include <algorithm>

#include "peers/mirel/World.h"

namespace peers::mirel {

Cameras::Cameras(const std::vector<CameraIdentity>& identities, const Camera::Report& report) {
  for (const CameraIdentity& identity : identities) m_cameras.emplace_back(identity, report);
  m_thread = std::jthread([this](const std::stop_token& stop) {
    for (Run run; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::microseconds(500))) {
      if (std::ranges::any_of(m_cameras, &Camera::WantsServer)) Search();
      for (Camera& camera : m_cameras) camera.Step(run);
    }
  });
}

void Cameras::Search() {
  constexpr std::int64_t searchPeriod_ns = 250'000'000;
  if (LocalTime() >= m_nextSearch) {
    m_nextSearch = LocalTime() + searchPeriod_ns;
    for (const in_addr interface : HostAddresses()) {
      m_port.Join(replyGroup, interface);
      m_port.Send(requestGroup, 10004, Frame(EchoRequest, Text("<Request><Version>2</Version></Request>")), interface);
    }
  }
  // The search does not wait: a reply that is not there yet is found in a later pass. One reply
  // serves every camera still without a server, in the order of the deque.
  if (ReceivedFrame(m_port.Receive(0)).classId != EchoReply) return;
  for (Camera& camera : m_cameras) {
    if (camera.WantsServer()) camera.Connect(m_port.GetSender().sin_addr);
  }
}

}  // namespace peers::mirel
