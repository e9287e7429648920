#include "legacy/DriverSession.h"

#include "foundation/ErrorHandler.h"
#include "legacy/proxy/DriverMessageErrors.h"
#include "legacy/proxy/DriverProxyErrors.h"
#include "net/NetObjectEthernetErrors.h"

namespace legacy {
namespace {

constexpr std::int64_t longestPass_ms = 50;  // then the window has its turn, or it would not react to the user

bool IsSocketError(int code) { return code / 100 == socketError.connectionReset / 100; }

}  // namespace

DriverSession::DriverSession(ZOstraNetworkData& network, std::string settingsFile, SearchTimes times)
    : m_network(network), m_proxy(std::move(settingsFile)), m_searchPeriod_ms(times.period_ms) {
  SearchAgainIn(times.first_ms);
}

void DriverSession::Poll() {
  if (m_isBusy) return;
  if (!m_isConnected) return Do([this] { Search(); });
  Do([this] { TakePendingEvents(); });
  if (m_isConnected && m_proxy.IsStreaming() && WantsCycles()) Do([this] { TakeCycles(); });
  m_network.CheckLiveness();
}

void DriverSession::Do(std::function<void()> command) {
  m_commands.push_back(std::move(command));
  if (std::exchange(m_isBusy, true)) return;
  while (!m_commands.empty()) {
    const std::function<void()> next = std::move(m_commands.front());
    m_commands.pop_front();
    GetErrorHandler().SetRootError(0, "");  // an older failure is not the cause of what happens now
    next();
  }
  m_isBusy = false;
}

void DriverSession::Search() {
  if (m_isSearching) {
    m_isSearching = !m_proxy.GetSearch().IsOver();
    if (!m_isSearching) Register();
  } else if (SteadyTime().milliseconds >= m_nextSearch.milliseconds) {
    SearchAgainIn(m_searchPeriod_ms);
    m_isSearching = !m_proxy.GetSearch().Begin();
  }
}

void DriverSession::Register() {
  const int failed = m_proxy.FinishRegistration(m_chosenAddress);
  if (!failed) {
    m_isConnected = true;
    return OnConnected();
  }
  if (m_network.GetState() != LookingForDriver) ResetConnection();  // the driver had reported devices
  if (failed != proxyError.severalDrivers) return;
  m_chosenAddress = ChooseDriver(m_proxy.GetDriverAddresses());
  SearchAgainIn(m_chosenAddress.empty() ? m_searchPeriod_ms : 0);
}

bool DriverSession::TakePendingEvents() {
  if (!m_proxy.ReactToAllPendingEvents()) return true;
  const bool isLost = IsConnectionLost();
  OnFailure();
  if (isLost) ResetConnection();
  return false;
}

// In the buffered modes a cycle comes only when it is asked for.
void DriverSession::TakeCycles() {
  int failed = m_proxy.IsBufferedDownload() ? m_proxy.NextCycle() : 0;
  for (const ZStopwatch watch; !failed && m_proxy.IsStreaming() && m_proxy.IsCycleWaiting();) {
    failed = m_proxy.NextCycle();
    if (watch.GetElapsedMilliseconds() >= longestPass_ms) break;
  }
  if (!failed || GetErrorHandler().GetRootError() == proxyError.invalidCycle) {
    if (!m_proxy.IsStreaming()) OnInvalidCycle();  // valid cycles behind the invalid one hide the failure
    return;
  }
  const bool isLost = m_proxy.IsConnectionLost();
  OnFailure();
  if (isLost) ResetConnection();
}

bool DriverSession::IsConnectionLost() const {
  if (m_proxy.IsConnectionLost()) return true;
  const ZErrorHandler& errors = GetErrorHandler();
  // What the driver reports concerns its connections to devices, not ours to the driver.
  if (errors.ContainsError(driverMessageError.driverReported)) return false;
  const int root = errors.GetRootError();
  return root == ethernetError.closedByPeer || IsSocketError(root);
}

void DriverSession::ResetConnection() {
  m_isConnected = false;
  m_network.RemoveAllControllers();
  m_network.SetState(LookingForDriver);
  m_commands.clear();
  SearchAgainIn(m_searchPeriod_ms);
}

void DriverSession::SearchAgainIn(std::int64_t wait_ms) {
  m_nextSearch.milliseconds = SteadyTime().milliseconds + wait_ms;
}

}  // namespace legacy
