#pragma once

#include <deque>
#include <functional>

#include "legacy/ProxyObserver.h"

namespace legacy {

// What both older programs do about their driver: they look for it, take what it sends, and look again when it is lost.
// A program derives from this, observes the tree, and calls Poll from a timer.
//
// Every use of the proxy goes through Do. While a command waits for its answer the tree may change, so one that a
// notification causes must not run within it.
class DriverSession {
 public:
  // From the end of one poll to the next. The toolkit paints and obeys only when no timer is due.
  static constexpr int pollPause_ms = 10;
  struct SearchTimes {
    std::int64_t first_ms, period_ms;  // from the construction; from one search to the next, and from a loss
  };

  DriverSession(ZOstraNetworkData& network, std::string settingsFile, SearchTimes times);
  virtual ~DriverSession() = default;

  void Poll();  // returns at once when nothing is to be done, and within a command
  // Runs it now; or, within a pass or another command, in order when that has returned. What waits for a connection
  // that is lost meanwhile is dropped.
  void Do(std::function<void()> command);

  bool IsConnected() const { return m_isConnected; }

 protected:
  virtual void OnConnected() {}
  virtual void OnFailure() { m_network.SetState(InError); }  // of a pass; the error tree says what it was
  virtual void OnInvalidCycle() {}                           // it has ended the stream
  // Several drivers have answered. Answers the one to take from now on, or nothing.
  virtual std::string ChooseDriver(const std::vector<std::string>& /*addresses*/) { return {}; }
  virtual bool WantsCycles() const { return m_network.GetState() != InError; }

  // These are for commands.
  bool TakePendingEvents();       // false when that has failed, which has been seen to
  bool IsConnectionLost() const;  // asked right after a failure
  void ResetConnection();         // the tree is emptied, and the search begins again

  ZOstraNetworkData& m_network;
  ZOstraDriverProxy m_proxy;

 private:
  void Search();
  void Register();
  void TakeCycles();
  void SearchAgainIn(std::int64_t wait_ms);

  ZOstraDriverProxyObserver m_observer{m_network, m_proxy};
  const std::int64_t m_searchPeriod_ms;
  SteadyTime m_nextSearch;
  std::string m_chosenAddress;
  std::deque<std::function<void()>> m_commands;
  bool m_isBusy = false, m_isSearching = false, m_isConnected = false;
};

}  // namespace legacy
