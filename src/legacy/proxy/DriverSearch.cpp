/*
 * Finds drivers by sending a question to the configuration group over UDP and gathering the
 * senders of the answers. Begin() must come first, because it creates the endpoint that the other
 * steps use. IsOver() is then polled, or WaitUntilOver() blocks, and Finish() sends the
 * registration.
 */
#include "legacy/proxy/DriverSearch.h"

#include "foundation/Raise.h"
#include "net/ConfigurationNetworkErrors.h"
#include "ostra/wire/messages/ConfigurationMessages.h"

namespace legacy {
namespace {

constexpr std::int64_t silence_ms = 2000, longestSearch_ms = 10000;
constexpr int mostAtOnce = 100;  // a flood of datagrams must not hold the window

}  // namespace

int DriverSearch::Begin() {
  // An endpoint that still works is reused for the next search.
  if (!m_endpoint || m_endpoint->IsConnectionLost()) {
    m_endpoint =
        std::make_unique<ZNetObjectEthernetUDP>(NetObjectOptions{.peerAddress = ostraConfigurationGroup,
                                                                 .peerPort = ostraConfigurationPort,
                                                                 .sendSize = ostraConfigurationMessageSize,
                                                                 .receiveSize = ostraConfigurationMessageSize});
  }
  // Only the last answerer is forgotten; addresses from earlier searches stay in the list.
  m_lastAnswerer.clear();
  m_sinceQuestion.Start();
  m_sinceNews.Start();
  ZMessageDriverProxy2OstraConfig_driverAlive question;
  return m_endpoint->Send(question) ? Push(configurationNetworkError.proxyAlive.sending, this) : 0;
}

bool DriverSearch::IsOver() {
  for (int i = 0; i < mostAtOnce && ReceiveAnswer(); ++i) {
    m_lastAnswerer = m_endpoint->GetSenderAddress();
    AddDriverAddress(m_lastAnswerer);
    // Each answer grants another two seconds of silence, up to the overall limit.
    m_sinceNews.Start();
  }
  return GetTimeLeft_ms() <= 0;
}

void DriverSearch::WaitUntilOver() {
  for (bool ready = false; !IsOver();) {
    // A failed wait ends the search early. Whether data came is left to IsOver(), which reads it.
    if (m_endpoint->WaitForIncomingData(std::max<std::int64_t>(GetTimeLeft_ms(), 0), ready)) return;
  }
}

int DriverSearch::Finish(const ZSystemInfoDriver& self) {
  if (m_lastAnswerer.empty()) {
    Raise(configurationNetworkError.proxyAlive.timedOut, this);
    return Push(configurationNetworkError.proxyAlive.sending, this);
  }
  // Without the devices that an earlier driver has listed: they would not fit into a datagram.
  ZMessageDriverProxy2OstraConfig_registerWithDriver registration;
  registration.info = self;
  registration.info.numberOfControllers = 0;
  registration.info.cameras.clear();
  return m_endpoint->Send(registration) ? Push(configurationNetworkError.proxyRegistration.sending, this) : 0;
}

void DriverSearch::AddDriverAddress(const std::string& address) {
  if (std::ranges::find(m_addresses, address) == m_addresses.end()) m_addresses.push_back(address);
}

bool DriverSearch::ReceiveAnswer() {
  ZMessageOstraConfig2DriverProxy_acknowledgement answer;
  ZMessage *const prepared[] = {&answer}, *received = nullptr;
  // A call can succeed without a datagram, so the pointer is checked too.
  return !m_endpoint->Receive(prepared, received) && received;
}

std::int64_t DriverSearch::GetTimeLeft_ms() const {
  // With the last answer 500 ms ago and the question 9000 ms ago, 1500 and 1000 remain, so 1000
  // counts.
  return std::min(silence_ms - m_sinceNews.GetElapsedMilliseconds(),
                  longestSearch_ms - m_sinceQuestion.GetElapsedMilliseconds());
}

}  // namespace legacy
